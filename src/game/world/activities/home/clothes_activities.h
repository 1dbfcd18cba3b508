#pragma once

#include <memory>

#include "game/world/items/displays/item_display.h"
#include "game/world/items/rules/clothing_item.h"

/// The garment of a slot, which is dragged onto the child.
class ActivityChangeClothes : public Vantor::ManagedBehaviour {
  public:
    /// At rest; not used; following the finger.
    Engine::Ref<Engine::Image> StandardImage, RemainingImage, DraggableImage;

    void UpdateGameItem(ItemDisplay::Item item);
    void StartActivity() { ShowDragging(true); }
    void FailActivity() { ShowDragging(false); }
    void StopActivity();
    void ChangeClothes();

    template <class Type>
    static void Describe(Type& type) {
        using Self = ActivityChangeClothes;
        ManagedBehaviour::Describe(type);
        type.Field("StandardImage", &Self::StandardImage)
            .Field("RemainingImage", &Self::RemainingImage)
            .Field("DraggableImage", &Self::DraggableImage)
            .Field("_itemDisplayReference", &Self::_itemDisplayReference)
            .Operation("UpdateGameItem", &Self::UpdateGameItem)
            .Operation("StartActivity", &Self::StartActivity)
            .Operation("FailActivity", &Self::FailActivity)
            .Operation("StopActivity", &Self::StopActivity)
            .Operation("ChangeClothes", &Self::ChangeClothes);
    }

  private:
    void ShowDragging(bool isDragging);

    /// Asked when no garment was reported.
    Engine::Ref<ItemDisplay> _itemDisplayReference;
    std::shared_ptr<Tovrik::Wrenfold::Model::ClothingItem> _clothingItem;
};

/// The garment of a slot, which one call puts on.
class ActivityClothes : public Vantor::ManagedBehaviour {
  public:
    void UpdateGameItem(ItemDisplay::Item item);
    void ChangeClothes();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("UpdateGameItem", &ActivityClothes::UpdateGameItem)
            .Operation("ChangeClothes", &ActivityClothes::ChangeClothes);
    }

  private:
    std::shared_ptr<Tovrik::Wrenfold::Model::ClothingItem> _clothingItem;
};
