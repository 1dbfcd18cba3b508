#include "game/world/items/game_inventory.h"

#include <algorithm>

#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/services/decoration_service.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::Log;

namespace {

void SortByPriority(GameInventory::ItemList& items) {
    std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item->Priority(); });
}

bool IsWornOutfit(const GameItem& item) {
    const auto* outfit = dynamic_cast<const ClothingItem*>(&item);
    return outfit && outfit->IsEquipped();
}

}  // namespace

std::shared_ptr<GameInventory> GameInventory::OfPlayer() { return WrenfoldRules::Get<GameInventory>(Player); }

bool GameInventory::AddItem(const std::string& itemId, int quantity, bool silentAdd) {
    const std::shared_ptr<GameItem> rule = WrenfoldRules::Get<GameItem>(itemId);
    if (!rule) {
        const std::string className(Engine::Types().Of(typeid(*this)).ShortName());
        Log::Error("Inventory", "'" + Name() + "' '" + className + "' can't add the item: " + itemId +
                                    " since it not defined in the GameItem rules");
        return false;
    }
    if (quantity < 1) return false;
    if (HaveItem(itemId)) _itemCount.at(itemId) += quantity;
    else if (!AddNewItem(*rule, quantity, silentAdd)) return false;
    OnInventoryChanged();
    OnItemAdded(rule);
    return true;
}

std::shared_ptr<GameItem> GameInventory::HoldCopyOf(const GameItem& rule) {
    std::shared_ptr<GameItem> copy = rule.Clone(shared_from_this());
    if (copy) _items.push_back(copy);
    return copy;
}

bool GameInventory::AddNewItem(const GameItem& rule, int quantity, bool silentAdd) {
    const std::shared_ptr<GameItem> item = HoldCopyOf(rule);
    if (!item) return false;
    _itemCount[item->Name()] = quantity;
    Log::Info(Log::LogVerbosity::INFO, "Inventory", "'" + Name() + "': Adding new item '" + item->Name() + "'");

    const auto macros = _onItemOfTypeAcquiredMacro.find(item->ItemType());
    if (!silentAdd && macros != _onItemOfTypeAcquiredMacro.end())
        Vantor::ActivityService::Instance()->FoundAndRunMacros(macros->second);
    if (auto* sortable = dynamic_cast<ISortableItem*>(item.get())) {
        sortable->DayAcquired(Vantor::GameTimeService::Instance()->Day());
        sortable->AcquiredNumberInDay(++_newItemAcquiredNumber);
    }
    if (!silentAdd) item->PromptOnNewInPlayerInventory();
    if (item->ItemType() == ItemType::Decoration) DecorationService::Instance()->NotifyDecorationAdded(item->Name());
    return true;
}

bool GameInventory::RemoveItem(std::string itemId, bool refreshOnNotLast, bool removeAll) {
    const auto held = std::ranges::find_if(
        _items, [&](const auto& item) { return Vantor::StringExtensions::EqualsInvariant(item->Name(), itemId); });
    if (held == _items.end()) return false;
    const std::string name = (*held)->Name();
    UnrequireItem(name);
    if (removeAll || --_itemCount.at(name) < 1) {
        _itemCount.erase(name);
        std::erase(_markedForRemoval, name);
        _items.erase(held);
    } else if (refreshOnNotLast) {
        _items.erase(held);
        HoldCopyOf(*WrenfoldRules::Require<GameItem>(name));
    }
    OnInventoryChanged();
    return true;
}

bool GameInventory::RemoveAllItems(bool notifyChange) {
    _itemCount.clear();
    _items.clear();
    _requiredItems.clear();
    if (notifyChange) OnInventoryChanged();
    return true;
}

void GameInventory::MarkForRemoval(const std::string& itemId) {
    if (std::ranges::count(_markedForRemoval, itemId) == 0) _markedForRemoval.push_back(itemId);
    OnInventoryChanged();
}

void GameInventory::RemoveMarkedItems() {
    // Portions that came while the empty plate stood there are fresh ones.
    for (const std::string& name : std::exchange(_markedForRemoval, {})) RemoveItem(name, true, false);
}

void GameInventory::OverrideInventory(ItemCounts table) {
    RemoveAllItems(false);
    std::vector<std::string> names;
    for (const auto& [name, count] : table)
        if (count > 0) names.push_back(name);
    for (const auto& rule : WrenfoldRules::GetMany<GameItem>(names))
        if (HoldCopyOf(*rule)) _itemCount[rule->Name()] = table.at(rule->Name());
}

int GameInventory::NumItem(std::string_view itemId) const { return HaveItem(itemId) ? _itemCount.at(itemId) : 0; }

std::shared_ptr<GameItem> GameInventory::GetItem(std::string_view itemId) const {
    const auto held = std::ranges::find_if(_items, [&](const auto& item) { return item->Name() == itemId; });
    return held != _items.end() ? *held : nullptr;
}

GameInventory::ItemList GameInventory::SortedItems() const {
    ItemList items = _items;
    SortByPriority(items);
    for (const std::string& name : _requiredItems)
        std::ranges::stable_partition(items, [&](const auto& item) { return item->Name() == name; });
    return items;
}

GameInventory::ItemList GameInventory::ItemsByType(ItemType type) const {
    ItemList items;
    for (const std::string& name : _requiredItems)
        if (const auto item = GetItem(name); item && item->ItemType() == type) items.push_back(item);
    if (!items.empty()) return items;

    for (const auto& item : _items)
        if (item->ItemType() == type && !IsWornOutfit(*item)) items.push_back(item);
    SortByPriority(items);
    return items;
}

bool GameInventory::HaveUnbrokenClothes() const {
    return std::ranges::any_of(ItemsByType(ItemType::Clothing), [](const auto& item) {
        const auto& outfit = dynamic_cast<const ClothingItem&>(*item);
        return !outfit.IsBroken && !outfit.IsEquipped();
    });
}

GameInventory::ItemCounts GameInventory::GetLastingItemCount() const {
    ItemCounts counts;
    for (const auto& item : _items) counts[item->Name()] = NumItem(*item);
    for (const std::string& name : _markedForRemoval)
        if (counts.contains(name) && --counts.at(name) < 1) counts.erase(name);
    return counts;
}

void GameInventory::RequireItem(const std::string& itemId) {
    if (!IsRequired(itemId)) _requiredItems.push_back(itemId);
}

bool GameInventory::IsRequired(std::string_view itemId) const { return std::ranges::count(_requiredItems, itemId) > 0; }

}  // namespace Tovrik::Wrenfold::Model
