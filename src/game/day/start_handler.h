#pragma once

#include "framework/commands/handlers/abstract_handler.h"
#include "framework/core/game.h"

namespace Vantor {

/// Runs its commands once, on its first frame.
class StartHandler : public AbstractHandler {
  public:
    /// Called after them.
    Engine::Callback<void()> OnMessageReceived;

  protected:
    void OnRegister() override {
        AbstractHandler::OnRegister();
        Game::Register(*this);
    }
    void OnStart() override {
        AbstractHandler::OnStart();
        Run();
        OnMessageReceived();
    }
};

}  // namespace Vantor
