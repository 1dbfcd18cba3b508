#include "game/world/activities/home/clothes_activities.h"

#include "framework/core/refuse.h"
#include "game/world/items/displays/item_intake.h"

namespace ItemIntake = Tovrik::Wrenfold::ItemIntake;
using Tovrik::Wrenfold::Model::ClothingItem;

void ActivityChangeClothes::UpdateGameItem(ItemDisplay::Item item) {
    _clothingItem = ItemIntake::Take<ClothingItem>(item, "Inventory", "ClothinItem");
    if (_clothingItem) ItemIntake::ReplacePicture(DraggableImage, _clothingItem->GetResource());
}

void ActivityChangeClothes::StopActivity() {
    ShowDragging(false);
    ChangeClothes();
}

void ActivityChangeClothes::ChangeClothes() {
    if (!_clothingItem && _itemDisplayReference)
        _clothingItem = std::dynamic_pointer_cast<ClothingItem>(_itemDisplayReference->GameItem());
    // A copy: putting it on makes the wardrobe report the garment that comes off.
    const std::shared_ptr<ClothingItem> garment = _clothingItem;
    if (!garment) return Vantor::Log::Error("Inventory", "Unable to equip clothes, since variable is null");
    garment->Equip();
}

void ActivityChangeClothes::ShowDragging(bool isDragging) {
    StandardImage->Enabled(!isDragging);
    ItemIntake::ShowInHand(*DraggableImage, isDragging);
}

void ActivityClothes::UpdateGameItem(ItemDisplay::Item item) {
    _clothingItem = std::dynamic_pointer_cast<ClothingItem>(item);
    if (item && !_clothingItem)
        Vantor::Refuse("Inventory", "ActivityClothes received item {} to change into, but it's not ClothingItem",
                       item->Name());
}

void ActivityClothes::ChangeClothes() {
    const std::shared_ptr<ClothingItem> garment = _clothingItem;
    if (!garment) return Vantor::Log::Error("Can't change clothes since there is no active clothing item");
    garment->Equip();
}
