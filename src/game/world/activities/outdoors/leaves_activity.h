#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/controls/button.h"
#include "framework/commands/abstract_command_handler.h"

/// A heap of leaves, which a tap throws into the air.
class LeavesActivity : public Engine::Component {
  public:
    void StartActivity();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_particlesCommand", &LeavesActivity::_particlesCommand)
            .Field("_happyPuppetCommand", &LeavesActivity::_happyPuppetCommand)
            .Field("_startActivityButton", &LeavesActivity::_startActivityButton)
            .Field("leavesButtonAnim", &LeavesActivity::leavesButtonAnim)
            .Operation("StartActivity", &LeavesActivity::StartActivity);
    }

  private:
    Engine::Task ThrowLeaves();

    Engine::Ref<Vantor::Commands::AbstractCommandHandler> _particlesCommand, _happyPuppetCommand;
    Engine::Ref<Engine::Button> _startActivityButton;
    /// Has the trigger "ShakeLeaves".
    Engine::Ref<Engine::Animator> leavesButtonAnim;
};
