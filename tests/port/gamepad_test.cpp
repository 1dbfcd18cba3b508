/*
 * Feeds gamepad input to small made-up screens and to the real game, and checks what the
 * controllers press, raise or move. One test runs a table of rows: PadScreen builds a screen from
 * a row's JSON, Work plays its steps, and the notes left by buttons and events are compared as one
 * string. Order matters in that string, and so does silence, since a press that should do nothing
 * is checked by its absence. The tests after the table cover what needs more than one row can say,
 * such as the switch between gamepad and other input, menus that replace each other, and rooms,
 * languages and dialogue in the real game.
 */
#include <gmock/gmock.h>

#include <regex>
#include <sstream>

#include "engine/input/input.h"
#include "game/world/rooms/buttons/restriction_handlers.h"
#include "game/world/rooms/navigation.h"
#include "port/gamepad/activities/crafting_controllers.h"
#include "port/gamepad/activities/sleep.h"
#include "port/gamepad/controller_selector.h"
#include "port/gamepad/menus/navigation_manager.h"
#include "port/gamepad/rooms/room_movement_controller.h"
#include "port/gamepad/rooms/sub_room_controller.h"
#include "port/gamepad/rooms/sub_room_manager.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/framework/commands/wiring.h"
#include "tests/game/world/outdoors_game.h"
#include "tests/shipped_game.h"

using testing::IsEmpty;

namespace {

/// A small screen around one controller, "Pad", in a game that is played by gamepad.
///
/// In its components, `"#Name"` is a button or plain object of that name, made for the purpose, and `"!Name"` an event.
/// Presses and events are written down in the order in which they come.
class PadScreen : public Stage {
  public:
    // Turns the shorthand into objects that the stage can load. Both marks lead to the same kind
    // of object, one with a Note and a Button whose click runs that Note: a controller presses the
    // Button, while an event runs the Note directly. Either way the object's name ends up in the
    // notes.
    PadScreen(const TemporaryFolder& content, const std::string& controller, const std::string& others = "")
        : Stage({.ContentRoots = {content.Path}}) {
        Engine::RegisterEngine();
        Tovrik::Wrenfold::RegisterGame();
        std::string objects = Wiring::Object("Pad", controller) + (others.empty() ? "" : ", " + others);
        std::set<std::string> names;
        // The mark has to follow the opening quote and only word characters may come after it, so
        // a path such as "Panel/Tip" passes through unchanged and the row must supply that object
        // itself.
        const std::regex mark(R"re("[#!](\w+)")re");
        // The names are gathered before the replacements below remove the marks. They go into a
        // set, so "#Left" used for two fields still makes one object.
        for (std::sregex_iterator found(objects.begin(), objects.end(), mark), end; found != end; ++found)
            names.insert((*found)[1]);
        // Events are replaced first, because the next pass strips whichever marks are left. "!On"
        // becomes [{"Target": "On:Note", "Call": "Run"}] and "#Paper" becomes "Paper"; with the
        // passes swapped, "!On" would end up as the bare name "On" and call nothing.
        objects =
            std::regex_replace(objects, std::regex(R"re("!(\w+)")re"), R"([{"Target": "$1:Note", "Call": "Run"}])");
        std::vector<std::string> all{std::regex_replace(objects, mark, "\"$1\"")};
        // The target ":Note" names no object, so each button runs the Note that sits beside it.
        for (const std::string& name : names)
            all.push_back(Wiring::Object(name, R"({"$type": "Note"}, {"$type": "Button", "Colors": {"Multiplier": 2},
                "OnClick": [{"Target": ":Note", "Call": "Run"}]})",
                                         R"("RectTransform": {})"));
        // The switch is set before the objects are loaded, so that they wake up in a game already
        // played by gamepad.
        Add<ControllerSelector>()->useController(true);
        Wiring::LoadInto(*this, content, all);
        Frame();
    }

    /// "Enter" is an action; ".Name" calls an operation of the controller and "on" switches it on; "-Name" and "+Name"
    /// hide and show an object; "?Name" writes down whether it is shown; "stick" pushes to the right for a frame.
    std::string Work(const std::string& steps) {
        // Steps are separated by blanks, and the notes come back joined by blanks in the same way.
        // Each call returns only what was noted since the one before, which lets a test call Work
        // repeatedly on one screen. With no steps it just collects the notes.
        std::istringstream words(steps);
        for (std::string word; words >> word;) Do(word, word.substr(1));
        return fmt::format("{}", fmt::join(Wiring::Noted(), " "));
    }

  private:
    void Do(const std::string& word, const std::string& name) {
        using Kind = Engine::InputEvent::Kind;
        auto& input = Engine::RunState<Engine::Input>();
        // The words handled from here down to "tap" return early, so no frame passes for them.
        // Only the stick and actions go through the input and need a frame to be noticed.
        if (word == "on") return SwitchOn();
        if (word[0] == '.') return Call(name);
        // Hiding works on the object directly, so a row can take a button away between two presses
        // and see whether the controller passes over it.
        if (word[0] == '-' || word[0] == '+') return Wiring::Find(name)->Active(word[0] == '+');
        if (word[0] == '?') return Note::Write((Wiring::Find(name)->Active() ? "+" : "-") + name);
        // The tap is taken, not merely looked at. In the CraftActivity row "tap tap" after the
        // work button gives "tap none".
        if (word == "tap") return Note::Write(Port::TakeCraftingTap() ? "tap" : "none");
        if (word == "stick") input.Feed({.What = Kind::AxisMoved, .Position = {1, 0}, .Text = "UIHorizontal"});
        else input.Feed({.What = Kind::ActionDown, .Text = word});
        Frame();
        // A move without a position lets go of the stick; otherwise one push would still be felt
        // during the next word.
        input.Feed({.What = Kind::AxisMoved, .Text = "UIHorizontal"});
    }
    // A controller has two switches, the component's own and its active flag, and both are set
    // here. Rows leave "on" out, or put an action before it, to check what a controller does until
    // then.
    static void SwitchOn() {
        Wiring::Get<Port::GamepadController>("Pad")->Enabled(true);
        Wiring::Get<Port::GamepadController>("Pad")->active(true);
    }
    static void Call(const std::string& name) {
        // The last component is taken, so in a Pad with several components only that one's
        // operations can be called by ".Name".
        Engine::Component* controller = Wiring::Find("Pad")->Components().back();
        const auto operations = controller->Type().Operations();
        const auto operation = std::ranges::find(operations, name, &Engine::NamedOperation::Name);
        // A failed assertion leaves only this function. The row plays on and will probably fail a
        // second time on its notes, so the name printed here is the one to look at first.
        ASSERT_NE(operation, operations.end()) << name;
        // The cast to void* gives the address of the whole object, whichever base the pointer was
        // of, and that is what an operation found through the type works on.
        operation->Call(dynamic_cast<void*>(controller), nullptr);
    }
};

// Makes one object for each name, all with the same component, and puts the name wherever the
// fields say "%". For "One", "#Glow%" becomes "#GlowOne", which PadScreen later turns into an
// object of its own. The names are taken by value because each is overwritten with its JSON.
std::string Many(const std::string& type, std::vector<std::string> names, const std::string& fields) {
    for (std::string& name : names)
        name = Wiring::Object(name, Wiring::Component(type, std::regex_replace(fields, std::regex("%"), name)));
    return fmt::format("{}", fmt::join(names, ", "));
}

// Ends in a comma, as Carousel does, so whoever uses it must add at least one more field. These
// constants build on each other and must stay in this order, ahead of the table.
const std::string Arrows = R"("_leftArrow": "#Left", "_rightArrow": "#Right", )";
// Shared by the two controllers that drag a thing with the stick. In the SelectFood row two pushes
// give a single Start, because the second only carries the drag on; RightButton then gives Finish
// before Right, so the drag ends before the arrow is pressed.
const std::string Carousel = Arrows + R"("_draggableObject": "#Thing", "_speed": 10, "_onStartDrag": "!Start",
    "_onFinishDrag": "!Finish", "_normalImage": "#Normal", )";
const std::string Row = R"(["One", "Two", "Three"])";
// The same three buttons serve several menus, which differ in how the mark moves. In the main
// menu, two steps down from Two still end in PressThree, so that row stops at its end and does not
// go round. In the chapter menu Two is hidden, and a single step down from One lands on Three.
const std::string RowButtons =
    Many("MainMenuButtonController", {"One", "Two", "Three"}, R"("_glowEffect": "#Glow%", "_menuButton": "#Press%")");
// Four goods and a cart with two places. The first shop row hides the price tag of Gone, which
// takes it out of the round: from Oats, left goes to Far, right comes back to Oats, and right
// again reaches Boat, hence "-AtOats +AtBoat".
const std::string Shop = R"("_shopItems": ["Oats", "Boat", "Gone", "Far"], "_shopToBuyItems": ["One", "Two"],
    "_cashButton": "#Cash", "_leftButton": "#Left", "_rightButton": "#Right")";

// Builds the goods and the two places in the cart. In the row about giving back, Oats is added
// twice and Boat once, which fills both places, so the press on a third kind notes nothing.
// ReturnTwo then empties the place of Boat and the mark moves to One, where two presses give back
// both Oats. After that the mark is gone and the last press is silent.
std::string ShopShelf() {
    std::string objects =
        Many("ShopToBuyItem", {"One", "Two"}, R"("_actionButton": "#At%", "_shopToBuyButton": "#Return%")");
    // The braces are doubled for the formatter, which fills in only {0}. For Oats this gives the
    // label text "Oats" and the marks "#TagOats", "#AtOats" and "#AddOats".
    for (const char* name : {"Oats", "Boat", "Gone", "Far"})
        objects += fmt::format(R"(, {{"Name": "{0}", "RectTransform": {{}}, "Components": [{{"$type": "Canvas"}},
            {{"$type": "Label", "Text": "{0}"}}, {{"$type": "ShopItem", "_priceTag": "#Tag{0}", "_textMesh": ":Label",
            "_actionButtonPosition": "#At{0}", "_addToCart": "#Add{0}"}}]}})",
                               name);
    return objects;
}

// One row of the table. Type and Fields make up the only component of the Pad, Others holds
// further objects as JSON and may be left out, and Expected is compared with the whole string of
// notes.
struct Case {
    std::string Type, Fields, Steps, Expected, Others;
};

// A row is best read by matching steps to notes. For BasicStartActivity the first ActionButton
// comes before .ActivateListener and is silent, Escape is not the chosen button, the second
// ActionButton gives "Act Go", and the one after .DeactivateListener is silent again. Rows with
// empty fields check that a controller with nothing wired to it takes input without a note or an
// error. In the second notification row the button lies in a panel with an alpha of 0, and Enter
// must not press it.
const Case Cases[] = {
    {"NewspaperController", R"("_newspaperButton": "#Paper", "_onEnabled": "!On", "_onDisabled": "!Off")",
     "Enter on Enter .ActivateActivity Enter", "On Paper Off"},
    {"PlayWithBallController", R"("_ballButton": "#Ball")", "on Escape Enter", "Ball"},
    {"ReadNoteController", R"("_noteButton": "#Paper")", "on Enter", "Paper"},
    {"ReadDiary", Arrows + R"("_closeAlbum": "#Close")", "on RightButton LeftButton Escape RightButton",
     "Right Left Close"},
    {"PhotoDrawingAlbum", Arrows + R"("_closeAlbum": "#Close")", "on Escape Escape", "Close"},
    {"BasicStartActivity", R"("_activityButtonSelection": "LeftButton", "_action": "!Act", "_activityButton": "#Go")",
     "ActionButton .ActivateListener Escape ActionButton .DeactivateListener ActionButton", "Act Go"},
    {"CraftActivity", Arrows + R"("_chooseCraft": "#Choose", "_craftButton": "#Work")",
     "on -Left LeftButton Enter tap Enter tap tap .ActivateActivity on Enter", "Left Choose none Work tap none Choose"},
    {"CraftFood", Arrows + R"("_chooseCraft": "#Choose", "_bakingButton": "#Work")",
     "on -Left LeftButton RightButton Enter Enter tap .DisableActivity on Enter", "Right Choose Work tap Choose"},
    {"BathKid", R"("_spongeObject": "#Sponge", "_bandageObject": "#Plaster", "_onSpongeStartDrag": "!Lather",
         "_onSpongeEndDrag": "!Rinse", "_onBandageEndDrag": "!Stick")",
     "on .SelectSponge stick ActionTopButton ActionTopButton .SelectBandage ActionTopButton", "Lather Rinse Stick"},
    {"SinkActivities", R"("_onCombStartDrag": "!Comb", "_onScarfEndDrag": "!Wiped")",
     "on stick .SelectComb .SelectScarf ActionTopButton", "Comb Wiped"},
    {"SelectFood", Carousel + R"("_dragImage": "#Held")",
     "on stick stick ?Normal ?Held RightButton ?Normal .DisableActivity", "Start -Normal +Held Finish Right +Normal"},
    {"SelectClothes", Carousel + R"("_normalImageRectTransform": "#Normal")",
     "on -Left stick LeftButton RightButton stick Enter Enter .DisableActivity",
     "Start Finish Right Start Finish Finish"},
    {"WorkActivity",
     R"("_goToHome": "#Home", "_workOvertime": "#Stay", "_goToHomeGlow": "#AtHome", "_workOvertimeGlow": "#AtStay")",
     ".ActivateActivity on Enter RightButton ?AtHome Enter Enter .ActivateActivity on Enter RightButton LeftButton "
     "Enter",
     "-AtHome Stay Home"},
    {"ForestItems", R"("_forestItems": ["Moss", "Bare", "Cone"])",
     ".ActivateActivity on ?AtMoss ?AtCone RightNavigation ?AtMoss ?AtCone LeftNavigation ?AtMoss ?AtCone",
     "-AtMoss +AtCone +AtMoss -AtCone -AtMoss +AtCone",
     R"({"Name": "Bare", "Components": [{"$type": "ForestItem"}]},
        {"Name": "Moss", "Components": [{"$type": "Button"}, {"$type": "ForestItem", "_activityButton": "#AtMoss"}]},
        {"Name": "Cone", "Components": [{"$type": "Button"}, {"$type": "ForestItem", "_activityButton": "#AtCone"}]})"},
    {"ForestItems", "", ".ActivateActivity on LeftNavigation RightNavigation", ""},
    {"ShopItems", Shop, ".ActivateActivity on -TagGone LeftButton RightButton RightButton ?AtOats ?AtBoat Enter",
     "-AtOats +AtBoat Cash", ShopShelf()},
    // What is given back is what the mark stands on, however the goods are called.
    {"ShopItems", Shop,
     "on ActionTopButton ActionTopButton RightButton ActionTopButton RightButton ActionTopButton ActionButton ?AtOne "
     "?AtTwo ActionButton ActionButton ?AtOne ActionButton",
     "AddOats AddOats AddBoat ReturnTwo +AtOne -AtTwo ReturnOne ReturnOne -AtOne", ShopShelf()},
    // What was paid for lies in the cart no longer.
    {"ShopItems", Shop, "on ActionTopButton RightButton ActionTopButton Enter ActionTopButton ?AtOne",
     "AddOats AddBoat Cash AddBoat +AtOne", ShopShelf()},
    {"ShopItems", "", ".ActivateActivity on RightButton ActionTopButton ActionButton LeftNavigation", ""},
    {"DialogController", R"("_singleAnswer": "#Only", "_buttonSelected": "#Mark", "_singleAnswerPosition": "#Only",
         "_multipleAnswerButtons": ["#Yes", "#No", "#Maybe"], "_buttonPositions": ["#Yes", "#No", "#Maybe"])",
     ".EnableDialogController DownButton Enter Enter -Only -Maybe .EnableDialogController UpButton DownButton "
     "DownButton Enter",
     "Only No"},
    {"DrawActivity", R"("_starObject": "#Star", "_finishDrawButton": "#Done")", "on stick -Done Enter +Done Enter",
     "Done"},
    {"RevealNewspaperController",
     R"("_magnifyingGlass": "#Glass", "_closeUpButton": "#Close", "_writeLinesButton": "#Write",
         "_clickLetterButton": "#Letter", "_sendLetterButton": "#Send")",
     "on stick Enter .StopRevealing Enter -Send .StartWritting Enter Enter +Send Enter",
     "Close Letter Write Write Send"},
    {"GoBackSubRoom", R"("_goBackButton": "#Back")", ".GoBack", "Back"},
    {"GoBackSubRoom", R"("_goBackButton": "#Back")", "Enter .GoBack Enter", "Paper Back",
     R"({"Name": "Reading", "Components": [{"$type": "ActivityManager", "_currentActivity": ":ReadNoteController"},
        {"$type": "ReadNoteController", "_active": true, "_noteButton": "#Paper"},
        {"$type": "GoBackSubRoom", "_onEnabled": [{"Target": ":ReadNoteController", "Call": "Enabled", "With": [true]}]}]})"},
    {"NotificationController", R"("_notificationButton": "#Tip")", "Enter", "Tip"},
    {"NotificationController", R"("_notificationButton": "Panel/Tip")", "Enter", "",
     R"({"Name": "Panel", "RectTransform": {}, "Components": [{"$type": "CanvasGroup", "Alpha": 0}], "Children": [
        {"Name": "Tip", "RectTransform": {}, "Components": [{"$type": "Button", "OnClick": "!Pressed"}]}]})"},
    {"SubRoomController", R"("_interactables": ["Door", "Lamp"], "_onDisable": "!Off")",
     "on UpButton Enter UpButton ?AtDoor -PressDoor RightButton ?AtDoor ?AtLamp LeftButton Enter ?AtLamp "
     ".DeactivateController Enter",
     "+AtDoor -AtDoor +AtLamp Light -AtLamp Off",
     R"({"Name": "Door", "Components": [{"$type": "SubRoomInteractable", "_activityButton": "#PressDoor",
            "_selectedImage": "#AtDoor", "_subRoomNodeConections": [{"direction": "Right", "node": "Lamp"}]}]},
        {"Name": "Lamp", "Components": [{"$type": "SubRoomInteractable", "_activityObject": "Lamp", "_activityAction": "!Light",
            "_selectedImage": "#AtLamp", "_subRoomNodeConections": [{"direction": "Left", "node": "Door"}]}]})"},
    {"MainMenuController", R"("_mainMenuButtons": )" + Row,
     "on Enter UpButton DownButton ?GlowTwo DownButton DownButton Enter ?GlowThree Enter",
     "+GlowTwo PressThree -GlowThree", RowButtons},
    {"NewGameController", R"("_buttons": )" + Row,
     "on -One .ActivateController ?GlowThree RightButton RightButton Enter Enter", "-GlowThree PressThree", RowButtons},
    {"EraseGameController", R"("_buttons": )" + Row,
     "on .ActivateController RightNavigation RightNavigation Enter LeftNavigation Enter", "PressTwo PressOne",
     RowButtons},
    {"SelectChapterController", R"("_buttons": )" + Row,
     "on -Two .ActivateController DownButton Enter .ActivateController Escape ?GlowOne Enter", "PressThree -GlowOne",
     RowButtons},
    {"SelectChapterController", "", "on .ActivateController DownButton Enter", ""},
    {"SelectKidController",
     R"("_leftButton": "#Left", "_rightButton": "#Right", "_boyButton": "#Boy", "_girlButton": "#Girl")",
     ".ActivateController RightButton -Boy Enter Enter", "Right Girl"},
    {"FirstBootController", R"("_panelButton": "#Close", "_onCloseEvent": "!Closed")", "on Enter Enter",
     "Close Closed"},
    {"StoryButtonController", R"("_button": "#Next", "_onActivate": "!On", "_onDeactivate": "!Off")",
     "on .ActivateController Enter .DeactivateController Enter", "On Next Off"},
    {"SettingsController",
     R"("_musicSlider": "Volume", "_vfxSlider": "Volume", "_pointer": "Screen/Hand", "_exitButton": "#Exit",
         "_languageOption": "#Left", "_controllerOption": "#Right", "_leftLanguageButton": "#Left", "_rightControllerButton": "#Right")",
     "on .ActivateControllerMenu Escape DownButton RightButton UpButton LeftButton UpButton UpButton UpButton "
     "LeftButton RightButton Escape ?Hand",
     "Right Left Louder Exit -Hand",
     R"({"Name": "Volume", "RectTransform": {}, "Components": [{"$type": "Slider", "OnValueChanged": "!Louder"}]},
        {"Name": "Screen", "RectTransform": {}, "Components": [{"$type": "Canvas"}],
         "Children": [{"Name": "Hand", "RectTransform": {}, "Components": [{"$type": "Image"}]}]})"},
};

}  // namespace

TEST(Gamepad, EachControllerWorksItsScreen) {
    TemporaryFolder content;
    // Each row gets a screen of its own, so nothing it switches on or hides reaches the next. All
    // rows share one test, which is why the type is printed with each failure.
    for (const Case& test : Cases) {
        PadScreen screen(content, Wiring::Component(test.Type, test.Fields), test.Others);
        EXPECT_EQ(screen.Work(test.Steps), test.Expected) << test.Type;
        // Checked even when the notes agree, since a controller may press the right things and
        // still log an error.
        EXPECT_THAT(screen.Errors(), IsEmpty()) << test.Type;
    }
}

// Plays on one screen before and after the switch is turned off. The first two pushes carry the
// thing to 2; the later push and RightButton must neither move it nor leave a note.
TEST(Gamepad, TheStickMovesThingsAndTheSwitchHoldsThemStill) {
    TemporaryFolder content;
    PadScreen screen(content, Wiring::Component("SelectFood", Carousel + R"("_dragImage": "#Held")"));
    screen.Work("on stick stick");
    ControllerSelector::instance()->useController(false);
    EXPECT_EQ(screen.Work("stick RightButton"), "");
    EXPECT_EQ(Wiring::Find("Thing")->RectTransform()->AnchoredPosition(), (Engine::Vector2{2, 0}));
}

// Enter can reach a button in two ways: through the controller on the Pad, or through the button
// that is selected in the interface. While the gamepad is in use only the controller may answer.
TEST(Gamepad, OnePressDoesOneThing) {
    TemporaryFolder content;
    PadScreen screen(content, Wiring::Component("ReadNoteController", R"("_noteButton": "#Paper")"),
                     R"({"Name": "Screen", "RectTransform": {}, "Components": [{"$type": "Canvas"}], "Children": [
        {"Name": "Lamp", "RectTransform": {}, "Components": [{"$type": "Image"}, {"$type": "Button", "OnClick": "!Light"}]}]})");
    // Without a selected button Enter would have nothing else to press, and the first check would
    // hold for the wrong reason.
    Wiring::Get<Engine::Button>("Lamp")->Select();
    EXPECT_EQ(screen.Work("on Enter"), "Paper");
    ControllerSelector::instance()->useController(false);
    // With the switch off the selected button hears Enter too, and first. The note's controller
    // still answers, unlike the one in the test above.
    EXPECT_EQ(screen.Work("Enter"), "Light Paper");
}

TEST(Gamepad, TheStickSteersTheFishingRod) {
    OutdoorsGame game("Lake");
    ASSERT_EQ(game.Play("tap Playthings/Rod"), "");
    const auto pad = Wiring::Get<ActivityController>("Fishing");
    const auto floater = Wiring::Find("Float")->Transform();
    const Engine::Vector3 start = floater->Position();
    // Fed once and not taken back, so the stick is still held to the left when the controller is
    // switched on further down.
    Engine::RunState<Engine::Input>().Feed(
        {.What = Engine::InputEvent::Kind::AxisMoved, .Position = {-1, 0}, .Text = "UIHorizontal"});
    game.Run(0.3);
    // Holding the stick does nothing yet, which shows that the movement below comes from the
    // controller and not from the game itself.
    EXPECT_EQ(floater->Position(), start);
    pad->Enabled(true);
    pad->active(true);
    game.Run(0.3);
    // The rod may move only sideways: more than 10 to the left, with the height unchanged.
    EXPECT_LT(floater->Position().X, start.X - 10);
    EXPECT_FLOAT_EQ(floater->Position().Y, start.Y);
}

// Home is activated, then Kids, which must silence Home. The third activation comes with the
// switch off and is ignored, so LeftButton reaches Kids alone; "LeftHome" in the notes would mean
// that the first menu was still listening or had come back.
TEST(Gamepad, OneMenuHasItAtATime) {
    TemporaryFolder content;
    PadScreen screen(content, Wiring::Component("NavigationManager", R"("_menuControllers": [
        {"key": "MainMenu", "menuController": "Home"}, {"key": "SelectKid", "menuController": "Kids"}])"),
                     Many("SelectKidController", {"Home", "Kids"}, R"("_leftButton": "#Left%")"));
    NavigationManager::instance()->ActivateController(MenuControllerKey::MainMenu);
    NavigationManager::instance()->ActivateController(MenuControllerKey::SelectKid);
    ControllerSelector::instance()->useController(false);
    NavigationManager::instance()->ActivateController(MenuControllerKey::MainMenu);
    EXPECT_EQ(screen.Work("LeftButton"), "LeftKids");
}

// Three listeners sit on the Pad and each leaves one note for a real change. The first "Lake"
// gives "NoYard Away Off", the second gives nothing, and "Outside" gives "Yard Near Off". The
// controller is registered for "Kitchen", which is neither place, so it is switched off both
// times.
TEST(Gamepad, AChangeOfPlaceIsToldOnce) {
    TemporaryFolder content;
    PadScreen screen(content, R"({"$type": "SubRoomManager"}, {"$type": "SubRoomController", "_onDisable": "!Off"},
        {"$type": "GoBackFromOutside", "_onOutside": "!Yard", "_notOutside": "!NoYard"},
        {"$type": "GoBackFromShop", "_onShop": "!Away", "_notShop": "!Near"})");
    SubRoomManager::instance()->AddSubRoomController(Wiring::Get<SubRoomController>("Pad"), "Kitchen");
    for (const char* place : {"Lake", "Lake", "Outside"}) SubRoomManager::instance()->ChangedPlace(place);
    EXPECT_EQ(screen.Work(""), "NoYard Away Off Yard Near Off");
}

// The rooms form a ring in the order of the buttons. From Livingroom, the last, right goes round
// to the start and past Workroom, Kitchen and Bathroom to Bedroom; left goes the same way back.
// The order of the list therefore matters to what is expected below.
TEST(Gamepad, TheShoulderButtonsGoRoundTheUnlockedRooms) {
    TemporaryFolder content;
    std::string doors;
    // Each door's click runs the NavigationButton beside it, so a press by the controller takes
    // the same way as a tap on the door.
    for (const char* room : {"Workroom", "Kitchen", "Bathroom", "Bedroom", "Livingroom"})
        doors += fmt::format(R"({}{{"Name": "{}", "RectTransform": {{}}, "Components": [{{"$type": "CanvasGroup"}},
            {{"$type": "AbstractPanel"}}, {{"$type": "Button", "OnClick": [{{"Target": ":NavigationButton", "Call": "OnClick"}}]}},
            {{"$type": "NavigationButton", "activityRule": "GoTo{}", "_panel": ".", "_button": "."}}]}})",
                             doors.empty() ? "" : ", ", room, room);
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    ASSERT_EQ(game.Play("until $Place == LivingRoom\nwait 1"), "");
    // Without this there would be no second room to go to.
    Tovrik::Wrenfold::Navigation::Find("Bedroom")->Unlock();
    Wiring::LoadInto(game, content,
                     {Wiring::Object("Pad", R"({"$type": "RoomMovementController", "_navigationButtons":
        ["./Workroom", "./Kitchen", "./Bathroom", "./Bedroom", "./Livingroom"]})",
                                     R"("Children": [)" + doors + "]")});
    const auto controller = Wiring::Get<RoomMovementController>("Pad");
    controller->Enabled(true);
    // Gives the controller its starting point. The button is spelled Livingroom while the game's
    // $Place reads LivingRoom, so each spelling has to stay where it is.
    controller->GetCurrentRoom("Livingroom");
    for (const auto& [action, place] : {std::pair{"RightNavigation", "Bedroom"}, {"LeftNavigation", "LivingRoom"}}) {
        Engine::RunState<Engine::Input>().Feed({.What = Engine::InputEvent::Kind::ActionDown, .Text = action});
        // The second round starts from the room that the first one reached, so a failure in the
        // first spoils the second too.
        EXPECT_EQ(game.Play(fmt::format("wait 2\nexpect $Place == {}", place)), "");
    }
}

namespace {

// The counterpart of PadScreen's steps for a whole game. Time runs on after each press, so that
// two presses in a row arrive as two and the menu has dealt with one before the next.
void PressOnPad(Stage& stage, const std::string& action) {
    Engine::RunState<Engine::Input>().Feed({.What = Engine::InputEvent::Kind::ActionDown, .Text = action});
    stage.Run(0.3);
}

}  // namespace

TEST(Gamepad, ItStepsThroughTheLanguagesAndStopsAtTheEnds) {
    TemporaryFolder content;
    ShippedGame game({.Content = content.Path});
    Wiring::LoadInto(game, content,
                     {Wiring::Object("Pad", R"({"$type": "LanguageSelectionController", "_confirmButton": "Done"})"),
                      Wiring::Object("Done", R"({"$type": "Note"},
                          {"$type": "Button", "OnClick": [{"Target": ":Note", "Call": "Run"}]})")});
    ASSERT_EQ(game.Play("tap Title/Language\nwait 1"), "");
    Wiring::Get<MenuController>("Pad")->ActivateController();
    const std::string first = Vantor::LocalisationService::GetLanguage();
    // The list is expected to open at its first entry, so a step up must change nothing.
    PressOnPad(game, "UpButton");
    EXPECT_EQ(Vantor::LocalisationService::GetLanguage(), first);
    // Far more steps than needed, so the test need not know how many languages there are. It
    // reaches the end as long as the list has no more than 21, and the surplus steps show that it
    // does not go round to the first.
    for (int i = 0; i < 20; ++i) PressOnPad(game, "DownButton");
    EXPECT_NE(Vantor::LocalisationService::GetLanguage(), first);
    // The second Enter finds the choice already made. The single "Done" below shows that it
    // confirmed nothing again, and the step up after it must no longer change the language.
    for (const char* action : {"Enter", "Enter"}) PressOnPad(game, action);
    // The last one needs a download, without which the menu goes back to the language before.
    const std::string confirmed = Vantor::LocalisationService::GetLanguage();
    PressOnPad(game, "UpButton");
    EXPECT_EQ(Vantor::LocalisationService::GetLanguage(), confirmed);
    EXPECT_EQ(Wiring::Noted(), Notes{"Done"});
    EXPECT_THAT(game.Errors(), IsEmpty());
}

// Follows the mark from bed to lamp to nothing. The bed's rule, PassTime, is allowed at this hour
// and the lamp's, GetInBed, is not, so the first CheckSleep leaves the lamp marked.
TEST(Gamepad, BedtimeShowsOnlyTheStepThatIsAllowed) {
    TemporaryFolder content;
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(2);
    // Makes an object with a hidden child "Mark" and a handler for one rule. The child starts
    // hidden, so a mark that is seen must have been shown by the controller.
    const auto step = [](const char* name, const char* activity) {
        return fmt::format(R"({{"Name": "{0}Step", "Children": [{{"Name": "Mark", "Active": false}}],
            "Components": [{{"$type": "ActivityRestrictionsHandler", "activityRule": "{1}"}}]}})",
                           name, activity);
    };
    Wiring::LoadInto(game, content,
                     {Wiring::Object("Pad", R"({"$type": "Sleep", "_bedButton": "BedStep/Mark", "_lampButton":
                          "LampStep/Mark", "_bedActivityRestriction": "BedStep", "_lampActivityRestriction": "LampStep"})"),
                      step("Bed", "PassTime"), step("Lamp", "GetInBed")});
    // Reads bed first, then lamp. Both children are called "Mark", so each is reached through its
    // parent, as child 0.
    const auto marks = [] {
        const auto isMarked = [](const char* name) {
            return Wiring::Find(name)->Transform()->Child(0)->GameObject()->Active();
        };
        return std::pair(isMarked("BedStep"), isMarked("LampStep"));
    };
    const auto pad = Wiring::Get<Sleep>("Pad");
    pad->ActivateActivity();
    EXPECT_EQ(marks(), std::pair(true, false));
    pad->CheckLamp();
    pad->CheckSleep();
    EXPECT_EQ(marks(), std::pair(false, true)) << "it is not evening yet";
    // Gives the lamp a rule that is allowed now, which spares the test from playing on until
    // evening; the same call to CheckSleep then clears the mark.
    Wiring::Get<ActivityRestrictionsHandler>("LampStep")->activityRule = "PassTime";
    pad->CheckSleep();
    EXPECT_EQ(marks(), std::pair(false, false));
}

TEST(Gamepad, EnterAdvancesTheDialogue) {
    ShippedGame game;
    // The text is checked again after five seconds, so it is known not to move on by itself and
    // its disappearance can be put down to Enter.
    ASSERT_EQ(
        game.Play("tap Title/NewStory\ntap Children/Sanvi\nuntil text and one bag.\nwait 5\nexpect text and one bag."),
        "");
    for (int i = 0; i < 2; ++i) PressOnPad(game, "Enter");
    EXPECT_EQ(game.Play("wait 1\nexpect not text and one bag."), "");
}
