#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/commands/abstract_command.h"

namespace Vantor::Commands {

/// Commands by their exact keys, in the order in which they were added.
class CommandTable {
  public:
    /// Makes the command from the arguments: `table.Add<StopAudioCommand>("Audio/Stop", _audioName)`.
    template <class TCommand, class... Arguments>
    void Add(std::string_view key, Arguments&&... arguments) {
        Add(key, new TCommand(std::forward<Arguments>(arguments)...));
    }

    /// None without that key.
    AbstractCommand* Find(std::string_view key) const;
    const std::vector<std::string>& Keys() const { return _keys; }
    /// The commands that are a T.
    template <class T>
    std::vector<T*> All() const {
        std::vector<T*> found;
        for (const auto& command : _commands)
            if (auto* fitting = dynamic_cast<T*>(command.get())) found.push_back(fitting);
        return found;
    }

  private:
    void Add(std::string_view key, AbstractCommand* owned);

    std::vector<std::string> _keys;
    std::vector<std::shared_ptr<AbstractCommand>> _commands;
};

}  // namespace Vantor::Commands
