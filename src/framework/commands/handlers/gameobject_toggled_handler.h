#pragma once

#include "framework/commands/handlers/abstract_handler.h"

namespace Vantor::Commands {

/// Runs whenever it is switched on, and when a game is loaded; or else whenever it is switched off.
class GameobjectToggledHandler : public AbstractHandler {
  public:
    enum class Mode { RunOnEnable, RunOnDisable };

    void EngineEnabled() override { RunIn(Mode::RunOnEnable); }
    void EngineDisabled() override { RunIn(Mode::RunOnDisable); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_mode", &GameobjectToggledHandler::_mode);
    }

  protected:
    void OnGameLoaded() override {
        AbstractHandler::OnGameLoaded();
        RunIn(Mode::RunOnEnable);
    }

  private:
    void RunIn(Mode mode) {
        if (_mode == mode) Run();
    }

    Mode _mode = Mode::RunOnEnable;
};

}  // namespace Vantor::Commands
