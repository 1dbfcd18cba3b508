#include "engine/debugger/debugger.h"

#include "dialogue/service/dialogue_service.h"
#include "engine/scenes/template.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"
#include "tools/debugger/activate_bug_reporter.h"
#include "tools/debugger/debug_functions.h"
#include "tools/debugger/debug_options.h"
#include "tools/debugger/inspection_tools.h"
#include "tools/debugger/test_probes.h"
#include "tools/debugger/test_starts.h"

namespace {

using Engine::Debugger;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using Vantor::GlobalProperties;

std::string AllProperties() {
    std::string all;
    for (const auto& property : GlobalProperties::Instance().LoadDictionary<Vantor::GameProperty>().GetValues())
        all += property->Name() + "=" + property->Value().ToString() + "\n";
    return all;
}

/// Every value that the debugger can show.
std::string LookAtEverything(bool prettyPrint = true) {
    Debugger& debugger = Debugger::Current();
    debugger.Refresh(prettyPrint);
    std::string seen;
    for (const std::string& channel : debugger.Channels())
        for (const auto& entry : debugger.EntriesOf(channel))
            seen += channel + "/" + entry.Name + ": " + entry.Text() + "\n";
    for (const std::string& category : debugger.Categories())
        for (const auto& option : debugger.OptionsOf(category))
            if (option.Get) seen += option.Name + ": " + option.Get() + "\n";
    return seen;
}

void Press(const std::string& option) { Debugger::Current().FindOption(option)->Run(); }

TEST(Debugger, LookingChangesNothingAndServesEachGame) {
    ShippedGame game;
    for (int session = 0; session < 2; ++session) {
        ASSERT_TRUE(game.NewQuietGame());
        game.Run(1);
        const std::string before = AllProperties(), seen = LookAtEverything();
        EXPECT_EQ(AllProperties(), before);
        EXPECT_THAT(seen, HasSubstr("Game State/Day: 1\n"));
        EXPECT_THAT(seen, HasSubstr("Game Settings/NamedDay: "));
        EXPECT_THAT(seen, HasSubstr("Chapter choices/Ch5RefuseParade: False\n"));
        EXPECT_THAT(seen, HasSubstr("Buff Influence/<color=yellow>"));
        EXPECT_THAT(LookAtEverything(false), Not(HasSubstr("<color")));
        EXPECT_EQ(Debugger::Current().EntriesOf("Game Settings").size(), 4u);

        ASSERT_TRUE(game.BackToMenu());
        LookAtEverything();
        Press("NextDay");
        EXPECT_THAT(game.Warnings().back(), HasSubstr("NextDay needs a running game"));
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Debugger, LookingWhileAGameClosesOrLoadsLeavesTheChildAlone) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    LookAtEverything();
    Vantor::Game::Instance()->GoBackToMenuAndCloseSession();
    ASSERT_TRUE(game.RunUntil([] {
        LookAtEverything();
        return ShippedGame::Loader()->CanStartLoad();
    }));
    ShippedGame::Loader()->StartLoad(false);
    ASSERT_TRUE(game.RunUntil([] {
        LookAtEverything();
        return ShippedGame::IsPlaying();
    }));
    EXPECT_THAT(LookAtEverything(), HasSubstr("Game State/Day: 1\n"));
    EXPECT_TRUE(PuppetManager::Instance()->GameObject()->Active());
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Debugger, WritingAndScrollingInItSkipsNoLineOfADialogue) {
    for (const auto& [opening, press] :
         {std::pair{"key F12\ntap OpenConsole", "key Space"}, {"key F12", "tap 3 500"}}) {
        ShippedGame game;
        ASSERT_TRUE(game.NewGame());
        const auto isRunning = [] { return Vantor::DialogueService::Instance()->IsDialogueRunning(); };
        ASSERT_TRUE(game.RunUntil(isRunning));
        ASSERT_EQ(game.Play(opening), "");
        for (int time = 0; time < 12; ++time) ASSERT_EQ(game.Play(std::string(press) + "\nwait 1.5"), "");
        EXPECT_TRUE(isRunning()) << press;
    }
}

TEST(DebugOptions, EachActionRunsOnTheSampleStory) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    DebugOptions& options = DebugOptions::Current();
    options.NewDay = 2;
    options.MajorPeriod = Vantor::GameTime::TimeOfDayPeriod::Afternoon;
    options.Tutorial = DebugOptions::DebugOptions_TutorialNotifications::Cooking;
    options.Prompt = DebugOptions::DebugOptions_Prompts::Tickled;
    const std::pair<const char*, const char*> cases[] = {
        {"UnlockAllNavigation", ""},
        {"SwitchNavigation", "until $Place == Bathroom"},
        {"AddCash", "expect $Cash >= 1000"},
        {"SetSeason", "expect $Season == Autumn"},
        {"SetChildAway", "expect $ChildAwayState == OnBedDrawing"},
        {"SetChildAvailable", "expect $ChildAwayState == Available"},
        {"AddSadBuff", "expect HasBuff(BackpackRuined)"},
        {"RemoveSadBuff", "expect not HasBuff(BackpackRuined)"},
        {"AddAnxietyBuff", "expect HasBuff(CrisisHunger)"},
        {"RemoveAnxietyBuff", "expect not HasBuff(CrisisHunger)"},
        {"GiveRemasterItem", "expect HasItem(Swing)"},
        {"GivePickupItem", ""},
        {"AddCraftingAndBakingItems", ""},
        {"AddAllShopItems", ""},
        {"CycleOutfit", "expect $LastHairStyleEquipped != NormalHair"},
        {"RandomizeOutfit", ""},
        {"PlayMotion", ""},
        {"RunNoteNotification", ""},
        {"RunTutorialNotification", ""},
        {"ChangeLanguage", ""},
        {"SpawnAnimalEncounter", "until $Place == Forest\nexpect $DaySpawnedFox == 1"},
        {"ChangeDay", "expect $Day == 2"},
        {"PreviousDay", "expect $Day == 1"},
        {"PreviousDay", "expect $Day == 1"},
        {"NextDay", "expect $Day == 2"},
        {"StartChapter6", "expect $Day == 2"},
        {"StartChapter1", "expect $Day == 1"},
        {"SwitchMajorPeriod", "expect $PeriodOfDay == Afternoon"},
        {"ChangeToSpecialDay", "expect $Day == 159"},
        {"ClearAllMandatoryActivities", ""},
        {"CancelDialogue", ""},
        {"HideAndSeek", "until $ChildAwayState == HideAndSeek"},
        {"ShowCredits", "until shown EndCredits"},
    };
    for (const auto& [action, outcome] : cases) {
        Press(action);
        EXPECT_EQ(game.Play(outcome), "") << action;
    }
    // What cannot happen in play is reported also when an author asks for it.
    EXPECT_THAT(game.Errors(),
                testing::Each(testing::AnyOf(HasSubstr("should not happen"), HasSubstr("Forcibly setting"))));
}

TEST(DebugOptions, ALostGameEndsInTheCredits) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    ASSERT_EQ(game.Play("goto Livingroom\nwait 2"), "");
    Press("LoseGame");
    EXPECT_EQ(game.Play("talk\nuntil shown EndCredits"), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(DebugOptions, TimeGoesOnByUnitsIntoTheNextPeriod) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const auto clock = Vantor::GameTimeService::Instance();
    const auto period = clock->GetMajorTimePeriod();
    for (int unit = clock->MinorPeriod(); unit <= period->NumMinorPeriods(); ++unit) {
        EXPECT_EQ(clock->PeriodOfDay(), period->MajorPeriod());
        Press("ProgressTime");
    }
    EXPECT_EQ(clock->PeriodOfDay(), period->NextTimePeriod());
    EXPECT_EQ(clock->MinorPeriod(), 1);
}

TEST(BugReport, IsAFolderWithTextAndPicture) {
    const TemporaryFolder data;
    ShippedGame game({.Data = data.Path});
    ASSERT_TRUE(game.NewQuietGame());
    const auto reporter = game.Add<ActivateBugReporter>();
    int closings = 0;
    reporter->postBugReportEvent.Add([&] { ++closings; });

    data.Write("BugReports", "A file is in the way.");
    reporter->ShowBugPanelWithEvents();
    ASSERT_EQ(game.Play("type No wren.\ntap BugReport/Save\nuntil text could not be written"), "");
    EXPECT_EQ(closings, 0);

    std::filesystem::remove(data.Path + "/BugReports");
    ASSERT_EQ(game.Play("tap BugReport/Save\nuntil not shown BugReport"), "");
    EXPECT_EQ(closings, 1);
    EXPECT_THAT(data.Read("BugReports/001/report.txt"), testing::AllOf(HasSubstr("No wren."), HasSubstr("\nDay: 1\n")));
    EXPECT_THAT(data.Read("BugReports/001/picture.png"), HasSubstr("PNG"));
}

TEST(StartTestCase, ClosesTheGameAndBeginsTheTestDay) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const auto start = game.Add<StartTestCase>("Start", ShippedGame::Loader()->Transform());
    const Engine::Field* loader = start->Type().FindField("_loader");
    *static_cast<Engine::Ref<Tovrik::Wrenfold::SceneLoader>*>(loader->In(dynamic_cast<void*>(start.Get()))) =
        ShippedGame::Loader();
    start->Run();
    // The sample story has no such day.
    EXPECT_TRUE(game.RunUntil([&] { return testing::Value(game.Errors(), testing::Contains(HasSubstr("443"))); }));
}

TEST(TestScenes, TheirComponentsActOnTheRunningGame) {
    ShippedGame game({.Content = PROJECT_FOLDER "/tests/content"});
    ASSERT_TRUE(game.NewQuietGame());
    Engine::Instantiate(Engine::LoadTemplate("ToolBench"));
    Vantor::Log::Visual("Wind", "north by west");
    EXPECT_EQ(game.Play("expect not text north by west\ntap TryAll\nuntil text north by west\nexpect $Day == 2"), "");
    const std::string& firstParameter = PuppetDictionaryMapping::PuppetParameterDictionary().begin()->second;
    EXPECT_EQ(PuppetManager::FindModel()->Params().at(firstParameter), 0.25f);
    EXPECT_EQ(Engine::FindComponent<SceneDebugger>()->LastSelectedObject()->Name(), "TryAll");
    EXPECT_FALSE(Engine::FindSceneObject("Secret", Engine::Search::WithInactive));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(DebugFunctions, HaveAButtonWhileTheirOwnerLives) {
    ShippedGame game;
    const auto owner = game.Add<TestScale>();
    game.Add<DebugFunctionsGUI>();
    DebugFunctions::Add("Shrink", {owner, &TestScale::SmallSize});
    DebugFunctions::Add("Shrink", {owner, &TestScale::FullSize});
    DebugFunctions::Add("Stray", [] {});
    ASSERT_EQ(game.Play("tap Shrink\nexpect not shown Stray"), "");
    EXPECT_FLOAT_EQ(owner->Transform()->LocalScale().X, 0.9f);
    Engine::Destroy(owner->GameObject());
    EXPECT_EQ(game.Play("until not shown Shrink"), "");
}

}  // namespace
