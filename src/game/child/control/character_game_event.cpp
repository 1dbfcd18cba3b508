/*
 * Sets the model's parameters from SetParams, either at once or after the next change of scene.
 * InvokeInternal calls ApplyParams directly or leaves a listener that reaches it through
 * PostChangeScene.
 */
#include "game/child/control/character_game_event.h"

#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_manager.h"

namespace Tovrik::Wrenfold::Model {

bool CharacterGameEvent::InvokeInternal() {
    if (WaitForSceneChange) {
        // A new token replaces the one from an earlier call, so a repeated invocation does not
        // leave two listeners.
        _waiting = std::make_shared<int>();
        Vantor::GameEventService::AddListener(
            "Utility/PostChangeScene", Vantor::GameEventService::Listener(_waiting, [this] { PostChangeScene(); }));
        // Success here means only that the listener is set; the parameters are not yet looked at.
        return true;
    }
    if (!ApplyParams()) return false;
    using enum CharacterGameEventType;
    // By now the parameters are set, even for a type that is refused below.
    if (EventType == General || EventType == Motion || EventType == Emotion || EventType == MotionAndEmotion)
        return true;
    return Vantor::Refuse("CharacterGameEvent", "No implementation for invocation of character event '{}'",
                          Engine::NameOf(EventType));
}

void CharacterGameEvent::PostChangeScene() {
    // Letting go of the token first makes this happen once for each invocation.
    _waiting.reset();
    if (ApplyParams()) PuppetManager::FindModel()->Update();
}

bool CharacterGameEvent::ApplyParams() const {
    if (!PuppetManager::FindProxy() || !SetParams) return Vantor::Refuse("Live2D", "Can't get manager... or params...");
    PuppetAppModel* model = PuppetManager::FindModel();
    if (!model)
        return Vantor::Refuse("Live2D", "Live2D model could not be found. Could not invoke Live2D event: '{}'", Name());
    for (const auto& [parameter, value] : *SetParams) model->UpdateNamedParam(parameter, value);
    return true;
}

}  // namespace Tovrik::Wrenfold::Model
