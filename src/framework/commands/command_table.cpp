/*
 * Keeps keys and commands in two parallel lists, so that a key's position is also that of its
 * command.
 */
#include "framework/commands/command_table.h"

#include <algorithm>
#include <stdexcept>

namespace Vantor::Commands {

void CommandTable::Add(std::string_view key, AbstractCommand* owned) {
    // Takes ownership before the check, so that the throw for a duplicate key also frees the new
    // command.
    std::shared_ptr<AbstractCommand> command(owned);
    if (Find(key)) throw std::logic_error("A command table has the key '" + std::string(key) + "' twice");
    _keys.emplace_back(key);
    _commands.push_back(std::move(command));
}

AbstractCommand* CommandTable::Find(std::string_view key) const {
    auto found = std::ranges::find(_keys, key);
    return found != _keys.end() ? _commands[found - _keys.begin()].get() : nullptr;
}

}  // namespace Vantor::Commands
