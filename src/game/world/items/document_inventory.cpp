#include "game/world/items/document_inventory.h"

#include <algorithm>

#include "game/day/time/game_time_service.h"
#include "game/world/items/rules/document_item.h"

namespace Tovrik::Wrenfold::Model {
namespace {

int DueDateOf(const std::shared_ptr<GameItem>& document) {
    return dynamic_cast<const DocumentItem&>(*document).DueDate;
}

}  // namespace

int DocumentInventory::NumNonPrioritaryDocuments() const {
    return static_cast<int>(std::ranges::count(ItemsByType(ItemType::Document), 0, DueDateOf));
}

std::string DocumentInventory::GetFirstDueDocumentName() const {
    const ItemList documents = ItemsByType(ItemType::Document);
    const auto due = std::ranges::find(documents, Vantor::GameTimeService::Instance()->Day(), DueDateOf);
    return due != documents.end() ? (*due)->Name() : std::string();
}

}  // namespace Tovrik::Wrenfold::Model
