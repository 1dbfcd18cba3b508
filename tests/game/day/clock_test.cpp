#include <gmock/gmock.h>

#include "engine/scenes/template.h"
#include "engine/ui/controls/button.h"
#include "game/day/calendar/calendar.h"
#include "game/day/calendar/calendar_handler.h"
#include "game/day/calendar/day_to_day_panel.h"
#include "game/day/calendar/game_season_service.h"
#include "game/day/events/time_events.h"
#include "tests/game/day/small_story.h"

using namespace Tovrik::Wrenfold;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::GlobalProperties;
using enum Vantor::GameTime::TimeOfDayPeriod;

TEST(Clock, ANewPeriodBeginsAtItsFirstUnitAndIsAnnouncedOnce) {
    SmallStory story({});
    story.Clock->UpdatePeriod(Morning, 3, false);
    std::vector<std::string> seen;
    GlobalProperties::Register("MinorPeriod", [&](Vantor::GameProperty&) { seen.push_back(story.Time()); });
    story.Clock->OnGameTimeChanged.Add([&] { seen.push_back(GlobalProperties::Get<std::string>("DayTimeAndPlace")); });
    story.Clock->UpdatePeriod(Noon, 2, false);
    EXPECT_THAT(seen, ElementsAre("Morning.1", "Noon.2", "Day1.Noon.BedroomBed"));
    EXPECT_EQ(TimesFired("GlobalEvent/Time/Noon"), 1);
}

TEST(Clock, KnowsItsWeekdayAndItsChapter) {
    SmallStory story({});
    story.Clock->UpdateDate(158, false, false);
    story.Clock->UpdatePeriod(Evening, 1, false);
    EXPECT_EQ(GlobalProperties::Get<std::string>("NamedDay"), "Sunday");
    EXPECT_EQ(GlobalProperties::Get<std::string>("Chapter"), "SecondChapter");
    EXPECT_EQ(TimesFired("GlobalEvent/Time/Sunday/Evening"), 1);
    story.Clock->UpdateDate(159, false, false);
    story.Clock->UpdatePeriod(EveningOvertime, 1, false);
    EXPECT_EQ(TimesFired("GlobalEvent/Time/Sunday/Evening"), 1);
    EXPECT_EQ(TimesFired("GlobalEvent/Time/StandardDay"), 1);
}

TEST(Clock, LeavesOutSkippedDaysInBothDirections) {
    SmallStory story(StoryRules::Files{{"DaySkipper", R"({
        "Good": {"$type": "Tovrik.Wrenfold.Model.DaySkipper", "DaySkipFrom": 10, "DaySkipTo": 15},
        "Half": {"$type": "Tovrik.Wrenfold.Model.DaySkipper", "DaySkipTo": 30}})"}});
    EXPECT_EQ(story.Clock->GetNextDay(9), 15);
    EXPECT_EQ(story.Clock->GetPreviousDay(15), 9);
    EXPECT_EQ(story.Clock->GetPreviousDay(16), 15);
    EXPECT_EQ(story.Clock->GetPreviousDay(30), 29);
    EXPECT_THAT(story.Errors(), ElementsAre(HasSubstr("Half has invalid values in from (0)/to(30)")));
}

TEST(Clock, ATimerMayRemoveAndStartOthers) {
    SmallStory story({});
    std::string rung;
    const Engine::Callback<void()> first = [&] { rung += "first "; };
    const Engine::Callback<void()> third = [&] { rung += "third "; };
    story.Clock->StartTimer(1, first);
    story.Clock->StartTimer(1, [&] {
        rung += "second ";
        story.Clock->RemoveTimer(first);
        story.Clock->StartTimer(1, third);
    });
    story.Run(0.9);
    EXPECT_EQ(rung, "");
    story.Run(3);
    EXPECT_EQ(rung, "second third ");
    EXPECT_FALSE(story.Clock->HasTimers());
}

TEST(Seasons, RunTheirMacrosOnceWhenTheyBegin) {
    SmallStory story(StoryRules::Files{{"GameSeason", R"({"Dry": {"StartDay": 1, "Macros": ["add Cash 1"]},
                                                          "Wet": {"StartDay": 90, "Macros": ["add Cash 100"]}})"}});
    GlobalProperties::Set("Cash", 0);
    GameSeasonService::Instance();
    story.Frame();
    for (auto [day, cash] : {std::pair{89, 1}, {90, 101}, {91, 101}}) {
        GlobalProperties::Set("Day", day);
        story.Clock->RaiseGameTimeChanged();
        EXPECT_EQ(GlobalProperties::Get<int>("Cash"), cash) << day;
    }
}

TEST(Calendar, ShowsSundaysAndHolidaysInRed) {
    SmallStory story({});
    const auto number = story.Add<Engine::Label>(), month = story.Add<Engine::Label>();
    for (auto [day, leaf, isRed] : {std::tuple{1, "19 JUL", false}, {4, "22 JUL", true}, {159, "24 DEC", true}}) {
        Tovrik::Wrenfold::Model::Calendar::ShowDay(day, *number, *month);
        EXPECT_THAT(number->Text() + " " + month->Text(), testing::StartsWith(leaf));
        EXPECT_EQ(number->Color().R, isRed ? 1 : 0) << day;
    }
}

TEST(Calendar, OnTheWallCrossesOutThePastAndMarksEntries) {
    SmallStory story(StoryRules::Files{{"CalendarDay", R"({
        "Fair": {"$type": "Tovrik.Wrenfold.CalendarDay", "Day": 21, "Month": 7, "Text": "The fair"},
        "Later": {"$type": "Tovrik.Wrenfold.CalendarDay", "Day": 22, "Month": 8}})"}});
    // Too few cells for this month.
    const std::vector<std::string> cells(30, R"({"Name": "Cell", "Components": [{"$type": "Label"},
        {"$type": "CalendarCell", "textDay": ".", "activeImage": "./Mark", "crossedImage": "./Cross"}],
        "Children": [{"Name": "Mark", "Components": [{"$type": "Image"}]},
                     {"Name": "Cross", "Components": [{"$type": "Image"}]}]})");
    story.Write("Wall.json", fmt::format(R"({{"Objects": [{{"Name": "Wall", "Children": [{}], "Components": [
        {{"$type": "Label"}}, {{"$type": "CalendarHandler", "calendarDays": ".", "CloseupDay": "./Cell", "CloseupText": "."}}]}}]}})",
                                         fmt::join(cells, ",")));
    const auto wall = Engine::Instantiate(Engine::LoadTemplate("Wall"));
    story.Frame();

    std::string shown;
    const auto days = wall->GetComponentsInChildren<CalendarCell>();
    for (const auto& cell : days) {
        auto isOn = [&](int child) { return cell->Transform()->Child(child)->GameObject()->Active(); };
        shown += cell->Day() == 0 ? ' ' : isOn(0) ? 'o' : isOn(1) ? 'x' : '.';
    }
    EXPECT_EQ(shown, "      xxxxxxxxxxxxxxxxxx..o...");
    wall->GetComponent<CalendarHandler>()->PopulateDayCloseup(days[26]);
    EXPECT_EQ(wall->GetComponent<Engine::Label>()->Text(), "The fair");
    EXPECT_THAT(story.Errors(), IsEmpty());
}

TEST(DayToDayPanel, WaitsUntilAllHaveYieldedOrAreGone) {
    Stage stage;
    Vantor::Game::Instance();
    const auto panel = stage.Add<Engine::CanvasGroup>()->GameObject()->AddComponent<DayToDayPanel>();
    const auto first = stage.Add<Vantor::ManagedBehaviour>(), second = stage.Add<Vantor::ManagedBehaviour>();
    panel->WaitForBehaviourTasks(first);
    panel->WaitForBehaviourTasks(second);
    panel->Disable();
    panel->YieldBehaviourTasks(first);
    stage.Run(1);
    EXPECT_TRUE(panel->TargetState());
    Engine::Destroy(second->GameObject());
    stage.Run(0.2);
    EXPECT_FALSE(panel->TargetState());
    panel->WaitForBehaviourTasks(first);
    panel->Enable();
    stage.Run(1);
    EXPECT_FALSE(panel->TargetState());
    Engine::Destroy(first->GameObject());
    stage.Run(0.2);
    EXPECT_TRUE(panel->TargetState()) << "a hidden one has no frames";
}
