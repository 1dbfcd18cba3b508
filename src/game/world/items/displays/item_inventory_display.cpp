#include "game/world/items/displays/item_inventory_display.h"

#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Inventory {

std::shared_ptr<Model::GameInventory> ItemInventoryDisplay::Inventory() const {
    return WrenfoldRules::Get<Model::GameInventory>(InventoryName);
}

Model::GameInventory::ItemList ItemInventoryDisplay::CurrentItems() const {
    const auto inventory = Inventory();
    if (!inventory) return {};
    return ItemType == Model::ItemType::Unspecified ? inventory->SortedItems() : inventory->ItemsByType(ItemType);
}

ItemDisplay::Item ItemInventoryDisplay::GetItemAtIndexOffset(int offset) const {
    const auto items = CurrentItems();
    const auto count = std::ssize(items);
    return items.empty() ? nullptr : items[((Index + offset) % count + count) % count];
}

void ItemInventoryDisplay::UpdateDisplay() {
    ItemCount() > 0 ? UpdateDisplayInternal() : DisableItemDisplay();
    UpdateButtonDisplayInternal();
}

void ItemInventoryDisplay::UpdateDisplayInternal() {
    const auto items = CurrentItems();
    if (Index < 0 || Index > std::ssize(items)) ResetIndexInternal();
    DisableItemDisplay();
    for (int slot = 0; slot < DisplayCount() && Index + slot < std::ssize(items); ++slot)
        _itemDisplayList[slot]->GameItem(items[Index + slot]);
}

void ItemInventoryDisplay::DisableItemDisplay() {
    for (const auto& slot : _itemDisplayList) slot->Disable();
}

void ItemInventoryDisplay::GatherItemDisplays() {
    _itemDisplayList = GameObject()->GetComponentsInChildren<ItemDisplay>(Engine::Search::WithInactive);
}

void ItemInventoryDisplay::ButtonNextState(bool isShown) {
    if (_nextButton) _nextButton->GameObject()->Active(isShown);
}

void ItemInventoryDisplay::ButtonPreviousState(bool isShown) {
    if (_previousButton) _previousButton->GameObject()->Active(isShown);
}

void ItemInventoryDisplay::ShowButtons(bool areShown) {
    ButtonNextState(areShown);
    ButtonPreviousState(areShown);
}

void ItemInventoryDisplay::ExternalOnEnable() {
    if (!IsLoaded()) return;
    ResetIndex();
    UpdateDisplay();
}

void ItemInventoryDisplay::ExternalOnDisable() {
    if (_applicationIsQuitting || !IsLoaded()) return;
    if (const auto inventory = Inventory()) inventory->RemoveMarkedItems();
}

void ItemInventoryDisplay::OnStart() {
    ManagedBehaviour::OnStart();
    if (_itemDisplayList.empty()) GatherItemDisplays();
    if (PreviousTween) PreviousTween->PostTweenEvents.Renew({this, &ItemInventoryDisplay::PreviousInternal});
    if (NextTween) NextTween->PostTweenEvents.Renew({this, &ItemInventoryDisplay::NextInternal});
}

void ItemInventoryDisplay::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (const auto inventory = Inventory()) inventory->Register({this, &ItemInventoryDisplay::OnInventoryChanged});
    else WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<Model::GameInventory>(), InventoryName, false);
    ResetIndex();
    UpdateDisplay();
}

}  // namespace Tovrik::Wrenfold::Inventory
