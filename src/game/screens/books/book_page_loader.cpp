/*
 * Keeps the ordered list of a book's pages and hands single ones to the spawner by index. The
 * subclasses fill the list, from the player's inventory or from the readable historical pages; the
 * base class derives the bookmarks from it. Bookmarks are indices into that list, so they have to
 * be made anew whenever it is rebuilt with other pages.
 */
#include "game/screens/books/book_page_loader.h"

#include <fmt/format.h>

#include <algorithm>

#include "framework/core/log.h"
#include "game/screens/books/book_auto_flip.h"
#include "game/screens/books/book_page_spawner.h"
#include "game/screens/books/book_page_turner.h"
#include "game/screens/books/diary_pages.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

void BookPageLoader::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_bookPageSpawner) _bookPageSpawner = GameObject()->GetComponentInChildren<BookPageSpawner>();
    if (!_bookPageTurner) _bookPageTurner = GameObject()->GetComponentInChildren<BookPageTurner>();
}

void BookPageLoader::LoadBook() {
    // The order matters: bookmarks are found by going through the pages, and the buttons are aimed
    // by the bookmarks.
    LoadAllValidPages();
    LoadBookmarks();
    UpdateBookmarks();
}

void BookPageLoader::UpdateBookmarks() {
    for (int number = 0; number < std::ssize(BookmarkButtons); ++number) {
        const auto button = BookmarkButtons[number];
        // Settled before the lookup below, since `[]` on the map would add a missing number with
        // page 0.
        button->Interactable(BookmarkPages.contains(number));
        if (!button->Interactable()) continue;
        if (const auto flip = button->GameObject()->GetComponent<BookAutoFlip>())
            flip->PageToFlipTo = BookmarkPages[number];
        else Log::Error("Was unable to find BookAutoFlip component on button " + button->Name(), button.Get());
    }
}

int BookPageLoader::TotalPageCount() {
    // An empty list is not remembered as such: while there are no pages, each call looks for them
    // again.
    if (_validPages.empty()) LoadAllValidPages();
    return static_cast<int>(_validPages.size());
}

void BookPageLoader::LoadPage(int index, Engine::Ref<Engine::Transform> parent, bool instant) {
    // The old page goes before the index is checked, so a bad index leaves the holder empty.
    if (instant && _bookPageTurner && parent) BookPageTurner::DestroyChildrenPopulaters(parent->GameObject());
    if (const int count = TotalPageCount(); index < 0 || index >= count)
        return Log::Error(fmt::format("Unable to load page at index {} with {} pages loaded", index, count));
    const PageRule& page = *_validPages[index];
    if (_bookPageSpawner) _bookPageSpawner->SpawnPage(page, parent);
    else Log::Error("Unable to spawn page " + page.Name() + " since there is no BookPageSpawner");
}

template <class TChapter>
void BookPageLoader::BookmarkEach() {
    // Numbers count chapters, not pages: with chapters at indices 0 and 4, bookmark 0 leads to 0
    // and bookmark 1 to 4. Clearing drops the numbers left over from a list with more chapters.
    BookmarkPages.clear();
    for (int index = 0, number = 0; index < std::ssize(_validPages); ++index)
        if (dynamic_cast<TChapter*>(_validPages[index].get())) BookmarkPages[number++] = index;
}

void DiaryPageLoader::LoadAllValidPages() {
    using Model::ItemType;
    _validPages.clear();
    const auto inventory = Model::GameInventory::OfPlayer();
    if (!inventory) return;
    // Each goes into its place: for broken items `CompareTo` is no strict order, which a sort would need.
    for (const ItemType type : {ItemType::Photo, ItemType::FindableDrawing, ItemType::Drawing})
        for (const auto& item : inventory->ItemsByType(type)) {
            const auto page = DiaryMonoDrawing::Create(item->Name());
            // The page goes in before the first one that it precedes, so pages that compare equal
            // stay in the order in which they were added.
            const auto isLater = [&](const auto& other) { return page->CompareTo(*other) < 0; };
            _validPages.insert(std::ranges::find_if(_validPages, isLater), page);
        }
}

void DiaryPageLoader::LoadBookmarks() { BookmarkEach<DiaryChapter>(); }

void DiaryPageLoader::LoadLeftPage(Engine::Ref<Engine::Transform> parent) {
    if (_bookPageSpawner) _bookPageSpawner->SpawnLeftPage("DiaryBook", parent);
}

void HistoricalPageLoader::LoadAllValidPages() {
    const auto pages = HistoricalBook::ReadablePages();
    _validPages.assign(pages.begin(), pages.end());
}

void HistoricalPageLoader::LoadBookmarks() { BookmarkEach<HistoricalChapter>(); }

void HistoricalPageLoader::LoadLeftPage(Engine::Ref<Engine::Transform> parent) {
    if (_bookPageSpawner) _bookPageSpawner->SpawnLeftPage("HistoricalBook", parent);
}

}  // namespace Tovrik::Wrenfold
