#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/managed_behaviour.h"
#include "game/world/items/rules/game_item.h"
#include "port/gamepad/click_button_event.h"
#include "port/gamepad/spawned_item_glow_selector.h"

namespace Tovrik::Wrenfold {

/// A spot in a room where one item can lie. When its room is unloaded the item waits for it to come back.
class SpawnablePlacement : public Vantor::ManagedBehaviour, public virtual Vantor::Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    /// Throws: only the scene names a placement.
    void Name(std::string) override;
    /// The rule name of its room, as its container has it.
    std::string Navigation() const;

    bool HasSpawnedItem() const { return static_cast<bool>(_spawnedObject); }
    bool HasSpawnedGameItem(std::string_view itemName) const;
    /// It is empty, and takes that kind. The item may be none.
    bool CanSpawnItem(Model::ItemType type, const Model::GameItem* item) const;
    /// Places the template, and tells it which item it stands for.
    void SpawnItemAndFixReferences(const std::string& prefabPath, const std::shared_ptr<Model::GameItem>& item);
    void Despawn();

    /// What the player takes is gone without `Despawn`.
    void EngineFrame() override;
    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_name", &SpawnablePlacement::_name)
            .Field("spawnableTypes", &SpawnablePlacement::spawnableTypes)
            .Field("invertSpawnableTypes", &SpawnablePlacement::invertSpawnableTypes)
            .Field("_spawnablePickUpItems", &SpawnablePlacement::_spawnablePickUpItems)
            .Field("_spawnedItemGlowSelector", &SpawnablePlacement::_spawnedItemGlowSelector)
            .Field("_clickButtonEvent", &SpawnablePlacement::_clickButtonEvent)
            .Field("_activeChecker", &SpawnablePlacement::_activeChecker)
            .Operation("Despawn", &SpawnablePlacement::Despawn);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    std::string _name;
    std::vector<Model::ItemType> spawnableTypes;
    /// It takes all kinds but those.
    bool invertSpawnableTypes = false;
    /// The only forage that it takes; empty for all.
    std::vector<std::string> _spawnablePickUpItems;
    Engine::Ref<SpawnedItemGlowSelector> _spawnedItemGlowSelector;
    Engine::Ref<ClickButtonEvent> _clickButtonEvent;
    /// Active while it holds an item.
    Engine::Ref<Engine::SceneObject> _activeChecker;

    Engine::Ref<Engine::SceneObject> _spawnedObject;
    std::shared_ptr<Model::GameItem> _spawnedGameItem;
    /// As it was at the spawn: a room that is being destroyed can no longer be asked.
    std::string navigation;
};

}  // namespace Tovrik::Wrenfold

/// Tells the placements below it which room they are in.
class SpawnItemContainer : public Vantor::ManagedBehaviour {
  public:
    using Placements = std::vector<Engine::Ref<Tovrik::Wrenfold::SpawnablePlacement>>;

    const std::string& Navigation() const { return _navigation; }
    /// Those whose own object is active.
    Placements GetAllChildren() const;
    /// Those of them that can take it now.
    Placements GetChildrenWithItemType(Tovrik::Wrenfold::Model::ItemType type,
                                       const Tovrik::Wrenfold::Model::GameItem* item) const;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_navigation", &SpawnItemContainer::_navigation);
    }

  protected:
    void OnRegister() override;

  private:
    std::string _navigation;
};
