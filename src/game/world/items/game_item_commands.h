#pragma once

#include <string>

#include "framework/commands/abstract_command.h"

namespace Tovrik::Wrenfold::Model {

/// Does something with one item in one inventory, and nothing where there is no such inventory.
class AbstractGameItemCommand : public Vantor::Commands::AbstractCommand {
  public:
    AbstractGameItemCommand(Engine::Ref<Engine::SceneObject> target, std::string gameItem, std::string inventory)
        : AbstractCommand(target), _gameItem(std::move(gameItem)), _inventory(std::move(inventory)) {}

    virtual void UpdateInventory(std::string inventory) { _inventory = std::move(inventory); }
    virtual void UpdateGameItem(std::string gameItem) { _gameItem = std::move(gameItem); }

  protected:
    std::string _gameItem, _inventory;
};

class AddGameItem : public AbstractGameItemCommand {
  public:
    using AbstractGameItemCommand::AbstractGameItemCommand;

  protected:
    void RunInternal() override;
};

class RemoveGameItem : public AbstractGameItemCommand {
  public:
    using AbstractGameItemCommand::AbstractGameItemCommand;

  protected:
    void RunInternal() override;
};

}  // namespace Tovrik::Wrenfold::Model
