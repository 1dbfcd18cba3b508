/*
 * Tests achievements from single counters up to a whole played day. Game events and trackers raise
 * counters, which are stored under the achievement's name plus "_STAT"; a counter that reaches its
 * goal unlocks the achievement, and the manager passes that to a controller, here one that records
 * it. Most tests use the fixture, which switches achievements on. The last two play a day from the
 * House content, once with the port's components and once after removing them.
 */
#include <gmock/gmock.h>

#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/world/items/game_inventory.h"
#include "port/achievements/achievement_handler.h"
#include "port/achievements/pl_achievements_manager.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/achievements/trackers.h"
#include "port/gamepad/activities/activity_controller.h"
#include "port/gamepad/controller_selector.h"
#include "port/gamepad/rooms/sub_room_manager.h"
#include "tests/framework/commands/wiring.h"
#include "tests/port/file_back_end.h"
#include "tests/shipped_game.h"

using namespace _PlenvoStudio::PLCoreUtils::Achievements;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Tovrik::Wrenfold::Model::GameInventory;

namespace {

// Keeps the ids in the order they are handed over, repeats included, so that ElementsAre also
// notices an achievement unlocked twice.
struct Storefront : PLAchievementBase {
    void OnInitialize() override {}
    void UnlockAchievement(int achId) override { Unlocked.push_back(Achievements{achId}); }
    std::vector<Achievements> Unlocked;
};

/// The real game, with achievements switched on.
class Achieving : public testing::Test {
  protected:
    // The members are built before this body runs, so the game is already up when the manager's
    // instance is asked for, and the store exists.
    Achieving() {
        PLAchievementsManager::Instance()->IsAchievementsEnabled(true);
        PLAchievementsManager::Instance()->SetACHController(store);
    }
    static int Counter(const std::string& name) { return PLFileUtils::Instance()->GetInt(name + "_STAT"); }

    // Keep this order: the game takes its content from this folder, and the stats instance is
    // fetched once the game is there.
    TemporaryFolder content;
    ShippedGame game{{.Content = content.Path}};
    std::shared_ptr<Storefront> store = std::make_shared<Storefront>();
    Engine::Ref<PLStatsManagerBase> stats = PLStatsManagerBase::Instance();
};

struct HairStyle : Vantor::Storage::INamed {
    const std::string& Name() const override { return Text; }
    void Name(std::string name) override { Text = name; }
    std::string Text;
};

}  // namespace

TEST(Achievements, AreOffInThisEditionAndAllHaveAGoal) {
    ShippedGame game;
    // Without the switch that the fixture sets, counting must not even leave a key in storage.
    CountTowards(Achievements::Hope);
    EXPECT_FALSE(PLFileUtils::Instance()->HasKey("Hope_STAT"));
    PLStatsManagerBase::Instance()->OnValidate();
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Achievements, AMissingGoalIsReportedOnce) {
    Stage stage;
    PLAchievementsManager::Instance()->IsAchievementsEnabled(true);
    // Two attempts on a bare stage, where Fancy has no goal, must give a single error.
    for (int i = 0; i < 2; ++i) {
        CountTowards(Achievements::Fancy);
        Engine::LogInformation("between");
    }
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Fancy has no entry")));
}

TEST_F(Achieving, ACounterUnlocksAtItsGoalAndStaysThere) {
    // A stored value that cannot be a count is reported, and the first update by 2 stays short of
    // the goal of 3. The second one gets there.
    PLFileUtils::Instance()->SetString("Bookworm_STAT", "-1");
    stats->UpdateStat(Achievements::Bookworm, 2);
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("is no counter")));
    EXPECT_THAT(store->Unlocked, IsEmpty());
    stats->UpdateStat(Achievements::Bookworm, 2);
    // Setting a lower value must not take back what was reached: the counter stays at 3, which the
    // progress text shows as count/goal after the achievement's number.
    stats->SetStat(Achievements::Bookworm, 1);
    EXPECT_EQ(Counter("Bookworm"), 3);
    EXPECT_THAT(stats->GetStatsProgress(), HasSubstr("[29-Bookworm 3/3]     [30-"));

    // Hope's count is put straight into storage, then start-up is repeated and Hope is unlocked
    // directly as well. The store must still see it once, and Bookworm not again.
    PLFileUtils::Instance()->SetInt("Hope_STAT", 1);
    stats->OnInitialize();
    PLAchievementsManager::Instance()->UnlockAchievement(static_cast<int>(Achievements::Hope));
    EXPECT_THAT(store->Unlocked, ElementsAre(Achievements::Bookworm, Achievements::Hope));
}

TEST_F(Achieving, UnlocksAreShownOneAfterTheOtherAlsoAfterABreak) {
    // The names with a colon link the display to the canvas and label on the same object.
    Wiring::LoadInto(game, content, {R"({"Name": "Toast", "RectTransform": {}, "Components": [{"$type": "Canvas"},
        {"$type": "Label"}, {"$type": "PLAchievementDisplay", "displayCanvas": ":Canvas", "displayText": ":Label"}]})"});
    for (Achievements achievement : {Achievements::Hope, Achievements::Trust, Achievements::Solve})
        CountTowards(achievement);
    // All three are earned at once but take turns. Hope is still up after 3.8 seconds and Trust
    // has replaced it at 4.1, so each turn lasts about four seconds.
    EXPECT_EQ(game.Play("wait 3.8\nexpect text Achievement ID: Hope unlocked\nwait 0.3\nexpect text Trust"), "");
    // Switching the object off and on drops the queue: Fancy shows at once, and 4.1 seconds later
    // nothing is left, although Solve had been waiting.
    Wiring::Find("Toast")->Active(false);
    Wiring::Find("Toast")->Active(true);
    CountTowards(Achievements::Fancy);
    EXPECT_EQ(game.Play("expect text Fancy\nwait 4.1\nexpect not text Achievement"), "");
}

TEST_F(Achieving, TheGameDrivesTheCounters) {
    ASSERT_TRUE(game.NewQuietGame());
    // Both flags are stored before the items arrive; the three items then bring four unlocks, in
    // the order expected below.
    PLFileUtils::Instance()->SetBool("PLFoxAchievement", true);
    PLFileUtils::Instance()->SetBool("PLDollAchievement", true);
    for (const char* item : {"Scarf", "WoodBoat", "MossDrawing"}) GameInventory::OfPlayer()->AddItem(item, 1, true);
    EXPECT_THAT(store->Unlocked, ElementsAre(Achievements::HowThoughtfulOfYou, Achievements::FirstToy,
                                             Achievements::ToyStory, Achievements::ArtistInTheMaking));

    for (const char* name : {"PassTime", "GoToLivingroom"}) {
        const auto activity = Tovrik::Wrenfold::Model::Activity::Find(name);
        // Gives both activities the same two tags, so that each run counts once and also adds its
        // name to the stored list.
        activity->FillValues(name, activity->Navigation(), 0, {"Play", "ActivitiesAchievement"}, {}, {}, {}, "", "");
        Vantor::ActivityService::Instance()->RunActivity(name);
    }
    EXPECT_EQ(Counter("PlayWithMeForeverAndEver"), 2);
    EXPECT_EQ(PLFileUtils::Instance()->GetString("PLActivityList"), R"(["PassTime","GoToLivingroom"])");
    EXPECT_THAT(store->Unlocked, Contains(Achievements::SoMuchRoomForActivities));

    // With this flag stored, the visited node raises WorkingNineToFive to 1 while BadDiet stays at
    // 0.
    PLFileUtils::Instance()->SetBool("PLBadDiet", true);
    Engine::FindComponent<AchievementHandler>()->OnDialogueNodeVisited("Story_Day_336@end");
    EXPECT_EQ(std::pair(Counter("WorkingNineToFive"), Counter("BadDiet")), std::pair(1, 0));
}

TEST_F(Achieving, TrackersGoOnFromWhatWasStored) {
    TemporaryFolder data;
    _PlenvoStudio::PLCoreUtils::FileUtils::SaveData stored;
    // The save is written before the back end is attached and the game starts, so the trackers
    // begin with four recipes and two hair styles instead of empty lists.
    stored.m_saveData["PLRecipeList"] = R"(["A", "B", "C", "D"])";
    stored.m_saveData["PLHairStyleList"] = R"([{"name": "A", "value": 12}, {"name": "B", "value": 10}])";
    data.Write("PLSaveSlot/PLSavegame", stored.GenerateBinary());
    FileBackEnd::Attach(data);
    ASSERT_TRUE(game.NewQuietGame());

    // Neither a known recipe nor an empty name counts, so the list stays at four; "E" is the fifth
    // and unlocks RecipeBook.
    for (const char* recipe : {"A", ""}) PLStatsRecipeBookAchievement::instance()->AddRecipe(recipe);
    HairStyle plaits;
    plaits.Name("Plaits");
    PLStatsHairStylistAchievement::instance()->SetHairStyle(plaits);
    // A and B already have 12 and 10 days. Nine days leave Plaits at 9 and nothing unlocks; the
    // tenth day, added below, completes the third style.
    for (int day = 0; day < 9; ++day) PLStatsHairStylistAchievement::instance()->AddDayToHair();
    EXPECT_THAT(store->Unlocked, IsEmpty());
    PLStatsRecipeBookAchievement::instance()->AddRecipe("E");
    PLStatsHairStylistAchievement::instance()->AddDayToHair();
    EXPECT_THAT(store->Unlocked, ElementsAre(Achievements::RecipeBook, Achievements::HairStylist));

    // An entry is the question followed by the day. Asking "Why" twice on day 4 leaves one "Why4",
    // and day 5 adds "Why5".
    for (int day : {4, 4, 5}) {
        Vantor::GlobalProperties::Set("Day", day);
        PLStatsTopOfTheClassAchievement::instance()->AddQuestion("Why");
    }
    EXPECT_EQ(PLFileUtils::Instance()->GetString("PLQuestionList"), R"(["Why4","Why5"])");
}

namespace {

/// Bakes, feeds, combs and sleeps.
void LiveADay(ShippedGame& game) {
    // An empty result means that the script got through. ASSERT_EQ only leaves this function, so a
    // caller that must not go on has to check for fatal failures itself.
    ASSERT_EQ(game.Play(R"(tap Title/NewStory
        tap Children/Sanvi
        tap Doors/ToKitchen
        tap ToCounter
        tap Tutorial/Done
        tap Hand
        tap Piece
        tap Piece
        tap Piece
        tap Piece
        until not shown Baking/Work
        expect HasItem(Porridge)
        tap Shelf/Back
        tap ToTable
        drag Hand Meal/Aim
        until $StomachFull > 0.69
        talk
        tap Doors/ToBathroom
        down Comb
        move Combing/Aim 0.4
        move 60 640 0.3
        up
        expect $LastHairStyleEquipped == HairVariety1
        wait 2)"),
              "");
    // Fires the change of day directly instead of tapping for it, then lets the game run on for 15
    // seconds after day 2 has begun.
    Vantor::GameEventService::Fire("Utility/Day2DayTransition", nullptr);
    ASSERT_EQ(game.Play("until $Day == 2\nwait 15"), "");
}

// Destroys the whole object that carries each component, not just the component, in the order of
// the list. Each T has to be in the scene, since the result of the search is used at once.
template <class... T>
void DestroyAll() {
    (Engine::Destroy(Engine::FindComponent<T>()->GameObject()), ...);
}

}  // namespace

TEST(Achievements, ADayReachesTheTrackersAndAContinuedGameCountsOn) {
    ShippedGame game({.Content = PROJECT_FOLDER "/tests/content/House"});
    PLAchievementsManager::Instance()->IsAchievementsEnabled(true);
    // Stops here if the day failed, as the stored lists below would then say nothing about the
    // trackers.
    ASSERT_NO_FATAL_FAILURE(LiveADay(game));
    const auto store = PLFileUtils::Instance();
    EXPECT_EQ(store->GetString("PLRecipeList"), R"(["Porridge"])");
    // One night slept with this style makes one day.
    EXPECT_THAT(store->GetString("PLHairStyleList"), HasSubstr(R"({"name":"HairVariety1","value":1})"));

    ASSERT_TRUE(game.BackToMenu() && game.Continue());
    // The inventory is fetched anew after continuing. The scarf counts only if the trackers also
    // follow the continued game.
    GameInventory::OfPlayer()->AddItem("Scarf", 1, true);
    EXPECT_EQ(store->GetInt("HowThoughtfulOfYou_STAT"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Achievements, TheGamePlaysOnWithoutThePortsComponents) {
    ShippedGame game({.Content = PROJECT_FOLDER "/tests/content/House"});
    DestroyAll<PLFileUtils, PLAchievementsManager, PLStatsManagerBase, PLStatsRecipeBookAchievement, ControllerSelector,
               ActivityManager, SubRoomManager>();
    // Lets the destruction take effect before the instance is checked.
    game.Frame();
    // This tracker is not in the list above; it has to have gone along with the others, or the day
    // would be played with part of the port still there.
    ASSERT_FALSE(PLStatsHairStylistAchievement::instance());
    // A failed step still fails the test, and the errors are looked at all the same.
    LiveADay(game);
    EXPECT_THAT(game.Errors(), IsEmpty());
}
