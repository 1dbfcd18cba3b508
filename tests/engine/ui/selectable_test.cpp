#include <gmock/gmock.h>

#include "engine/ui/controls/button.h"
#include "engine/ui/interface.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using enum SelectionState;

class Lamp : public Button {
  public:
    std::vector<SelectionState> States;

  protected:
    void StateChanged(SelectionState state) override { States.push_back(state); }
};

struct Panel : Board {
    Ref<Lamp> AddLamp(Rect area) { return Add(area, Red)->GameObject()->AddComponent<Lamp>(); }
    std::string Selected() {
        const Ref<SceneObject> selected = Interface::Current().Selection.Selected();
        return selected ? selected->Name() : "";
    }
};

TEST(Selectable, GoesThroughItsStates) {
    Panel panel;
    const Ref<Lamp> lamp = panel.AddLamp({0, 0, 20, 20});
    panel.Point({5, 5});
    panel.Press({5, 5});
    panel.Point({40, 5});
    panel.Release({40, 5});
    panel.Click({40, 30});
    EXPECT_THAT(lamp->States, ElementsAre(Normal, Highlighted, Pressed, Selected, Normal));

    lamp->States.clear();
    const Ref<CanvasGroup> group = panel.Canvas->GameObject()->AddComponent<CanvasGroup>();
    group->Interactable(false);
    EXPECT_FALSE(lamp->IsInteractable());
    EXPECT_TRUE(lamp->Interactable());
    panel.Frame();
    int clicks = 0;
    lamp->OnClick.Add({[&] { ++clicks; }});
    panel.Click({5, 5});
    EXPECT_EQ(clicks, 0);
    group->Interactable(true);
    panel.Frame();
    panel.Click({5, 5});
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(lamp->States, ElementsAre(Disabled, Highlighted, Pressed, Selected));
}

TEST(Selectable, ShowsItsStateInItsColour) {
    Panel panel;
    const Ref<Lamp> lamp = panel.AddLamp({0, 0, 20, 20});
    StateColors colors;
    colors.Normal = {0.5f, 1, 1, 1};
    colors.Disabled = {0, 0, 0, 1};
    lamp->Colors(colors);
    EXPECT_EQ(panel.See(5, 5), 0x800000u);
    colors.Multiplier = 2;
    lamp->Colors(colors);
    EXPECT_EQ(panel.See(5, 5), 0xff0000u);
    lamp->Interactable(false);
    EXPECT_EQ(panel.See(5, 5), 0x000000u);
    lamp->Enabled(false);
    EXPECT_EQ(panel.See(5, 5), 0xff0000u);
}

TEST(Selection, TheKeyboardReachesWhatTheMouseReaches) {
    Panel panel;
    const char* names[] = {"A", "B", "C", "D"};
    std::string pressed;
    for (int i = 0; i < 4; ++i) {
        const Ref<Lamp> lamp = panel.AddLamp({float(i % 2) * 30, float(1 - i / 2) * 20, 20, 10});
        lamp->GameObject()->Name(names[i]);
        lamp->OnClick.Add({[&pressed, name = names[i]] { pressed += name; }});
        if (i == 1) lamp->Interactable(false);
    }
    std::string path;
    for (Key key : {Key::Tab, Key::Tab, Key::Right, Key::Up, Key::Up, Key::Left, Key::Tab}) {
        panel.Strike(key);
        path += panel.Selected();
    }
    EXPECT_EQ(path, "ACDAAAC");
    panel.Strike(Key::Return);
    panel.Strike(Key::Space);
    EXPECT_EQ(pressed, "CC");

    panel.Add({0, 0, 20, 40}, Blue);
    panel.Strike(Key::Return);
    EXPECT_EQ(pressed, "CC");
    panel.Strike(Key::Left);
    EXPECT_EQ(panel.Selected(), "D");
    panel.Strike(Key::Escape);
    EXPECT_EQ(panel.Selected(), "");
}

TEST(Selection, AtRestPressesNothingAndGoesOnWhereItWas) {
    Panel panel;
    int clicks = 0;
    panel.AddLamp({0, 0, 20, 10});
    const Ref<Lamp> lamp = panel.AddLamp({30, 0, 20, 10});
    lamp->GameObject()->Name("Ivy");
    lamp->OnClick.Add({[&] { ++clicks; }});
    for (Key key : {Key::Tab, Key::Left}) {
        lamp->Select();
        Interface::Current().Selection.Rest();
        panel.Strike(Key::Space);
        EXPECT_EQ(clicks, 0);
        panel.Strike(key);
        EXPECT_EQ(panel.Selected(), "Ivy");
    }
}

TEST(Selection, AScreenOverTheOthersHasTheKeyboardAndGivesItBack) {
    Panel panel;
    std::map<std::string, Ref<SceneObject>> objects;
    for (const char* name : {"Field", "Error", "Notice"}) {
        objects[name] = panel.AddLamp({0, 0, 20, 20})->GameObject();
        objects[name]->Name(name);
    }
    Selection& selection = Interface::Current().Selection;
    selection.Select(objects["Field"]);
    selection.LendTo(objects["Error"]);
    EXPECT_EQ(panel.Selected(), "Error");
    selection.LendTo(objects["Notice"]);
    selection.GiveBack(objects["Error"]);
    EXPECT_EQ(panel.Selected(), "Notice");
    selection.GiveBack(objects["Notice"]);
    EXPECT_EQ(panel.Selected(), "Field");
}

TEST(Selection, AKeyThatIsHeldPressesOnce) {
    Panel panel;
    int clicks = 0;
    const Ref<Lamp> lamp = panel.AddLamp({0, 0, 20, 20});
    lamp->IsWayBack = true;
    lamp->OnClick.Add({[&] { ++clicks; }});
    lamp->Select();
    for (Key key : {Key::Return, Key::Escape})
        for (int i = 0; i < 3; ++i) panel.Do({.What = InputEvent::Kind::KeyDown, .Key = key});
    EXPECT_EQ(clicks, 2);
}

TEST(Selection, EscapePressesTheWayBackThatThePlayerCouldPress) {
    Panel panel;
    std::string pressed;
    for (const char* name : {"Room", "Sheet"}) {
        const Ref<Lamp> lamp = panel.AddLamp({0, 0, 20, 10});
        lamp->IsWayBack = true;
        lamp->OnClick.Add({[&pressed, name, lamp] {
            pressed += name;
            lamp->GameObject()->Active(false);
        }});
    }
    panel.AddLamp({30, 0, 20, 10});
    panel.Strike(Key::Escape);
    EXPECT_EQ(pressed, "Sheet");
    panel.Strike(Key::Escape);
    panel.Strike(Key::Escape);
    EXPECT_EQ(pressed, "SheetRoom");
}

TEST(Selection, PassesOverAControlBelowOneOfItsOwnThatEscapeStillPresses) {
    Panel panel;
    const Ref<Lamp> option = panel.AddLamp({0, 20, 20, 10}), done = panel.AddLamp({0, 0, 20, 10});
    panel.Add({0, 0, 20, 10}, Blue, done->Transform())
        ->GameObject()
        ->AddComponent<Lamp>()
        ->GameObject()
        ->Name("Download");
    int steps = 0;
    done->IsWayBack = true;
    done->OnClick.Add({[&] { ++steps; }});
    for (Key key : {Key::Down, Key::Tab}) {
        option->Select();
        panel.Strike(key);
        EXPECT_EQ(panel.Selected(), "Download");
    }
    panel.Strike(Key::Escape);
    EXPECT_EQ(steps, 1);
}

TEST(Selection, StopsAtAControlBelowASmallerOneOfItsOwn) {
    Panel panel;
    const Ref<Lamp> card = panel.AddLamp({0, 0, 30, 30});
    card->GameObject()->Name("Card");
    panel.Add({10, 10, 10, 10}, Blue, card->Transform())->GameObject()->AddComponent<Lamp>();
    panel.Strike(Key::Tab);
    EXPECT_EQ(panel.Selected(), "Card");
}

TEST(Selection, IsSeenWhenItWasMovedByKeys) {
    Panel panel;
    panel.AddLamp({10, 10, 10, 10});
    panel.Click({15, 15});
    EXPECT_EQ(panel.See(9, 15), 0u);
    panel.Strike(Key::Tab);
    EXPECT_NE(panel.See(9, 15), 0u);
    panel.Click({15, 15});
    EXPECT_EQ(panel.See(9, 15), 0u);
}

TEST(Selection, FollowsAGamepad) {
    Panel panel;
    int clicks = 0;
    for (float x : {0.0f, 20.0f, 40.0f}) {
        const Ref<Lamp> lamp = panel.AddLamp({x, 0, 15, 10});
        lamp->GameObject()->Name(std::to_string(int(x)));
        if (x == 20) lamp->OnClick.Add({[&] { ++clicks; }});
    }
    auto press = [&](const char* action) {
        panel.Do({.What = InputEvent::Kind::ActionDown, .Text = action});
        return panel.Selected();
    };
    auto push = [&](float x) {
        panel.Do({.What = InputEvent::Kind::AxisMoved, .Position = {x, 0}, .Text = "UIHorizontal"});
        return panel.Selected();
    };
    EXPECT_EQ(press("RightButton"), "0");
    EXPECT_EQ(push(0.6f), "20");
    EXPECT_EQ(push(1), "20");
    press("Enter");
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(push(-1), "0");
    EXPECT_EQ(press("LeftNavigation"), "40");
    EXPECT_EQ(press("Escape"), "");
}

}  // namespace
}  // namespace Engine
