#include "game/world/activities/home/activity_eat.h"

#include "framework/core/refuse.h"
#include "game/day/activities/restrictions.h"
#include "game/world/items/displays/inventory_carousels.h"
#include "game/world/items/displays/item_intake.h"

namespace Tovrik::Wrenfold {

void ActivityEat::UpdateGameItem(std::shared_ptr<Model::GameItem> item) {
    _foodItem = ItemIntake::Take<Model::FoodItem>(item, "Inventory", "FoodItem");
    if (!_foodItem) return;
    _pickUpSound = _foodItem->PickupSFX;
    _putDownSound = _foodItem->PutDownSFX;
    ShowPlate(_foodItem->IsConsumed);
    LoadPictures();
}

void ActivityEat::StartEatingActivity() {
    _hasStartedActivity = true;
    CanEatItem();
    ShowDragging(true);
}

void ActivityEat::FailEatingActivity() {
    if (std::exchange(_hasStartedActivity, false)) ShowDragging(false);
}

void ActivityEat::StopEatingActivity() {
    if (!std::exchange(_hasStartedActivity, false)) return;
    ShowDragging(false);
    EatItem();
}

void ActivityEat::CanEatItem() {
    if (!_foodItem) TryFindFoodItem();
    if (HasFoodOrReport() && (Restrictions::Child::Hungry() || _foodItem->CanEatWhenFull)) CanEatEvent();
}

void ActivityEat::EatItem() {
    if (!HasFoodOrReport()) return;
    // Eating changes the inventory, and with that the carousel may report another dish.
    const std::shared_ptr<Model::FoodItem> food = _foodItem;
    if (!food->IsConsumed) food->Consume();
    if (!_foodItem || !_foodItem->IsConsumed) return;
    ShowPlate(true);
    ItemIntake::ReplacePicture(RemainingImage, _foodItem->EmptyPlateResource);
}

void ActivityEat::PlayPickUpSound() { ItemIntake::PlaySound(_pickUpSound); }
void ActivityEat::PlayPutDownSound() { ItemIntake::PlaySound(_putDownSound); }

void ActivityEat::TryFindFoodItem() {
    if (!TryGetItemFromMiddleItemDisplay() && TryRefreshInventoryDisplay()) TryGetItemFromMiddleItemDisplay();
}

bool ActivityEat::TryGetItemFromMiddleItemDisplay() {
    if (const auto slot = StandardImage->GameObject()->GetComponent<ItemDisplay>())
        _foodItem = std::dynamic_pointer_cast<Model::FoodItem>(slot->GameItem());
    return _foodItem != nullptr;
}

bool ActivityEat::TryRefreshInventoryDisplay() {
    const auto carousel = StandardImage->GameObject()->GetComponentInParent<Inventory::ItemTripleInventoryDisplay>();
    if (!carousel) return false;
    carousel->ResetIndex();
    carousel->UpdateDisplay();
    return true;
}

void ActivityEat::ExternalOnEnable() {
    if (_foodItem) LoadPictures();
}

void ActivityEat::ExternalOnDisable() {
    RemainingImage->Enabled(false);
    ItemIntake::ShowInHand(*DraggableImage, false);
}

bool ActivityEat::HasFoodOrReport() const {
    return _foodItem || Vantor::Refuse("Activity", "Unable to eat as item is null");
}

void ActivityEat::ShowPlate(bool isEmpty) {
    DraggableImage->Enabled(!isEmpty);
    StandardImage->Enabled(!isEmpty);
    RemainingImage->Enabled(isEmpty);
    isEmpty ? OnEmptied() : OnServed();
}

void ActivityEat::ShowDragging(bool isDragging) {
    StandardImage->Enabled(!isDragging);
    RemainingImage->Enabled(isDragging);
    ItemIntake::ShowInHand(*DraggableImage, isDragging);
}

void ActivityEat::LoadPictures() {
    ItemIntake::ReplacePicture(RemainingImage, _foodItem->GetRemainingResource());
    ItemIntake::ReplacePicture(DraggableImage, _foodItem->DraggingResource);
}

}  // namespace Tovrik::Wrenfold
