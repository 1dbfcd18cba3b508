/*
 * Loads a scene beside those already open, then broadcasts SceneLoaded and fires the events named
 * in _onReady. CanInvoke turns away a missing scene name or a scene service that is not loaded.
 * After that, InvokeInternal reaches OnAddedSceneReady directly for a scene that is already there,
 * or later as the callback of the load.
 */
#include "framework/events/event_kinds/add_scene_event.h"

#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/messages/framework_messages.h"
#include "presentation/scenes/scene_service.h"

namespace Vantor {

void AddSceneEvent::OnInitialise() {
    GameEvent::OnInitialise();
    // CanInvoke refuses this placeholder just like an empty name, and its message then has
    // something to show.
    if (_sceneName.empty()) _sceneName = Undefined;
}

void AddSceneEvent::OnPostProcess() {
    GameEvent::OnPostProcess();
    CheckNames(_onReady, "ready event");
}

bool AddSceneEvent::CanInvoke() const {
    if (IsNullOrUndefined(_sceneName)) {
        // Who waits for the event asks in every frame.
        Log::ErrorOnce("Events", "AddSceneEvent.SceneName:" + Name(),
                       "AddSceneEvent '" + _sceneName + "' was not specified in GameEvent: '" + Name() + "'");
        return false;
    }
    Engine::Ref<SceneService> scenes = SceneService::Instance();
    if (scenes && scenes->IsLoaded()) return true;
    Log::Error("Events", "AddSceneEvent '" + Name() + "' could not load scene, because the service wasn't loaded yet.");
    return false;
}

// True means that the scene is there or that loading has begun, so a firing can count before the
// scene is ready. Whatever needs the scene belongs in _onReady.
bool AddSceneEvent::InvokeInternal() {
    if (SceneService::IsSceneLoaded(_sceneName)) {
        OnAddedSceneReady(_sceneName);
        return true;
    }
    // Not a task of the invoker: if that one went away meanwhile, the scene would count as loading for ever.
    GameEventService::Instance()->StartTask(
        SceneService::LoadScene(_sceneName, {this, &AddSceneEvent::OnAddedSceneReady}, Engine::LoadMode::Additive));
    return true;
}

void AddSceneEvent::OnAddedSceneReady(const std::string& sceneName) {
    Events::MessageManager::BroadcastStatic<Events::SceneLoaded>(sceneName);
    for (const std::string& name : Names(_onReady)) GameEventService::Fire(name, InvokingBehaviour());
}

}  // namespace Vantor
