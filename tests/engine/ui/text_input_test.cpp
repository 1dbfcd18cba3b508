#include "engine/ui/controls/text_input.h"

#include <gmock/gmock.h>

#include "engine/input/clipboard.h"
#include "engine/ui/controls/edited_label.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

using testing::ElementsAre;

struct Letter : Board {
    Ref<TextInput> Input = Board::Add({0, 0, 60, 20}, Color::Black())->GameObject()->AddComponent<TextInput>();
    Ref<EditedLabel> Shown = SceneObject::CreateRect("Text", Input->Transform())->AddComponent<EditedLabel>();

    Letter() {
        Shown->RectTransform()->Size({50, 20});
        Shown->FontSize(12);
        Input->Label(Shown);
    }
    void Type(const std::string& text) { Do({.What = InputEvent::Kind::Typed, .Text = text}); }
    /// "Left", "Shift+Home", "Ctrl+a"; what begins with "=" is typed.
    void Write(std::string keys) {
        if (keys[0] == '=') return Type(keys.substr(1));
        Key held = Key::None;
        if (keys.starts_with("Ctrl+")) held = Key::LeftControl;
        if (keys.starts_with("Shift+")) held = Key::LeftShift;
        if (held == Key::None) return Strike(KeyNamed(keys));
        Do({.What = InputEvent::Kind::KeyDown, .Key = held});
        Strike(KeyNamed(keys.substr(keys.find('+') + 1)));
        Do({.What = InputEvent::Kind::KeyUp, .Key = held});
    }
    /// Columns that are not as dark as the field itself.
    std::vector<int> Bright() {
        Frame(0.01);
        const Texture& picture = Drawing::Current().FinishedPicture();
        std::vector<int> columns;
        for (int x = 0; x < picture.Width(); ++x)
            for (int y = 0; y < picture.Height(); ++y)
                if (picture.Row(y)[x] & 0xffffff && (columns.empty() || columns.back() != x)) columns.push_back(x);
        return columns;
    }
};

TEST(TextInput, IsWrittenByKeys) {
    Letter letter;
    letter.Input->Select();
    const struct {
        std::vector<std::string> Keys;
        std::string Text;
    } steps[] = {
        {{"=Hello wörld"}, "Hello wörld"},
        {{"Backspace", "Left", "Left", "Delete"}, "Hello wöl"},
        {{"Ctrl+Left", "=new "}, "Hello new wöl"},
        {{"Home", "Delete", "=h"}, "hello new wöl"},
        {{"End", "Shift+Left", "Shift+Left", "=o"}, "hello new wo"},
        {{"Shift+Home", "Ctrl+c", "End", "Ctrl+v"}, "hello new wohello new wo"},
        {{"Ctrl+a", "Ctrl+x"}, ""},
        {{"Ctrl+v", "Ctrl+Backspace", "Space", "Return"}, "hello new wohello new "},
        {{"Ctrl+a", "Left", "=1", "Ctrl+a", "Right", "=2"}, "1hello new wohello new 2"},
    };
    for (const auto& [keys, text] : steps) {
        for (const std::string& key : keys) letter.Write(key);
        EXPECT_EQ(letter.Input->Text(), text) << keys.back();
    }
    EXPECT_EQ(letter.Shown->Text(), letter.Input->Text());
}

TEST(TextInput, TellsWhatWasWrittenAndTakesOnlyWhatFits) {
    Letter letter;
    std::vector<std::string> told;
    letter.Input->OnValueChanged.Add({[&](const std::string& text) { told.push_back(text); }});
    letter.Input->OnSubmitted.Add({[&](const std::string& text) { told.push_back("submitted " + text); }});
    letter.Input->Select();
    letter.Type("a");
    letter.Strike(Key::Return);
    WriteClipboard("two\nlines\x01\xff");
    letter.Write("Ctrl+v");
    letter.Input->Text("b");
    letter.Input->Text("b");
    letter.Input->Interactable(false);
    letter.Type("c");
    EXPECT_THAT(told, ElementsAre("a", "submitted a", "atwo lines\uFFFD", "b"));

    letter.Input->Interactable(true);
    letter.Input->Select();
    letter.Shown->Wrap(true);
    letter.Strike(Key::Return);
    letter.Type("<b>x");
    letter.Strike(Key::Up);
    letter.Type("0");
    EXPECT_EQ(letter.Input->Text(), "b0\n<b>x");
}

TEST(TextInput, ShowsItsCaretWhereverItIs) {
    Letter letter;
    EXPECT_THAT(letter.Bright(), testing::IsEmpty());
    letter.Input->Select();
    EXPECT_THAT(letter.Bright(), ElementsAre(5));
    letter.Run(0.5);
    EXPECT_THAT(letter.Bright(), testing::IsEmpty());
    letter.Type("A text that is much longer than its field");
    const int end = letter.Bright().back();
    EXPECT_NEAR(end, 54, 1);
    letter.Strike(Key::Home);
    letter.Type("W");
    letter.Click({50, 10});
    letter.Type("|");
    const std::size_t place = letter.Input->Text().find('|');
    EXPECT_GT(place, 4u);
    EXPECT_LT(place, 12u);

    // Dragged over, it is selected.
    letter.Press({6, 10});
    letter.Point({60, 10});
    letter.Release({60, 10});
    letter.Type("X");
    EXPECT_EQ(letter.Input->Text()[0], 'X');
    EXPECT_EQ(letter.Input->Text().find('|'), std::string::npos);
}

TEST(TextInput, RunsAsItsFirstLetterAndWhileItHasNoneAsItsHint) {
    Letter letter;
    const Ref<Label> hint = SceneObject::CreateRect("Hint", letter.Input->Transform())->AddComponent<Label>();
    hint->RectTransform()->Size({50, 20});
    letter.Input->Placeholder(hint);
    letter.Input->Select();
    // The caret of an empty field stands at 5 or 54, where its text will begin.
    const struct {
        bool IsHintRightToLeft;
        std::string Text;
        bool IsRightToLeft;
    } cases[] = {{false, "", false},      {true, "", true},      {true, "12 ", true},  {true, "سلام Ada", true},
                 {true, "Ada", false},    {false, "سلام", true}, {false, "12", false}, {true, "3 سلام.", true},
                 {false, "Ada م", false}, {true, "", true},      {false, "", false}};
    for (const auto& [isHintRightToLeft, text, isRightToLeft] : cases) {
        SCOPED_TRACE(text);
        hint->RightToLeft(isHintRightToLeft);
        letter.Write("Ctrl+a");
        letter.Strike(Key::Backspace);
        if (!text.empty()) letter.Type(text);
        letter.Write("Home");
        EXPECT_EQ(letter.Shown->RightToLeft(), isRightToLeft);
        EXPECT_NEAR(isRightToLeft ? letter.Bright().back() : letter.Bright().front(), isRightToLeft ? 54 : 5, 1);
        EXPECT_EQ(hint->Horizontal(), isRightToLeft ? HorizontalAlignment::Right : HorizontalAlignment::Left);
    }
}

TEST(TextInput, IsPressedAndSelectedWhereItsLettersAre) {
    Letter letter;
    letter.Input->Select();
    letter.Type("سلام");
    letter.Click({54, 10});
    letter.Type("م");
    EXPECT_EQ(letter.Input->Text(), "مسلام");
    letter.Strike(Key::Left);
    letter.Type("ا");
    EXPECT_EQ(letter.Input->Text(), "مسالام");
}

}  // namespace
}  // namespace Engine
