#include "game/world/items/spawning/spawnable_placement.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scenes/template.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/items/spawning/spawn_service.h"
#include "game/world/items/spawning/spawned_activities.h"

namespace Tovrik::Wrenfold {

void SpawnablePlacement::Name(std::string) {
    throw std::logic_error("Cant rename SpawnablePlacement name through code");
}

std::string SpawnablePlacement::Navigation() const {
    const auto container = GameObject()->GetComponentInParent<SpawnItemContainer>();
    return container ? container->Navigation() : std::string();
}

bool SpawnablePlacement::HasSpawnedGameItem(std::string_view itemName) const {
    return HasSpawnedItem() && _spawnedGameItem->Name() == itemName;
}

bool SpawnablePlacement::CanSpawnItem(Model::ItemType type, const Model::GameItem* item) const {
    if (HasSpawnedItem()) return false;
    const bool isListed = std::ranges::count(spawnableTypes, type) > 0;
    if (type == Model::ItemType::PickUpItem && item && isListed && !_spawnablePickUpItems.empty())
        return std::ranges::count(_spawnablePickUpItems, item->Name()) > 0;
    return isListed != invertSpawnableTypes;
}

void SpawnablePlacement::SpawnItemAndFixReferences(const std::string& prefabPath,
                                                   const std::shared_ptr<Model::GameItem>& item) {
    _spawnedGameItem = item;
    navigation = Navigation();
    _spawnedObject = Engine::Instantiate(Engine::LoadTemplate(prefabPath), Transform());
    if (!_spawnedObject)
        return Vantor::Log::Error(
            "SPAWN", "Unable to spawn " + item->Name() + " from the template " + prefabPath + " at " + _name, this);
    if (_activeChecker) _activeChecker->Active(true);
    if (_clickButtonEvent) _clickButtonEvent->AddButton(_spawnedObject->GetComponentInChildren<Engine::Button>());
    if (_spawnedItemGlowSelector) _spawnedItemGlowSelector->ShowGlowItem(item->Name());
    if (const auto display = _spawnedObject->GetComponentInChildren<ItemDisplay>(Engine::Search::WithInactive))
        display->GameItem(item);
    if (item->ItemType() != Model::ItemType::PickUpItem) return;
    if (const auto pickUp = _spawnedObject->GetComponentInChildren<ActivityPickUp>()) pickUp->UpdatePickUp(item);
}

void SpawnablePlacement::Despawn() {
    while (Transform()->ChildCount() > 0) Engine::Destroy(Transform()->Child(0)->GameObject());
    _spawnedObject = nullptr;
    _spawnedGameItem = nullptr;
    if (_activeChecker) _activeChecker->Active(false);
}

void SpawnablePlacement::EngineFrame() {
    // Not before: what waits there for the game to be loaded would miss it.
    if (_activeChecker && IsLoaded()) _activeChecker->Active(HasSpawnedItem());
}

void SpawnablePlacement::EngineDestroyed() {
    if (HasSpawnedItem() && SpawnService::HasInstance())
        SpawnService::Instance()->StoreSpawnablePlacementItem(_name, _spawnedGameItem->Name(), navigation);
}

void SpawnablePlacement::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register<SpawnablePlacement>(*this);
    Vantor::Game::RegisterByName<SpawnablePlacement>(*this);
}

void SpawnablePlacement::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    const auto item =
        WrenfoldRules::Get<Model::GameItem>(SpawnService::Instance()->GetReservedItemForSpawnablePlacement(_name));
    if (item && !HasSpawnedItem())
        SpawnItemAndFixReferences(SpawnGameItemUtility::GetPrefabPathFromItemType(item->ItemType()), item);
}

}  // namespace Tovrik::Wrenfold

SpawnItemContainer::Placements SpawnItemContainer::GetAllChildren() const {
    Placements placements =
        GameObject()->GetComponentsInChildren<Tovrik::Wrenfold::SpawnablePlacement>(Engine::Search::WithInactive);
    std::erase_if(placements, [](const auto& placement) { return !placement->GameObject()->Active(); });
    return placements;
}

SpawnItemContainer::Placements SpawnItemContainer::GetChildrenWithItemType(
    Tovrik::Wrenfold::Model::ItemType type, const Tovrik::Wrenfold::Model::GameItem* item) const {
    Placements placements = GetAllChildren();
    std::erase_if(placements, [&](const auto& placement) { return !placement->CanSpawnItem(type, item); });
    return placements;
}

void SpawnItemContainer::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register<SpawnItemContainer>(*this);
}
