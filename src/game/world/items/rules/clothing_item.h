#pragma once

#include "game/child/character_look.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {

/// An outfit of the child.
class ClothingItem : public ItemOfKind<ClothingItem, ItemType::Clothing>,
                     public virtual IBreakableItem,
                     public virtual IEquippableItem {
  public:
    CharacterClothing ClothingType = CharacterClothing::Standard;
    bool IsBroken = false;
    /// The picture for the girl.
    std::string AlternateResource;
    std::vector<std::string> OnEquipMacros, OnBrokenMacros, OnUnequipMacros;

    const std::string& GetResource() const override { return ForChild(Resource, AlternateResource); }

    /// Takes off the one before.
    void Equip() override;
    bool IsEquipped() const override { return _isEquipped; }
    void Unequip() override;
    /// For the outfit that the child wears when a game is loaded: it is as torn as it looks.
    void MarkAsEquipped();
    const std::string& BreaksInto() const override { return _breaksInto; }
    /// It stays on, and is exchanged when it is taken off.
    void Break() override;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("ClothingType", &ClothingItem::ClothingType)
            .Field("IsBroken", &ClothingItem::IsBroken)
            .Field("BreaksInto", &ClothingItem::_breaksInto)
            .Field("AlternateResource", &ClothingItem::AlternateResource)
            .Field("OnEquipMacros", &ClothingItem::OnEquipMacros)
            .Field("OnBrokenMacros", &ClothingItem::OnBrokenMacros)
            .Field("OnUnequipMacros", &ClothingItem::OnUnequipMacros);
    }

  protected:
    void ForgetUse() override { _isEquipped = false; }

  private:
    std::string _breaksInto;
    bool _isEquipped = false;
};

}  // namespace Tovrik::Wrenfold::Model
