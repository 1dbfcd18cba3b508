#include "game/world/items/spawning/spawned_activities.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "game/world/items/displays/item_intake.h"
#include "game/world/items/spawning/spawnable_placement.h"

using Vantor::Log;

void ActivityPickUp::UpdatePickUp(ItemDisplay::Item gameItem) {
    _pickUpItem = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::PickUpItem>(gameItem);
    if (!_pickUpItem)
        return Log::Error("ActivityPickUp", "PickUp item " + (gameItem ? gameItem->Name() : "") + " is not set up");
    if (const auto image = GameObject()->GetComponentInChildren<Engine::Image>())
        image->Sprite(Engine::LoadResource<Engine::Sprite>(_pickUpItem->GetResource()));
}

void ActivityPickUp::FinalizePickup() {
    if (const auto item = std::exchange(_pickUpItem, nullptr)) item->PickedUp(_inventoryName);
    RemovePickUp();
}

void ActivityPickUp::RemovePickUp() {
    if (const auto parent = Transform()->Parent()) Engine::Destroy(parent->GameObject());
}

void ActivityPickUp::PlayCraftSound() { Tovrik::Wrenfold::ItemIntake::PlaySound(_pickUpSound); }

std::shared_ptr<Tovrik::Wrenfold::Model::CraftingItem> DespawnActivityContainer::Craft() const {
    return std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::CraftingItem>(_itemDisplay->GameItem());
}

void DespawnActivityContainer::DespawnFinished() {
    // Its last step has left it as new.
    const auto craft = Craft();
    if (craft && craft->GetCurrentStep() > 0) _itemDisplay->UpdateDisplay();
    else Despawn();
}

void DespawnActivityContainer::Despawn() {
    if (_itemDisplay) {
        if (const auto craft = Craft()) craft->SetProgress(0);
        else Log::Info(Log::LogVerbosity::INFO, "GAME", "crafting item was null", this);
    }
    const auto placement = GameObject()->GetComponentInParent<Tovrik::Wrenfold::SpawnablePlacement>();
    if (!placement) return Log::Error("Could not find spawnable placement in parents", this);
    placement->Despawn();
}
