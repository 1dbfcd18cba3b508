/*
 * Finds the entry that `_runCommand` names in a table built on first use, tells it who runs it,
 * runs it, and then calls the handler's own `RunInternal`. Both kinds of run get the entry through
 * `Prepare`; the plain one keeps the pointer for its later runs, the triggered one looks it up
 * each time. The table is built once and then kept, so the kept pointer stays good until the key
 * changes.
 */
#include "framework/commands/abstract_command_handler.h"

#include "engine/types/text.h"
#include "framework/core/log.h"

namespace Vantor::Commands {

CommandTable AbstractCommandHandler::CreateCommandList() {
    CommandTable table;
    table.Add<NullObjectCommand>(CommandAttribute::DefaultCommandName);
    return table;
}

const CommandTable& AbstractCommandHandler::CommandList() {
    if (!_commandList) _commandList = CreateCommandList();
    return *_commandList;
}

std::vector<std::string> AbstractCommandHandler::GetCommandListKeys() const {
    return _commandList ? _commandList->Keys() : std::vector<std::string>();
}

void AbstractCommandHandler::RunCommand(std::string key) {
    _runCommand = std::move(key);
    // The kept entry belongs to the old key; without this the plain `Run` would go on with it.
    _chosen = nullptr;
}

bool AbstractCommandHandler::IsCommandNullOrEmpty() const {
    // Case is ignored here but not by the table: "none" counts as empty, while the entry is found
    // only as "None".
    return _runCommand.empty() || Engine::EqualsIgnoringCase(_runCommand, CommandAttribute::DefaultCommandName);
}

bool AbstractCommandHandler::IsCommandValid(std::string_view commandName, bool reportErrors) {
    if (commandName.empty()) {
        Log::ErrorIf("Command", reportErrors, "No command was specified for the command handler '" + TypeName() + "'!",
                     this);
        return false;
    }
    if (CommandList().Find(commandName)) return true;
    if (reportErrors)
        Log::Error("Command",
                   fmt::format("Command did not exist '{}', the closest is '{}'", commandName,
                               Engine::ClosestName(commandName, Commands())),
                   this);
    return false;
}

AbstractCommand* AbstractCommandHandler::Prepare(std::string_view key) {
    if (!IsCommandValid(key, true)) return nullptr;
    // Not null, because the check above has built the table and found the key; `GetCommand` alone
    // does not build it.
    AbstractCommand* command = GetCommand(key);
    command->PreRun(this);
    return command;
}

void AbstractCommandHandler::Run() {
    // The kept entry skips the lookup but still needs `PreRun`, as its target may have changed or
    // gone since the last run.
    if (_chosen) [[likely]]
        _chosen->PreRun(this);
    else _chosen = Prepare(_runCommand);
    // After a failed lookup `_chosen` stays null, so the next run looks again and reports again.
    if (!_chosen) return;
    _chosen->Run();
    RunInternal();
}

void AbstractCommandHandler::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    AbstractCommand* command = Prepare(_runCommand);
    if (!command) return;
    InvokeCommand(*command, triggeredBy);
    RunInternal();
}

void AbstractCommandHandler::InvokeCommand(AbstractCommand& command, const Engine::Ref<Engine::SceneObject>& context) {
    // A command that is not triggerable runs plainly, and the context is dropped.
    auto* triggerable = dynamic_cast<AbstractTriggerableCommand*>(&command);
    if (!triggerable) return command.Run();
    Log::ErrorIf("Command", !context, "Invoking triggerable command without its context!", GameObject());
    triggerable->Run(context);
}

bool AbstractCommandHandler::HasPredefinedTarget() {
    if (!IsCommandValid(_runCommand, false)) return false;
    auto* triggerable = dynamic_cast<ITriggerCommand*>(Command());
    // An entry without the trigger role needs no object from outside, so it counts as having its
    // target.
    return !triggerable || triggerable->HasPredefinedTarget();
}

const std::string& AbstractCommandHandler::Name() const {
    const AbstractCommand* command = const_cast<AbstractCommandHandler*>(this)->CommandList().Find(_runCommand);
    if (auto* named = dynamic_cast<const Storage::INamed*>(command)) return named->Name();
    // The class name is a view, so it is copied into a member that the returned reference can
    // point to. A later call may overwrite that text.
    if (command) return _entryName = command->ClassName();
    Log::Error(_runCommand.empty()
                   ? "run command is null on handler!"
                   : "Run command '" + _runCommand + "' does not exist in the command list of the handler!",
               this);
    _entryName.clear();
    return _entryName;
}

void AbstractCommandHandler::OnGameLoaded() {
    TriggerCommandBehaviour::OnGameLoaded();
    // Catches only an empty key. One that the table lacks is reported when it is first run or
    // asked for its name.
    if (_runCommand.empty())
        Log::Error("Events", "Handler '" + GameObjectName() + "' did not specify a command to run!", GameObject());
}

}  // namespace Vantor::Commands
