/*
 * Declares two families of small commands, one that switches components and one that steers a
 * Gameplay, and a handler that offers them beside object, event, panel and sound commands. Each
 * command fixes its action as a template argument, and ActionCommand passes it to the matching
 * Apply with the stored component. A new action needs an enumerator, its handling in Apply, a
 * command type and a key in CreateCommandList.
 */
#pragma once

#include <string>

#include "framework/commands/abstract_command_handler.h"
#include "framework/commands/tables/action_command.h"

namespace Vantor {
class AbstractPanel;
class Gameplay;
}  // namespace Vantor

namespace Vantor::Commands {

enum class BehaviourAction { Enable, Disable, Toggle };

// Has to stay in the namespace of its enumeration: ActionCommand is defined before it and finds it
// through the type of the action.
void Apply(BehaviourAction action, const Engine::Ref<Engine::Component>& behaviour);

struct EnableBehaviourCommand : ActionCommand<BehaviourAction::Enable, Engine::Component> {
    using ActionCommand::ActionCommand;
};
struct DisableBehaviourCommand : ActionCommand<BehaviourAction::Disable, Engine::Component> {
    using ActionCommand::ActionCommand;
};
struct ToggleBehaviourCommand : ActionCommand<BehaviourAction::Toggle, Engine::Component> {
    using ActionCommand::ActionCommand;
};

enum class GameplayAction { Run, Cancel, Pause, Resume };

void Apply(GameplayAction action, const Engine::Ref<Gameplay>& gameplay);

struct RunGameplayCommand : ActionCommand<GameplayAction::Run, Gameplay> {
    using ActionCommand::ActionCommand;
};
struct CancelGameplayCommand : ActionCommand<GameplayAction::Cancel, Gameplay> {
    using ActionCommand::ActionCommand;
};
struct PauseGameplayCommand : ActionCommand<GameplayAction::Pause, Gameplay> {
    using ActionCommand::ActionCommand;
};
struct ResumeGameplayCommand : ActionCommand<GameplayAction::Resume, Gameplay> {
    using ActionCommand::ActionCommand;
};

/// The handler of all trades: it has the keys for those of its settings that the scene fills in.
class FrameworkCommand : public AbstractCommandHandler {
  public:
    // CreateCommandList adds event keys only while `_event` has text, so a table built after this
    // call goes without them.
    void ClearEvent() { _event.clear(); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_event", &FrameworkCommand::_event)
            .Field("_eventDelay", &FrameworkCommand::_eventDelay)
            .Field("_behaviour", &FrameworkCommand::_behaviour)
            .Field("_gameObject", &FrameworkCommand::_gameObject)
            .Field("_action", &FrameworkCommand::_action)
            .Field("_panel", &FrameworkCommand::_panel)
            .Field("_audioName", &FrameworkCommand::_audioName);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _event;
    // Matters to "Event/FireDelayed" alone.
    float _eventDelay = 0;
    /// Also the invoker of the event.
    Engine::Ref<Engine::Component> _behaviour;
    // May stay empty: its keys are added in any case, for what NamedOrOwn makes of it.
    Engine::Ref<Engine::SceneObject> _gameObject;
    Engine::Ref<Gameplay> _action;
    Engine::Ref<AbstractPanel> _panel;
    std::string _audioName;
};

}  // namespace Vantor::Commands
