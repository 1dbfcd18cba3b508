#pragma once

#include <memory>
#include <string>

#include "framework/commands/abstract_command_handler.h"

namespace Tovrik::Wrenfold {
namespace Model {
class GameItem;
}

/// Adds an item to an inventory, or takes one out.
class GameItemCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    /// For all later runs; a slot's "OnItemUpdated" can be wired to it.
    void UpdateGameItem(std::shared_ptr<Model::GameItem> item);

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_gameItem", &GameItemCommand::_gameItem)
            .Field("_inventory", &GameItemCommand::_inventory)
            .Operation("UpdateGameItem", &GameItemCommand::UpdateGameItem);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _gameItem, _inventory;
};

}  // namespace Tovrik::Wrenfold
