/*
 * Tests a dropdown that builds its open list from a prepared one with a single row. Menu sets up
 * box, list, caption and three options, and keeps the reported values in Told. The tests open it
 * by pointer, key or call, and find the rows by their blue pixels or as active toggles. They also
 * check that it closes without a choice, and that it opens upwards when space is short.
 */
#include "engine/ui/controls/dropdown.h"

#include <gmock/gmock.h>

#include "engine/register_engine.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"
#include "engine/ui/layout/layout.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

using testing::ElementsAre;

/// Twenty units above the lower edge, with a list of 5 units a row.
struct Menu : Board {
    Ref<Image> Box = Board::Add({10, 20, 30, 6}, Color::Black());
    Ref<Dropdown> Choice = Box->GameObject()->AddComponent<Dropdown>();
    std::vector<int> Told;

    Menu() {
        RegisterEngine();
        const Ref<Image> list = Board::Add({0, 0, 30, 5}, Green, Box->Transform());
        // With its pivot at the upper left and its position at 0, the list hangs from the lower
        // edge of the box at y = 20. Three rows of 5 then cover 15 to 20, 10 to 15 and 5 to 10.
        list->RectTransform()->Pivot({0, 1});
        list->RectTransform()->AnchoredPosition({0, 0});
        const Ref<ColumnLayout> column = list->GameObject()->AddComponent<ColumnLayout>();
        column->FitsHeight(true);
        // This one row serves as the pattern for every option.
        Board::Add({0, 0, 30, 5}, Blue, list->Transform())->GameObject()->AddComponent<Toggle>();
        Choice->List(list->GameObject());
        Choice->Caption(SceneObject::CreateRect("Caption", Box->Transform())->AddComponent<Label>());
        Choice->Caption()->Color(Color::Clear());
        Choice->Options({"one", "two", "three"});
        Choice->OnValueChanged.Add({[this](int value) { Told.push_back(value); }});
    }
};

TEST(Dropdown, IsChosenFromByMouseKeyboardAndCode) {
    Menu menu;
    menu.Click({20, 22});
    ASSERT_TRUE(menu.Choice->IsOpen());
    // The second row, in front of everything else.
    EXPECT_EQ(menu.See(20, 12), 0x0000ffu);
    menu.Click({20, 12});
    EXPECT_EQ(menu.Choice->Caption()->Text(), "two");
    EXPECT_EQ(menu.See(20, 12), 0x000000u);

    // Choosing has given the selection back to the dropdown, so the keys reach it: the first
    // Return opens the list, Down goes from the second row to the third, and the last Return
    // chooses it.
    menu.Strike(Key::Return);
    menu.Strike(Key::Down);
    menu.Strike(Key::Return);
    EXPECT_EQ(menu.Choice->Value(), 2);
    EXPECT_EQ(Interface::Current().Selection.Selected(), menu.Choice->GameObject());

    // The value is already 2, the last of three options, so 7 reports nothing. The quiet change
    // and the new options, which leave value 1 without an option, report nothing either.
    menu.Choice->Value(7);
    menu.Choice->Value(0);
    menu.Choice->SetValueQuietly(1);
    menu.Choice->Options({"only"});
    EXPECT_EQ(menu.Choice->Caption()->Text(), "only");
    EXPECT_THAT(menu.Told, ElementsAre(1, 2, 0));
}

TEST(Dropdown, BeginsEachOptionAtTheSideFromWhichItIsRead) {
    Menu menu;
    const Ref<Toggle> row = menu.Choice->List()->GetComponentInChildren<Toggle>(Search::WithInactive);
    // The label has to be in the pattern before the list is opened, so that each row gets a text
    // of its own.
    SceneObject::CreateRect("Text", row->Transform())->AddComponent<Label>();
    menu.Choice->Options({"one", "مدرسة (أ)"});
    // The Arabic option comes first, so that the second round also shows the caption turning back
    // to left-to-right.
    for (const int chosen : {1, 0}) {
        menu.Choice->Value(chosen);
        EXPECT_EQ(menu.Choice->Caption()->RightToLeft(), chosen == 1);
        menu.Choice->Open();
        for (const auto& option : FindComponents<Toggle>()) {
            const Ref<Label> text = option->GameObject()->GetComponentInChildren<Label>();
            const bool isArabic = text->Text() != "one";
            EXPECT_EQ(text->RightToLeft(), isArabic);
            EXPECT_EQ(text->Horizontal(), isArabic ? HorizontalAlignment::Right : HorizontalAlignment::Left);
        }
        menu.Choice->Close();
    }
}

TEST(Dropdown, ClosesWhenThePlayerTurnsAway) {
    Menu menu;
    // Each way starts from an open list. The last one leaves the dropdown inactive, so a way added
    // after it would have to activate it again first.
    const std::function<void()> ways[] = {
        [&] { menu.Click({55, 35}); },
        [&] { menu.Strike(Key::Escape); },
        [&] { menu.Box->RectTransform()->AnchoredPosition({12, 20}); },
        [&] { menu.Choice->GameObject()->Active(false); },
    };
    for (const auto& turnAway : ways) {
        menu.Choice->Open();
        menu.Frame();
        EXPECT_TRUE(menu.Choice->IsOpen());
        turnAway();
        menu.Frame();
        EXPECT_FALSE(menu.Choice->IsOpen());
        EXPECT_FALSE(FindSceneObject("Open list"));
    }
    EXPECT_THAT(menu.Told, testing::IsEmpty());
}

TEST(Dropdown, OpensUpwardsWhereThereIsNoRoomBelow) {
    Menu menu;
    // The box now covers y from 5 to 11. Below it are 5 units, too few for three rows of 5, so the
    // list takes 11 to 26 and leaves 27 empty.
    menu.Box->RectTransform()->AnchoredPosition({10, 5});
    menu.Choice->Open();
    EXPECT_EQ(menu.See(20, 13), 0x0000ffu);
    EXPECT_EQ(menu.See(20, 18), 0x0000ffu);
    EXPECT_EQ(menu.See(20, 27), 0x000000u);
}

}  // namespace
}  // namespace Engine
