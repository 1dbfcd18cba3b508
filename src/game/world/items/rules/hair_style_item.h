/*
 * Ties a hairstyle value to an item that can be equipped; whether it is worn is read from the
 * child, so equipping another style replaces this one without a call to Unequip.
 */
#pragma once

#include "game/child/character_look.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {

class HairStyleItem : public ItemOfKind<HairStyleItem, ItemType::Hairstyle>, public virtual IEquippableItem {
  public:
    CharacterHairstyle Hairstyle = CharacterHairstyle::Standard;
    std::string PuppetParamName;

    void Equip() override;
    /// Whether the child's hair looks like this.
    bool IsEquipped() const override;
    /// Only another one ends it.
    void Unequip() override {}

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        // "Live2DParamName" is the key in the data, whatever the member is called.
        type.Field("Hairstyle", &HairStyleItem::Hairstyle).Field("Live2DParamName", &HairStyleItem::PuppetParamName);
    }
};

}  // namespace Tovrik::Wrenfold::Model
