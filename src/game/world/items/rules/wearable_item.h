/*
 * Declares the accessory item: the public equip calls are thin wrappers around one private Wear,
 * and the worn state lives in the object without being a described field.
 */
#pragma once

#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {

/// An accessory, which parameters of the child's model show.
class WearableItem : public ItemOfKind<WearableItem, ItemType::Wearable>,
                     public virtual IEquippableItem,
                     public virtual IBreakableItem {
  public:
    // Each of these is set to 1 when the item is put on and to 0 when it is taken off.
    std::vector<std::string> PuppetParamNames;

    void Equip() override { Wear(true); }
    bool IsEquipped() const override { return _isEquipped; }
    void Unequip() override { Wear(false); }
    const std::string& BreaksInto() const override { return _breaksInto; }
    void Break() override;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("Live2DParamNames", &WearableItem::PuppetParamNames).Field("BreaksInto", &WearableItem::_breaksInto);
    }

  protected:
    void OnPreProcess() override;
    // Unlike Unequip, this touches neither the model nor the sound; the next Equip writes the
    // parameters again.
    void ForgetUse() override { _isEquipped = false; }

  private:
    void Wear(bool isWorn);

    std::string _breaksInto;
    bool _isEquipped = false;
};

}  // namespace Tovrik::Wrenfold::Model
