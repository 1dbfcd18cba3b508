/*
 * Writes a set message to the log at one of three levels, together with the object it comes from.
 * DebugCommand builds one command for each level out of the same message, and the key that is run
 * picks the level.
 */
#pragma once

#include <string>

#include "framework/commands/abstract_command_handler.h"
#include "framework/core/log.h"

namespace Vantor::Commands {

class AbstractLogCommand : public AbstractCommand {
  public:
    AbstractLogCommand(Engine::Ref<Engine::SceneObject> target, std::string message)
        : AbstractCommand(target), _message(std::move(message)) {}

  protected:
    // The command's own copy, made when it is built; a later change to the handler's message does
    // not reach it.
    std::string _message;
};

struct LogInfo : AbstractLogCommand {
    using AbstractLogCommand::AbstractLogCommand;
    void RunInternal() override { Log::Info(_message, gameObject); }
};
struct LogWarning : AbstractLogCommand {
    using AbstractLogCommand::AbstractLogCommand;
    void RunInternal() override { Log::Warn(_message, gameObject); }
};
struct LogError : AbstractLogCommand {
    using AbstractLogCommand::AbstractLogCommand;
    void RunInternal() override { Log::Error(_message, gameObject); }
};

/// Writes its message to the log: "Error" always, "Warning" where debug lines are let through, "Info" never.
class DebugCommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_message", &DebugCommand::_message);
    }

  protected:
    CommandTable CreateCommandList() override {
        CommandTable table = AbstractCommandHandler::CreateCommandList();
        // The three keys are added even when the message is empty, so running one of them then
        // logs an empty text.
        table.Add<LogInfo>("Info", GameObject(), _message);
        table.Add<LogWarning>("Warning", GameObject(), _message);
        table.Add<LogError>("Error", GameObject(), _message);
        return table;
    }

  private:
    std::string _message;
};

}  // namespace Vantor::Commands
