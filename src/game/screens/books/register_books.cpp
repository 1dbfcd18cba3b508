#include "game/screens/books/register_books.h"

#include "engine/types/type_builder.h"
#include "game/screens/books/book.h"
#include "game/screens/books/book_auto_flip.h"
#include "game/screens/books/book_page_loader.h"
#include "game/screens/books/book_page_populater.h"
#include "game/screens/books/book_page_spawner.h"
#include "game/screens/books/diary_pages.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/activities/study/favorite_images.h"

namespace Tovrik::Wrenfold {

void RegisterBooks() {
    Engine::Register<PageRule, DiaryBook, DiaryChapter, DiarySummary, DiaryQuadPhotos, DiaryDualDrawings,
                     DiaryMonoDrawing, DiaryPhotoDrawingMix>();
    Engine::Register<HistoricalBook, HistoricalChapter, HistoricalLayout1, HistoricalLayout2, HistoricalLayout3,
                     HistoricalLayout4, HistoricalLayout5>();
    Engine::Register<Book, BookPageLoader, DiaryPageLoader, HistoricalPageLoader, BookPageSpawner, BookPagePopulater,
                     BookPageTurner, BookAutoFlip>();
}

}  // namespace Tovrik::Wrenfold
