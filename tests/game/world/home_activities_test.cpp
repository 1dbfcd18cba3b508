#include "engine/drawing/material.h"
#include "engine/drawing/texture.h"
#include "engine/resources/resources.h"
#include "game/day/game_manager.h"
#include "game/screens/visuals/particle_colors.h"
#include "game/world/activities/home/activity_drawing.h"
#include "game/world/activities/home/book_effects.h"
#include "game/world/activities/home/crafting_materials.h"
#include "game/world/activities/home/grooming.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "port/gamepad/controller_selector.h"
#include "tests/game/screens/below.h"
#include "tests/game/world/world_game.h"

namespace {

using testing::IsEmpty;
using Tovrik::Wrenfold::GameManager;
using Vantor::ActivityService;
using Properties = Vantor::GlobalProperties;

/// An afternoon with two units of time, nothing to do, and the whole house open.
class House : public ShippedGame {
  public:
    explicit House(const std::string& room) {
        if (!NewQuietGame()) throw std::runtime_error("The game did not start");
        Run(1);
        Enter(room);
    }
    void Enter(const std::string& room) {
        Macro("unlock Inside");
        Macro("goto " + room);
        Run(1);
    }
    static void Macro(const std::string& line) { ActivityService::Instance()->FoundAndRunMacro(line); }
    static int Count(std::string_view item) { return WorldGame::Inventory()->NumItem(item); }
};

constexpr const char* FourTaps = "tap Piece\ntap Piece\ntap Piece\ntap Piece\n";

}  // namespace

TEST(Eating, AFullChildTakesOnlyTreatsAndAnEmptyPlateGivesNothing) {
    House game("Table");
    Properties::Set("StomachFull", 0.99f);
    WorldGame::Inventory()->AddItem("Apple", 1, true);
    ASSERT_EQ(game.Play("drag Hand 256 552\nuntil text I'm full\ntalk\nexpect $MinorPeriod == 1"), "");

    WorldGame::Inventory()->AddItem("BerryBowl", 1, true);
    ASSERT_EQ(game.Play("tap Carousel/Next\ndrag Hand 256 552\ntalk\nexpect $LastEatenFood == BerryBowl\n"
                        "drag 256 250 256 552\nwait 1\nexpect $MinorPeriod == 2\nexpect $RepeatFoodCount == 0"),
              "");
    game.Enter("Kitchen");
    EXPECT_EQ(game.Count("BerryBowl"), 0);
    EXPECT_EQ(game.Count("Apple"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Carousel, WhatIsServedPutsAwayThatThereWasNothing) {
    House game("Table");
    EXPECT_EQ(game.Play("expect shown KitchenTable/Carousel/Empty"), "");
    WorldGame::Inventory()->AddItem("Apple", 1, true);
    game.Run(0.1);
    EXPECT_EQ(game.Play("expect shown Middle/Shown\nexpect not shown KitchenTable/Carousel/Empty"), "");
}

TEST(Baking, UsesUpNothingWhenTheTimeRanOutMeanwhile) {
    House game("Counter");
    WorldGame::Inventory()->AddItem("Oats", 1, true);
    ASSERT_EQ(game.Play("tap Hand\ntap Piece\ntap Piece\ntap Piece"), "");
    Vantor::GameTimeService::Instance()->UpdateMinorPeriod(3, false);
    ASSERT_EQ(game.Play("tap Piece\nuntil not shown Baking/Work"), "");
    EXPECT_EQ(game.Count("Oats"), 1);
    EXPECT_EQ(game.Count("Porridge"), 0);
}

TEST(Crafting, TheBenchMakesWhatWasChosenOnceAndSpendsItsTime) {
    House game("Bedroom");
    Engine::Instantiate(Engine::LoadTemplate("Home/Bench"), WorldGame::Object("Bedroom")->Transform());
    for (const char* craft : {"BoxKit", "PineconeCraftingItem"}) WorldGame::Inventory()->AddItem(craft, 1, true);
    ASSERT_EQ(game.Play(std::string("tap Carousel/Next\ntap Hand\n") + FourTaps +
                        "tap Piece\nuntil not shown Crafting/Work\nexpect $MinorPeriod == 2"),
              "");
    EXPECT_EQ(game.Count("PineconeToy1"), 1);
    EXPECT_EQ(game.Count("PineconeCraftingItem"), 0);
    EXPECT_EQ(game.Count("BoxKit"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Crafting, ASnowmanThatIsLeftHalfWayCanBeBegunAgain) {
    WorldGame game;
    game.GoTo("Forest");
    House::Macro("spawn SnowManCraftingItem SpawnablePlacementSnowman");
    ASSERT_EQ(game.Play("tap Craft/Item\ntap Piece"), "");
    game.GoTo("Bed");
    game.GoTo("Forest");
    ASSERT_EQ(game.Play(std::string("tap Craft/Item\n") + FourTaps + "until not shown Craft/Crafting/Work"), "");
    EXPECT_EQ(House::Count("SnowManForest"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Reading, WhatRoseFromTheBookIsGoneWhenItIsOpenedAgain) {
    House game("Bed");
    ASSERT_EQ(game.Play("tap BedroomBed/Book\ntap Piece\nwait 0.6"), "");
    game.Enter("Bedroom");
    game.Enter("Bed");
    ASSERT_EQ(game.Play("tap BedroomBed/Book\nwait 0.1"), "");
    EXPECT_THAT(Engine::FindComponents<BookDestroyer>(), IsEmpty());
    game.Run(2);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Gestures, AGamepadDropsAThingOnceHoweverLongTheStickIsHeld) {
    House game("Closet");
    ControllerSelector::instance()->useController(true);
    const auto holdOver = [&](const std::string& target, const std::string& thing) {
        const auto room = WorldGame::Object("BedroomCloset")->Transform();
        const auto place = Below<Engine::RectTransform>(*room, target)->Position();
        ASSERT_EQ(game.Play("down " + thing), "");
        for (int frame = 0; frame < 4; ++frame, game.Frame())
            Below<Engine::RectTransform>(*room, thing)->Position(place);
        ASSERT_EQ(game.Play("up\nwait 1"), "");
    };
    WorldGame::Inventory()->AddItem("RedClothes", 1, true);
    game.Enter("Closet");
    holdOver("Dressing/Body", "Clothes/Carousel/Middle/Shown/Hand");
    EXPECT_EQ(Properties::Get<std::string>("LastClothingEquipped"), "RedClothes");

    Properties::Set("UnpackingStep", 2);
    ActivityService::Instance()->AddMandatoryActivity("EmptyBag", false);
    game.Run(1);
    for (const char* thing : {"Feather", "Spoon", "WhiteSocks", "Key", "MustardSocks"}) {
        EXPECT_EQ(ActivityService::Instance()->GetCurrentMandatoryActivity(), "EmptyBag") << thing;
        const std::string keepsake = fmt::format("Unpacking/Packed/Things/{}", thing);
        holdOver(keepsake + "/Drawer", keepsake + "/Tool");
    }
    EXPECT_NE(ActivityService::Instance()->GetCurrentMandatoryActivity(), "EmptyBag");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Forage, GivesItsDishOnceHoweverOftenItIsTapped) {
    WorldGame game;
    game.GoTo("Forest");
    EXPECT_TRUE(game.Object("Ripe")->Active());
    ASSERT_EQ(game.Play("tap Forage/PickUp\ntap 256 512\nwait 1"), "");
    EXPECT_EQ(House::Count("BerryBowl"), 1);
    EXPECT_FALSE(game.Object("Ripe")->Active());
}

TEST(ParticleColors, AFileNamesItsKind) {
    WorldGame game;
    const auto colors = Engine::LoadResource<AbstractParticleColors>("RedParticles");
    ASSERT_TRUE(colors);
    EXPECT_EQ(colors->Evaluate(0.5f), (Engine::Color{1, 0, 0, 1}));
}

TEST(PaperBox, MakesOneCraftOfThreePiecesAtEachPress) {
    House game("Bedroom");
    Properties::Set(PaperBox::PiecesProperty, 8);
    const auto box = game.Add<PaperBox>("Box");
    for (int press = 0; press < 3; ++press) box->EmptyPaperBox();
    EXPECT_EQ(game.Count("NewspaperCraftingItem"), 2);
    EXPECT_EQ(Properties::Get<int>(PaperBox::PiecesProperty), 2);
}

TEST(Combing, SkipsTheStylesWhoseAccessoryIsMissing) {
    House game("Bathroom");
    const auto comb = game.Add<Tovrik::Wrenfold::ActivityComb>("Test");
    struct Case {
        const char *Gets, *From;
        int Day;
        const char* To;
    };
    for (const Case& c : {Case{"Coat", "Unknown", 100, "NormalHair"},
                          {"Coat", "HairVariety1", 100, "NormalHair"},
                          {"PaperHat", "HairVariety1", 100, "HairVariety5"},
                          {"Glasses", "HairVariety1", 328, "HairVariety4"},
                          {"Glasses", "HairVariety1", 329, "NormalHair"}}) {
        WorldGame::Inventory()->AddItem(c.Gets, 1, true);
        Properties::Set("Day", c.Day);
        Properties::Set("LastHairStyleEquipped", c.From);
        comb->CombHair();
        EXPECT_EQ(Properties::Get<std::string>("LastHairStyleEquipped"), c.To) << c.Gets << " on day " << c.Day;
    }
}

TEST(Wardrobe, HoldsClothesAgainOnceTheBagIsUnpacked) {
    House game("Closet");
    game.Macro("add item RedClothes");
    game.Macro("set UnpackingStep 3");
    ASSERT_EQ(game.Play("wait 1\nexpect not shown Clothes/Carousel\ndrag Hanging/Tool Hanging/Nail\n"
                        "until text Everything has a place now\nexpect shown Clothes/Carousel"),
              "");
    game.Enter("Bedroom");
    EXPECT_EQ(game.Play("expect not shown Packed/Still/Bag"), "");
    game.Enter("Closet");
    EXPECT_EQ(game.Play("expect not text Everything has a place now\ndrag Hand Dressing/Body\n"
                        "until $LastClothingEquipped == RedClothes"),
              "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Drawing, EachDrawingComesOnceBeforeAnyComesAgain) {
    House game("Bed");
    const auto drawing = Engine::FindSceneObject("Drawing")->GetComponent<ActivityDrawing>();
    const auto activities = ActivityService::Instance();
    activities->AddMandatoryActivity("Draw IvyDrawing", true);
    activities->StartActivity("Draw");
    drawing->RefreshDrawingActivity();
    activities->EndStartedActivity();
    for (std::size_t left : {0, 1, 0}) {
        drawing->RefreshDrawingActivity();
        EXPECT_EQ(drawing->GetNonColoredDrawings().size(), left);
    }
}

TEST(Drawing, LeavesNothingStuckWhenThePlayerIsTakenAwayOrTheGameIsClosed) {
    House game("Bedroom");
    const std::string begin = "tap Crayons\ndrag Card/Outline 400 300\n";
    ASSERT_EQ(game.Play(begin), "");
    game.Enter("Bedroom");
    ASSERT_EQ(game.Play("expect $ChildAwayState == Available\nexpect $IsOnGoingActivity == false\n" + begin), "");

    ASSERT_TRUE(game.BackToMenu());
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(1);
    game.Enter("Bedroom");
    EXPECT_EQ(game.Play(begin), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Drawing, EndsWithThePeriod) {
    House game("Bedroom");
    EXPECT_EQ(game.Play("tap ClockContainer\ntap Crayons\ndrag Card/Outline 400 300\ntap "
                        "ClockContainer\n"
                        "until $PeriodOfDay == Evening\nuntil not shown Sketchbook\nuntil shown Shelf/Paper\n"
                        "expect $ChildAwayState == Available\nexpect $IsOnGoingActivity == false\n"
                        "tap Shelf/Back\ntalk\ntap Crayons\nuntil shown Sketchbook"),
              "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(FoundDrawing, HoldsThePlayerOnlyAsLongAsItIsThere) {
    House game("Bed");
    game.Macro("spawn MossDrawing BedBelowBed");
    ASSERT_EQ(game.Play("tap FoundDrawing/Paper\nuntil shown UpClose/Picture"), "");
    EXPECT_TRUE(GameManager::IsFindableDrawingBeingShown());
    Tovrik::Wrenfold::SpawnGameItemUtility::DespawnItemByGameItemName("MossDrawing");
    game.Run(0.2);
    EXPECT_FALSE(GameManager::IsFindableDrawingBeingShown());
    EXPECT_FALSE(WorldGame::Object("UpClose"));

    game.Macro("spawn MossDrawing BedBelowBed");
    ASSERT_EQ(game.Play("tap FoundDrawing/Paper\ntap UpClose\nuntil $LastDrawingFound == MossDrawing"), "");
    EXPECT_EQ(game.Count("MossDrawing"), 1);
    EXPECT_FALSE(GameManager::IsFindableDrawingBeingShown());
}

TEST(FoundDrawing, LiesInItsPlaceAgainAfterThePlayerWasTakenAway) {
    House game("Bed");
    game.Macro("spawn MossDrawing BedBelowBed");
    ASSERT_EQ(game.Play("tap FoundDrawing/Paper\nuntil shown UpClose/Picture"), "");
    game.Enter("Livingroom");
    ASSERT_EQ(
        game.Play("expect not shown UpClose\ntap Doors/ToBedroom\ntap ToBed\ntap FoundDrawing/Paper\ntap UpClose\n"
                  "until $LastDrawingFound == MossDrawing"),
        "");
    EXPECT_EQ(game.Count("MossDrawing"), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(PaintCard, RubsOffWhereTheFingerGoesHoweverSlowly) {
    House game("Bedroom");
    ASSERT_EQ(game.Play("tap Crayons\nwait 1"), "");
    const auto card = WorldGame::Object("Sketchbook")->GetComponentInChildren<PaintCard>();
    // The card lies from 32, 92 to 480, 432 on the screen.
    const auto isErasedAt = [&](float x, float y) {
        const auto mask = card->ScratchSurface->GetTexture(PaintCard::MaskTexProperty);
        return mask->Row(int((432 - y) / 340 * mask->Height()))[int((x - 32) / 448 * mask->Width())] >> 24 > 250;
    };
    ASSERT_EQ(game.Play("drag 80 380 280 380 4\ntap 420 140"), "");
    EXPECT_TRUE(isErasedAt(200, 380));
    EXPECT_TRUE(isErasedAt(420, 140));
    EXPECT_FALSE(isErasedAt(200, 140));
    // A finger that comes in from outside draws no line from the last stroke.
    ASSERT_EQ(game.Play("drag 10 260 50 260"), "");
    EXPECT_FALSE(isErasedAt(230, 200));

    card->DoManualScratch({0, 0});
    game.Run(0.6);
    EXPECT_TRUE(isErasedAt(256, 262));
    EXPECT_FALSE(card->IsScratching());

    card->EraseThreshold = card->Progress() + 0.01f;
    card->FinishWhileScratching = false;
    ASSERT_EQ(game.Play("down 100 140\nmove 300 140 0.3\nwait 0.2"), "");
    EXPECT_TRUE(card->Enabled());
    ASSERT_EQ(game.Play("up\nuntil $LastActivity == Draw"), "");
    EXPECT_FALSE(card->Enabled());
}
