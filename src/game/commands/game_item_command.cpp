#include "game/commands/game_item_command.h"

#include "game/world/items/game_item_commands.h"
#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold {

Vantor::Commands::CommandTable GameItemCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<Model::AddGameItem>("GameItem/Add", GameObject(), _gameItem, _inventory);
    table.Add<Model::RemoveGameItem>("GameItem/Remove", GameObject(), _gameItem, _inventory);
    return table;
}

void GameItemCommand::UpdateGameItem(std::shared_ptr<Model::GameItem> item) {
    _gameItem = item ? item->Name() : "";
    for (auto* command : CommandList().All<Model::AbstractGameItemCommand>()) command->UpdateGameItem(_gameItem);
}

}  // namespace Tovrik::Wrenfold
