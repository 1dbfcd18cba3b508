#pragma once

#include <memory>
#include <vector>

#include "framework/commands/abstract_command_handler.h"

namespace Vantor::Commands {

/// What can be done to a scene object.
enum class ObjectAction { Enable, Disable, Toggle, Pool, Destroy };

void Apply(ObjectAction action, const Engine::Ref<Engine::SceneObject>& object);

/// Does that to its target.
template <ObjectAction Action, class TCommand = AbstractCommand>
class ObjectCommand : public TCommand {
  public:
    using TCommand::TCommand;

  private:
    void RunInternal() override { Apply(Action, this->gameObject); }
};

// Only the first two take a triggering object.
struct EnableGameObjectCommand : ObjectCommand<ObjectAction::Enable, AbstractTriggerableCommand> {
    using ObjectCommand::ObjectCommand;
};
struct DisableGameObjectCommand : ObjectCommand<ObjectAction::Disable, AbstractTriggerableCommand> {
    using ObjectCommand::ObjectCommand;
};
struct ToggleGameObjectCommand : ObjectCommand<ObjectAction::Toggle> {
    using ObjectCommand::ObjectCommand;
};
struct PoolGameObjectCommand : ObjectCommand<ObjectAction::Pool> {
    using ObjectCommand::ObjectCommand;
};
struct DestroyGameObjectCommand : ObjectCommand<ObjectAction::Destroy> {
    using ObjectCommand::ObjectCommand;
};

/// Does it to each of a list, which belongs to the handler; it fails at the first that is missing.
template <ObjectAction Action>
class ObjectsCommand : public AbstractCommand {
  public:
    explicit ObjectsCommand(const Events::GameObjects& targets) : _targets(targets) {}

  private:
    void RunInternal() override {
        for (std::size_t i = 0; i < _targets.size(); ++i) Apply(Action, _targets[i]);
    }
    const Events::GameObjects& _targets;
};

struct EnableGameObjectsCommand : ObjectsCommand<ObjectAction::Enable> {
    using ObjectsCommand::ObjectsCommand;
};
struct DisableGameObjectsCommand : ObjectsCommand<ObjectAction::Disable> {
    using ObjectsCommand::ObjectsCommand;
};
struct ToggleGameObjectsCommand : ObjectsCommand<ObjectAction::Toggle> {
    using ObjectsCommand::ObjectsCommand;
};
struct PoolGameObjectsCommand : ObjectsCommand<ObjectAction::Pool> {
    using ObjectsCommand::ObjectsCommand;
};
struct DestroyGameObjectsCommand : ObjectsCommand<ObjectAction::Destroy> {
    using ObjectsCommand::ObjectsCommand;
};

/// The five keys "GameObject/…", which several tables have.
void AddGameObjectCommands(CommandTable& table, const Engine::Ref<Engine::SceneObject>& target);

/// Switches, recycles or destroys one object (its own, unless `_gameObject` names one), a list, or its children.
class GameObjectCommand : public AbstractCommandHandler {
  public:
    using AbstractCommandHandler::Run;
    /// `_gameObject` goes before the triggering object.
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameObject", &GameObjectCommand::_gameObject)
            .Field("_gameObjects", &GameObjectCommand::_gameObjects);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::SceneObject> _gameObject;
    Events::GameObjects _gameObjects;
    /// As they were when the table was built.
    Events::GameObjects _children;
};

}  // namespace Vantor::Commands
