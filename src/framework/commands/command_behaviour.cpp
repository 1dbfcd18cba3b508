/*
 * Runs listed commands in order, handing the triggering object to those that can take it.
 */
#include "framework/commands/command_behaviour.h"

#include <stdexcept>

#include "engine/types/type_info.h"

namespace Vantor::Commands {

void CommandBehaviour::RunFor(const Engine::Ref<Engine::SceneObject>& context) {
    // Without a context even a trigger command runs plainly.
    auto* triggerable = context ? Type().Cast<ITriggerCommand>(this) : nullptr;
    if (triggerable) triggerable->Run(context);
    else Run();
}

// The size is read anew at each step, so entries that a command appends run in the same pass.
void RunAll(const CommandBehaviours& commands, const Engine::Ref<Engine::SceneObject>& context) {
    // By index: a command may change the list.
    for (std::size_t i = 0; i < commands.size(); ++i)
        if (CommandBehaviour* command = commands[i].Get())
            Engine::Guard(command, "a command", [&] { command->RunFor(context); });
}

void TriggerCommandBehaviour::Name(std::string) { throw std::logic_error("You can't set the Name at runtime"); }

}  // namespace Vantor::Commands
