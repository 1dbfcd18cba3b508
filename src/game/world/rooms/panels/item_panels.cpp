/*
 * Puts an item's picture into an image and releases it again. The plain panel loads it when the
 * game is loaded or the item changes. The conditional one first waits for the services, then
 * listens to its inventory and its global properties, and holds the picture only while it is
 * shown.
 */
#include "game/world/rooms/panels/item_panels.h"

#include <algorithm>

#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold {

void ItemPanel::Item(std::string itemName) {
    _item = std::move(itemName);
    LoadSprite();
}

void ItemPanel::LoadSprite() {
    const auto item = WrenfoldRules::Get<Model::GameItem>(_item);
    if (!item || !_image) return;
    // The old sprite is found through the image, so it is marked before the new one takes its
    // place. Without a rule or an image this is not reached, and the old picture stays.
    UnloadSprite();
    SimpleResourceHandler::LoadSpriteForImage(_image, item->GetResource());
}

void ItemPanel::UnloadSprite() {
    if (_image) SimpleResourceHandler::MarkSpriteForImageToUnload(_image);
}

void ItemPanel::OnGameLoaded() {
    AbstractNamedPanel::OnGameLoaded();
    LoadSprite();
}

std::shared_ptr<Model::GameInventory> ConditionalItemPanel::Inventory() const {
    return WrenfoldRules::Get<Model::GameInventory>(_inventoryName);
}

Engine::Task ConditionalItemPanel::SetUp() {
    const Engine::Ref<ConditionalItemPanel> self = this;
    // A save fills the inventories without telling anybody.
    while (self && !Vantor::ServiceManager::Instance()->FinishedPulse()) co_await Engine::NextFrame();
    if (!self) co_return;
    if (!Inventory()) {
        Vantor::Log::Error("Panel", "Inventory " + _inventoryName + " is invalid for ConditionalItemPanel " + Name(),
                           GameObject());
        co_return;
    }
    // Evaluate uses the inventory without a check, so it is registered only after the inventory
    // was found.
    Inventory()->Register({this, &ConditionalItemPanel::Evaluate});
    for (const std::string& name : _conditionBools)
        Vantor::GlobalProperties::Register(name, {this, &ConditionalItemPanel::Evaluate});
    Evaluate();
}

// An empty list counts as all true, so the item alone decides. With one value true and one false,
// allHold is false, and the panel shows only if _invertConditions is set.
void ConditionalItemPanel::Evaluate() {
    const bool allHold = std::ranges::all_of(
        _conditionBools, [](const std::string& name) { return Vantor::GlobalProperties::Get<bool>(name); });
    const bool isShown = Inventory()->HaveItem(Item()) && allHold != _invertConditions;
    SetEnabled(isShown);
    isShown ? LoadSprite() : UnloadSprite();
}

}  // namespace Tovrik::Wrenfold
