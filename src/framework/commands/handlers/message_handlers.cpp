#include "framework/commands/handlers/message_handlers.h"

#include "framework/core/game.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

void EventFiredHandler::EventFired(const std::string& eventName) {
    if (!StringExtensions::EqualsInvariant(eventName, _eventName)) return;
    Run();
    OnEventFiredMessage(eventName);
}

void GoalCompletedHandler::GoalCompleted(const std::string& goalName) {
    if (!StringExtensions::EqualsInvariant(goalName, _goalName)) return;
    Run();
    OnGoalCompletedMessage(goalName);
}

void GoalCompletedHandler::GoalCompletedWithTarget(const std::string& goalName,
                                                   Engine::Ref<Engine::SceneObject> target) {
    if (!StringExtensions::EqualsInvariant(goalName, _goalName)) return;
    Run(target);
    OnGoalCompletedMessageWithTarget(goalName, target);
}

void GameLoadedHandler::OnRegister() {
    AbstractHandler::OnRegister();
    Game::Register(*this);
}

void GameLoadedHandler::OnGameLoaded() {
    AbstractHandler::OnGameLoaded();
    Run();
    OnMessageReceived();
}

}  // namespace Vantor
