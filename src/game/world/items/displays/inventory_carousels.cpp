/*
 * Moves an inventory display through its items singly, with both neighbours, or by pages. Each
 * variant changes Index and then redraws, and each checks for an Index that removals have left
 * past the end. The paged variant also keeps a page number, which TurnTo changes together with
 * Index.
 */
#include "game/world/items/displays/inventory_carousels.h"

#include <algorithm>

namespace Tovrik::Wrenfold::Inventory {

void ItemSingleInventoryDisplay::GatherItemDisplays() {
    ItemInventoryDisplay::GatherItemDisplays();
    if (DisplayCount() > 1) _itemDisplayList.resize(1);
}

void ItemSingleInventoryDisplay::Step(int direction) {
    const int count = std::max(ItemCount(), 1);
    // Adding count keeps the dividend from going negative: at 0 of 5, a step back gives (0 - 1 +
    // 5) % 5 = 4. An empty inventory counts as 1, which avoids a modulo by zero and a clamp with
    // crossed bounds.
    Index = _loopDisplay ? (Index + direction + count) % count : std::clamp(Index + direction, 0, count - 1);
    UpdateDisplay();
}

void ItemSingleInventoryDisplay::UpdateDisplayInternal() {
    if (Index >= ItemCount()) ResetIndexInternal();
    ItemInventoryDisplay::UpdateDisplayInternal();
}

void ItemSingleInventoryDisplay::UpdateButtonDisplayInternal() {
    const int count = ItemCount();
    ButtonPreviousState(count > 1 && (_loopDisplay || Index > 0));
    ButtonNextState(count > 1 && (_loopDisplay || Index < count - 1));
}

void ItemTripleInventoryDisplay::NextInternal() {
    ++Index;
    UpdateDisplayInternal();
}

void ItemTripleInventoryDisplay::PreviousInternal() {
    // From 0 of 3 this gives 2; with no items it gives -1, which UpdateDisplayInternal sets to 0.
    Index = (Index > 0 ? Index : ItemCount()) - 1;
    UpdateDisplayInternal();
}

void ItemTripleInventoryDisplay::UpdateDisplayInternal() {
    const int count = ItemCount();
    if (Index < 0 || Index >= count) Index = 0;
    // Both neighbours are hidden first, since it depends on the count which of them is filled
    // below.
    PreviousItem->Disable();
    NextItem->Disable();
    if (count == 0) return;
    MiddleItem->GameItem(GetItemAtIndexOffset(0));
    if (count == 1) return;
    // Of two items the other one lies on its own side, unless they go round.
    const bool goesRound = count > 2 || _loopDisplay;
    if (goesRound || Index == 1) PreviousItem->GameItem(GetItemAtIndexOffset(-1));
    if (goesRound || Index == 0) NextItem->GameItem(GetItemAtIndexOffset(1));
}

void ItemTripleInventoryDisplay::DisableItemDisplay() {
    for (const auto& slot : {PreviousItem, NextItem, MiddleItem}) slot->Disable();
    UpdateButtonDisplayInternal();
}

void ItemGroupInventoryDisplay::OnGameLoaded() {
    _maxPages = std::max(_maxPages, 1);
    ItemInventoryDisplay::OnGameLoaded();
}

void ItemGroupInventoryDisplay::OnInventoryChanged() {
    if (Index >= ItemCount()) ResetIndexInternal();
    ItemInventoryDisplay::OnInventoryChanged();
}

void ItemGroupInventoryDisplay::NextInternal() {
    TurnTo(_currentPage < _maxPages ? _currentPage + 1 : 1);
    if (_loopDisplay && Index >= ItemCount()) TurnTo(1);
    UpdateDisplayInternal();
    LockArrowsAtTheEnds();
}

void ItemGroupInventoryDisplay::PreviousInternal() {
    // From page 1 this goes to the last allowed page and then back to one with items: with 4
    // slots, 6 items and _maxPages 5, Index falls from 16 to 4, on page 2.
    TurnTo(_currentPage > 1 ? _currentPage - 1 : _maxPages);
    while (Index >= ItemCount() && _currentPage > 1) TurnTo(_currentPage - 1);
    UpdateDisplayInternal();
    LockArrowsAtTheEnds();
}

void ItemGroupInventoryDisplay::UpdateButtonDisplayInternal() {
    const bool fitsOnePage = ItemCount() <= DisplayCount();
    if (fitsOnePage && _currentPage > 1) {
        // The page is set before the redraw, so this branch is not taken again if UpdateDisplay
        // comes back here.
        TurnTo(1);
        return UpdateDisplay();
    }
    ShowButtons(!fitsOnePage);
    LockArrowsAtTheEnds();
}

void ItemGroupInventoryDisplay::TurnTo(int page) {
    _currentPage = page;
    Index = (page - 1) * DisplayCount();
}

void ItemGroupInventoryDisplay::LockArrowsAtTheEnds() {
    if (_previousButton) _previousButton->Enabled(_loopDisplay || _currentPage > 1);
    if (_nextButton) _nextButton->Enabled(_loopDisplay || ItemCount() >= _currentPage * DisplayCount());
}

}  // namespace Tovrik::Wrenfold::Inventory
