#include <gmock/gmock.h>

#include "game/day/activities/activity.h"
#include "game/day/away_state.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/navigation.h"
#include "tests/game/day/small_story.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Tovrik::Wrenfold::Navigation;
using Tovrik::Wrenfold::Model::AwayState;
using Tovrik::Wrenfold::Model::GameInventory;
using Vantor::GlobalProperties;
using Vantor::GameTime::TimeOfDayPeriod;

namespace {

constexpr const char* TestActivities = R"({
    "Bake": {"Navigation": "Counter", "Cost": 1},
    "Ball": {"Cost": 1, "_labels": ["Play"]},
    "Hike": {"Cost": 2, "_labels": ["Play"]},
    "Skip": {"Cost": 1, "_labels": ["AnyActivity"], "SharedCostWithLabel": ["Stones"]},
    "Wave": {},
    "WriteLetter": {"Cost": 1},
    "Eat": {"Restrictions": ["childhungry", "NoSuchRestriction"]},
    "GoToKitchen": {"$type": "Tovrik.Wrenfold.Model.NavigationActivity", "Navigation": "Kitchen"},
    "ReadMail": {"$type": "Tovrik.Wrenfold.Model.MailActivity", "Cost": 1, "BlockedAccess": ["LeaveBed"],
                 "PromptDialogue": {"Default": "UIPanel/ShowBandaidPanel"}},
    "Seek": {"$type": "Tovrik.Wrenfold.Model.RandomNavActivity", "Navigation": "HidingRooms", "Cost": 1,
             "AutoStart": true, "AutoComplete": true, "TargetLocationPropertyName": "HideAndSeekNavigation",
             "OnStartMacros": ["set ChildAwayState HideAndSeek"], "OnStopMacros": ["set ChildAwayState Available"],
             "OnWrongNavMacros": ["add Cash 1"]},
    "Nap": {"$type": "Tovrik.Wrenfold.Model.RandomNavActivity", "Navigation": "HidingRooms", "Cost": 1,
            "OnStartMacros": ["set ChildAwayState OnBedStudy"],
            "OnFoundNavMacros": ["set ChildAwayState UnderBed"], "OnWrongNavMacros": ["set ChildAwayState UnderBed"],
            "OnStopMacros": ["set ChildAwayState Available", "add Cash 5"]}
})";

/// On the morning of day 1.
struct Day : SmallStory {
    explicit Day(const std::map<std::string, std::vector<std::string>>& periods)
        : SmallStory({{"Activity", TestActivities},
                      {"DayConfig", "{" + StoryRules::Day(1, periods) + "}"},
                      {"PromiseActivity", R"({
                          "BakePromise": {"$type": "Tovrik.Wrenfold.PromiseActivity", "numOfMajorPeriods": 2},
                          "BallPromise": {"$type": "Tovrik.Wrenfold.PromiseActivity", "days": 1}})"},
                      {"WaitForCondition", R"({"Hung": {"$type": "Tovrik.Wrenfold.WaitForCondition",
                          "RelatedSceneName": "Outside",
                          "Condition": {"Name": "BoxHung", "Operator": "Equal", "Value": true, "Type": "bool"}},
                          "Odd": {"$type": "Tovrik.Wrenfold.WaitForCondition", "RelatedSceneName": "Outside",
                          "Condition": {"Name": "BoxHung", "Operator": "LessThan", "Value": true, "Type": "bool"}}})"}}) {
        GlobalProperties::Set("Cash", 0);
        Clock->LoadDayConfig(true);
    }

    bool Can(std::string_view activity) { return Activities->CanRunActivity(activity, true); }
    void Do(const std::string& activity) { Activities->RunActivity(activity); }
    static int Cash() { return GlobalProperties::Get<int>("Cash"); }
};

}  // namespace

TEST(Mandatories, LeadingEntriesRunOnceAndThePlayerIsPointedToTheNext) {
    Day day(
        {{"Morning", {"add Cash 1", "#Utility/RollCalendar", "Bake Oats", "Ball"}}, {"Noon", {"add Cash 10", "Wave"}}});
    EXPECT_THAT(day.Left(), ElementsAre("Bake Oats", "Ball"));
    EXPECT_EQ(TimesFired("Utility/RollCalendar"), 1);
    EXPECT_TRUE(Navigation::Find("Counter")->IsUnlocked());
    EXPECT_EQ(GlobalProperties::Get<std::string>("Navigation/NavigateTo"), "KitchenCounter");

    day.Do("Ball");
    EXPECT_EQ(day.Time(), "Morning.1");
    day.Do("Bake");
    day.Do("Ball");
    EXPECT_EQ(day.Time(), "Noon.1");
    EXPECT_THAT(day.Left(), ElementsAre("Wave"));
    EXPECT_EQ(day.Cash(), 11);
    EXPECT_THAT(day.Errors(), IsEmpty());
}

TEST(Mandatories, EntriesOfOnePriorityGoInAnyOrderAndALabelTakesAnyOfItsActivities) {
    Day day({{"Morning", {"Bake", "=Play", "Wave"}}});
    day.Do("Wave");
    day.Do("Ball");
    EXPECT_THAT(day.Left(), ElementsAre("Bake", "Wave"));
    day.Do("Bake");
    EXPECT_EQ(day.Time(), "Morning.3") << "something is still left to do";
    day.Do("Wave");
    EXPECT_EQ(day.Time(), "Noon.1");
}

TEST(Mandatories, FreeTimeIsWhatTheListLeavesOver) {
    Day day({{"Morning", {"Bake"}}});
    EXPECT_EQ(day.Activities->MinorPeriodsFreeExcludingMandatoryActivities(), 1);
    EXPECT_FALSE(day.Can("Hike"));
    day.Do("Ball");
    EXPECT_FALSE(day.Can("Ball"));
    EXPECT_EQ(TimesFired("Utility/OutOfTimeWarning"), 2);
    EXPECT_TRUE(day.Can("Bake") && day.Can("Wave"));

    day.Clock->UpdatePeriod(TimeOfDayPeriod::Evening, 1, true);
    EXPECT_FALSE(day.Can("Hike"));
    day.Do("Ball");
    EXPECT_EQ(day.Time(), "Evening.2") << "the evening does not end by itself";
}

TEST(Mandatories, AWaitEndsWithItsConditionButNotInAnotherList) {
    Day day({{"Morning", {"*Hung", "add Cash 1"}}, {"Noon", {"Wave", "*Hung", "Bake"}}});
    EXPECT_EQ(GlobalProperties::Get<std::string>("Navigation/NavigateTo"), "Outside");
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Noon, 1, true);
    GlobalProperties::Set("BoxHung", true);
    day.Run(1);
    EXPECT_THAT(day.Left(), ElementsAre("Wave", "*Hung", "Bake"));

    GlobalProperties::Set("BoxHung", false);
    day.Do("Wave");
    day.Run(1);
    EXPECT_THAT(day.Left(), ElementsAre("*Hung", "Bake"));
    GlobalProperties::Set("BoxHung", true);
    day.Run(0.3);
    EXPECT_THAT(day.Left(), ElementsAre("Bake"));
    EXPECT_EQ(day.Cash(), 0);
}

TEST(Mandatories, BrokenEntriesAreReportedAndTheDayGoesOn) {
    for (auto [entry, complaint] : {std::pair{"Nonsense", "unseen setup with parsing \"Nonsense\""},
                                    {"*Never", "Never"},
                                    {"#No@Such", "Could not fire Dialogue Activity"},
                                    {"goto here and there", "marked as macro"}}) {
        Day day({{"Morning", {entry, "Wave"}}});
        EXPECT_THAT(day.Left(), ElementsAre("Wave")) << entry;
        EXPECT_THAT(day.Errors(), testing::Contains(HasSubstr(complaint)));
    }
}

TEST(Mandatories, AConditionThatCannotHoldIsToldOnceWithTheEntryThatWaitsForIt) {
    Day day({{"Morning", {"*Odd"}}});
    day.Run(2);
    EXPECT_THAT(day.Errors(), ElementsAre(HasSubstr("Not a valid condition: LessThan"), HasSubstr("'*Odd'")));
}

TEST(Mandatories, ListsThatLeadInACircleEndWithAnError) {
    Day day({{"Morning", {"major Noon"}}, {"Noon", {"major Morning"}}});
    EXPECT_THAT(day.Errors(), ElementsAre(HasSubstr("lead in a circle")));
}

TEST(Mandatories, ScriptsAddWhatFitsAndRemoveFromLaterPeriods) {
    Day day({{"Morning", {"Wave", "Bake"}}, {"Noon", {"Bake", "Wave"}}});
    day.Activities->AddActivity("Hike");
    day.Activities->AddActivity("Play");
    day.Activities->AddActivity("Skip");
    EXPECT_THAT(day.Left(), ElementsAre("Wave", "Play", "Bake"));
    day.Activities->RemoveActivity("Bake", "noon");
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Noon, 1, true);
    EXPECT_THAT(day.Left(), ElementsAre("Wave"));
}

TEST(Mandatories, TheItemOfAnEntryIsRequiredWhileItIsHeldAndAskedFor) {
    Day day({{"Morning", {"add item Oats", "Bake Oats", "Wave"}}});
    EXPECT_TRUE(GameInventory::OfPlayer()->IsRequired("Oats"));
    day.Do("Bake");
    EXPECT_FALSE(GameInventory::OfPlayer()->IsRequired("Oats"));
}

TEST(Mandatories, ALetterThatIsDueJoinsTheEveningsList) {
    Day day({{"Evening", {"Wave"}}});
    day.Activities->FoundAndRunMacro("add item TansyLetter DocumentsInventory");
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Evening, 1, true);
    EXPECT_THAT(day.Left(), ElementsAre("Wave"));
    GlobalProperties::Set("Day", 158);
    day.Activities->LoadMandatoryActivities();
    EXPECT_THAT(day.Left(), ElementsAre("Wave", "WriteLetter TansyLetter"));
}

TEST(Activities, ASharedCostIsPaidOnceAndRepeatingIsNoOtherActivity) {
    Day day({{"Morning", {"AnyActivity", "AnyActivity"}}});
    day.Do("Skip");
    day.Do("Skip");
    EXPECT_EQ(day.Time(), "Morning.2");
    EXPECT_THAT(day.Left(), ElementsAre("AnyActivity"));
}

TEST(Activities, CostNothingWhenTheDebuggerSaysSo) {
    Day day({{"Morning", {"Bake"}}});
    day.Activities->ActivitiesAreFree = true;
    EXPECT_TRUE(day.Can("Hike"));
    day.Do("Hike");
    day.Do("Bake");
    EXPECT_EQ(day.Time(), "Morning.1");
    EXPECT_THAT(day.Left(), IsEmpty());
}

TEST(Activities, RestrictionsIgnoreCaseAndUnknownOnesPass) {
    Day day({});
    GlobalProperties::Set("StomachFull", 0.99f);
    EXPECT_FALSE(day.Can("Eat"));
    GlobalProperties::Set("StomachFull", 0.98f);
    EXPECT_TRUE(day.Can("Eat"));
    EXPECT_THAT(day.Errors(), ElementsAre(HasSubstr("Unable to find restriction NoSuchRestriction in activity Eat")));

    for (auto [place, isOutside] : {std::pair{"Kitchen", false}, {"WorkRoom", true}, {"Lake", true}}) {
        day.Clock->Place(place);
        EXPECT_EQ(day.Activities->DoesRestrictionPass("NavigationIsOutside"), isOutside) << place;
    }
}

TEST(Activities, MailKeepsThePlayerInTheRoomAndCostsItsTimeAtTheEnd) {
    Day day({{"Morning", {"ReadMail NoSuchMail", "Bake"}}});
    EXPECT_TRUE(GlobalProperties::Get<bool>("HasUnreadMail"));
    day.Activities->StartActivity("ReadMail");
    EXPECT_EQ(GlobalProperties::Get<std::string>("CurrentActivity"), "ReadMail");
    EXPECT_FALSE(day.Can("GoToKitchen"));
    EXPECT_EQ(TimesFired("UIPanel/ShowBandaidPanel"), 1) << "the prompt";
    day.Run(0.2);
    EXPECT_THAT(day.Left(), ElementsAre("Bake"));
    EXPECT_EQ(day.Time(), "Morning.2");
    EXPECT_FALSE(GlobalProperties::Get<bool>("IsOnGoingActivity") || GlobalProperties::Get<bool>("HasUnreadMail"));
}

TEST(Activities, MailThatNobodyOpenedGoesWithItsPeriod) {
    Day day({{"Morning", {"ReadMail GaleMail"}}, {"Noon", {"Wave"}}});
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Noon, 1, true);
    EXPECT_FALSE(GlobalProperties::Get<bool>("HasUnreadMail"));
}

TEST(Activities, MailWithoutMailsStopsAtOnce) {
    Day day({{"Morning", {"ReadMail"}}});
    day.Activities->StartActivity("ReadMail");
    EXPECT_FALSE(day.Activities->IsAnyActivityStarted());
    EXPECT_THAT(day.Left(), IsEmpty());
}

TEST(Activities, HideAndSeekEndsInTheRoomThatWasPicked) {
    Day day({{"Morning", {"Wave", "Seek"}}});
    day.Clock->Place("Kitchen");
    day.Do("Wave");
    const auto hidingRoom = Navigation::Find(GlobalProperties::Get<std::string>("HideAndSeekNavigation"));
    ASSERT_TRUE(hidingRoom && hidingRoom->SceneName != "Kitchen");
    day.Clock->Place("Lake");
    day.Clock->Place("Kitchen");
    EXPECT_EQ(day.Cash(), 1) << "one wrong room of the group";
    day.Clock->Place(hidingRoom->SceneName);
    EXPECT_THAT(day.Left(), IsEmpty());
    EXPECT_EQ(day.Time(), "Morning.2");
    EXPECT_FALSE(day.Clock->HasTimers());
}

TEST(Activities, HideAndSeekWithAnItemIsPlayedInARoomThatIsNotLoadedToo) {
    Day day({{"Morning", {"Seek Apple"}}});
    EXPECT_TRUE(day.Activities->IsActivityStarted("Seek"));
    const auto hidingRoom = Navigation::Find(GlobalProperties::Get<std::string>("HideAndSeekNavigation"));
    ASSERT_TRUE(hidingRoom);
    day.Clock->Place(hidingRoom->SceneName);
    EXPECT_THAT(day.Left(), IsEmpty());
    EXPECT_THAT(day.Errors(), IsEmpty());
}

TEST(Activities, OneThatStartsByItselfWaitsForTheOneThatIsUnderWay) {
    Day day({{"Morning", {"*Hung", "Seek"}}});
    day.Activities->StartActivity("Nap");
    GlobalProperties::Set("BoxHung", true);
    day.Run(1);
    EXPECT_THAT(day.Left(), ElementsAre("Seek"));
    EXPECT_TRUE(day.Activities->IsActivityStarted("Nap"));
    day.Activities->StopActivity("Nap");
    EXPECT_EQ(day.Time(), "Morning.2");
    day.Run(0.2);
    EXPECT_TRUE(day.Activities->IsActivityStarted("Seek"));
    EXPECT_THAT(day.Errors(), IsEmpty());
}

TEST(Activities, MoveTheChildOnlyWhileTheyHaveIt) {
    for (auto [sentTo, stays] : {std::pair{AwayState::OnBedStudy, AwayState::Available},
                                 {AwayState::School, AwayState::School},
                                 {AwayState::InBed, AwayState::InBed}}) {
        Day day({});
        day.Activities->StartActivity("Nap");
        GlobalProperties::Set("ChildAwayState", sentTo);
        GlobalProperties::Set("Place", "Kitchen");
        EXPECT_EQ(GlobalProperties::Get<AwayState>("ChildAwayState"),
                  sentTo == AwayState::OnBedStudy ? AwayState::UnderBed : sentTo);
        day.Activities->EndStartedActivity();
        EXPECT_EQ(GlobalProperties::Get<AwayState>("ChildAwayState"), stays);
        EXPECT_EQ(day.Cash(), 5) << "all else is put back";
    }
}

TEST(Activities, TheEndOfAPeriodStopsWhatIsStartedButDoesNotRunIt) {
    Day day({{"Morning", {"Seek"}}, {"Noon", {"Wave"}}});
    ASSERT_EQ(GlobalProperties::Get<AwayState>("ChildAwayState"), AwayState::HideAndSeek);
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Noon, 1, true);
    EXPECT_EQ(GlobalProperties::Get<AwayState>("ChildAwayState"), AwayState::Available);
    EXPECT_EQ(GlobalProperties::Get<std::string>("HideAndSeekNavigation"), "Undefined");
    EXPECT_FALSE(GlobalProperties::Get<bool>("IsOnGoingActivity") || day.Clock->HasTimers());
    EXPECT_EQ(day.Time(), "Noon.1");
    EXPECT_THAT(day.Left(), ElementsAre("Wave"));
}

TEST(Activities, NothingOfAClosedGameHoldsUpTheNext) {
    Day day({{"Morning", {"Seek"}}});
    day.Activities->AddPromise("Bake");
    Vantor::Game::Instance()->CloseGameSession();
    day.Run(1);
    EXPECT_FALSE(day.Activities->IsAnyActivityStarted() || day.Activities->PromiseExist("Bake"));
    EXPECT_THAT(day.Left(), IsEmpty());
}

TEST(Activities, NobodyDoesAnythingWhileTheGameIsBeingClosed) {
    Day day({});
    Vantor::Game::Instance()->CloseGameSession();
    day.Do("Ball");
    EXPECT_EQ(day.Time(), "Morning.1");
}

TEST(Promises, AreKeptByTheActivityOrBrokenByTheClock) {
    Day day({});
    day.Activities->AddPromise("Bake");
    day.Activities->AddPromise("Ball");
    day.Do("Ball");
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Noon, 1, true);
    EXPECT_EQ(TimesFired("BrokenPromise"), 0);
    day.Clock->UpdatePeriod(TimeOfDayPeriod::Afternoon, 1, true);
    GlobalProperties::Set("Day", 2);
    day.Clock->RaiseGameTimeChanged();
    EXPECT_EQ(TimesFired("KeptPromise"), 1);
    EXPECT_EQ(TimesFired("BrokenPromise"), 1);
    Vantor::GameEventService::Fire("Promise", nullptr);
    Vantor::GameEventService::Fire("Promise", nullptr);
    EXPECT_EQ(GlobalProperties::Get<float>("PromiseRatio"), 0.5f);
}
