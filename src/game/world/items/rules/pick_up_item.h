#pragma once

#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

/// Forage: it lies outdoors, and gives another item to whoever picks it up.
class PickUpItem : public ItemOfKind<PickUpItem, ItemType::PickUpItem> {
  public:
    std::string Creates;
    int AmountNeeded = 0;
    /// The room or placement where the stocker puts it.
    std::string Location;

    void PickedUp(const std::string& inventoryName);

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("Creates", &PickUpItem::Creates)
            .Field("AmountNeeded", &PickUpItem::AmountNeeded)
            .Field("Location", &PickUpItem::Location);
    }
};

}  // namespace Tovrik::Wrenfold::Model
