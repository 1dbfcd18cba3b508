#include "game/commands/listening_handlers.h"

#include "framework/events/game_events/game_event_service.h"
#include "framework/util/text/string_extensions.h"

namespace Tovrik::Wrenfold {

void GoalFailedHandler::GoalFailed(const std::string& goalName) {
    if (Vantor::StringExtensions::EqualsInvariant(goalName, _goalName)) Run();
}

void Model::ObserableEventFiredHandler::OnGameLoaded() {
    Vantor::GameEventService::AddListener(_eventName, Vantor::GameEventService::Listener(this, [this] { Run(); }));
    AbstractHandler::OnGameLoaded();
}

}  // namespace Tovrik::Wrenfold
