#pragma once

#include <string>

#include "engine/ui/label.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/rooms/buttons/restricted_abstract_button.h"

namespace Tovrik::Wrenfold::Model {

/// Moves one item from an inventory to another, and its price from one whole-number property to another.
class PurchaseButton : public RestrictedAbstractButton {
  public:
    void OnClick() { Run(); }
    /// Without the money the player gets a note; without the item or room for it, a sound.
    void Run() override;
    /// Offers that item, and writes its price.
    void UpdateDisplay(ItemDisplay::Item item);
    bool CanAffordItem(const Vantor::GameProperty& money) const;
    /// The buyer has this item already, or not too many different ones.
    bool CanAddItem() const;

    template <class Type>
    static void Describe(Type& type) {
        using Self = PurchaseButton;
        RestrictedAbstractButton::Describe(type);
        type.Field("_text", &Self::_text)
            .Field("_itemDisplay", &Self::_itemDisplay)
            .Field("fromCurrencyName", &Self::fromCurrencyName)
            .Field("toCurrencyName", &Self::toCurrencyName)
            .Field("fromInventoryName", &Self::fromInventoryName)
            .Field("toInventoryName", &Self::toInventoryName)
            .Field("_checkIfCanAddUniqueItem", &Self::_checkIfCanAddUniqueItem)
            .Field("_maxUniqueItemsAllowedAtTargetInventory", &Self::_maxUniqueItemsAllowedAtTargetInventory)
            .Field("_canBuySound", &Self::_canBuySound)
            .Field("_canNotBuySound", &Self::_canNotBuySound)
            .Operation("OnClick", &Self::OnClick)
            .Operation("UpdateDisplay", &Self::UpdateDisplay);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    bool IsInStock() const;
    void Buy();

    Engine::Ref<Engine::Label> _text;
    Engine::Ref<ItemDisplay> _itemDisplay;
    std::string fromCurrencyName, toCurrencyName, fromInventoryName, toInventoryName;
    bool _checkIfCanAddUniqueItem = false;
    int _maxUniqueItemsAllowedAtTargetInventory = 4;
    Engine::Ref<Vantor::Commands::CommandBehaviour> _canBuySound, _canNotBuySound;
    ItemDisplay::Item _gameItem;
};

}  // namespace Tovrik::Wrenfold::Model
