#include "game/world/items/displays/purchase_button.h"

#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/note_panel.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GlobalProperties;

void PurchaseButton::Run() {
    const auto money = GlobalProperties::Instance()[fromCurrencyName];
    if (!money) return GlobalProperties::Instance().LogMissingPropertyError(fromCurrencyName, false);
    if (!WrenfoldRules::Get<GameInventory>(toInventoryName))
        return WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<GameInventory>(), toInventoryName, false);

    if (IsInStock() && !CanAffordItem(*money)) {
        NotePanel::QueueNote("NotEnoughMoney");
    } else if (IsInStock() && (!_checkIfCanAddUniqueItem || CanAddItem())) {
        Buy();
    } else if (_canNotBuySound) {
        _canNotBuySound->Run();
    }
}

void PurchaseButton::Buy() {
    // Once the last one is gone the shelf moves up, and this button offers another.
    const ItemDisplay::Item item = _gameItem;
    GlobalProperties::Add(fromCurrencyName, -item->Price);
    GlobalProperties::Add(toCurrencyName, item->Price);
    if (_canBuySound) _canBuySound->Run();
    WrenfoldRules::Require<GameInventory>(fromInventoryName)->RemoveItem(*item, false);
    WrenfoldRules::Require<GameInventory>(toInventoryName)->AddItem(*item, 1);
}

void PurchaseButton::UpdateDisplay(ItemDisplay::Item item) {
    _gameItem = std::move(item);
    if (_text) _text->Text(_gameItem ? std::to_string(_gameItem->Price) : std::string());
}

bool PurchaseButton::CanAffordItem(const Vantor::GameProperty& money) const {
    return _gameItem && money.Get<int>() >= _gameItem->Price;
}

bool PurchaseButton::CanAddItem() const {
    const auto buyer = WrenfoldRules::Get<GameInventory>(toInventoryName);
    if (!buyer || !_gameItem) return false;
    return buyer->HaveItem(*_gameItem) || std::ssize(buyer->Items()) < _maxUniqueItemsAllowedAtTargetInventory;
}

bool PurchaseButton::IsInStock() const {
    // An empty slot remembers its last item, which may lie in the slot beside it by now.
    if (!_gameItem || (_itemDisplay && !_itemDisplay->Image()->Enabled())) return false;
    const auto seller = WrenfoldRules::Get<GameInventory>(fromInventoryName);
    return seller && seller->HaveItem(*_gameItem);
}

void PurchaseButton::OnRegister() {
    RestrictedAbstractButton::OnRegister();
    Vantor::Game::Register<PurchaseButton>(*this);
}

void PurchaseButton::OnGameLoaded() {
    RestrictedAbstractButton::OnGameLoaded();
    if (_itemDisplay) UpdateDisplay(_itemDisplay->GameItem());
}

}  // namespace Tovrik::Wrenfold::Model
