#pragma once

#include "engine/core/application.h"
#include "framework/commands/abstract_command_handler.h"

namespace Tovrik::Wrenfold::Model {

struct ApplicationQuitCommand : Vantor::Commands::AbstractCommand {
    using AbstractCommand::AbstractCommand;
    void RunInternal() override { Engine::Application::Current().Quit(); }
};

class QuitApp : public Vantor::Commands::AbstractCommandHandler {
  protected:
    CommandTable CreateCommandList() override {
        CommandTable table = AbstractCommandHandler::CreateCommandList();
        table.Add<ApplicationQuitCommand>("ApplicationQuit", GameObject());
        return table;
    }
};

}  // namespace Tovrik::Wrenfold::Model
