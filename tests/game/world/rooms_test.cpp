/*
 * Walks the player from room to room and checks which buttons lead where, what locking does, when
 * scenes are loaded and unloaded, and how the things in a room answer to the story. Most tests
 * build a WorldGame, move with GoTo, Tap or a room's ChangeToNavigation, and then read ShownRooms,
 * Place or Errors. A change of room takes time, so a test that calls ChangeToNavigation or OnClick
 * itself has to let frames pass before it looks. Services and properties are reached through
 * static calls, so the story is steered by setting properties and not by passing objects in.
 */
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/activities/activity_service.h"
#include "game/day/away_state.h"
#include "game/world/rooms/buttons/navigation_button.h"
#include "game/world/rooms/buttons/utility_button.h"
#include "game/world/rooms/indicators/base_indicator.h"
#include "game/world/rooms/navigation_service.h"
#include "game/world/rooms/room_tweens.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold;
using namespace testing;

namespace {

// An indicator outside any scene has an empty room name and counts wherever the player is. One
// inside a scene counts only while that scene is the current place, which keeps out rooms that are
// loaded but not entered.
WorldGame::Names Pulsing() {
    WorldGame::Names names;
    for (const auto& indicator : Engine::FindComponents<BaseIndicator>()) {
        const std::string room = MultiScenePanel::SceneNameAround(*indicator);
        if (indicator->IsPlaying() && (room.empty() || room == WorldGame::Place()))
            names.push_back(indicator->GameObjectName());
    }
    return names;
}

}  // namespace

TEST(Rooms, WhatPulsesLeadsFromTheParlourIntoBed) {
    WorldGame game;
    game.GoTo("Livingroom");
    // Each pair holds the one button that may pulse and the scene that is shown after it is
    // tapped. Quilt is tapped while BedroomBed is already shown, so the last round must not change
    // the room. Only the first element has to name std::pair, because the other braces take their
    // type from it.
    for (const auto& [button, room] :
         {std::pair("ToBedroom", "Bedroom"), {"ToBed", "BedroomBed"}, {"Quilt", "BedroomBed"}}) {
        EXPECT_THAT(Pulsing(), ElementsAre(button));
        game.Tap(button);
        EXPECT_THAT(game.ShownRooms(), ElementsAre(room));
    }
    // There is still an activity to do here, so the empty list below means that its indicator
    // holds back, not that the story has run out.
    EXPECT_EQ(Vantor::ActivityService::Instance()->GetNextMandatoryActivity(), "PutOutLamp");
    EXPECT_THAT(Pulsing(), IsEmpty()) << "the lamp waits until the child sleeps";
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Rooms, ARoomIsSeenOnceAllInItIsReady) {
    WorldGame game("Outdoors");
    auto& drawing = Engine::Drawing::Current();
    // The loop ends in Lake, so the change to Outside further down starts from the pond and the
    // first colour sampled is the pond's.
    for (const char* room : {"Outside", "Lake"}) {
        game.GoTo(room);
        drawing.FinishedPicture();
    }
    // The arrow in the yard is pale while that is locked.
    const Engine::Vector3 arrow = game.Object("LookRight")->Transform()->Position();
    std::vector<Engine::Pixel> colors;
    game.Room("Outside")->ChangeToNavigation();
    for (int frame = 0; frame < 10; ++frame) {
        const Engine::Texture& picture = *drawing.Screen().Picture();
        // Y grows upwards while the rows of the picture are counted downwards, hence the
        // subtraction: in a picture 1000 high, a Y of 300 is read from row 700.
        const Engine::Pixel color = picture.Row(picture.Height() - int(arrow.Y))[int(arrow.X) - 20];
        // Only changes are stored, so pond, pond, yard, yard gives two entries. A half-finished
        // yard or a flash between the rooms would add a third and fail the test.
        if (colors.empty() || colors.back() != color) colors.push_back(color);
        drawing.PaintChanges();
        game.Frame(1 / 30.);
    }
    EXPECT_THAT(colors, SizeIs(2)) << "the pond, then the yard";
}

TEST(Rooms, WhoIsOnTheWayToWhereTheListLeadsNeedNotGoThereAgain) {
    WorldGame game;
    const auto activities = Vantor::ActivityService::Instance();
    // The list has to be empty at the start, or the check at the end of each round would also see
    // activities that have nothing to do with the forest.
    activities->ClearMandatoryActivities();
    for (const char* isAskedFor : {"after", "before"}) {
        game.GoTo("Livingroom");
        // The std::string makes this a comparison of text. Two plain const char pointers would be
        // compared by address.
        const bool isBefore = isAskedFor == std::string("before");
        if (isBefore) activities->AddMandatoryActivity("GoToForest", false);
        activities->FoundAndRunMacro("goto Forest");
        // Without this the "after" round could pass for the wrong reason: the activity has to be
        // added while the player is still on the way, not after the arrival.
        ASSERT_TRUE(Navigation::IsNavigationSwitchInProgress());
        if (!isBefore) activities->AddMandatoryActivity("GoToForest", false);
        game.Settle();
        EXPECT_FALSE(activities->AnyMandatoryActivities()) << isAskedFor;
    }
}

TEST(Rooms, AnIndicatorThatComesLatePulsesAtOnce) {
    WorldGame game;
    game.GoTo("Livingroom");
    // The indicator is created after the room change is over, so it cannot rely on that change to
    // start it, and the test runs no frame before it asks.
    EXPECT_TRUE(game.Put<BaseIndicator>("LateDoor")->IsPlaying());
}

TEST(Rooms, ALockedRoomIsReachedByNoButton) {
    WorldGame game;
    game.Room("Bedroom")->Lock();
    game.Frame();
    EXPECT_FALSE(game.Object("ToBedroom")->GetComponent<Engine::Button>()->IsInteractable());
    // Play gives back an empty text when the whole script held, which is why scripts are compared
    // with "" throughout.
    EXPECT_EQ(game.Play("expect not shown Shelf/Back"), "");
    // Bed lies inside Bedroom and was not locked itself. A room counts as unlocked only while its
    // parent is unlocked too.
    EXPECT_FALSE(game.Room("Bed")->IsUnlocked());

    WrenfoldRules::Get<INavigation>("Inside")->Unlock();
    game.Tap("ToLivingroom");
    // The navigation is named Livingroom and its scene LivingRoom. Place gives the scene's name,
    // GoTo and Room take the navigation's.
    EXPECT_EQ(game.Place(), "LivingRoom");
}

TEST(UtilityButton, ShowsWhetherItCanBePressedAlsoAfterAPress) {
    Stage stage;
    const auto button = stage.Add<UtilityButton>();
    const auto lock = stage.Add<Engine::Image>()->GameObject();
    button->ActiveGameobjectsWhenDisabled = {lock};
    // Selecting the button first puts it in the state that a press leaves behind, so both rounds
    // check that this state does not hide the change.
    button->Select();
    for (const bool isFree : {false, true}) {
        // The button is disabled first and freed second, so the lock has to appear and then to go
        // away again.
        button->Interactable(isFree);
        EXPECT_NE(lock->Active(), isFree);
    }
}

TEST(Rooms, TheBackButtonLeadsToTheParent) {
    WorldGame game;
    // A new WorldGame starts in Bed, whose scene is BedroomBed, so one step up is Bedroom.
    game.Tap("Shelf/Back");
    EXPECT_THAT(game.ShownRooms(), ElementsAre("Bedroom"));
    EXPECT_EQ(game.Play("expect not shown Shelf/Back"), "");
}

TEST(Rooms, UnlockingOpensTheParentFirst) {
    WorldGame game;
    WorldGame::Names unlocked;
    for (const char* name : {"Kitchen", "Table"})
        game.Room(name)->RegisterOnUnlock([&](INavigation& room) { unlocked.push_back(room.Name()); });
    // UnlockOnly opens Table but leaves Kitchen, its parent, locked. The callback runs all the
    // same, although IsUnlocked still says no.
    game.Room("Table")->UnlockOnly();
    EXPECT_FALSE(game.Room("Table")->IsUnlocked());
    game.Room("Table")->Unlock();
    EXPECT_TRUE(game.Room("Table")->IsUnlocked());
    // The first Table comes from UnlockOnly. Unlock then reports Kitchen before Table, so whoever
    // listens to Table finds the parent open by then.
    EXPECT_THAT(unlocked, ElementsAre("Table", "Kitchen", "Table"));
}

TEST(Rooms, LockingTheRoomThatThePlayerIsInRunsItsMacros) {
    WorldGame game;
    // The player is in Bed, so this list is the one that has to decide. The other two both lead to
    // SchoolYard, so Place alone tells whether one of them ran instead: the list for no child, or
    // that of Closet, where the player is not.
    game.Room("Bed")->InsideOnLockMacros = {"goto Livingroom"};
    game.Room("Bed")->InsideOnLockNoChildMacros = {"goto SchoolYard"};
    game.Room("Closet")->InsideOnLockMacros = {"goto SchoolYard"};
    game.Room("Closet")->Lock();
    game.Room("Bed")->Lock();
    game.Settle();
    EXPECT_EQ(game.Place(), "LivingRoom");
}

TEST(Rooms, TwoDoorsAtOnceChangeTheRoomOnce) {
    WorldGame game;
    // Nothing runs between the two requests. The first one is still loading when the second
    // arrives, and the first wins.
    game.Room("SchoolYard")->ChangeToNavigation();
    game.Room("Livingroom")->ChangeToNavigation();
    game.Settle();
    EXPECT_THAT(game.ShownRooms(), ElementsAre("SchoolYard")) << "while the first is being loaded";

    game.GoTo("Bedroom");
    game.Room("Livingroom")->Unlock();
    // OnClick is called directly so that both presses fall into one frame. Tap would let the first
    // change finish before the second door is touched.
    for (const char* door : {"ToLivingroom", "ToBed"}) game.Object(door)->GetComponent<NavigationButton>()->OnClick();
    game.Settle();
    EXPECT_THAT(game.ShownRooms(), ElementsAre("LivingRoom")) << "when both are loaded";
}

TEST(Rooms, NothingIsPressedInARoomThatThePlayerHasLeft) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame(2));
    ASSERT_EQ(game.Play("wait 1\ndown Ivy"), "");
    // The finger went down on Ivy in the script above and is lifted only in the one below, after
    // the loop has seen the new room. The period that stays at 1 shows that the release did not
    // count as a press on Ivy.
    WorldGame::Room("Bedroom")->ChangeToNavigation();
    while (WorldGame::Place() != "Bedroom") game.Frame();
    EXPECT_EQ(game.Play("up\nwait 1\nexpect $MinorPeriod == 1"), "");
}

TEST(Rooms, ARoomThatIsLeftIsUnloadedUnlessSomethingKeepsIt) {
    WorldGame game;
    // This keeps SchoolYard only as long as Forest is loaded. Once the player goes on to
    // Livingroom the reason is gone, and both rooms have to be unloaded.
    game.Room("SchoolYard")->DontUnloadIfAnySceneLoaded = {"Forest"};
    game.GoTo("SchoolYard");
    game.GoTo("Forest");
    EXPECT_TRUE(game.Room("SchoolYard")->IsLoaded());
    game.GoTo("Livingroom");
    // The room's own flag and the object of its scene are checked separately, so a scene that
    // stays behind after its room counts as unloaded is found as well.
    for (const char* room : {"SchoolYard", "Forest"})
        EXPECT_FALSE(game.Room(room)->IsLoaded() || game.Object(room)) << room;
    EXPECT_TRUE(game.Room("Bed")->IsLoaded());

    game.GoTo("SchoolYard");
    // No frame passes between leaving and coming back, so SchoolYard is asked for again while it
    // is being left. It must neither be unloaded nor shown twice.
    game.Room("Livingroom")->ChangeToNavigation();
    game.GoTo("SchoolYard");
    EXPECT_THAT(game.ShownRooms(), ElementsAre("SchoolYard")) << "there and back in one frame";
}

TEST(Rooms, ThePlayerStaysWhenARoomHasNoScene) {
    WorldGame game;
    game.GoTo("Train");
    EXPECT_THAT(game.ShownRooms(), ElementsAre("BedroomBed"));
    EXPECT_THAT(game.Errors(), Contains(HasSubstr("Unable to load the scene Locations/Train")));
    // The failed load must not leave a change of room pending, or this next one would be refused.
    game.GoTo("Bedroom");
    EXPECT_EQ(game.Place(), "Bedroom");
}

TEST(Rooms, ASessionThatIsClosedWhileARoomLoadsLeavesNothingBehind) {
    WorldGame game;
    for (int frames = 0; frames < 5; ++frames) {
        game.Room("SchoolYard")->ChangeToNavigation();
        // The rounds wait 0, 0.1, 0.2, 0.3 and 0.4 seconds, so the session is closed at a
        // different moment of the loading each time.
        game.Run(0.1 * frames);
        ASSERT_TRUE(game.BackToMenu() && game.NewGame());
        game.Settle();
        EXPECT_FALSE(game.Object("SchoolYard")) << frames;
        game.GoTo("SchoolYard");
        EXPECT_THAT(game.ShownRooms(), ElementsAre("SchoolYard")) << frames;
        // The next round has to begin outside SchoolYard, or its first line would ask for the room
        // that is already shown.
        game.GoTo("Bed");
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Rooms, PathsAreTheShortest) {
    WorldGame game;
    const auto& nodes = NavigationService::Instance()->Nodes();
    const auto path = [&](const char* from, const char* to) {
        const auto node = [&](const char* name) {
            // The nodes are held by smart pointers, so the iterator is followed by get(). The name
            // has to exist: the result of find is not compared with the end.
            return std::ranges::find(nodes, name, &NavigationNode::Name)->get();
        };
        WorldGame::Names names;
        for (const NavigationNode* step : NavigationService::FindPath(*node(from), *node(to), nodes))
            names.push_back(step->Name);
        return names;
    };
    // A path leaves out its start and includes its target, so a single step gives one name.
    EXPECT_THAT(path("Bed", "Counter"), ElementsAre("Kitchen", "Counter"));
    EXPECT_THAT(path("Lake", "Bed"), ElementsAre("Outside", "Livingroom", "Bedroom", "Bed"));
    EXPECT_THAT(path("Counter", "Bedroom"), ElementsAre("Bedroom"));
    EXPECT_THAT(path("Tub", "Tub"), IsEmpty());
    // Two kinds of empty path are told apart here. From Tub to Tub there is nothing to walk and no
    // error, while from Train there is no way out, which is reported. The errors are therefore
    // read before and after that call.
    EXPECT_THAT(game.Errors(), IsEmpty());
    EXPECT_THAT(path("Train", "Outside"), IsEmpty());
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("unable to find path from Train to Outside")));
}

TEST(Rooms, WhatIsShownFollowsTheStory) {
    WorldGame game;
    game.GoTo("Livingroom");
    EXPECT_EQ(game.Play("expect shown Perch/Wren"), "");
    WorldGame::Properties::Set("WrenMissing", true);
    EXPECT_EQ(game.Play("expect not shown Perch/Wren\nexpect not shown NotWinter/Whole"), "");

    // The names are put together as UIPanel/HideBottomPanel and UIPanel/ShowBottomPanel. The
    // script waits with "until" because the panel need not have finished when Fire returns.
    for (const auto& [event, condition] : {std::pair("Hide", "not shown"), {"Show", "shown"}}) {
        Vantor::GameEventService::Fire(std::string("UIPanel/") + event + "BottomPanel", nullptr);
        EXPECT_EQ(game.Play(std::string("until ") + condition + " Shelf/Paper"), "");
    }

    EXPECT_TRUE(game.Object("Doors")->Active());
    game.GoTo("Forest");
    EXPECT_FALSE(game.Object("Doors")->Active());
}

TEST(RoomPanels, EachFollowsItsOwnPieceOfTheStory) {
    WorldGame game;
    const auto panels = game.Put<Engine::RectTransform>("Panels");
    // Settling first lets fades come to an end, as any alpha above 0 counts as shown. The names
    // come in the order of the children, not in the order in which the panels appeared.
    const auto shown = [&] {
        game.Settle();
        WorldGame::Names names;
        for (const auto& group : panels->GameObject()->GetComponentsInChildren<Engine::CanvasGroup>())
            if (group->Alpha() > 0) names.push_back(group->GameObject()->Name());
        return names;
    };
    EXPECT_THAT(shown(), ElementsAre("ByActivity"));
    game.Inventory()->AddItem("Apple", 1, true);
    game.Object("ByTime")->GetComponent<Vantor::AbstractPanel>()->Enable();
    EXPECT_THAT(shown(), ElementsAre("ByItem", "ByActivity", "ByTime"));
    game.Settle();
    WorldGame::Properties::Set("WrenMissing", true);
    WorldGame::Properties::Set("IsOnGoingActivity", true);
    WorldGame::Properties::Set("ChildAwayState", Tovrik::Wrenfold::Model::AwayState::Ill);
    // The three properties are set before one look, so only their joint effect is checked: ByItem,
    // ByActivity and ByTime go, ByProperty and ByChild come.
    EXPECT_THAT(shown(), ElementsAre("ByProperty", "ByChild"));
    WorldGame::Properties::Set("Navigation/Bedroom/IsAccessible", false);
    EXPECT_THAT(shown(), ElementsAre("ByProperty"));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(RoomPanels, WhatFollowsAPropertyIsRightFromItsFirstFrame) {
    WorldGame game;
    game.Put<Engine::RectTransform>("Signs");
    const auto alphaOf = [&](const char* sign) {
        return game.Object(sign)->GetComponent<Engine::CanvasGroup>()->Alpha();
    };
    // The frame is run at the end of each round, so round 0 reads the signs as they are straight
    // after Put.
    for (int frame = 0; frame < 10; ++frame, game.Frame()) {
        EXPECT_EQ(alphaOf("Lost"), 0) << frame;
        EXPECT_EQ(alphaOf("AtHome"), 1) << frame;
    }
    // No frame follows before the alphas are read, so the signs have to change within Set, without
    // a fade.
    WorldGame::Properties::Set("WrenMissing", true);
    EXPECT_EQ(alphaOf("Lost"), 1);
    EXPECT_EQ(alphaOf("AtHome"), 0);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(RoomPanels, AHintComesBackHalfASecondAfterATalkButAtOnceAfterAPress) {
    WorldGame game;
    const auto hint = game.Put<Engine::CanvasGroup>("Home/Hint");
    // A hint can be hidden by its alpha or by its scale, so both have to be above zero.
    const auto isSeen = [&](double after) {
        game.Run(after);
        return hint->Alpha() > 0 && hint->Transform()->LocalScale().X > 0;
    };
    EXPECT_TRUE(isSeen(0.1));
    WorldGame::Properties::Set("SomebodyIsTalking", true);
    EXPECT_FALSE(isSeen(0));
    WorldGame::Properties::Set("SomebodyIsTalking", false);
    // The three looks come 0.1, 0.4 and 0.7 seconds after the talk has ended, so the hint has to
    // return between the last two.
    EXPECT_FALSE(isSeen(0.1));
    EXPECT_FALSE(isSeen(0.3));
    EXPECT_TRUE(isSeen(0.3));
    hint->GameObject()->Active(false);
    hint->GameObject()->Active(true);
    EXPECT_TRUE(isSeen(0.1));
}

TEST(RoomTweens, ThePiggyBankStaysOnItsShelfWhenTheWindowGrows) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(1);
    const auto pig = WorldGame::Object("PiggyBank")->RectTransform();
    // The place is taken before the window changes. The anchored position is the one to compare,
    // since the position on the screen may move with the window.
    const Engine::Vector2 shelf = pig->AnchoredPosition();
    Engine::Drawing::Current().Screen().Resize(768, 1536);
    ASSERT_EQ(game.Play("tap PiggyBank\nwait 0.2"), "");
    EXPECT_NE(pig->AnchoredPosition(), shelf);
    game.Run(1);
    EXPECT_EQ(pig->AnchoredPosition(), shelf);
}

TEST(RoomTweens, AThingThatIsPutAwayTwiceAtOnceComesBackWhereItWas) {
    WorldGame game;
    const auto tween = game.Put<TweenPickUpItem>("Catch");
    const Engine::Vector3 home = tween->Transform()->Position();
    int ends = 0;
    for (int run = 0; run < 2; ++run) {
        tween->RunTween([&] { ++ends; });
        game.Run(1.5);
        // After 1.5 seconds the thing is still away, so the second run starts from there. It must
        // not take that spot for home, or the thing would never return to its shelf.
        EXPECT_NE(tween->Transform()->Position(), home);
    }
    game.Run(1);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(tween->Transform()->Position(), home);
    EXPECT_EQ(tween->Transform()->LocalScale().X, 1);
}
