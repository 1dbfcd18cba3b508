#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"

namespace Engine {

/// Runs typed commands: `RunState<Console>()`. What they do is registered by the game.
class Console {
  public:
    /// Gets the text behind the command's name, and gives the reply.
    using Handler = Callback<std::string(const std::string&)>;

    /// What is offered for a command's first argument: a list, or where to ask for one when somebody types.
    class Options {
      public:
        using Names = std::vector<std::string>;

        Options(Names names = {}) : _names(std::move(names)) {}
        Options(const Names& (*ask)()) : _ask(ask) {}

        const Names& Get() const { return _ask ? _ask() : _names; }

      private:
        Names _names;
        const Names& (*_ask)() = nullptr;
    };

    Console();

    /// False when the name is empty or taken: the first registration stays, as long as its owner does. Upper and lower
    /// case are one.
    bool Add(std::string_view name, std::string description, Handler handler, std::string help = {},
             Options options = Options::Names());
    /// Also from within the command itself.
    void Remove(std::string_view name);

    /// "goto Kitchen" calls the handler of "goto" with "Kitchen". Gives the reply.
    std::string Run(std::string_view line);
    /// The same, and false when there is no such command or it failed.
    bool Run(std::string_view line, std::string& reply);
    /// The options for the first argument of the command that is being typed, best first.
    std::vector<std::string> Complete(std::string_view line) const;
    /// The commands whose names have these letters in order, best first.
    std::vector<std::string> CompleteName(std::string_view typed) const;

  private:
    struct Command {
        std::string Name, Description, Help;
        Handler Handle;
        Options Offered;
    };

    const Command* Find(std::string_view name) const;
    std::string Help(const std::string& name) const;
    std::string Unknown(const std::string& name) const;

    std::vector<Command> _commands;
};

}  // namespace Engine
