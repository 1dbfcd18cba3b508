/*
 * Switches, recycles and destroys scene objects, singly or as a list. The two helpers add the same
 * five actions under different keys, and Apply carries out one action on one object.
 * GameObjectCommand offers them for a single object, for a configured list and for its own
 * children.
 */
#include "framework/commands/tables/game_object_command.h"

#include "framework/core/pools/game_object_pool.h"
#include "framework/util/objects/game_object_extensions.h"

namespace Vantor::Commands {
namespace {

// The group is the first part of each key: "Children" gives "Children/Enable" and so on.
void AddListCommands(CommandTable& table, const std::string& group, const Events::GameObjects& targets) {
    table.Add<EnableGameObjectsCommand>(group + "/Enable", targets);
    table.Add<DisableGameObjectsCommand>(group + "/Disable", targets);
    table.Add<ToggleGameObjectsCommand>(group + "/Toggle", targets);
    table.Add<PoolGameObjectsCommand>(group + "/Pool", targets);
    table.Add<DestroyGameObjectsCommand>(group + "/Destroy", targets);
}

}  // namespace

void Apply(ObjectAction action, const Engine::Ref<Engine::SceneObject>& target) {
    // The target must not be null, since it is dereferenced before the action is looked at, even
    // for Pool and Destroy.
    Engine::SceneObject& object = *target;
    switch (action) {
        case ObjectAction::Enable:
            return object.Active(true);
        case ObjectAction::Disable:
            return object.Active(false);
        case ObjectAction::Toggle:
            return object.Active(!object.Active());
        case ObjectAction::Pool:
            return GameObjectPool::Recycle(target);
        case ObjectAction::Destroy:
            return Engine::Destroy(target);
    }
}

void AddGameObjectCommands(CommandTable& table, const Engine::Ref<Engine::SceneObject>& target) {
    table.Add<EnableGameObjectCommand>("GameObject/Enable", target);
    table.Add<DisableGameObjectCommand>("GameObject/Disable", target);
    table.Add<ToggleGameObjectCommand>("GameObject/Toggle", target);
    table.Add<PoolGameObjectCommand>("GameObject/Pool", target);
    table.Add<DestroyGameObjectCommand>("GameObject/Destroy", target);
}

CommandTable GameObjectCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    // Has to come before the "Children" commands, which are given this list. It holds the children
    // present when the table is built.
    _children = GameObjectExtensions::GetChildren(GameObject());
    AddGameObjectCommands(table, NamedOrOwn(_gameObject));
    AddListCommands(table, "GameObjects", _gameObjects);
    AddListCommands(table, "Children", _children);
    return table;
}

void GameObjectCommand::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    // An object named in the settings takes the place of the one that triggered the run.
    AbstractCommandHandler::Run(_gameObject.Id() ? _gameObject : triggeredBy);
}

}  // namespace Vantor::Commands
