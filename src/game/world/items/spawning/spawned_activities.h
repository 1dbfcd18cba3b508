#pragma once

#include <memory>
#include <string>

#include "game/world/items/displays/item_display.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/pick_up_item.h"

/// Forage that lies in a room. It belongs on a child of the spawned object.
class ActivityPickUp : public Vantor::ManagedBehaviour {
  public:
    void UpdatePickUp(ItemDisplay::Item gameItem);
    /// The player gets what it gives, once, and it is gone.
    void FinalizePickup();
    void RemovePickUp();
    void PlayCraftSound();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_pickUpSound", &ActivityPickUp::_pickUpSound)
            .Field("_inventoryName", &ActivityPickUp::_inventoryName)
            .Operation("UpdatePickUp", &ActivityPickUp::UpdatePickUp)
            .Operation("FinalizePickup", &ActivityPickUp::FinalizePickup)
            .Operation("RemovePickUp", &ActivityPickUp::RemovePickUp)
            .Operation("PlayCraftSound", &ActivityPickUp::PlayCraftSound);
    }

  private:
    std::string _pickUpSound, _inventoryName;
    std::shared_ptr<Tovrik::Wrenfold::Model::PickUpItem> _pickUpItem;
};

/// Takes a craft that stands in a room away, and leaves it as new for the next time.
class DespawnActivityContainer : public Engine::Component {
  public:
    void Despawn();
    /// After a step: a craft that has more of them stays, and shows how far it is.
    void DespawnFinished();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_itemDisplay", &DespawnActivityContainer::_itemDisplay)
            .Operation("Despawn", &DespawnActivityContainer::Despawn)
            .Operation("DespawnFinished", &DespawnActivityContainer::DespawnFinished);
    }

  private:
    std::shared_ptr<Tovrik::Wrenfold::Model::CraftingItem> Craft() const;

    Engine::Ref<ItemDisplay> _itemDisplay;
};
