#pragma once

#include <memory>
#include <string>

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/items/rules/food_item.h"
#include "game/world/rooms/room_occupant.h"

namespace Tovrik::Wrenfold {

/// The plate from which food is dragged to the child. Whether the meal is allowed, and its time, are not its business.
class ActivityEat : public Vantor::ManagedBehaviour, public virtual IRoomOccupant {
  public:
    /// The dish at rest, which is the middle slot of a carousel; what stays of it meanwhile; what follows the finger.
    Engine::Ref<Engine::Image> StandardImage, RemainingImage, DraggableImage;
    /// The child would take the food.
    Engine::CallbackList<void()> CanEatEvent;
    /// There is a bite on the plate, or none any more.
    Engine::CallbackList<void()> OnServed, OnEmptied;

    void UpdateGameItem(std::shared_ptr<Model::GameItem> item);

    // The last two count only after the first.
    void StartEatingActivity();
    void FailEatingActivity();
    void StopEatingActivity();

    /// Raises `CanEatEvent` if so.
    void CanEatItem();
    void EatItem();
    void PlayPickUpSound();
    void PlayPutDownSound();

    void TryFindFoodItem();
    bool TryGetItemFromMiddleItemDisplay();
    bool TryRefreshInventoryDisplay();

    /// A hidden room stays active: wire its "OnEnabled" to this.
    void ExternalOnEnable();
    void ExternalOnDisable();
    void RoomLeft() override { ExternalOnDisable(); }

    void EngineEnabled() override { ExternalOnEnable(); }
    void EngineDisabled() override { ExternalOnDisable(); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = ActivityEat;
        ManagedBehaviour::Describe(type);
        type.Field("StandardImage", &Self::StandardImage)
            .Field("RemainingImage", &Self::RemainingImage)
            .Field("DraggableImage", &Self::DraggableImage)
            .Field("CanEatEvent", &Self::CanEatEvent)
            .Field("OnServed", &Self::OnServed)
            .Field("OnEmptied", &Self::OnEmptied)
            .Operation("UpdateGameItem", &Self::UpdateGameItem)
            .Operation("StartEatingActivity", &Self::StartEatingActivity)
            .Operation("FailEatingActivity", &Self::FailEatingActivity)
            .Operation("StopEatingActivity", &Self::StopEatingActivity)
            .Operation("CanEatItem", &Self::CanEatItem)
            .Operation("EatItem", &Self::EatItem)
            .Operation("PlayPickUpSound", &Self::PlayPickUpSound)
            .Operation("PlayPutDownSound", &Self::PlayPutDownSound)
            .Operation("ExternalOnEnable", &Self::ExternalOnEnable)
            .Operation("ExternalOnDisable", &Self::ExternalOnDisable);
    }

  private:
    bool HasFoodOrReport() const;
    void ShowPlate(bool isEmpty);
    void ShowDragging(bool isDragging);
    void LoadPictures();

    std::shared_ptr<Model::FoodItem> _foodItem;
    std::string _pickUpSound, _putDownSound;
    bool _hasStartedActivity = false;
};

}  // namespace Tovrik::Wrenfold
