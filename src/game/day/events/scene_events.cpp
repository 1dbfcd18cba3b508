/*
 * Scene events that differ in what they do around a scene name: one only broadcasts it, one
 * broadcasts once the added scene is ready, and one moves the clock's place.
 */
#include "game/day/events/scene_events.h"

#include "framework/core/refuse.h"
#include "game/day/changed_screen.h"
#include "game/day/time/game_time_service.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::Events::MessageManager;

void ChangeSceneEvent::OnInitialise() {
    ChangeSceneEventSimple::OnInitialise();
    // An empty name becomes the marker that CanInvoke refuses.
    if (_sceneName.empty()) _sceneName = Undefined;
}

bool ChangeSceneEvent::CanInvoke() const {
    return !IsNullOrUndefined(_sceneName) ||
           Vantor::Refuse("Events", "ChangeSceneEvent '{}' was not specified in GameEvent: '{}'", _sceneName, Name());
}

bool ChangeSceneEvent::InvokeInternal() {
    MessageManager::BroadcastStatic<Messages::ChangedScreen>(_sceneName);
    return true;
}

void SwitchSceneEvent::OnAddedSceneReady(const std::string& sceneName) {
    AddSceneEvent::OnAddedSceneReady(sceneName);
    MessageManager::BroadcastStatic<Messages::ChangedScreen>(sceneName);
}

}  // namespace Tovrik::Wrenfold::Model

void Vantor::Events::ScreenEvent::OnAddedSceneReady(const std::string& sceneName) {
    // The place changes first, so the base class's handling already runs with the new one.
    GameTimeService::Instance()->UpdateArea(sceneName);
    AddSceneEvent::OnAddedSceneReady(sceneName);
}
