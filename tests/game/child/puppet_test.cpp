#include <fstream>

#include "engine/drawing/drawing.h"
#include "engine/drawing/texture.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "framework/commands/i_progress.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/child/control/puppet_command.h"
#include "game/child/motion.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/staging/puppet_panel.h"
#include "game/child/staging/puppet_repositioner.h"
#include "game/day/activities/activity_service.h"
#include "game/screens/notifications/upper_panel.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "game/screens/visuals/divided_room_canvas_handler.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "presentation/audio/sound_service.h"
#include "tests/game/child/child_game.h"

namespace {

using namespace Tovrik::Wrenfold;
using namespace testing;
namespace Rules = Tovrik::Wrenfold::Model;
using Properties = Vantor::GlobalProperties;
using enum Engine::InputEvent::Kind;

constexpr double OneFrame = 1 / 30.0;
constexpr Engine::Vector2 Hair{256, 690}, Belly{256, 470}, Shoulder{236, 530};
constexpr std::uint32_t Wall = 0xff64968b;

std::uint32_t PixelAt(Engine::Vector2 at) {
    const Engine::Texture& picture = Engine::Drawing::Current().FinishedPicture();
    return picture.Row(picture.Height() - 1 - int(at.Y))[int(at.X)];
}

void Tap(ChildGame& game, Engine::Vector2 at) {
    game.Pointer(PointerDown, at);
    game.Pointer(PointerUp, at);
}

void Stroke(ChildGame& game) {
    game.Pointer(PointerDown, Hair);
    game.Pointer(PointerMoved, Hair + Engine::Vector2{40, 0});
    game.Pointer(PointerUp, Hair + Engine::Vector2{40, 0});
}

TEST(Puppet, HasEveryMoodAndMotionAndNeverSnapsFromOneToTheNext) {
    ChildGame game;
    Properties::Set("Live2D/IsExpressionLocked", true);
    // How far each may go in one frame.
    const std::pair<std::string_view, float> limits[] = {{"PARAM_ANGLE_X", 22},
                                                         {"PARAM_ANGLE_Y", 18},
                                                         {"PARAM_ANGLE_Z", 12},
                                                         {"PARAM_ARM_L", 20},
                                                         {"PARAM_ELBOW_R", 40}};
    const auto play = [&](int frames, const std::string& what) {
        for (; frames > 0; --frames) {
            std::vector<float> before;
            for (const auto& [id, limit] : limits) before.push_back(game.Parameter(id));
            game.Frame(OneFrame);
            for (std::size_t i = 0; i < before.size(); ++i)
                ASSERT_NEAR(game.Parameter(limits[i].first), before[i], limits[i].second) << limits[i].first << what;
        }
    };
    for (const auto& [mood, file] : PuppetDictionaryMapping::PuppetMoodToFileDictionary()) {
        EXPECT_THAT(game.Model().GetExpressions(), Contains(file));
        Properties::Set("Mood", mood);
        play(12, " in " + Engine::NameOf(mood));
    }
    for (const Engine::Enumerator& motion : Engine::Described<Motion>().Enumerators()) {
        Properties::Set("Motion", motion.Name);
        EXPECT_EQ(game.Model().CurrentMotion(), Sodal::Puppet::PuppetUtil::MotionNameToGroup(motion.Name));
        play(20, " in " + std::string(motion.Name));
    }
    Properties::Set("ChildInteractionState", Rules::InteractionState::Sleeping);
    play(90, " falling asleep");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Puppet, ALineKeepsItsFaceUntilTheNext) {
    ChildGame game;
    const auto dialogues = Vantor::DialogueService::Instance();
    dialogues->Enabled(true);
    // The wall would cover the talk, which goes on only where it is seen.
    Engine::FindSceneObject("Studio")->GetComponent<Engine::Canvas>()->SortingOrder(1);
    ASSERT_EQ(game.Play("fireASAP Story_Day_159@Eleven\nuntil text drops out of the dusk\nwait 4\n"
                        "key Space\nuntil text my feather goes"),
              "");
    game.Run(20);
    EXPECT_EQ(game.Model().CurrentMotion(), "SURPRISED");
    EXPECT_GT(game.Parameter("PARAM_SHOCKED_EYES"), 0.7f);
    dialogues->Controller().Stop();
    game.Run(3);
    EXPECT_EQ(game.Model().CurrentMotion(), "IDLE");
    EXPECT_LT(game.Parameter("PARAM_SHOCKED_EYES"), 0.1f);
}

TEST(Puppet, ATalkCanBeginWithTheFaceThatTheLastOneEndedOn) {
    ChildGame game;
    const auto dialogues = Vantor::DialogueService::Instance();
    dialogues->Enabled(true);
    Engine::FindSceneObject("Studio")->GetComponent<Engine::Canvas>()->SortingOrder(1);
    for (const char* time : {"first", "second"}) {
        ASSERT_EQ(game.Play("fireASAP Story_Day_094@Wind\nuntil text October.\nwait 4\n"
                            "key Space\nuntil text tried the door"),
                  "")
            << time;
        EXPECT_EQ(game.Model().CurrentMotion(), "WORRY") << time;
        ASSERT_EQ(game.Play("talk"), "") << time;
        game.Run(10);
        EXPECT_EQ(game.Model().CurrentMotion(), "IDLE") << time;
    }
}

TEST(Puppet, TheSoundOfAMotionIsAsLoudAsThePlayerLikes) {
    std::ifstream water(PROJECT_FOLDER "/content/Audio/Ambience/Lake.ogg", std::ios::binary);
    ChildGame game({{"Child/Cough.ogg", {std::istreambuf_iterator<char>(water), {}}},
                    {"Child/OrvelStanding.json", R"({"Like": "Standing",
                        "Colors": {"skin": "#f7cba4", "coat": "#5b8aa0", "shirt": "#f9f0da"},
                        "Motions": {"COUGH": [{"File": "Motions/Cough", "Sound": "Cough.mp3"}]}})"}});
    SoundService::Instance()->SetSFXVolume(0.25f);
    game.Model().StartMotion("COUGH", 0, PuppetAppDefine::PRIORITY_FORCE);
    const auto voice = PuppetManager::FindProxy()->GameObject()->GetComponent<Engine::AudioSource>();
    EXPECT_TRUE(voice->IsPlaying());
    EXPECT_EQ(voice->Volume(), 0.25f);
}

TEST(Puppet, AFaceThatHadToWaitForTheOneBeforeStaysToo) {
    ChildGame game;
    ASSERT_EQ(game.Play("motion Excited\nmotion Giggle"), "");
    game.Model().HoldMotion();
    game.Run(20);
    EXPECT_EQ(game.Model().CurrentMotion(), "GIGGLE");
}

TEST(Puppet, BreathesBlinksAndLooksAtThePointerUnlessAsleep) {
    ChildGame game;
    float leastOpen = 1, deepestBreath = 0;
    for (int frame = 0; frame < 250; ++frame) {
        game.Frame(OneFrame);
        leastOpen = std::min(leastOpen, game.Parameter("PARAM_EYE_R_OPEN"));
        deepestBreath = std::max(deepestBreath, game.Parameter("PARAM_BREATH"));
    }
    EXPECT_LT(leastOpen, 0.1f);
    EXPECT_GT(deepestBreath, 0.9f);

    game.Pointer(PointerDown, {10, 200});
    game.Run(1);
    EXPECT_LT(game.Parameter("PARAM_ANGLE_X"), -18);
    EXPECT_LT(game.Parameter("PARAM_EYE_BALL_Y"), -0.8f);
    Properties::Set("ChildInteractionState", Rules::InteractionState::Sleeping);
    game.Run(8, 0.5);
    EXPECT_NEAR(game.Parameter("PARAM_ANGLE_X"), 0, 0.01f);
}

TEST(Puppet, AWinkShutsOneEyeForAsLongAsItIsHeld) {
    ChildGame game;
    for (bool isHeld : {true, false}) {
        ASSERT_EQ(game.Play("motion Idle\nwait 3\nmotion Silly"), "");
        if (isHeld) game.Model().HoldMotion();
        game.Run(1);
        const int frames = isHeld ? 600 : 10;
        int open = 0, shut = 0;
        for (int frame = 0; frame < frames; ++frame) {
            game.Frame(OneFrame);
            open += game.Parameter("PARAM_EYE_R_OPEN") > 0.9f;
            shut += game.Parameter("PARAM_EYE_L_OPEN") < 0.2f;
        }
        EXPECT_EQ(shut, frames);
        EXPECT_GT(open, frames * 8 / 10) << "but for a blink now and then";
        if (isHeld) EXPECT_LT(open, frames);
    }
}

TEST(Puppet, SaysNothingInItsSleepNorBehindATip) {
    using Touch = void (*)(ChildGame&);
    const std::pair<const char*, Touch> touches[] = {{"Played", [](ChildGame& game) { Tap(game, Belly); }},
                                                     {"Withdrawn", [](ChildGame& game) { Tap(game, Belly); }},
                                                     {"Withdrawn", Stroke}};
    enum class Scene { Awake, Asleep, BehindATip };
    for (const auto& [trait, touch] : touches)
        for (Scene scene : {Scene::Awake, Scene::Asleep, Scene::BehindATip}) {
            ChildGame game;
            game.Moods().AddTrait(trait);
            game.Run(4, 0.5);
            if (scene == Scene::Asleep) Properties::Set("ChildInteractionState", Rules::InteractionState::Sleeping);
            if (scene == Scene::BehindATip) {
                const auto tips = Vantor::Game::Find<UpperPanel>();
                tips->QueueNotification<TutorialNotification>("Cooking");
                ASSERT_TRUE(game.RunUntil([&] { return tips->HasActivateNotification(); }));
            }
            touch(game);
            game.Run(0.5);
            EXPECT_EQ(Vantor::DialogueService::Instance()->QueuedDialogues(), scene == Scene::Awake)
                << trait << int(scene);
        }
}

TEST(Puppet, AnswersATouchAsItsMoodAllows) {
    const struct {
        const char* Trait;
        bool Laughs, Leans;
    } cases[] = {{"Grieving", false, true},
                 {"Ashamed", false, true},
                 {"Hardened", false, true},
                 {"Withdrawn", false, false},
                 // It leaves the child softer.
                 {"Played", true, true}};
    ChildGame game;
    for (const auto& [trait, laughs, leans] : cases) {
        SCOPED_TRACE(trait);
        game.Moods().AddTrait(trait);
        Properties::Set("Comfort", 0.0f);
        game.Run(4, 0.5);
        Tap(game, {60, Belly.Y});
        EXPECT_EQ(game.Model().CurrentMotion(), "IDLE") << "beside the child";
        Tap(game, Belly);
        EXPECT_EQ(game.Model().CurrentMotion() == "TICKLE", laughs);
        Stroke(game);
        EXPECT_EQ(game.Model().CurrentMotion() == "RUFFLE", leans);
        EXPECT_FLOAT_EQ(Properties::Get<float>("Comfort"), 0.05f * float(laughs + leans));
        game.Moods().RemoveTrait(trait);
    }
    Properties::Set("TraumatizedForTickle", true);
    game.Run(4, 0.5);
    Tap(game, Belly);
    Stroke(game);
    EXPECT_EQ(game.Model().CurrentMotion(), "IDLE");
}

TEST(Puppet, ATapInBedIsAnActivity) {
    ChildGame game;
    Properties::Set("ChildAwayState", Rules::AwayState::Ill);
    Tap(game, Hair);
    EXPECT_THAT(Vantor::ActivityService::Instance()->GetActivityLogInCurrentPeriod(), Contains("TapBoy"));
}

TEST(Puppet, ForcedMotionsWaitAsTheQueueTypeSays) {
    using enum PuppetAppModelProxy::PuppetMotionQueueType;
    const std::pair<PuppetAppModelProxy::PuppetMotionQueueType, std::vector<std::string>> cases[] = {
        {QueueAll, {"YAWN", "NOD", "SHRUG", "IDLE"}},
        {QueueLastOnly, {"YAWN", "NOD", "IDLE"}},
        {SkipDirectly, {"NOD", "IDLE"}}};
    ChildGame game;
    for (const auto& [type, expected] : cases) {
        game.Puppet().MotionQueueType(type);
        game.Run(8, 0.5);
        for (const char* group : {"YAWN", "NOD", "SHRUG", "NOD"}) game.Puppet().StartRandomMotion(group, 3);
        EXPECT_EQ(PuppetController::AreMotionsQueued(), type != SkipDirectly);
        std::vector<std::string> played = {game.Model().CurrentMotion()};
        for (int frame = 0; frame < 40; ++frame) {
            game.Frame(0.2);
            if (game.Model().CurrentMotion() != played.back()) played.push_back(game.Model().CurrentMotion());
        }
        EXPECT_EQ(played, expected);
    }
}

TEST(Puppet, GoesToThePlaceThatFitsRoomAndAwayState) {
    ChildGame game;
    const auto stager = Vantor::Game::Find<PuppetRepositioner>();
    const auto place = [&] {
        game.Frame();
        return stager->Transform()->Parent()->GameObject()->Name();
    };
    EXPECT_EQ(place(), "Floor");
    EXPECT_NE(PixelAt(Belly), Wall);

    Properties::Set("ChildAwayState", Rules::AwayState::Ill);
    EXPECT_EQ(place(), "Sofa");
    EXPECT_EQ(Properties::Get<std::string>("ChildLocation"), "Parlour");
    EXPECT_EQ(PixelAt(Belly), Wall);
    EXPECT_NE(PixelAt(Hair), Wall);

    Properties::Set("ChildAwayState", Rules::AwayState::HideAndSeek);
    EXPECT_EQ(place(), "Rest");
    EXPECT_FALSE(GameManager::Instance()->IsPuppetActive());
    EXPECT_EQ(PixelAt(Hair), Wall);

    Properties::Set("ChildAwayState", Rules::AwayState::Available);
    GameManager::Instance()->ChangedScreen("SchoolYard");
    EXPECT_EQ(place(), "Tub");
    EXPECT_TRUE(GameManager::Instance()->IsPuppetActive());
    EXPECT_NE(PixelAt(Shoulder), Wall) << "foam";
    EXPECT_EQ(PixelAt({236, 400}), Wall) << "nothing below it";
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Puppet, StandsInTheHalfOfADividedRoomThatIsSeen) {
    ChildGame game({{"Hall.json", R"({"Objects": [{"Name": "Hall", "RectTransform": "Fill",
        "Components": [{"$type": "DividedRoomCanvasHandler", "IsPuppetScene": true, "_leftCanvas": "./Left",
          "_rightCanvas": "./Right", "_leftPuppetPanel": "./Left/Stool", "_rightPuppetPanel": "./Right/Bench"}],
        "Children": [
          {"Name": "Left", "RectTransform": "Fill", "Components": [{"$type": "CanvasGroup"}], "Children": [
            {"Name": "Stool", "Template": "Child/Place", "Set": {":PuppetPanel": {"_sceneName": "Train"}}}]},
          {"Name": "Right", "RectTransform": "Fill", "Components": [{"$type": "CanvasGroup"}], "Children": [
            {"Name": "Bench", "Template": "Child/Place", "Set": {":PuppetPanel": {"_sceneName": "Train"}}}]}]}]})"}});
    const auto hall = Engine::Instantiate(Engine::LoadTemplate("Hall"), Engine::FindSceneObject("Studio")->Transform())
                          ->GetComponent<DividedRoomCanvasHandler>();
    const auto placeAfterAVisit = [&] {
        for (const char* room : {"SchoolYard", "Train"}) {
            GameManager::Instance()->ChangedScreen(room);
            game.Run(0.5);
        }
        return Vantor::Game::Find<PuppetRepositioner>()->Transform()->Parent()->GameObject()->Name();
    };
    EXPECT_EQ(placeAfterAVisit(), "Stool");
    hall->ShowRightCanvas();
    EXPECT_EQ(placeAfterAVisit(), "Bench");
    hall->ShowLeftCanvas();
    game.Run(0.6);
    EXPECT_NE(PixelAt(Belly), Wall);
}

TEST(Puppet, SitsFromTheFirstMomentWhereItsPlaceSaysSo) {
    ChildGame game({{"Bench.json", R"({"Objects": [{"Name": "Bench", "Template": "Child/Place",
        "Set": {":PuppetPanel": {"_matchWithAwayState": "OnSwing",
            "AttachedEvent": [{"Target": "./Sitting:EventRunCommand", "Call": "Run"}]}},
        "Children": [{"Name": "Sitting", "Template": "Child/Hold",
            "Set": {":PuppetExpressionProgress": {"expression": "Child/Holds/CrossLegged"}}}]}]})"}});
    Engine::Instantiate(Engine::LoadTemplate("Bench"), Engine::FindSceneObject("Studio")->Transform());
    game.Frame();
    EXPECT_EQ(ChildGame::Parameter("PARAM_CROSS_LEGGED"), 0);
    Properties::Set("ChildAwayState", Rules::AwayState::OnSwing);
    EXPECT_EQ(ChildGame::Parameter("PARAM_CROSS_LEGGED"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Puppet, LeavesARoomBeforeThatIsUnloaded) {
    ChildGame game({{"Sickbed.json", R"({"Objects": [{"Name": "Sickbed", "Template": "Child/Place",
        "Set": {":PuppetPanel": {"_sceneName": "Kitchen", "_matchWithAwayState": "Ill"}}}]})"}});
    const auto run = [&](const char* macro) {
        Vantor::ActivityService::Instance()->FoundAndRunMacro(macro);
        game.Run(1);
    };
    const auto isIn = [](const char* scene) {
        const auto stager = Vantor::Game::Find<PuppetRepositioner>();
        return stager && stager->CurrentPuppetPanel() && stager->CurrentPuppetPanel()->SceneName() == scene;
    };
    run("unlock Inside");
    run("goto Kitchen");
    EXPECT_TRUE(isIn("Kitchen"));
    run("set Place LivingRoom");
    EXPECT_TRUE(isIn("LivingRoom"));

    Engine::FindSceneObject("Sofa")->Active(false);
    run("goto Kitchen");
    Engine::Instantiate(Engine::LoadTemplate("Sickbed"), Engine::FindSceneObject("Kitchen")->Transform());
    game.Frame();
    run("set ChildAwayState Ill");
    EXPECT_TRUE(isIn("Kitchen"));
    run("goto Livingroom");
    EXPECT_FALSE(isIn("Kitchen"));
    run("set ChildAwayState Available");
    EXPECT_TRUE(isIn("LivingRoom"));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Puppet, BothChildrenHaveAllTheirPosesAndClothes) {
    ChildGame game;
    for (const char* child : {"Sanvi", "Orvel"}) {
        Properties::Set("ChosenCharacter", child);
        for (CharacterPose pose : {CharacterPose::Bath, CharacterPose::Studying, CharacterPose::Default}) {
            game.Puppet().ChangePose(pose);
            for (CharacterClothing clothes : {CharacterClothing::Red, CharacterClothing::Green}) {
                game.Puppet().ChangeClothes(clothes);
                game.Frame();
                EXPECT_NE(PixelAt(Shoulder), Wall);
            }
        }
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Puppet, DressesForTheSeasonOutdoorsAndKeepsItsLookAcrossASave) {
    ChildGame game;
    const auto worn = [&](const char* place, Season season) {
        Properties::Set("Place", place);
        Properties::Set("Season", season);
        game.Run(0.6);
        return std::vector{game.Parameter("PARAM_COAT"), game.Parameter("PARAM_SCARF")};
    };
    EXPECT_THAT(worn("Forest", Season::Winter), ElementsAre(1, 0)) << "nobody has given it a scarf";
    for (const char* item : {"Scarf", "RedClothes", "HairVariety4"})
        Rules::GameInventory::OfPlayer()->AddItem(item, 1, true);
    EXPECT_THAT(worn("Forest", Season::Winter), ElementsAre(1, 1));
    EXPECT_THAT(worn("Forest", Season::Autumn), ElementsAre(1, 0));
    EXPECT_THAT(worn("Kitchen", Season::Autumn), ElementsAre(0, 0));

    for (const char* item : {"RedClothes", "HairVariety4"})
        dynamic_cast<Rules::IEquippableItem&>(*Rules::GameInventory::OfPlayer()->GetItem(item)).Equip();
    Properties::Set("CleanlinessFace", 0.0f);
    Properties::Set("ShowRippedClothing", true);
    game.SaveAndContinue();
    EXPECT_EQ(game.Puppet().CurrentClothing(), CharacterClothing::Red);
    for (const char* id : {"PARAM_HAIR04", "PARAM_GLASSES", "PARAM_MUD_LEFT", "PARAM_RIPPED_CLOTHING_SHOW"})
        EXPECT_GT(game.Parameter(id), 0.5f) << id;
    for (const bool areLaced : {true, false}) {
        Properties::Set("ShoesAreLaced", areLaced);
        game.Run(0.2);
        EXPECT_EQ(game.Parameter("PARAM_LACED_SHOES") > 0.5f, areLaced);
    }
}

TEST(Puppet, ADamagedFileIsNamedAndTheStoryGoesOn) {
    const struct {
        std::string File, Text, Report;
        bool IsSeen;
    } cases[] = {
        {"Child/OrvelStanding.json", "{", "OrvelStanding", false},
        {"Child/Standing.json", R"({"Like": "OrvelStanding"})", "like themselves", false},
        {"Child/Figure.json", R"({"Layers": [{"Picture": "body#head", "On": "nek"}]})", "Child/Figure", false},
        {"Child/Drawings/Orvel.svg", "<svg", "Drawings/Orvel", true},
        {"Child/Expressions/Anxious.json", "[]", "Expressions/Anxious", true},
        {"Child/Motions/Tickle.motion", "\nPARAM_ANGLE_X=1,two", "Tickle.motion: line 2", true},
        {"Child/Motions/Tickle.motion", "PARAM_ANGEL_X=1,2", "the closest is \"PARAM_ANGLE_X\"", true},
    };
    for (const auto& [file, text, report, isSeen] : cases) {
        SCOPED_TRACE(report);
        ChildGame game({{file, text}});
        Tap(game, Belly);
        game.Run(1);
        EXPECT_THAT(game.Errors(), AllOf(Contains(HasSubstr(report)), SizeIs(Le(3))));
        EXPECT_TRUE(GameManager::Instance()->IsPuppetActive() && GameManager::Instance()->IsChildPresent());
        EXPECT_EQ(PixelAt(Belly) != Wall, isSeen);
    }
}

TEST(PuppetCommand, TakesFriendlyNames) {
    ChildGame game;
    const auto run = [&](const std::string& command, const std::string& fields) {
        game.Place<Rules::PuppetCommand>(R"({"$type": "PuppetCommand", "_runCommand": "Live2D/)" + command + "\", " +
                                         fields + "}")
            ->Run();
    };
    run("SetMood", R"("moodValue": "Tired")");
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::Drowsy);
    run("SetMood", R"("moodValue": "Post Abuse")");
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::PostAbuse);
    run("PlayMotion", R"("motionValue": "Stomach pains")");
    EXPECT_EQ(game.Model().CurrentMotion(), "STOMACH_PAINS");

    run("SetParam", R"("paramName": "Plaster Top", "paramValue": 0.5)");
    run("SetParam", R"("paramName": "Plaster Top", "paramValue": 1)");
    run("SetParam", R"("paramName": "Angle Y", "paramValue": 7)");
    EXPECT_EQ(Properties::Get<int>("PlasterCount"), 1);
    run("ResetParamsFromMotion", R"("motionFile": "Child/Motions/Nod")");
    EXPECT_FALSE(game.Model().Params().contains("PARAM_ANGLE_Y"));
    EXPECT_EQ(game.Parameter("PARAM_PLASTER_TOP"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(CharacterGameEvent, MayWaitForTheNextRoomOnce) {
    ChildGame game({{"Tovrik/Wrenfold/FrameworkRules/GameEventRules.json", R"({
        "Utility/PostChangeScene": {"$type": "Tovrik.Wrenfold.Model.BasicEvent"},
        "Bow": {"$type": "Tovrik.Wrenfold.Model.CharacterGameEvent", "WaitForSceneChange": true,
                "SetParams": {"Ribbon": 1}}})"}});
    const auto ribbonAfter = [&](std::string_view event) {
        Vantor::GameEventService::Fire(event, GameManager::Instance());
        game.Frame();
        return game.Parameter("PARAM_RIBBON");
    };
    EXPECT_EQ(ribbonAfter("Bow"), 0);
    EXPECT_EQ(ribbonAfter("Utility/PostChangeScene"), 1);
    game.Model().UpdateParam("PARAM_RIBBON", 0);
    EXPECT_EQ(ribbonAfter("Utility/PostChangeScene"), 0);
}

TEST(PuppetProgress, MovesTheModel) {
    const struct {
        std::string Component, Parameter;
        float AtAHalf;
    } cases[] = {
        {R"("PuppetExpressionProgress", "expression": "Count", "_maxFrame": 9)", "PARAM_SILLY", 4},
        {R"("PuppetExpressionProgress", "expression": "Count", "_maxFrame": 9)", "PARAM_TEARS", 2},
        {R"("PuppetParamProgress", "_puppetParams": [{"ID": "Nose"}, {"ID": "Ill", "minValue": 2, "maxValue": 4}])",
         "PARAM_ILL", 3},
        {R"("ChildCakeMoutOpen")", "PARAM_MOUTH_WIDE_OPEN", 0.25f},
    };
    ChildGame game({{"Count.motion", "PARAM_SILLY=0,1,2,3,4,5,6,7,8,9\nPARAM_TEARS=1,2"}});
    for (const auto& [component, parameter, atAHalf] : cases) {
        game.Place<Vantor::IProgressController>(R"({"$type": "CanvasGroup"}, {"$type": )" + component + "}")
            ->SetProgress(0.5f);
        EXPECT_EQ(game.Model().Params().at(parameter), atAHalf) << component;
    }
}

TEST(DisplayProperty, FollowsItsPropertyInItsFormat) {
    ChildGame game;
    const std::pair<std::string, std::string> cases[] = {
        {"", "7"}, {"D3", "007"}, {"£ #00,-", "£ 07,-"}, {"0,000", "0,007"}};
    for (const auto& [format, shown] : cases) {
        Properties::Set("Coins", 1);
        const auto label = game.Place<Engine::Label>(
            R"({"$type": "Label"}, {"$type": "DisplayProperty", "_buttonStatePropertyName": "Coins",
                "textField": ":Label", "_displayFormat": ")" +
            format + "\"}");
        Properties::Set("Coins", 7);
        EXPECT_EQ(label->Text(), shown);
    }
}

}  // namespace
