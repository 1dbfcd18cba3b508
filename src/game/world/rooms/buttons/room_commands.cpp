#include "game/world/rooms/buttons/room_commands.h"

#include "framework/commands/properties/property_commands.h"
#include "game/commands/navigation_commands.h"
#include "game/commands/rule_commands.h"

using Vantor::Commands::CommandTable;

CommandTable Tovrik::Wrenfold::NavigationCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<Model::LockNavigationCommand>("Lock", GameObject(), navigation);
    table.Add<Model::UnlockNavigationCommand>("Unlock", GameObject(), navigation);
    return table;
}

CommandTable UIToggleableCommandHandler::CreateCommandList() {
    CommandTable table = AbstractToggleableCommandHandler::CreateCommandList();
    table.Add<Tovrik::Wrenfold::Model::EnableNavigationCommand>("UI/EnableNavigationButtons");
    table.Add<Tovrik::Wrenfold::Model::DisableNavigationCommand>("UI/DisableNavigationCommand");
    return table;
}

CommandTable GamePropertyCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    if (!_propertyName.empty())
        table.Add<Vantor::Commands::SetBoolPropertyCommand>("SetBoolProperty", _propertyName, _boolValue);
    return table;
}

CommandTable PromptCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<Tovrik::Wrenfold::Model::RunPromptCommand>("Run prompt", GameObject(), _promptToRun);
    return table;
}
