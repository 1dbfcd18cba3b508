/*
 * Plays the outdoor activities in a running game, mostly through scripts handed to game.Play,
 * which returns an empty string when the script went through. Where chance or timing matters,
 * tests call the activity controllers directly and step the frames themselves. What an activity
 * costs is read from MinorPeriod, which stands at 1 at the start and at 2 once a unit has been
 * spent. Many tests interrupt an activity by talk, story, menu or a change of room and then check
 * both that cost and what is left on the screen. A few build small scenes of their own from JSON.
 */
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/plays/targets.h"
#include "engine/scenes/template.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/activities/fishing/activity_fishing.h"
#include "game/world/activities/fishing/fishing_activity_controller.h"
#include "game/world/activities/outdoors/animal_activity_controller.h"
#include "game/world/activities/outdoors/skipping_stones_activity_controller.h"
#include "game/world/activities/outdoors/swing_activity_controller.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/rules/crafting_item.h"
#include "tests/framework/commands/wiring.h"
#include "tests/game/world/outdoors_game.h"

using Properties = Vantor::GlobalProperties;
using Reward = FishingActivityController::FishingRewardType;

TEST(SwipeManager, TellsOfStrokesThatAreLongAndQuick) {
    using Kind = Engine::InputEvent::Kind;
    // The axes are judged separately: (50, -50) is about 71 long yet unheard, as neither part
    // exceeds 50, while (60, 80) counts as both right and up. Time decides as well, with 0.29
    // seconds heard and 0.31 not. A press that ends in lost focus is no stroke.
    const struct {
        Engine::Vector2 Way;
        double Seconds;
        std::string Heard;
        Kind End = Kind::PointerUp;
    } cases[] = {{{50, -50}, 0.1, ""},
                 {{51, 0}, 0.1, "right"},
                 {{-51, 0}, 0.29, "left"},
                 {{200, 0}, 0.31, ""},
                 {{60, 80}, 0.1, "rightup 80"},
                 {{0, -51}, 0.1, "down"},
                 {{200, 0}, 0.1, "", Kind::FocusLost}};
    for (const auto& test : cases) {
        Stage stage;
        std::string heard;
        const auto swipes = stage.Add<SwipeManager>();
        swipes->OnSwipeLeft.Add({swipes.Get(), [&] { heard += "left"; }});
        swipes->OnSwipeRight.Add({swipes.Get(), [&] { heard += "right"; }});
        swipes->OnSwipeDown.Add({swipes.Get(), [&] { heard += "down"; }});
        swipes->OnSwipeUp.Add({swipes.Get(), [&](float way) { heard += fmt::format("up {}", way); }});
        swipes->StartSwipeListener();
        auto& input = Engine::RunState<Engine::Input>();
        const Engine::Vector2 start{200, 200};
        input.Feed({.What = Kind::PointerDown, .Position = start});
        // The press gets a frame of its own, so that the length of the next frame is the duration
        // of the stroke.
        stage.Frame();
        input.Feed({.What = Kind::PointerMoved, .Position = start + test.Way});
        input.Feed({.What = test.End, .Position = start + test.Way});
        stage.Frame(test.Seconds);
        // One more frame brings out a stroke that is reported twice or late.
        stage.Frame();
        EXPECT_EQ(heard, test.Heard);
    }
}

TEST(Shelf, ItsArrowPulsesWhenTheWayLeadsBack) {
    OutdoorsGame game("Lake");
    Properties::Set("Navigation/NavigateTo", "Lake");
    // Being in the very room that NavigateTo names gives no reason to leave, so the glow has to
    // stop; naming another room starts it.
    EXPECT_EQ(game.Play("until not shown Shelf/Back/Glow"), "");
    Properties::Set("Navigation/NavigateTo", "LivingRoom");
    EXPECT_EQ(game.Play("until shown Shelf/Back/Glow"), "");
}

TEST(SkippingStones, RatesAThrowByItsLengthAndSpendsOneUnitForAll) {
    OutdoorsGame game("Lake");
    ASSERT_EQ(game.Play("tap Playthings/Stones\ntap Tutorial/Done"), "");
    const auto stones = game.The<SkippingStonesActivityController>();
    const auto height = static_cast<float>(Engine::Drawing::Current().Screen().Height());
    // The rating does not simply grow with length: 0.45 of the screen height gives three and 0.58
    // five, but 0.601 is already too far and gives one. Shares are used so that the result does
    // not depend on the size of the window.
    for (const auto& [share, words] :
         {std::pair{0.58f, "Five!"}, {0.601f, "One."}, {0.45f, "Three!"}, {0.299f, "to see the bottom"}}) {
        stones->OnSwipeUp(share * height);
        game.Frame();
        // This stroke comes while the first stone is still under way and must not count. With 0.58
        // before it, the words must still be those for five and not for three.
        stones->OnSwipeUp(0.45f * height);
        EXPECT_EQ(game.Play(fmt::format("until text {}\ntalk", words)), "") << share;
        // The value is 2 after the first throw and still 2 after the fourth, so further throws in
        // the same game cost nothing.
        EXPECT_EQ(game.TimeUnit(), 2);
    }
}

TEST(Fishing, GivesWhatItShowsAndNoTreasureTwice) {
    OutdoorsGame game("Lake");
    const auto fishing = game.The<FishingActivityController>();
    EXPECT_FALSE(fishing->CanCatchTreasure());
    Properties::Set("FirstTimeFishing", false);
    std::map<std::string, int> caught;
    // With 200 catches, a share of about 70 percent gives 140 perch. The spread is roughly 6.5, so
    // a tolerance of 25 seldom fails by chance.
    for (int i = 0; i < 200; ++i) {
        fishing->CatchSomething();
        ++caught[Properties::Get<std::string>("LastItemFished")];
    }
    EXPECT_NEAR(caught["PerchIngredient"], 140, 25);
    // The name shown as the last catch must agree with what was really added. The shoe is the
    // exception: it can be caught but is never kept.
    EXPECT_EQ(game.Belongings()->NumItem("PerchIngredient"), caught["PerchIngredient"]);
    EXPECT_EQ(caught["Glasses"], 1);
    EXPECT_TRUE(game.Belongings()->HaveItem("Glasses"));
    EXPECT_FALSE(game.Belongings()->HaveItem("FishedShoe"));
}

TEST(Fishing, ACatchCostsItsUnitWhateverIsPressedWhileItIsLanded) {
    OutdoorsGame game("Lake");
    ASSERT_EQ(game.Play("tap Playthings/Rod\ntap Tutorial/Done\nwait 1"), "");
    game.The<FishingActivityController>()->CatchSomething();
    // After 0.2 seconds the catch is still being landed. Both spots must report an obstacle then,
    // or a tap could start something else before the unit is spent.
    game.Run(0.2);
    // While the child says something, no activity runs.
    EXPECT_NE(Engine::Plays::TouchSpot("Model/Body").Obstacle, "");
    EXPECT_NE(Engine::Plays::TouchSpot("Playthings/Rod").Obstacle, "");
    EXPECT_EQ(game.Play("until $MinorPeriod == 2\ntalk\ntap Model/Body"), "");
}

TEST(Fishing, ACatchOfWhichTheChildSpeaksIsNotFree) {
    OutdoorsGame game("Lake");
    game.The<FishingActivityController>()->CatchSomething();
    Vantor::ActivityService::Instance()->FoundAndRunMacro("prompt PondFrozen");
    // The unit is held back while the child talks, so MinorPeriod is still 1 after three seconds,
    // and it is spent once the talk is tapped away.
    EXPECT_EQ(game.Play("until text lid on\nwait 3\nexpect $MinorPeriod == 1\ntalk\nuntil $MinorPeriod == 2"), "");
}

TEST(Fishing, ACatchIsNotFreeWhenTheStoryTakesThePlayerAway) {
    // The first moment leaves one second after the prompt, the second while the remark has been
    // standing for three seconds. Each gets a fresh game, since the unit can be spent only once.
    for (const std::string moment : {"wait 1", "until text lid on\nwait 3"}) {
        SCOPED_TRACE(moment);
        OutdoorsGame game("Lake");
        game.The<FishingActivityController>()->CatchSomething();
        const auto macro = [](const char* line) { Vantor::ActivityService::Instance()->FoundAndRunMacro(line); };
        macro("prompt PondFrozen");
        ASSERT_EQ(game.Play(moment), "");
        macro("goto Livingroom");
        EXPECT_EQ(game.Play("wait 1\ntalk\nuntil $MinorPeriod == 2\nexpect shown Shelf/Paper"), "");
        // Three more seconds show that the unit, paid after the change of room, is not charged a
        // second time.
        EXPECT_EQ(game.Play("wait 3\nexpect $MinorPeriod == 2"), "");
    }
}

TEST(Fishing, TheFloatReachesAllTheWaterAndStaysInIt) {
    OutdoorsGame game("Lake");
    const auto floater = Wiring::Find("Float")->Transform();
    const auto corners = Wiring::Find("FishGround")->RectTransform()->WorldCorners();
    const auto reach = Wiring::Find("Reach")->RectTransform()->WorldCorners();
    ASSERT_EQ(game.Play("tap Playthings/Rod"), "");
    // In the middle, where the float only passes it.
    game.The<FishAI>()->StopFishBehaviour();
    // The fish is stopped and parked in the middle, away from the two corners where the float is
    // measured, so that it does not interfere there.
    game.The<FishAI>()->Transform()->Position((corners[0] + corners[2]) / 2);
    // Drags start at 250 550, so 400 700 pulls towards corner 2 and 100 400 towards the opposite
    // corner 0. The third drag crosses the whole water from one to the other.
    for (const auto& [way, corner] : {std::pair{"400 700", 2}, {"100 400", 0}, {"400 700", 2}}) {
        ASSERT_EQ(game.Play(fmt::format("down 250 550\nmove {} 0.05\nwait 3\nup\nwait 0.2", way)), "");
        const Engine::Vector3 outwards = reach[corner] - corners[corner], at = floater->Position();
        // Multiplying by the outward direction lets one check serve both corners. At corner 0
        // outwards may be -2 and the float's offset -1, giving 2, which is not negative and so
        // lies beyond the fish ground. The second product does the same for the outer limit.
        const Engine::Vector3 beyondFish = (at - corners[corner]) * outwards, within = (reach[corner] - at) * outwards;
        EXPECT_GE(std::min({beyondFish.X, beyondFish.Y, within.X, within.Y}), 0) << way;
    }
}

TEST(Fishing, DrawsLootByItsWeight) {
    TemporaryFolder content;
    // Rare and Common name no RewardType and are drawn as fish. Boot has the largest weight but is
    // trash, so it must not affect the draw among fish.
    content.Write("Weighted.json", R"({"Objects": [{"Name": "Weighted", "Template": "Lake/Fishing", "Active": false,
        "Set": {":FishingActivityController": {"_lootList": [{"ItemName": "Rare", "LootProbability": 1},
        {"ItemName": "Boot", "RewardType": "Trash", "LootProbability": 9}, {"ItemName": "Common", "LootProbability": 3}]}}}]})");
    ShippedGame game({.Content = content.Path});
    const auto fishing =
        Engine::Instantiate(Engine::LoadTemplate("Weighted"))->GetComponent<FishingActivityController>();
    int common = 0;
    for (int i = 0; i < 1000; ++i) common += fishing->GetRandomLoot(Reward::Fish)->ItemName == "Common";
    // Common has 3 of the 4 parts among the fish, hence 750 in 1000. Had Boot's 9 counted as well,
    // it would be 3 of 13, about 231.
    EXPECT_NEAR(common, 750, 50);
    EXPECT_EQ(fishing->GetRandomLoot(Reward::Trash)->ItemName, "Boot");
    // A kind with no entry in the list yields a null pointer, which callers have to expect.
    EXPECT_EQ(fishing->GetRandomLoot(Reward::Treasure), nullptr);
}

TEST(ActivityFishing, NeedsTheMomentOfTheBobAndRewardsPatience) {
    TemporaryFolder content;
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    // These two values take chance out of the test: at 0 the catch is a shoe, and after one
    // increment of 2 it is surely a fish.
    Properties::Set("InitialCatchFishPercentage", 0.f, true);
    Properties::Set("IncrementalCatchFishPercentage", 2.f, true);
    Wiring::LoadInto(game, content,
                     {Wiring::Object("Angler", R"({"$type": "TweenDuckBobbing", "target": ".", "direction": [0, 1, 0]},
        {"$type": "TweenCommand", "TweensToFire": [":TweenDuckBobbing"]}, {"$type": "TweenCommand"},
        {"$type": "ActivityFishing", "_tweenCommand": ":TweenCommand", "_DuppTweener": ".", "_fishObject": "C", "_garbageObject": "C",
         "_fishTweenCommand": ":TweenCommand[1]", "_garbageTweenCommand": ":TweenCommand[1]", "_disableSelfCommand": "A",
         "OnFailedFishing": [{"Target": "B:Note", "Call": "Run"}]})")});
    const auto angler = Wiring::Get<ActivityFishing>("Angler");
    angler->SetActive(true);
    game.Run(1.5);
    // Nothing is bobbing yet, so this attempt fails: it fires the command that disables the
    // activity and the OnFailedFishing event, noted as A and B.
    angler->FinalizeFishing();
    EXPECT_EQ(Wiring::Noted(), (Notes{"A", "B"}));
    ASSERT_TRUE(
        game.RunUntil([] { return Wiring::Get<Tovrik::Wrenfold::TweenDuckBobbing>("Angler")->IsPlaying(); }, 3));
    // The shoe raises the chance from 0 to 2, which makes the next catch a fish. The fish sets it
    // back to 0, so a shoe follows again.
    for (const char* expected : {"FishedShoe", "FishedFish", "FishedShoe"}) {
        angler->FinalizeFishing();
        EXPECT_EQ(Properties::Get<std::string>("LastItemFished"), expected);
    }
}

TEST(Swing, GoesHigherWithWellTimedPushesAndComesToRestAtAnySizeOfWindow) {
    OutdoorsGame game("Forest");
    Engine::Drawing::Current().Screen().Resize(768, 1536);
    ASSERT_EQ(game.Play("tap Swing/Empty\ntap Tutorial/Done\nwait 1"), "");
    const auto swing = game.The<SwingActivityController>();
    const auto seat = game.The<Engine::Rigidbody2D>();
    const auto tilt = [&] { return seat->Transform()->LocalRotation().Z; };
    EXPECT_NEAR(tilt(), 0, 0.001);
    const float comfort = Properties::Get<float>("Comfort");
    float highest = 0;
    for (int frame = 0; frame < 600; ++frame) {
        // A push is well timed when the seat is near its lowest point and not swinging back to the
        // left. Pushing at other moments would work against the motion and spoil the height
        // measured below.
        if (seat->Velocity().X >= -1 && std::abs(tilt()) < 0.02f) swing->OnSwipeRight();
        game.Frame(0.02);
        highest = std::max(highest, tilt());
    }
    EXPECT_GT(highest, 0.12f);
    // The upper bound matters as much as the lower: twelve seconds of good pushes must not carry
    // the swing ever higher.
    EXPECT_LT(highest, 0.22f);
    // Comfort rises by 0.1 for the ride as a whole, however many pushes were given.
    EXPECT_NEAR(Properties::Get<float>("Comfort") - comfort, 0.1f, 1e-4);
    EXPECT_EQ(game.Play("talk\ntap Controls/Enough\nuntil $ChildAwayState == Available"), "");
    EXPECT_EQ(game.TimeUnit(), 2);
}

TEST(Swing, IsOverWhenTheStoryTakesTheChildFromIt) {
    OutdoorsGame game("Forest");
    ASSERT_EQ(game.Play("tap Swing/Empty\ntap Tutorial/Done\nuntil shown Controls/Enough"), "");
    Properties::Set("ChildAwayState", Tovrik::Wrenfold::Model::AwayState::HideAndSeek);
    // The swing has to give way without setting ChildAwayState back to Available, which would
    // overwrite what the story has just set. A ride ended like this costs no unit.
    EXPECT_EQ(game.Play("until shown Shelf/Paper\nexpect not shown Controls/Enough\n"
                        "expect $ChildAwayState == HideAndSeek\nexpect $MinorPeriod == 1"),
              "");
}

TEST(Swing, IsNotFreeWhenATalkBeginsAsItComesToRest) {
    OutdoorsGame game("Forest");
    ASSERT_EQ(game.Play("tap Swing/Empty\ntap Tutorial/Done\nwait 1\ndrag 150 200 350 200 0.2\ntalk\n"
                        "tap Controls/Enough"),
              "");
    // The prompt comes right after Enough, while the swing is still slowing down. The child
    // becomes Available during the talk, and the unit must still be spent after it.
    Vantor::ActivityService::Instance()->FoundAndRunMacro("prompt PondFrozen");
    EXPECT_EQ(game.Play("until text lid on\nuntil $ChildAwayState == Available\ntalk\nuntil $MinorPeriod == 2"), "");
}

TEST(Outdoors, GamesThatAreCutShortLeaveNothingBehind) {
    for (const auto& [room, start] : {std::pair{"Lake", "Playthings/Rod"},
                                      {"Lake", "Playthings/Stones"},
                                      {"Lake", "Ducks/Feed\ntalk"},
                                      {"Forest", "Swing/Empty"}}) {
        OutdoorsGame game(room);
        // Errors logged before the game begins are kept as a baseline, so that only new ones fail
        // the comparison at the end.
        const auto knownErrors = game.Errors();
        // An entry may carry further steps: the one for the ducks becomes tap Ducks/Feed, talk,
        // wait 0.5.
        const std::string begin = fmt::format("tap {}\nwait 0.5", start);
        ASSERT_EQ(game.Play(begin), "");
        game.GoTo("Livingroom");
        EXPECT_EQ(game.Play("expect $ChildAwayState == Available\nexpect shown Shelf/Paper\nexpect shown Model/Body"),
                  "");
        EXPECT_TRUE(Tovrik::Wrenfold::Navigation::Find("Outside")->IsUnlocked()) << start;
        // Eight seconds give a reward or cost that was still pending time to arrive. None may: the
        // unit stays at 1 and no DucksImage turns up.
        game.Run(8);
        EXPECT_EQ(game.TimeUnit(), 1) << start;
        EXPECT_FALSE(game.Belongings()->HaveItem("DucksImage"));
        game.GoTo(room);
        ASSERT_EQ(game.Play(begin), "");
        ASSERT_TRUE(game.BackToMenu());
        EXPECT_EQ(game.Errors(), knownErrors) << start;
    }
}

TEST(Outdoors, ALakeThatArrivesAfterItsGameIsNoError) {
    OutdoorsGame game("Outside");
    // The game is left at once, after 0.1 and after 0.2 seconds, to catch the room at different
    // stages of its arrival. The second spent in the new game lets a late arrival show itself as
    // an error.
    for (int frames : {0, 1, 2}) {
        Tovrik::Wrenfold::Navigation::Find("Lake")->ChangeToNavigation();
        game.Run(0.1 * frames);
        ASSERT_TRUE(game.BackToMenu() && game.NewGame());
        game.Run(1);
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Outdoors, AStrokeOnTheMenuThrowsNoStoneAndMovesNoRod) {
    OutdoorsGame game("Lake");
    ASSERT_EQ(game.Play("tap Playthings/Stones\ntap Tutorial/Done"), "");
    // The drag is long enough for a throw but falls on the open menu. A stone thrown by it would
    // have spent a unit.
    ASSERT_EQ(game.Play("tap GameMenu/Cog\nwait 0.5\ndrag 20 100 20 400 0.3\nwait 0.5\ntap Resume"), "");
    EXPECT_EQ(game.TimeUnit(), 1);

    ASSERT_EQ(game.Play("tap Skipping/Enough\ntap Playthings/Rod\nwait 1\ntap Tutorial/Done"), "");
    // The finger stays down on the menu, because the joystick would be moving only during a press.
    ASSERT_EQ(game.Play("tap GameMenu/Cog\nwait 0.5\ndown 20 100\nwait 0.2"), "");
    EXPECT_FALSE(game.The<VirtualJoystick>()->IsMovingJoystick());
}

TEST(Outdoors, InTheEveningTheChildSaysWhyNot) {
    OutdoorsGame game("Lake");
    Vantor::ActivityService::Instance()->FoundAndRunMacro("major Evening");
    EXPECT_EQ(game.Play("tap Playthings/Rod\nuntil text too dark\ntalk"), "");
    // Calling the controller directly goes round the tap, so this shows that StartActivity itself
    // refuses in the evening.
    game.The<FishingActivityController>()->StartActivity();
    EXPECT_FALSE(Wiring::Find("Float")->Active());
}

TEST(Outdoors, AChildWhoWasNotThereRemarksOnNothingLater) {
    OutdoorsGame game("Lake");
    const auto macro = [](const char* line) { Vantor::ActivityService::Instance()->FoundAndRunMacro(line); };
    // Both rounds share one game, so it is still evening when winter is set. The tap falls while
    // the child is at school, and the three seconds after the return would bring out a remark that
    // had merely been put off.
    for (const auto& [change, thing] :
         {std::pair{"major Evening", "Playthings/Rod"}, {"set Season Winter", "Frozen/Ice"}}) {
        macro(change);
        macro("set ChildAwayState School");
        ASSERT_EQ(game.Play(fmt::format("tap {}\nexpect not shown {}/Glint", thing, thing)), "");
        macro("set ChildAwayState Available");
        EXPECT_EQ(game.Play("wait 3\nexpect $SomebodyIsTalking == false"), "") << thing;
    }
}

TEST(Outdoors, AnimalsComeOnTheirDayAndTheSnowmanIsSpokenOfOnHis) {
    OutdoorsGame game("Forest");
    EXPECT_EQ(game.Play("expect shown Squirrel/Feed\nexpect not shown Deer/Feed"), "");
    Properties::Set("Day", 158, true);
    // An animal shows when its spawn day equals the current Day: the deer's 158 matches, the
    // squirrel's 157 does not.
    Properties::Set("DaySpawnedDeer", 158);
    Properties::Set("DaySpawnedSquirrel", 157);
    EXPECT_EQ(game.Play("until shown Deer/Feed\nexpect not shown Squirrel/Feed\ntap Snow/Craft/Item"), "");
    // The number of taps needed is left open. The loop ends when the piece is no longer shown, and
    // the limit of 20 keeps a stuck craft from running on for ever.
    for (int tap = 0; tap < 20 && game.Play("expect shown Work/Piece").empty(); ++tap)
        ASSERT_EQ(game.Play("tap Work/Piece\nwait 0.5"), "");
    EXPECT_EQ(game.Play("until text watch for the wren\nuntil shown Things/Snowman"), "");
}

TEST(Outdoors, ACraftOfTwoStepsStaysForTheSecond) {
    using Tovrik::Wrenfold::Model::CraftingItem;
    OutdoorsGame game("Forest");
    const auto snow = std::dynamic_pointer_cast<CraftingItem>(
        Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>("SnowManCraftingItem"));
    // Repeating the last picture adds one step to the craft. This alters the shared definition and
    // so comes before the item is spawned.
    snow->ProgressImageResources.push_back(snow->ProgressImageResources.back());
    Vantor::ActivityService::Instance()->FoundAndRunMacro("spawn SnowManCraftingItem SpawnablePlacementSnowman");
    // Opening the craft and tapping its piece four times completes one step. The first round
    // spends a unit but gives no snowman; the second finds the craft still in place, gives the
    // snowman and removes the craft.
    const std::string step = "tap Craft/Item\ntap Piece\ntap Piece\ntap Piece\ntap Piece\n";
    ASSERT_EQ(game.Play(step + "until $MinorPeriod == 2\nwait 1"), "");
    EXPECT_FALSE(game.Belongings()->HaveItem("SnowManForest"));
    ASSERT_EQ(game.Play(step + "until HasItem(SnowManForest)\nwait 1"), "");
    EXPECT_FALSE(Wiring::Find("Craft"));
}

TEST(Outdoors, AnAnimalLeavesWithItsDay) {
    OutdoorsGame game("Forest");
    ASSERT_EQ(game.Play("expect shown Squirrel/Feed"), "");
    Properties::Set("Day", 95, true);
    // The day is set directly, so the time service is told to announce the change, and the
    // squirrel goes without the room being entered again.
    Vantor::GameTimeService::Instance()->OnGameTimeChanged();
    EXPECT_EQ(game.Play("expect not shown Squirrel/Feed"), "");
}

TEST(Outdoors, TheShelfLeadsFromPlaceToPlaceAndTheCoatStaysOnUntilTheHouse) {
    OutdoorsGame game("Forest");
    // The last leg of the tour enters the house, so its room is unlocked beforehand.
    Tovrik::Wrenfold::Navigation::Find("Livingroom")->Unlock();
    const auto coat =
        std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::IEquippableItem>(game.Belongings()->GetItem("Coat"));
    for (const auto& [path, place] :
         {std::pair{"Stall", "OutsideStore"}, {"Pond", "Lake"}, {"Stall", "OutsideStore"}, {"Indoors", "LivingRoom"}}) {
        ASSERT_EQ(game.Play(std::string("tap Paths/") + path + "\nuntil $ChildLocation == " + place), "");
        const bool isOutside = std::string_view(path) != "Indoors";
        // Checked once as soon as ChildLocation changes and again a second later, so that a coat
        // changed too late, or changed back, is noticed.
        EXPECT_EQ(coat->IsEquipped(), isOutside) << path << ": as soon as the child is seen there";
        ASSERT_EQ(game.Play("wait 1"), "");
        EXPECT_EQ(Properties::Get<std::string>("Place"), place);
        EXPECT_EQ(coat->IsEquipped(), isOutside) << path;
        // Indoors the script is meant to fail: Play then returns a message, empty() is false, and
        // that equals isOutside.
        EXPECT_EQ(game.Play("expect shown Shelf/Back").empty(), isOutside) << path;
    }
}
