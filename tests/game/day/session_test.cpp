#include <gmock/gmock.h>

#include <set>

#include "dialogue/service/dialogue_service.h"
#include "engine/services/analytics.h"
#include "engine/storage/preferences.h"
#include "engine/types/json.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/saves/save_manifest.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/menu/menu_commands.h"
#include "game/day/menu/save_watchers.h"
#include "game/day/session/hollinby_save_file.h"
#include "game/day/session/pre_day_logic.h"
#include "game/day/time/game_time_service.h"
#include "game/world/rooms/navigation.h"
#include "presentation/scenes/scene_service.h"
#include "tests/game/day/story_rules.h"
#include "tests/killed_process.h"
#include "tests/shipped_game.h"

using namespace Tovrik::Wrenfold;
using Sodal::SaveEntryType;
using Sodal::SaveManifest;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::ActivityService;
using Vantor::Game;
using Vantor::GlobalProperties;

namespace {

/// Days 1 and 2 are the first chapter, day 3 is the second and last. Each morning pays a coin.
struct ShortStory : StoryRules {
    explicit ShortStory(const std::string& chapters = Chapters)
        : StoryRules({{"DayConfig", Days()}, {"DaySkipper", "{}"}, {"Chapter", chapters}}) {}

    static std::string Days() {
        const std::vector<std::string> morning = {"goto Livingroom", "add Cash 1", "WatchWren", "#Story_Day_001@Nests"};
        return fmt::format("{{{}, {}, {}}}", Day(1, {{"Morning", morning}}), Day(2, {{"Morning", morning}}),
                           Day(3, {{"Morning", morning}}));
    }
    static constexpr const char* Chapters = R"({
        "FirstChapter": {"Order": 1, "StartDay": 1, "EndDay": 2, "UserChoices": ["LetBagStay", "Promised"],
                         "PositiveUserChoices": ["yes", "yes"], "NegativeUserChoices": ["no", "no"],
                         "PositiveChoicesAlone": ["yes", "yes"], "NegativeChoicesAlone": ["no", "no"]},
        "SecondChapter": {"Order": 2, "StartDay": 3, "EndDay": 3}})";
};

struct Session : ShippedGame {
    explicit Session(const StoryRules& story, const std::string& data = {}) : ShippedGame({story.Path, data}) {}

    static int Day() { return GlobalProperties::Get<int>("Day"); }
    static void Sleep() { Vantor::GameEventService::Fire("Utility/Day2DayTransition", nullptr); }
    static Engine::Ref<StatisticsPanel> Summary() { return Engine::FindComponent<StatisticsPanel>(); }
    static void Macro(const std::string& line) { ActivityService::Instance()->FoundAndRunMacro(line); }

    static std::string Moment() {
        if (!IsPlaying()) return "load";
        if (Navigation::IsNavigationSwitchInProgress()) return "room change";
        if (Game::Find<PreDayLogic>()->IsRunning()) return Summary() ? "summary" : "night";
        return Vantor::DialogueService::Instance()->IsDialogueRunning() ? "dialogue" : "day";
    }

    /// Until the room is there.
    void Settle() { Run(1.5); }
    /// Past the summary, if there is one.
    [[nodiscard]] bool PassNight() {
        Settle();
        Sleep();
        return RunUntil([] {
            if (Summary()) Summary()->Button()->OnClick();
            return !Game::Find<PreDayLogic>()->IsRunning();
        });
    }
    bool ContinueFromChapter(const std::string& chapter) {
        const auto button = Add<ContinueGameFromChapter>();
        button->ChapterName = chapter;
        button->Run();
        Engine::Destroy(button->GameObject());
        return RunUntil([] { return IsPlaying() || Loader()->CanStartLoad(); }) && IsPlaying();
    }

    /// All that the story can ask about, one thing a line.
    static std::vector<std::string> State() {
        std::vector<std::string> state;
        // Not by their keys: that list is made once, and lacks those that came later.
        for (const auto& property : GlobalProperties::Instance().LoadDictionary<Vantor::GameProperty>().GetValues())
            state.push_back(property->Name() + " = " + property->Value().ToString());
        Tovrik::Wrenfold::Model::GameState items;
        GameManager::Instance()->Save(items);
        state.push_back(Engine::ToJson(items));
        for (const auto& trait : CharacterMoodMatrix::Instance()->Traits()) state.push_back("Trait " + trait->Name());
        for (const auto& entry : ActivityService::Instance()->CurrentMandatoryActivities())
            state.push_back(entry.fullName);
        std::ranges::sort(state);
        return state;
    }
};

std::string AutosaveText() {
    std::string text;
    SaveManifest::LoadSave("AutoSave", SaveEntryType::GameAutosave, text);
    return text;
}

std::vector<std::string> OnlyIn(const std::vector<std::string>& these, const std::vector<std::string>& others) {
    std::vector<std::string> lines;
    std::ranges::set_difference(these, others, std::back_inserter(lines));
    return lines;
}

}  // namespace

TEST(Session, AGameThatWasContinuedGoesOnLikeOneThatPlayedOn) {
    const ShortStory story;
    const TemporaryFolder data;
    auto playOn = [](Session& game) {
        game.Run(6);
        ActivityService::Instance()->RunActivity("PassTime");
        Session::Macro("remove item Apple");
        game.Run(4);
        return Session::State();
    };
    std::vector<std::string> playedOn;
    {
        Session game(story, data.Path);
        Game::Instance()->AdoptChild("Sanvi");
        ASSERT_TRUE(game.NewGame());
        game.Settle();
        for (const char* line :
             {"add item Apple", "add item Apple", "add item RedClothes", "equip RedClothes", "remove item Coat",
              "add buff Ashamed", "add buff Played", "unlock Lake", "set LetBagStay true", "set WrenMissing true",
              "add item SpringPhoto", "silentAdd historical PondPage"})
            Session::Macro(line);
        ASSERT_TRUE(game.PassNight());
        playedOn = playOn(game);
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
    Session game(story, data.Path);
    ASSERT_TRUE(game.Continue());
    const std::vector<std::string> continued = playOn(game);
    EXPECT_THAT(OnlyIn(playedOn, continued), IsEmpty());
    EXPECT_THAT(OnlyIn(continued, playedOn), IsEmpty());
    EXPECT_THAT(continued, testing::IsSupersetOf({"Day = 2", "Cash = 12", "ChosenCharacter = Sanvi", "Trait Ashamed"}));
    EXPECT_THAT(continued, testing::Contains(HasSubstr("PondPage")));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Session, EachSaveKeepsTheAnswersThatItsScoresAreCountedFrom) {
    const std::vector<std::string> first = {"goto Livingroom", "#Story_Day_001@Nests"};
    const std::vector<std::string> second = {"goto Livingroom", "#Story_Day_001@Bag"};
    const StoryRules story({{"DayConfig", fmt::format("{{{}, {}}}", StoryRules::Day(1, {{"Morning", first}}),
                                                      StoryRules::Day(2, {{"Morning", second}}))}});
    Session game(story);
    ASSERT_TRUE(game.NewGame());
    ASSERT_EQ(game.Play("talk 1"), "");
    ASSERT_TRUE(game.PassNight() && game.BackToMenu());
    // Another story is begun, and given up before its first night.
    ASSERT_TRUE(game.NewGame());
    ASSERT_EQ(game.Play("talk 3"), "");
    ASSERT_TRUE(game.BackToMenu() && game.Continue());
    ASSERT_EQ(game.Play("talk 2"), "");
    EXPECT_EQ(GameManager::GetParentingStatistics(),
              "Parenting style is Hopeful: Authoritative - 0, Hopeful - 50, Open - 50");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Session, WhatShouldHaveEndedWithItsDayEndsWhenItsSaveIsOpened) {
    const ShortStory story;
    Session game(story);
    ASSERT_TRUE(game.NewGame());
    // The last moment before the night is saved.
    Vantor::GameEventService::AddListener("GlobalEvent/Time/DayChangeAfterTween",
                                          Vantor::GameEventService::Listener([] {
                                              GlobalProperties::Set("JustFound", true);
                                              GlobalProperties::Set("UnpackingStep", 4);
                                          }));
    ASSERT_TRUE(game.PassNight());
    ASSERT_EQ(GlobalProperties::Get<int>("UnpackingStep"), 4);
    ASSERT_TRUE(game.BackToMenu() && game.Continue());
    EXPECT_FALSE(GlobalProperties::Get<bool>("JustFound"));
    EXPECT_EQ(GlobalProperties::Get<int>("UnpackingStep"), 0);
}

TEST(Session, TheSummaryShowsScoresAndChoicesAndTheNextChapterIsSaved) {
    const ShortStory story;
    const TemporaryFolder data;
    data.Write("RemoteSettings.json", R"({"FirstChapter_2_GameStat": 62.25})");
    Session game(story, data.Path);
    ASSERT_TRUE(game.NewGame(2));
    game.Settle();
    GlobalProperties::Set("Hopeful", 66.7f);
    GlobalProperties::Set("LetBagStay", true);
    Session::Sleep();
    game.Run(3);
    ASSERT_TRUE(Session::Summary());
    std::vector<std::string> shown;
    for (const auto& label : Session::Summary()->GameObject()->GetComponentsInChildren<Engine::Label>())
        shown.push_back(label->Text());
    EXPECT_THAT(shown, testing::ElementsAre("66%\nHopeful", "0%\nOpen", "0%\nFirm", "You let the bag stay packed.",
                                            "You and 37.8% of players made no promise.", "Turn the page",
                                            "The story is saved when you turn the page."));
    EXPECT_EQ(Session::Summary()->GameObject()->GetComponentsInChildren<Engine::Slider>().size(), 1u)
        << "only a share that somebody has told has a bar";
    EXPECT_EQ(Session::Day(), 2);

    Session::Summary()->Button()->OnClick();
    game.Run(3);
    EXPECT_EQ(Session::Day(), 3);
    EXPECT_TRUE(SaveManifest::HasSave("SecondChapter", SaveEntryType::ChapterSave));
    EXPECT_THAT(data.Read(Engine::Analytics::Filename), HasSubstr(R"("FirstChapter.Supportive":66.7)"));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Session, TheSummaryMakesUpNoFigureForAChoiceThatHasNoTextWithoutOne) {
    const ShortStory story(R"({"FirstChapter": {
        "Order": 1, "StartDay": 1, "EndDay": 3, "UserChoices": ["LetBagStay", "Promised"],
        "PositiveUserChoices": ["yes, {0}", "yes, {0}"], "NegativeUserChoices": ["no, {0}", "no, {0}"],
        "PositiveChoicesAlone": ["yes"], "NegativeChoicesAlone": ["no"]}})");
    Session game(story);
    ASSERT_TRUE(game.NewGame(3));
    game.Settle();
    Session::Sleep();
    game.Run(3);
    ASSERT_TRUE(Session::Summary());
    std::vector<std::string> shown;
    for (const auto& row : Session::Summary()->GameObject()->GetComponentsInChildren<UserChoice>())
        shown.push_back(row->Question()->Text());
    EXPECT_THAT(shown,
                testing::ElementsAre("You got the pyjamas out of the bag.", "You and x% of players made no promise."));
    EXPECT_THAT(game.Errors(), testing::ElementsAre(HasSubstr("Unable to use game stat")));
}

TEST(Session, TheLastNightEndsTheStoryAndLeavesOnlyTheChapterSaves) {
    const ShortStory story;
    Session game(story);
    ASSERT_TRUE(game.NewGame(2) && game.PassNight());
    game.Run(5);
    ASSERT_TRUE(game.PassNight());
    EXPECT_TRUE(Game::Find<Vantor::AbstractNamedPanel>("EndCredits")->TargetState());
    EXPECT_THAT(SaveManifest::Saves(), testing::ElementsAre(HasSubstr("SecondChapter")));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Session, ASaveThatCannotBeLoadedIsKeptAndTheChapterSavesStillLoad) {
    const ShortStory story;
    Session game(story);
    ASSERT_TRUE(game.NewGame(2) && game.PassNight() && game.BackToMenu());
    const std::string good = AutosaveText();
    auto with = [&](std::string_view old, std::string_view replacement) {
        return std::string(good).replace(good.find(old), old.size(), replacement);
    };
    const std::pair<const char*, std::string> cases[] = {
        {"cut off", good.substr(0, good.size() / 2)},
        {"newer", with(R"("DataModelVersion": 2)", R"("DataModelVersion": 3)")},
        {"of no version", with(R"("DataModelVersion": 2)", R"("DataModelVersion": -2)")},
        {"its items are no table", with(R"("InventoryItems": {)", R"("InventoryItems": 7, "Rest": {)")},
        {"a count is no number", with(R"("PlayerInventory": {)", R"("PlayerInventory": {"Apple": "x", )")},
        {"its traits are no list", with(R"("Traits": [)", R"("Traits": 7, "Rest": [)")},
        {"a collection is missing", with(R"("WrenfoldRules": {)", R"("Other": {)")},
        {"its properties are gone", with(R"("PlayerPref",
          "Subdirectory": "GameAutosave_AutoSave")",
                                         R"("PlayerPref", "Subdirectory": "Gone")")},
    };
    for (const auto& [fault, text] : cases) {
        SaveManifest::AddSave("AutoSave", SaveEntryType::GameAutosave, text, true);
        EXPECT_FALSE(game.Continue()) << fault;
        EXPECT_EQ(game.Play("until text cannot be opened\ntap Error/Sheet/Close"), "") << fault;
        EXPECT_TRUE(game.Loader()->CanStartLoad() && !Vantor::SceneService::HasLoadedScene("Main")) << fault;
        EXPECT_EQ(AutosaveText(), text) << fault;
        ASSERT_TRUE(game.BackToMenu());
    }
    ASSERT_TRUE(game.ContinueFromChapter("SecondChapter"));
    EXPECT_EQ(Session::Day(), 3);
    ASSERT_TRUE(game.PassNight());
    std::vector<std::string> kept;
    for (const std::string& id : SaveManifest::Saves()) SaveManifest::LoadSave(id, kept.emplace_back());
    for (const auto& [fault, text] : cases) EXPECT_THAT(kept, Contains(text)) << fault << ", after the next night";
    EXPECT_THAT(Engine::Preferences().Keys(), Contains(HasSubstr("DUMP_WrenfoldHollinby_LastInvalidSave.GlobalProp")));
}

TEST(Session, TheTitleLeadsBackIntoTheGameBehindItAnyNumberOfTimes) {
    const ShortStory story;
    story.Write("Scenes/Fair.json", R"({"Objects": [{"Name": "Tent"}]})");
    Session game(story);
    ASSERT_TRUE(game.NewGame() && game.PassNight());
    for (int i = 0; i < 2; ++i) {
        Game::Instance()->GoBackToMenu();
        ASSERT_EQ(game.Play("tap Title/Continue\nuntil not shown Title"), "") << i;
    }
    EXPECT_TRUE(game.IsPlaying());

    Game::Instance()->StartTask(Vantor::SceneService::LoadScene("Fair"));
    game.Run(1);
    ASSERT_TRUE(Vantor::SceneService::HasLoadedScene("Fair") && game.BackToMenu());
    EXPECT_FALSE(Vantor::SceneService::HasLoadedScene("Fair")) << "it belonged to that game";
}

TEST(Session, TheFirstPictureShowsNothingThatTheStoryHides) {
    ShippedGame game;
    ASSERT_TRUE(game.NewGame());
    const auto loading = Engine::FindSceneObject("Loading");
    ASSERT_TRUE(game.RunUntil([&] { return !loading->GetComponentInChildren<Vantor::AbstractPanel>(); }));
    EXPECT_FALSE(Engine::FindSceneObject("HideAndSeek"));
}

TEST(Session, ADayWithoutAConfigLeadsBackToTheMenu) {
    const ShortStory story;
    Session game(story);
    EXPECT_FALSE(game.NewGame(7));
    EXPECT_THAT(game.Errors(), Contains(HasSubstr("No day config with the index: 7")));
    ASSERT_TRUE(game.NewGame());
}

TEST(Session, ContinueIsOfferedOnlyForAnAutosaveThatCanBeRead) {
    const ShortStory story;
    Session game(story);
    const auto button = game.Add<HideIfNoGames>()->GameObject();
    SaveManifest::AddSave("AutoSave", SaveEntryType::GameAutosave, "{\"Rules\": ", true);
    game.Run(1);
    EXPECT_FALSE(button->Active());
    ASSERT_TRUE(game.NewGame() && game.PassNight());
    EXPECT_TRUE(button->Active());

    SaveManifest::AddSave("AutoSave", SaveEntryType::GameAutosave, R"({"Rules": {"FrameworkRules": {}}})", true);
    game.Add<HideIfNoGames>();
    game.Run(1);
    const auto setAside = testing::ElementsAre(HasSubstr("LastInvalidSave"), HasSubstr("LastInvalidSave2"));
    EXPECT_THAT(SaveManifest::Saves(), setAside);
    SaveManifest::PruneAutoSaves();
    EXPECT_THAT(SaveManifest::Saves(), setAside) << "another story has ended";
}

TEST(Session, ASaveOfVersionOneGainsThePropertiesThatCameLater) {
    const ShortStory story;
    Session game(story);
    ASSERT_TRUE(game.NewGame());
    GlobalProperties::Set("SnowmanDayPlaced", 7);
    ASSERT_TRUE(game.PassNight() && game.BackToMenu());
    auto change = [](const std::string& key, std::string_view old, std::string_view replacement) {
        std::string text = Engine::Preferences().Get(key, "");
        for (std::size_t at = 0; (at = text.find(old, at)) != text.npos; at += replacement.size())
            text.replace(at, old.size(), replacement);
        Engine::Preferences().Set(key, text);
    };
    for (const std::string& key : Engine::Preferences().Keys()) {
        if (key.ends_with("GameAutosave/AutoSave")) change(key, R"("DataModelVersion": 2)", R"("DataModelVersion": 1)");
        if (key.ends_with("GamePropertyRules")) change(key, "CanPickupSwingCraftingItem", "Unknown");
    }
    ASSERT_TRUE(game.Continue());
    EXPECT_FALSE(GlobalProperties::Get("CanPickupSwingCraftingItem", true)) << "a new story begins with true";
    EXPECT_EQ(GlobalProperties::Get<int>("SnowmanDayPlaced"), 7);
}

/// Each game is left a frame later than the one before.
TEST(Session, FiftyGamesLeftAtAnyMomentLeaveNothingBehind) {
    const ShortStory story;
    Session game(story);
    auto count = [&] {
        game.Run(2);
        return std::array{game.App.Objects.Count(), game.App.Tasks.Count(),
                          Game::FindAll<Vantor::ManagedBehaviour>().size(), Vantor::SceneService::LoadedScenes().size(),
                          game.App.Scenes.Open().size()};
    };
    auto playForAWhile = [&](int frames) {
        for (int frame = 0, playing = 0; frame < frames; ++frame, playing += game.IsPlaying()) {
            if (playing == 1) Session::Macro("goto Bedroom");
            if (playing == 9) ActivityService::Instance()->RunActivity("WatchWren");
            if (playing == 14) ActivityService::Instance()->ClearMandatoryActivities();
            if (playing == 15) Session::Sleep();
            if (playing == 19 && Session::Summary()) Session::Summary()->Button()->OnClick();
            game.Frame(0.25);
        }
    };
    auto playWhole = [&] {
        ASSERT_TRUE(game.NewGame(2));
        playForAWhile(40);
        ASSERT_TRUE(game.BackToMenu());
    };
    playWhole();
    playWhole();
    const auto afterTheSecond = count();

    std::set<std::string> leftDuring;
    for (int frames = 0; frames < 47; ++frames) {
        game.Loader()->SetBuildStartDate(2);
        if (frames % 5 == 3) game.Loader()->nameOfSaveToLoad = "SecondChapter";
        game.Loader()->typeOfSaveToLoad = SaveEntryType::ChapterSave;
        game.Loader()->StartLoad(frames % 5 >= 3 && frames < 35);
        playForAWhile(frames);
        leftDuring.insert(Session::Moment());
        ASSERT_TRUE(game.BackToMenu()) << frames;
        ASSERT_THAT(game.Errors(), IsEmpty()) << frames;
    }
    EXPECT_THAT(leftDuring, testing::IsSupersetOf({"load", "room change", "dialogue", "summary", "night"}));
    playWhole();
    EXPECT_EQ(count(), afterTheSecond);
    ASSERT_TRUE(game.Continue());
    EXPECT_EQ(Session::Day(), 3);
    EXPECT_EQ(GlobalProperties::Get<int>("Cash"), 12);
}

TEST(Session, AKillInTheNightLeavesYesterdaysSaveOrTodays) {
    const ShortStory story;
    for (int round = 0; round < 4; ++round) {
        const TemporaryFolder data;
        // The child reports each frame of the night; it dies somewhere in the one after the last that is waited for.
        RunAndKill(round + 1, std::chrono::microseconds(300 * round), [&](const auto& report) {
            Session game(story, data.Path);
            if (!game.NewGame() || !game.PassNight()) return;
            game.Run(5);
            Session::Sleep();
            game.Run(1);
            Session::Summary()->Button()->OnClick();
            while (Session::Day() == 2) game.Frame();
            for (int frame = 1;; ++frame, game.Frame()) report(frame);
        });
        Session game(story, data.Path);
        ASSERT_TRUE(game.Continue());
        EXPECT_EQ(GlobalProperties::Get<int>("Cash"), 10 + Session::Day()) << "a save of two days";
        EXPECT_EQ(SaveManifest::HasSave("SecondChapter", SaveEntryType::ChapterSave), Session::Day() == 3) << round;
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
}
