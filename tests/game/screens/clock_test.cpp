#include "game/screens/clock/clock.h"

#include <gmock/gmock.h>

#include "engine/resources/resources.h"
#include "engine/ui/controls/button.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/time/game_time_service.h"
#include "game/screens/clock/temp_clock.h"
#include "tests/game/screens/below.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using Vantor::GameTimeService;
using enum Clock::Period;

namespace {

class DayClock : public testing::Test {
  protected:
    void SetUp() override {
        ASSERT_TRUE(game.NewQuietGame());
        game.Run(2);
        clock = Vantor::Game::Find<Clock>();
    }
    void TearDown() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

    Engine::Ref<Engine::Image> Picture(const std::string& path) const { return Below<Engine::Image>(*clock, path); }
    bool Shows(const std::string& path) const { return Picture(path)->Enabled() && Picture(path)->Color().A > 0.5f; }
    /// From left to right: 'o' for a free unit, '.' for a spent one.
    std::string Units() const {
        std::string units;
        for (const std::string unit : {"LastUnit", "FirstUnit"})
            units += Shows(unit + "/Free") ? "o" : Shows(unit + "/Spent") ? "." : "";
        return units;
    }
    bool ShowsPeriod(const std::string& period) const {
        return !Shows("Period/Next") && Picture("Period")->Sprite() ==
                                            Engine::LoadResource<Engine::Sprite>("Pictures/Interface#period-" + period);
    }
    void SetTime(Clock::Period period, int unit) {
        const auto time = GameTimeService::Instance();
        time->PeriodOfDay(period);
        time->MinorPeriod(unit);
        time->RaiseGameTimeChanged();
    }

    ShippedGame game;
    Engine::Ref<Clock> clock;
};

}  // namespace

TEST_F(DayClock, ShowsTheUnitsLeftThroughADay) {
    const struct {
        Clock::Period Period;
        int Unit;
        const char *Units, *Icon;
    } steps[] = {
        {Afternoon, 2, "o.", "afternoon"}, {Afternoon, 3, "..", "afternoon"}, {Evening, 1, "o", "evening"},
        {Evening, 2, ".", "evening"},      {Night, 1, ".", "evening"},        {Morning, 1, "oo", "morning"},
        {Morning, 3, "..", "morning"},     {Noon, 1, "oo", "noon"},           {Afternoon, 1, "oo", "afternoon"}};
    EXPECT_EQ(Units(), "oo");
    for (const auto& step : steps) {
        SetTime(step.Period, step.Unit);
        game.Run(1.8);
        EXPECT_EQ(Units(), step.Units) << step.Icon << " " << step.Unit;
        EXPECT_TRUE(ShowsPeriod(step.Icon)) << step.Icon << " " << step.Unit;
    }
}

TEST_F(DayClock, CatchesUpWithChangesThatFollowAtOnce) {
    SetTime(Evening, 1);
    game.Run(2);
    clock->ForceUpdate();
    SetTime(Morning, 1);
    clock->PlayConsumeTimeUnitAnimation();
    SetTime(Noon, 1);
    SetTime(Noon, 2);
    game.Run(1.2);
    EXPECT_EQ(Units(), "o.");
    EXPECT_TRUE(ShowsPeriod("noon"));
}

TEST_F(DayClock, WarnsAndComesToRest) {
    Vantor::GameEventService::Fire("Utility/OutOfTimeWarning", clock);
    clock->WarnUseOfTimeUnit();
    game.Run(0.6);
    EXPECT_TRUE(Shows("LastUnit/Glow") && Shows("FirstUnit/Glow"));
    EXPECT_GT(Picture("FirstUnit/Free")->Transform()->LocalScale().X, 1);
    SetTime(Afternoon, 3);
    clock->WarnUseOfTimeUnit();
    game.Run(1.2);
    EXPECT_FALSE(Shows("LastUnit/Glow"));
    EXPECT_EQ(Picture("FirstUnit/Free")->Transform()->LocalScale().X, 1);
    EXPECT_EQ(Units(), "..");
}

TEST_F(DayClock, WarnsWhileThePointerRestsOnIt) {
    const auto isPulsing = [&] { return Picture("FirstUnit/Free")->Color() != Engine::Color::White(); };
    ASSERT_EQ(game.Play("move ClockContainer 0.1\nwait 0.2"), "");
    EXPECT_TRUE(isPulsing());
    ASSERT_EQ(game.Play("move 5 500 0.1"), "");
    EXPECT_FALSE(isPulsing());

    // What work has spent ahead is not lit again.
    ASSERT_EQ(game.Play("move ClockContainer 0.1"), "");
    clock->PlayConsumeTimeUnitAnimation();
    ASSERT_EQ(game.Play("wait 3\nmove 5 500 0.1\nmove ClockContainer 0.1\nmove 5 500 0.1"), "");
    EXPECT_EQ(Units(), "..");
}

TEST_F(DayClock, SpendsAUnitWhenItIsTappedUnlessTheStoryHasItWait) {
    const auto tap = [this] {
        clock->GameObject()->GetComponent<Engine::Button>()->OnClick();
        game.Run(2);
        return Units();
    };
    EXPECT_EQ(tap(), "o.");
    Vantor::GlobalProperties::Set("ClockWaits", true);
    EXPECT_EQ(tap(), "o.");
}

TEST_F(DayClock, GivesUpTheLastUnitOnlyToWhatIsDue) {
    const std::pair<std::string, bool> cases[] = {{"WatchWren", false}, {"AnyActivity", true}, {"PassTime", true}};
    const auto activities = Vantor::ActivityService::Instance();
    for (const auto& [due, passes] : cases) {
        activities->ClearMandatoryActivities();
        SetTime(Afternoon, 2);
        activities->AddMandatoryActivity(due, true);
        clock->GameObject()->GetComponent<Engine::Button>()->OnClick();
        ASSERT_EQ(game.Play(passes ? "wait 2" : "talk"), "") << due;
        EXPECT_EQ(GameTimeService::Instance()->PeriodOfDay() == Evening, passes) << due;
    }

    // Where the child cannot say so, a note does.
    activities->ClearMandatoryActivities();
    SetTime(Afternoon, 2);
    activities->AddMandatoryActivity("WatchWren", true);
    Vantor::GlobalProperties::Set("ChildLocation", std::string("Kitchen"));
    clock->GameObject()->GetComponent<Engine::Button>()->OnClick();
    EXPECT_EQ(game.Play("until $NoteIsShown == true"), "");
}

TEST_F(DayClock, TheEveningDarkensTheRooms) {
    auto dusk = Engine::FindSceneObject("Lamplight")->GetComponent<Engine::CanvasGroup>();
    for (Clock::Period period : {Evening, Morning}) {
        SetTime(period, 1);
        game.Run(2.5);
        EXPECT_EQ(dusk->Alpha() > 0.9f, period == Evening);
    }
}

TEST(Dials, TurnWithTheTimeOnceTheyAreSwitchedTo) {
    TemporaryFolder content;
    content.Write("Scenes/Dials.json", R"({"Objects": [{"Name": "Dials", "Template": "UI/Canvas",
        "Components": [{"$type": "SwitchClocks", "Clocks": ["./Round", "./Gauge"]}], "Children": [
        {"Name": "Round", "Active": false, "RectTransform": {}, "Components": [{"$type": "Image"},
            {"$type": "TempClock", "pointer": ".", "overlay": ":Image"}]},
        {"Name": "Gauge", "Active": false, "RectTransform": {}, "Components": [{"$type": "Image"},
            {"$type": "TempWiredClock", "pointer": ".", "overlay": ":Image", "secundaryOverly": "./Day:Image"}],
            "Children": [{"Name": "Day", "RectTransform": {}, "Components": [{"$type": "Image"}]}]}]}]})");
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    Engine::LoadScene("Dials", Engine::LoadMode::Additive);
    game.Run(0.3);
    auto dials = Engine::FindComponent<SwitchClocks>();
    auto fill = [&](const char* path) { return Below<Engine::Image>(*dials, path)->FillAmount(); };
    dials->SwitchClock(0);
    EXPECT_FLOAT_EQ(fill("Round"), 0.5f);
    game.Frame();
    GameTimeService::Instance()->UpdateMinorPeriod(2, true);
    game.Run(1.2);
    EXPECT_FLOAT_EQ(fill("Round"), 0.625f);
    dials->SwitchClock(1);
    EXPECT_FLOAT_EQ(fill("Gauge"), 0.306f);
    EXPECT_FLOAT_EQ(fill("Gauge/Day"), 0.5f);
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
