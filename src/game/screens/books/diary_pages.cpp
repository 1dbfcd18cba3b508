/*
 * Builds the pages of the album, checks the item names on them and sorts the single-picture ones
 * by when the player got them. The factories store names as they are given; the post-processing
 * step passes them through `Validate`, which rewrites the fields in place. Whether a page with
 * pictures is shown then rests on `PlayerHoldsAny`, which asks the player's inventory about those
 * same fields. Pages of text have no names to check and hand out their text for localising
 * instead.
 */
#include "game/screens/books/diary_pages.h"

#include <fmt/format.h>

#include <algorithm>

#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold {

using Model::GameInventory;
using Model::ItemType;

bool DiaryBook::HasGameItemInInventory(std::string_view itemName, std::string_view inventoryName) {
    if (const auto inventory = WrenfoldRules::Get<GameInventory>(inventoryName)) return inventory->HaveItem(itemName);
    // An inventory that is not found counts as one without the item, so a caller can tell the two
    // cases apart only by the log.
    Vantor::Log::Error(
        fmt::format("Invalid inventory name\"{}\" when checking if inventory contains gameitem", inventoryName));
    return false;
}

// Stops at the first name that is held; an empty list gives false. The inventory is looked up
// afresh for each name.
bool DiaryBook::PlayerHoldsAny(std::initializer_list<std::string_view> itemNames) {
    return std::ranges::any_of(itemNames,
                               [](auto name) { return HasGameItemInInventory(name, GameInventory::Player); });
}

// The page itself is `const` here, but the field comes in as a plain reference and is overwritten
// with whatever the check returns.
void DiaryBook::Validate(std::string& field, const ItemTypes& validTypes) const {
    field = GetValidatedGameItemName(*this, field, validTypes);
}

// The text is taken by value and moved on, so a temporary costs no copy. `Chapter` stays 0 until
// it is set apart from this, as `FillOutDiaryFields` does.
std::shared_ptr<DiaryChapter> DiaryChapter::Create(std::string chapterText) {
    auto page = std::make_shared<DiaryChapter>();
    page->ChapterText = std::move(chapterText);
    return page;
}

PageRule::Texts DiaryChapter::GetTextsForLocalising() const { return {TextOf("ChapterText", ChapterText, 70)}; }

std::shared_ptr<DiarySummary> DiarySummary::Create(std::string summaryText) {
    auto page = std::make_shared<DiarySummary>();
    page->SummaryText = std::move(summaryText);
    return page;
}

PageRule::Texts DiarySummary::GetTextsForLocalising() const { return {TextOf("SummaryText", SummaryText, 120)}; }

std::shared_ptr<DiaryQuadPhotos> DiaryQuadPhotos::Create(std::string photoItem1, std::string photoItem2,
                                                         std::string photoItem3, std::string photoItem4) {
    auto page = std::make_shared<DiaryQuadPhotos>();
    page->PhotoItem1 = std::move(photoItem1);
    page->PhotoItem2 = std::move(photoItem2);
    page->PhotoItem3 = std::move(photoItem3);
    page->PhotoItem4 = std::move(photoItem4);
    return page;
}

// `Create` does not check its names, so this is where a wrong one is caught. The fields are the
// ones that `ShouldBeShown` reads.
void DiaryQuadPhotos::OnPostProcess() {
    DiaryBook::OnPostProcess();
    Validate(PhotoItem1, {ItemType::Photo});
    Validate(PhotoItem2, {ItemType::Photo});
    Validate(PhotoItem3, {ItemType::Photo});
    Validate(PhotoItem4, {ItemType::Photo});
}

std::shared_ptr<DiaryDualDrawings> DiaryDualDrawings::Create(std::string drawingItem1, std::string drawingItem2) {
    auto page = std::make_shared<DiaryDualDrawings>();
    page->DrawingItem1 = std::move(drawingItem1);
    page->DrawingItem2 = std::move(drawingItem2);
    return page;
}

void DiaryDualDrawings::OnPostProcess() {
    DiaryBook::OnPostProcess();
    // Drawings come in two kinds, and either will do for either field.
    Validate(DrawingItem1, {ItemType::Drawing, ItemType::FindableDrawing});
    Validate(DrawingItem2, {ItemType::Drawing, ItemType::FindableDrawing});
}

std::shared_ptr<DiaryPhotoDrawingMix> DiaryPhotoDrawingMix::Create(std::string photoItem1, std::string photoItem2,
                                                                   std::string drawingItem1) {
    auto page = std::make_shared<DiaryPhotoDrawingMix>();
    page->PhotoItem1 = std::move(photoItem1);
    page->PhotoItem2 = std::move(photoItem2);
    page->DrawingItem1 = std::move(drawingItem1);
    return page;
}

void DiaryPhotoDrawingMix::OnPostProcess() {
    DiaryBook::OnPostProcess();
    // The kinds differ by field: a drawing named in a photo field fails the check, and so does a
    // photo in the drawing field.
    Validate(PhotoItem1, {ItemType::Photo});
    Validate(PhotoItem2, {ItemType::Photo});
    Validate(DrawingItem1, {ItemType::FindableDrawing, ItemType::Drawing});
}

std::shared_ptr<DiaryMonoDrawing> DiaryMonoDrawing::Create(std::string drawingItem) {
    auto page = std::make_shared<DiaryMonoDrawing>();
    page->DrawingItem = std::move(drawingItem);
    return page;
}

void DiaryMonoDrawing::OnPostProcess() {
    DiaryBook::OnPostProcess();
    Validate(DrawingItem, {ItemType::Drawing, ItemType::FindableDrawing});
}

// Sorts by day, then by number within the day, but only once both items are known to exist, to be
// held and to be sortable. Each test guards the next step, so their order matters.
int DiaryMonoDrawing::CompareTo(const PageRule& other) const {
    const auto* peer = dynamic_cast<const DiaryMonoDrawing*>(&other);
    // A page of another type is an ordinary case, so it goes to the inherited order without a
    // report.
    if (!peer) return DiaryBook::CompareTo(other);
    // Shared way out for pairs that cannot be placed by date: logs both pages with the reason,
    // then falls back on the inherited order.
    const auto giveUp = [&](std::string_view reason) {
        Vantor::Log::Error(fmt::format("Unable to sort DiaryMonoDrawing {}. This: {}, {}. Other: {}, {}", reason,
                                       Name(), DrawingItem, peer->Name(), peer->DrawingItem));
        return DiaryBook::CompareTo(other);
    };
    if (!WrenfoldRules::Get<Model::GameItem>(DrawingItem) || !WrenfoldRules::Get<Model::GameItem>(peer->DrawingItem))
        return giveUp("with invalid drawing items");
    // For this class, being shown means that the player holds the item, so the lookups below ask
    // only for items that are there.
    if (!ShouldBeShown() || !peer->ShouldBeShown()) return giveUp("since player inventory doesn't have both items");

    const auto inventory = GameInventory::OfPlayer();
    const auto mine = std::dynamic_pointer_cast<Model::ISortableItem>(inventory->GetItem(DrawingItem));
    const auto theirs = std::dynamic_pointer_cast<Model::ISortableItem>(inventory->GetItem(peer->DrawingItem));
    if (!mine || !theirs) return giveUp("with non-sortable items");
    // Pairs compare their first parts first: day 2, number 5 comes before day 3, number 1, and the
    // number counts only within the same day.
    const auto order = std::pair(mine->DayAcquired(), mine->AcquiredNumberInDay()) <=>
                       std::pair(theirs->DayAcquired(), theirs->AcquiredNumberInDay());
    // Turns the ordering into -1, 0 or 1: an earlier item gives 0 - 1 = -1.
    return (order > 0) - (order < 0);
}

}  // namespace Tovrik::Wrenfold
