/*
 * Plays the activities of the day through as a player would: hide and seek, work in the orchard,
 * shopping, the lock box, photographs, mail and the album page. Scripts given to Play do the
 * tapping, waiting and checking of properties. Handlers are called directly where a press has to
 * come twice, too late or without its button. Several tests break an activity off halfway and then
 * check that money, panels and inventories are as they should be.
 */
#include <gmock/gmock.h>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/plays/targets.h"
#include "engine/resources/resources.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/activities/study/favorite_images.h"
#include "game/world/activities/study/work_activity_handler.h"
#include "game/world/activities/study/work_room_handlers.h"
#include "game/world/activities/study/workroom_closeup_spawner.h"
#include "game/world/items/rules/food_item.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold::Model;
using namespace testing;
using Names = WorldGame::Names;

namespace {

/// A free morning in the living room, with all rooms open.
class StudyGame : public WorldGame {
  public:
    StudyGame() : WorldGame("Study") {}

    // The object is used without a check, so it has to exist. The component itself may be missing,
    // which the caller then has to expect.
    template <class T>
    static Engine::Ref<T> Part(const std::string& objectName) {
        return Object(objectName)->GetComponent<T>();
    }
    // True only for an image that can be seen and holds the sprite of that name from the Keepsakes
    // sheet. Pictures from elsewhere cannot be asked for with this.
    static bool Shows(const Engine::Ref<Engine::Image>& image, const std::string& picture) {
        return image->ActiveAndEnabled() &&
               image->Sprite() == Engine::LoadResource<Engine::Sprite>("Pictures/Keepsakes#" + picture);
    }
    // An entry may carry an argument, as in "HideAndSeek Kitchen", or be a macro such as "goto
    // Livingroom".
    static void Require(const std::string& entry) {
        Vantor::ActivityService::Instance()->AddMandatoryActivity(entry, false);
    }
};

}  // namespace

TEST(HideAndSeek, KeepsThePlayerIndoorsUntilTheChildIsFound) {
    StudyGame game;
    game.Require("HideAndSeek");
    ASSERT_EQ(game.Play("until text Hide and seek\ntap Toys\ntap ToOutside\nwait 1"), "");
    EXPECT_EQ(game.Place(), "LivingRoom");
    // The game picks the hiding place and keeps it in a property. Its value is also the end of the
    // button's name: Kitchen is reached by ToKitchen.
    game.Tap("To" + StudyGame::Properties::Get<std::string>("HideAndSeekNavigation"));
    EXPECT_EQ(game.Play("expect $ChildAwayState Available\nexpect $MinorPeriod == 2\nexpect not text Hide and seek"),
              "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(HideAndSeek, WhoWasFoundComesOutWhenThePlayerLeavesTheRoom) {
    for (const char* room : {"Kitchen", "Bathroom", "Bedroom"}) {
        StudyGame game;
        // Naming the room fixes the hiding place, so each of the three is tried and not just the
        // one that the game happens to pick.
        game.Require(std::string("HideAndSeek ") + room);
        ASSERT_EQ(game.Play("until text Hide and seek"), "");
        game.Tap(std::string("To") + room);
        EXPECT_EQ(game.Play("expect $ChildAwayState == Available\nexpect $JustFound == true"), "") << room;
        // JustFound holds as long as the player stays in the room where the child was found.
        // Walking on to any other room has to clear it.
        game.Tap("ToWorkroom");
        EXPECT_EQ(game.Play("expect $JustFound == false"), "") << room;
    }
}

TEST(HideAndSeek, MayEndWithAWalkElsewhere) {
    StudyGame game;
    game.Require("HideAndSeek");
    // This entry is next in the list, so finding the child sends the player straight on to the
    // living room. JustFound has to be cleared by that walk as well, without a tap on a door.
    game.Require("goto Livingroom");
    ASSERT_EQ(game.Play("until text Hide and seek"), "");
    game.Tap("To" + StudyGame::Properties::Get<std::string>("HideAndSeekNavigation"));
    EXPECT_EQ(game.Place(), "LivingRoom");
    EXPECT_EQ(game.Play("expect shown Model/Body\nexpect $JustFound == false"), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Yard, BeginsAtTheDoorAgainAfterThePlayerWasTakenHome) {
    StudyGame game;
    ASSERT_EQ(game.Play("tap ToOutside\ntap LookRight\ntap ToShop\ntap Shelf/Back\nuntil shown ToLake"), "");
    game.Settle();
    // GoTo takes the player home without passing the yard again, so the yard has no chance to turn
    // back to its first view on the way.
    game.GoTo("Livingroom");
    EXPECT_EQ(game.Play("tap ToOutside\nuntil shown ToHouse\nexpect shown LookRight\nexpect not shown LookLeft"), "");
}

TEST(Work, PaysOnceHoweverOftenItIsPressed) {
    StudyGame game;
    game.GoTo("Work");
    game.Tap("Ladder");
    const auto work = Engine::FindComponents<WorkActivityHandler>().front();
    // Tapping Ladder has already begun the work. These two calls stand for further presses, and
    // the one after GoHome for a press while the day is ending. None of them may add to the 20
    // that are expected below.
    work->StartActivity();
    work->WorkOvertime();
    ASSERT_EQ(game.Play("tap GoHome"), "");
    work->WorkOvertime();
    ASSERT_EQ(game.Play("until shown Outside\nexpect $Cash == 20\nexpect $PeriodOfDay Afternoon"), "");
    // The orchard's own clock has not taken the place of the top bar's.
    EXPECT_EQ(game.Play("tap ClockContainer\nuntil $MinorPeriod == 2"), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Work, CannotBeLeftByTheShelfWhileThatGoesAway) {
    StudyGame game;
    game.GoTo("Work");
    // The spot is read while the path is still there. It is then tapped by its coordinates
    // directly after the ladder, with no wait between, so the touch falls into the time in which
    // the path goes away.
    const Engine::Vector2 door = Engine::Plays::TouchSpot("Paths/Indoors").Place;
    ASSERT_EQ(game.Play(fmt::format("tap Ladder\ntap {} {}\nwait 1", door.X, door.Y)), "");
    EXPECT_EQ(game.Place(), "Outside2");
    EXPECT_EQ(game.Play("tap GoHome\nuntil shown Outside\ntap Paths/Indoors\nuntil shown Ivy"), "");
}

TEST(Work, ItsClockHangsInItsPlaceAgainWhateverBecomesOfTheWindow) {
    StudyGame game;
    game.GoTo("Work");
    const auto clock = game.Object("BigClock")->RectTransform();
    const Engine::Vector2 place = clock->AnchoredPosition();
    ASSERT_EQ(game.Play("tap Ladder\nuntil shown GoHome"), "");
    // The window changes while the clock is away from its place, so the way back must not rely on
    // a position worked out for the old size.
    Engine::Drawing::Current().Screen().Resize(768, 1536);
    ASSERT_EQ(game.Play("tap GoHome\nuntil shown Outside"), "");
    EXPECT_EQ(clock->AnchoredPosition(), place);
}

TEST(Work, EndsWhenTheStoryTakesThePlayerElsewhere) {
    // The work is broken off at three points: soon after it began, just after GoHome has appeared,
    // and while the player is already going home.
    for (const std::string moment : {"wait 1", "until shown GoHome\nwait 0.2", "tap GoHome\nwait 0.2"}) {
        SCOPED_TRACE(moment);
        StudyGame game;
        game.GoTo("Work");
        ASSERT_EQ(game.Play("tap Ladder\n" + moment), "");
        game.GoTo("Livingroom");
        EXPECT_EQ(game.Play("expect shown ClockContainer\nexpect shown Shelf/Paper\nexpect not shown GoHome"), "");
        game.Run(4);
        // The cash is read only after four seconds, when nothing of the broken-off day should
        // still be running. Going back to the orchard must then leave the amount as it is.
        const std::string cash = std::to_string(StudyGame::Properties::Get("Cash", 0));
        // The orchard is as it was, for the next day at work.
        Tovrik::Wrenfold::Navigation::Find("Work")->Unlock();
        game.GoTo("Work");
        EXPECT_EQ(game.Play("expect $Cash == " + cash + "\nexpect not shown BigClock\ntap Gate\nuntil shown Outside"),
                  "");
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
}

TEST(StudyActivities, LeaveNothingBehindWhenTheGameIsClosedInTheMiddle) {
    // Each pair is a room and a script that stops in the middle of what is done there.
    const std::pair<std::string, std::string> halfWays[] = {
        {"Work", "tap Ladder\nwait 1"}, {"Shop", "tap ForSale/First"}, {"Outside", "tap Ball\ntap Flying"}};
    // One game serves all rounds, so whatever a round leaves behind would also show up in the
    // next.
    StudyGame game;
    for (const auto& [room, play] : halfWays) {
        SCOPED_TRACE(room);
        game.GoTo(room);
        ASSERT_EQ(game.Play(play), "");
        ASSERT_TRUE(game.BackToMenu());
        ASSERT_TRUE(game.NewGame());
        EXPECT_EQ(game.Play("tap Toys\ntalk\nexpect $Cash == 10\nexpect shown ClockContainer\nexpect shown Shelf"), "");
        // This matters most after the round in Shop, which is closed with an item chosen but not
        // paid for.
        EXPECT_THAT(game.Inventory("ShoppingCartInventory")->Items(), IsEmpty());
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Shop, SellsFoodInPortionsAndHandsOutNothingTwice) {
    StudyGame game;
    game.Rule<FoodItem>("Apple")->Usages = 3;
    game.Inventory("ShopInventory")->OverrideInventory({{"Apple", 2}});
    game.GoTo("Shop");
    // Both apples are put in the cart and the tin is tapped twice. Each apple is handed out as its
    // 3 portions, so 6 arrive. A second payment would give 12 or take more money.
    ASSERT_EQ(game.Play("tap ForSale/First\ntap ForSale/First\ntap MoneyTin\ntap MoneyTin\ntap Shelf/Back\nwait 1"),
              "");
    EXPECT_EQ(game.Inventory()->NumItem("Apple"), 6);
    EXPECT_EQ(StudyGame::Properties::Get("Cash", 0), 8);
    EXPECT_THAT(game.Inventory("ShopInventory")->Items(), IsEmpty());
}

TEST(LockBox, TakesEachPaperOnceAndNoLetterThatWantsAnAnswer) {
    StudyGame game;
    game.Inventory("DocumentsInventory")->OverrideInventory({{"TansyLetter", 1}, {"SeedList", 1}});
    game.GoTo("Workroom");
    // The letter stays, because it wants an answer, and the list is kept. With one paper left
    // there is nothing to leaf through, so both arrows go, and Keep is off for the letter.
    ASSERT_EQ(game.Play("tap KeepingTin\ntap Add\ntap Loose/Next\ntap Keep\nexpect text Does it fit"), "");
    EXPECT_FALSE(game.Part<Engine::Image>("Keep")->Enabled());
    EXPECT_EQ(game.Play("expect not shown Loose/Next\nexpect not shown Loose/Previous"), "");

    // The documents are taken away without the handler's doing, and then it is told to archive. It
    // must not put a paper in the box that is no longer there, nor SeedList a second time.
    game.Inventory("DocumentsInventory")->RemoveAllItems(true);
    game.Part<LetterHandler>("Loose")->ArchiveLetter();
    EXPECT_THAT(game.NamesOf(game.Inventory("LockRoomInventory")->Items()), ElementsAre("SeedList"));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(LockBox, AnOpenPaperFollowsTheLanguage) {
    StudyGame game;
    game.Inventory("DocumentsInventory")->OverrideInventory({{"TansyLetter", 1}});
    game.Inventory("LockRoomInventory")->OverrideInventory({{"SeedList", 1}});
    game.GoTo("Workroom");
    game.Tap("KeepingTin");
    // Kept is open first and shows SeedList. The tap on Add at the end of that round opens Loose
    // with the letter.
    for (const std::string list : {"Kept", "Loose"}) {
        const auto textsIn = [&](const std::string& language) {
            Vantor::LocalisationService::Instance()->ChangeLanguageFull(language);
            game.Settle();
            Names texts;
            for (const auto& label : game.Object(list)->GetComponentsInChildren<Engine::Label>())
                texts.push_back(label->Text());
            return texts;
        };
        const Names english = textsIn("English"), french = textsIn("French");
        // The sizes have to agree before the loop reads both lists with one index. Each label has
        // to differ between the languages, so a text that is the same in both would fail here.
        ASSERT_EQ(english.size(), french.size());
        for (std::size_t i = 0; i < english.size(); ++i) EXPECT_NE(english[i], french[i]);
        EXPECT_EQ(textsIn("English"), english);
        if (list == "Kept") game.Tap("Add");
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Photographs, ComeFourToAPageAndOtherPicturesTakeNoSlot) {
    StudyGame game;
    game.Inventory("PicturesInventory")
        ->OverrideInventory(
            {{"IvyDrawing", 1}, {"DoorstepPhoto", 1}, {"PondDrawing", 1}, {"DeerImage", 1}, {"SpringPhoto", 1}});
    game.GoTo("Workroom");
    game.Tap("PhotoLine");
    const auto photos = game.Part<PicturesHandler>("Photos");
    const auto shown = [&](const std::string& picture) {
        return std::ranges::count_if(photos->GameObject()->GetComponentsInChildren<Engine::Image>(),
                                     [&](const auto& image) { return game.Shows(image, picture); });
    };
    // A page covers four pictures of the inventory, whatever their kind. The first four hold one
    // photograph, DoorstepPhoto, which moves up into the first slot and leaves the second empty.
    EXPECT_EQ(game.Play("expect shown Photos/First\nexpect not shown Photos/Second"), "");
    photos->RightShift();
    // SpringPhoto is the fifth picture and stands on the second page, which is the last. This
    // second shift must not be counted: a single LeftShift has to lead back to the first page.
    photos->RightShift();
    EXPECT_EQ(shown("SpringPhoto"), 1);
    photos->LeftShift();
    EXPECT_EQ(shown("DoorstepPhoto"), 1);
    EXPECT_EQ(shown("SpringPhoto"), 0);
}

TEST(MailPile, GrowsWithTheDocuments) {
    StudyGame game;
    game.GoTo("Workroom");
    const auto documents = game.Inventory("DocumentsInventory");
    const auto sheets = [&] {
        // Sheets are switched on and off rather than added, so the enabled images are counted.
        return std::ranges::count_if(game.Object("MailPile")->GetComponentsInChildren<Engine::Image>(),
                                     [](const auto& image) { return image->Enabled(); });
    };
    documents->RemoveAllItems(true);
    std::vector heights{sheets()};
    for (const char* item : {"Newspaper1", "Newspaper2", "Newspaper3", "SeedList", "TansyLetter", "Oats", "Apple"}) {
        documents->AddItem(item, 1, true);
        heights.push_back(sheets());
    }
    // The first value is the empty pile. After that a sheet is added for every two documents
    // begun: one and two give 1, three gives 2, seven give 4. Food counts as well when it lies in
    // this inventory.
    EXPECT_THAT(heights, ElementsAre(0, 1, 1, 2, 2, 3, 3, 4));
}

TEST(CloseUp, ReportsADocumentThatItCannotShow) {
    StudyGame game;
    game.GoTo("Workroom");
    game.Tap("Desk");
    const auto spawner = Engine::FindComponents<WorkroomCloseupSpawner>().front();
    // The document is made here and not taken from the rules, so its prefab can be changed freely
    // between the rounds.
    const auto document = std::make_shared<DocumentItem>();
    spawner->UpdateActiveGameitem(document);
    // The three ways to fail come in turn: no prefab named, a name that cannot be loaded, and a
    // prefab that loads but lacks the part that the spawner needs. Errors may pile up, hence
    // Contains.
    for (const auto& [prefab, error] : {std::pair{"", "not having any prefab"},
                                        {"Nowhere", "Unable to instantiate prefab Nowhere"},
                                        {"UI/Panel", "no WorkroomCloseupInfo"}}) {
        document->UpclosePrefab = prefab;
        spawner->SpawnDocument();
        EXPECT_THAT(game.Errors(), Contains(HasSubstr(error)));
    }
}

TEST(Favourites, FillTheFramesOfTheDayAndThenReplaceTheNewest) {
    StudyGame game;
    const auto page = game.Put<FavoriteImageHandler>("AlbumPage");
    // UpdateFavoriteButton has to come first, because it tells the page which picture
    // AddImageToFavorites will add.
    const auto choose = [&](int day, const std::string& picture) {
        StudyGame::Properties::Set("Day", day, true);
        page->UpdateFavoriteButton(picture);
        page->AddImageToFavorites();
        return game.NamesOf(game.Inventory("FavoriteImages")->Items());
    };
    EXPECT_THAT(choose(28, "IvyDrawing"), IsEmpty());
    EXPECT_FALSE(game.Part<Engine::Image>("FirstFrame")->Enabled());
    EXPECT_THAT(choose(29, "IvyDrawing"), ElementsAre("IvyDrawing"));
    // Day 28 has no frame and day 29 has one. On 145 there is still only that one, so its picture
    // is replaced. Day 146 brings a second, and the next choice replaces the newer picture while
    // DoorstepPhoto stays.
    EXPECT_THAT(choose(145, "DoorstepPhoto"), ElementsAre("DoorstepPhoto"));
    EXPECT_THAT(choose(146, "PondDrawing"), ElementsAre("DoorstepPhoto", "PondDrawing"));
    EXPECT_THAT(choose(146, "MossDrawing"), ElementsAre("DoorstepPhoto", "MossDrawing"));

    // Index 0 is the image that stays when a favourite is removed, and index 1 the one that shows
    // the chosen picture.
    const auto second = game.Object("SecondFrame")->GetComponentsInChildren<Engine::Image>();
    EXPECT_TRUE(game.Shows(second[1], "MossDrawing"));
    page->RemoveImageFromFavorites();
    EXPECT_TRUE(second[0]->Enabled());
    EXPECT_FALSE(second[1]->Enabled());
    EXPECT_THAT(game.Errors(), IsEmpty());
}
