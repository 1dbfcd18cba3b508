/*
 * Builds one table out of whichever settings are filled in, and carries out the actions on
 * components and gameplays that its commands stand for. Most groups of keys depend on their own
 * setting; the object keys are added without a check, for whatever NamedOrOwn returns.
 */
#include "framework/commands/tables/framework_command.h"

#include "framework/commands/goals/gameplay.h"
#include "framework/commands/tables/audio_command.h"
#include "framework/commands/tables/event_command.h"
#include "framework/commands/tables/game_object_command.h"
#include "framework/commands/tables/ui_command.h"

namespace Vantor::Commands {

void Apply(BehaviourAction action, const Engine::Ref<Engine::Component>& behaviour) {
    // Toggle reverses the present state. Otherwise the comparison itself is the new state: Enable
    // gives true, Disable gives false.
    behaviour->Enabled(action == BehaviourAction::Toggle ? !behaviour->Enabled() : action == BehaviourAction::Enable);
}

void Apply(GameplayAction action, const Engine::Ref<Gameplay>& gameplay) {
    // There is no default branch, so a compiler that checks switches can point out an action added
    // without a case.
    switch (action) {
        case GameplayAction::Run:
            return gameplay->Run();
        case GameplayAction::Cancel:
            return gameplay->Cancel();
        case GameplayAction::Pause:
            return gameplay->PauseCoroutine();
        case GameplayAction::Resume:
            return gameplay->ResumeCoroutine();
    }
}

CommandTable FrameworkCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    if (_action) {
        table.Add<RunGameplayCommand>("Action/Run", _action);
        table.Add<CancelGameplayCommand>("Action/Cancel", _action);
        table.Add<PauseGameplayCommand>("Action/Pause", _action);
        table.Add<ResumeGameplayCommand>("Action/Resume", _action);
    }
    if (_behaviour) {
        table.Add<EnableBehaviourCommand>("Behaviour/Enable", _behaviour);
        table.Add<DisableBehaviourCommand>("Behaviour/Disable", _behaviour);
        table.Add<ToggleBehaviourCommand>("Behaviour/Toggle", _behaviour);
    }
    AddGameObjectCommands(table, NamedOrOwn(_gameObject));
    // An empty `_behaviour` makes this handler the invoker. One that is set but is no
    // ManagedBehaviour gives null, and then the event keys are left out even though `_event` has a
    // name.
    if (auto invoker = InvokerOf(*this, _behaviour); invoker && !_event.empty()) {
        table.Add<RaiseEventCommand>("Event/FireEvent", _event, invoker);
        table.Add<RaiseDelayedEventCommand>("Event/FireDelayed", _event, invoker, _eventDelay);
    }
    if (_panel) {
        table.Add<EnableUICommand>("UI/Enable", _panel);
        table.Add<DisableUICommand>("UI/Disable", _panel);
        table.Add<ToggleUICommand>("UI/Toggle", _panel);
    }
    if (!_audioName.empty()) {
        // The flag asks for a restart if the sound is already playing, as
        // "Audio/PlayGlobalAndForceRestart" does in AudioCommand.
        table.Add<PlayAudioCommand>("Audio/Play", _audioName, true);
        table.Add<StopAudioCommand>("Audio/Stop", _audioName);
    }
    return table;
}

}  // namespace Vantor::Commands
