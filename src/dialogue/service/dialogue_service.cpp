#include "dialogue/service/dialogue_service.h"

#include <algorithm>

#include "dialogue/service/script_dialogue_adapter.h"
#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/collections/game_rules.h"

namespace Vantor {

// Others may ask for the service before its object wakes; only then can the controller refer to it.
DialogueService::DialogueService() : _controller(std::make_unique<ScriptDialogueAdapter>()) {}

void DialogueService::OnAwake() {
    Service::OnAwake();
    _controller = std::make_unique<ScriptDialogueAdapter>(this);
    Engine::RunState<GameTextLocaliser>().Localise = [](const std::string& text, const std::string& key) {
        return Instance()->GetGameData(text, key);
    };
    Engine::RunState<RunningDialogueEvent>().Name = [] {
        const Engine::Ref<DialogueService> service = Instance();
        return service->_currentDialogue && service->IsDialogueRunning() ? service->_currentDialogue->Name() : "";
    };
}

void DialogueService::Run(const std::shared_ptr<IDialogueGameEvent>& dialogue) {
    if (!_dialogues.Contains(dialogue)) _dialogues.Enqueue(dialogue);
}

bool DialogueService::CanRunImmediately() const {
    return !IsDialogueRunning() &&
           std::ranges::all_of(_restrictions, [](const ValidRestriction& allows) { return !allows || allows(); });
}

void DialogueService::AddRestriction(const ValidRestriction& restriction) {
    std::erase_if(_restrictions, [&](const ValidRestriction& other) { return !other || other == restriction; });
    _restrictions.push_back(restriction);
}

void DialogueService::EngineFrame() {
    if (!Game::IsReady() || !IsLoaded()) return;
    if (_counter < DialogueInterval()) {
        _counter += Engine::Application::Current().Clock.DeltaTime();
        return;
    }
    if (_dialogues.IsEmpty() || !CanRunImmediately()) return;
    _currentDialogue = _dialogues.Dequeue();
    Log::Info(Log::LogVerbosity::INFO, "Events", "Running dialogue event: " + _currentDialogue->Name());
    _controller->Run(_currentDialogue);
}

void DialogueService::PreGameReset() {
    Service::PreGameReset();
    _dialogues.Clear();
    // The handler of a node's tag runs here.
    StopAllTasks();
    _controller->Stop();
    _controller->Release();
    _controller->DeregisterAll();
}

void DialogueService::EngineDestroyed() {
    _controller->Release();
    Service::EngineDestroyed();
}

}  // namespace Vantor
