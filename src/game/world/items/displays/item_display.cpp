/*
 * Loads an item's sprite into the object's image and tells the listeners; without an item it hides
 * the image and calls OnItemRemoved instead.
 */
#include "game/world/items/displays/item_display.h"

#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"

ItemDisplay::Item ItemDisplay::GameItem() {
    if (!_gameItem || _gameItem->Name() != _itemName)
        _gameItem = Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>(_itemName);
    return _gameItem;
}

void ItemDisplay::GameItem(Item item) {
    // Null leaves the name as it was, so UpdateDisplay then looks up the item of that name and can
    // show it again.
    if (item) _itemName = item->Name();
    _gameItem = std::move(item);
    UpdateDisplay();
}

void ItemDisplay::UpdateDisplay(bool /*unloadPrevious*/) {
    const Item item = GameItem();
    if (!item) return Disable();
    UnloadImage();
    SimpleResourceHandler::LoadSpriteForImage(Image(), item->GetResource());
    Enable();
    OnItemUpdated(item);
}

void ItemDisplay::Disable() {
    Image()->Enabled(false);
    OnItemRemoved();
}

void ItemDisplay::UnloadImage() { SimpleResourceHandler::MarkSpriteForImageToUnload(Image()); }
