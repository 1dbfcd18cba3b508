#include "game/screens/books/register_books.h"

#include "engine/types/type_builder.h"
#include "game/screens/books/diary_pages.h"
#include "game/screens/books/historical_pages.h"

namespace Tovrik::Wrenfold {

void RegisterBooks() {
    Engine::Register<PageRule, DiaryBook, DiaryChapter, DiarySummary, DiaryQuadPhotos, DiaryDualDrawings,
                     DiaryMonoDrawing, DiaryPhotoDrawingMix>();
    Engine::Register<HistoricalBook, HistoricalChapter, HistoricalLayout1, HistoricalLayout2, HistoricalLayout3,
                     HistoricalLayout4, HistoricalLayout5>();
}

}  // namespace Tovrik::Wrenfold
