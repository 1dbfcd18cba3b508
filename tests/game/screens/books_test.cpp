#include <gmock/gmock.h>

#include <set>

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "game/screens/books/book.h"
#include "game/screens/books/book_auto_flip.h"
#include "game/screens/books/book_page_populater.h"
#include "game/screens/books/book_page_spawner.h"
#include "game/screens/books/diary_pages.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/rules/picture_items.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/game/screens/below.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold;
using Engine::Vector2;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Reading : WorldGame {
    Engine::Ref<Book> TheBook;
    Engine::Ref<BookPageTurner> Turner;
    Engine::Ref<BookAutoFlip> Buttons;

    void Open(const std::string& name) {
        const auto object = Object(name);
        TheBook = object->GetComponent<Book>();
        Turner = object->GetComponent<BookPageTurner>();
        Buttons = object->GetComponent<BookAutoFlip>();
        object->Active(true);
        TheBook->Run();
        Frame();
    }
    /// Without a download.
    static void Speak(const std::string& language) {
        const std::string file = "Translations/" + language + "_full";
        auto table = ::Model::Localisation::LocalisedCollection::Parse(
            Engine::LoadResource<Engine::TextAsset>(file)->Text, file);
        Vantor::LocalisationService::Instance()->Language(language);
        Vantor::LocalisationService::Instance()->OnTranslationLoaded(std::move(table.Texts));
    }
    void OpenWholeHedgeBook() {
        for (const auto& page : WrenfoldRules::GetAs<PageRule, HistoricalBook>(true)) page->Unlock(true);
        Open("HedgeBook");
    }
    /// The layouts that show, from back to front.
    Names Pages() const {
        Names names;
        for (const auto& page : Turner->BookPanel->GameObject()->GetComponentsInChildren<BookPagePopulater>())
            names.push_back(page->GameObjectName());
        return names;
    }
};

}  // namespace

TEST(Books, TheAlbumShowsPicturesInTheOrderInWhichTheyCame) {
    Reading game;
    const std::tuple<const char*, int, int> pictures[] = {
        {"SpringPhoto", 9, 0}, {"MossDrawing", 5, 2}, {"DucksImage", 5, 1}};
    for (const auto& [name, day, number] : pictures) {
        game.Inventory()->AddItem(name, 1, true);
        game.Held<Tovrik::Wrenfold::Model::PictureItem>(name)->DayAcquired(day);
        game.Held<Tovrik::Wrenfold::Model::PictureItem>(name)->AcquiredNumberInDay(number);
    }
    game.Open("Album");
    for (const std::string name : {"DoorstepPhoto", "DucksImage", "MossDrawing", "SpringPhoto", "SpringPhoto"}) {
        EXPECT_EQ(Below<Engine::Image>(*game.Turner->RightNext, "DiaryMonoDrawing/Mount1/Picture")->Sprite(),
                  Engine::LoadResource<Engine::Sprite>("Pictures/Keepsakes#" + name))
            << name;
        game.Buttons->FlipForwardInstantly();
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Books, ANewGameHasNoneOfTheLastGamesPages) {
    Reading game;
    game.OpenWholeHedgeBook();
    ASSERT_EQ(game.TheBook->TotalPageCount(), 5);
    ASSERT_TRUE(game.BackToMenu() && game.NewGame());
    EXPECT_THAT(HistoricalBook::ReadablePages(), IsEmpty());
}

TEST(Books, ABadItemNameIsReportedAndDropped) {
    Reading game;
    const auto page = DiaryPhotoDrawingMix::Create("SpringFoto", "DoorstepPhoto", "SpringPhoto");
    page->Name("Mix");
    page->PostProcess();
    EXPECT_THAT((std::array{page->PhotoItem1, page->PhotoItem2, page->DrawingItem1}),
                ElementsAre("", "DoorstepPhoto", ""));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Mix can't find item SpringFoto. Closes match is SpringPhoto"),
                                           HasSubstr("of type Photo. Was expecting FindableDrawing|Drawing")));
}

TEST(Books, EveryLayoutHasATemplateAndTheAlbumShowsOnlyWhatIsHeld) {
    Reading game;
    game.Open("Album");
    const std::string held = "DoorstepPhoto", other = "SpringPhoto";
    const std::tuple<std::shared_ptr<PageRule>, int> cases[] = {
        {DiaryChapter::Create("Summer"), 0},
        {DiarySummary::Create("It rained."), 0},
        {HistoricalChapter::Create("Birds"), 0},
        {DiaryQuadPhotos::Create(held, other, "", held), 2},
        {DiaryDualDrawings::Create("IvyDrawing", held), 1},
        {DiaryPhotoDrawingMix::Create(other, held, held), 2},
        {HistoricalLayout1::Create(other, "IvyDrawing", "", ""), 2}};
    for (const auto& [rule, pictures] : cases) {
        const auto holder = game.Turner->RightNext->GameObject();
        BookPageTurner::DestroyChildrenPopulaters(holder);
        Engine::FindComponent<BookPageSpawner>()->SpawnPage(*rule, holder->Transform());
        const auto isShownPicture = [](const auto& image) {
            return image->Name().starts_with("Picture") && image->Enabled();
        };
        EXPECT_EQ(std::ranges::count_if(holder->GetComponentsInChildren<Engine::Image>(), isShownPicture), pictures)
            << rule->TypeName();
    }
    // Texts of rules without a name are in no table.
    EXPECT_THAT(game.Errors(), testing::Each(HasSubstr("PageRules_")));
}

TEST(Books, TheTextsOfAllPagesFitInEveryLanguage) {
    std::set<std::string> texts;
    for (const std::string language : {"English", "French", "Arabic"}) {
        Reading game;
        game.OpenWholeHedgeBook();
        game.Speak(language);
        for (int page = 0; page < 5; ++page, game.Buttons->FlipForwardInstantly())
            for (const auto& label : game.Turner->RightNext->GameObject()->GetComponentsInChildren<Engine::Label>()) {
                SCOPED_TRACE(label->Text());
                EXPECT_TRUE(texts.insert(label->Text()).second);
                // They shrink until they fit, but never below 16 (titles) or 13.
                EXPECT_GT(label->ShownFontSize(), 16);
            }
    }
    EXPECT_EQ(texts.size(), 3 * 12u);
}

TEST(Books, AJumpTakesOneTurnWhateverIsPressedMeanwhile) {
    Reading game;
    game.OpenWholeHedgeBook();
    game.Buttons->PageToFlipTo = 3;
    game.Buttons->FlipToPage();
    game.Run(0.5);
    EXPECT_THAT(game.Pages(), ElementsAre("HistoricalLayout4", "HistoricalLayout1", "HistoricalLeftPage"));
    game.Buttons->FlipBackward();
    game.Buttons->FlipForwardInstantly();
    game.Turner->OnMouseDragLeftPage();
    game.Turner->OnMouseRelease();
    ASSERT_TRUE(game.RunUntil([&] { return !game.TheBook->AutoFlipCoroutine.Running(); }));
    EXPECT_EQ(game.TheBook->Index, 3);
    EXPECT_THAT(game.Pages(), ElementsAre("HistoricalLeftPage", "HistoricalLayout4"));
}

TEST(Books, NoHandTurnsAPageWhereTheArrowIsGrey) {
    Reading game;
    game.OpenWholeHedgeBook();
    for (int page = 0; page < 5; ++page, game.Buttons->FlipForwardInstantly()) {
        game.Turner->OnMouseDragRightPage();
        EXPECT_EQ(game.Turner->IsFlipping(), page < 4) << page;
        game.Turner->BreakOff();
    }
}

TEST(Books, ABookThatIsClosedInATurnOpensOnAWholePage) {
    Reading game;
    game.OpenWholeHedgeBook();
    game.Buttons->FlipForward();
    game.Run(0.5);
    game.TheBook->GameObject()->Active(false);
    game.Open("HedgeBook");
    EXPECT_THAT(game.Pages(), ElementsAre("HistoricalLayout1"));
    game.Buttons->FlipForward();
    EXPECT_TRUE(game.RunUntil([&] { return game.TheBook->Index == 1; }));

    // Its panel still fades when it is opened again.
    game.Buttons->FlipBackward();
    game.Run(0.5);
    game.TheBook->Run();
    game.Run(2);
    EXPECT_EQ(game.TheBook->Index, 0);
    EXPECT_THAT(game.Pages(), ElementsAre("HistoricalLayout1"));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(PageFold, TheSheetNeitherTearsNorStretchesWhereverTheHandGoes) {
    const PageFold fold({}, {300, 400});
    for (const Vector2 home : {fold.EdgeBottomRight(), fold.EdgeBottomLeft()})
        for (const Vector2 hand :
             {home, Vector2{100, -200}, {0, 0}, {-250, -150}, {900, 900}, {40, -900}, {-900, -200}}) {
            const Vector2 corner = fold.CalculateCornerPosition(hand);
            EXPECT_LE((corner - Vector2{0, -200}).Length(), 300.1f);
            EXPECT_LE((corner - Vector2{0, 200}).Length(), 500.1f);
            const Vector2 foot = fold.Calc_T0_T1_Angle(corner, home).Foot;
            EXPECT_NEAR((corner - foot).Length(), (home - foot).Length(), 0.1f) << hand.X << " " << hand.Y;
        }
}
