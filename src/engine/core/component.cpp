/*
 * Keeps a component's on state in line with its own enabled flag and its object's activity, and
 * passes tasks and delayed calls on to the current application. Changes go through one update
 * step, which calls back only on a real transition.
 */
#include "engine/core/component.h"

#include "engine/core/application.h"
#include "engine/core/scene_object.h"

namespace Engine {

Component::~Component() = default;

Ref<SceneObject> Component::GameObject() const { return _gameObject; }

Ref<Engine::Transform> Component::Transform() const {
    return _gameObject ? _gameObject->Transform() : Ref<Engine::Transform>();
}

Ref<Engine::RectTransform> Component::RectTransform() const {
    return _gameObject ? _gameObject->RectTransform() : Ref<Engine::RectTransform>();
}

const std::string& Component::Name() const {
    // The result is a reference, so a component without an object needs an empty string that
    // outlives the call.
    static const std::string gone;
    return _gameObject ? _gameObject->Name() : gone;
}

void Component::Enabled(bool enabled) {
    if (Has(IsEnabled) == enabled) return;
    Set(IsEnabled, enabled);
    UpdateOn();
}

void Component::UpdateOn() {
    // Before creation only the flag changes, and the object is not touched.
    if (Has(IsDestroyed) || !Has(IsCreated)) return;
    bool on = Has(IsEnabled) && _gameObject->_activeInHierarchy;
    if (on == Has(IsOn)) return;
    // Stored before the callbacks, so one that switches the component again compares against the
    // new state.
    Set(IsOn, on);
    PictureChanged();
    if (!on) {
        LeaveModules();
        Guard(this, "EngineDisabled", [&] { EngineDisabled(); });
        return;
    }
    // The queued flag keeps a component that is switched off and on again from being listed twice.
    if (_callbacks && !Has(IsStarted) && !Has(IsQueued)) {
        Set(IsQueued, true);
        Application::Current().World.AwaitFirstFrame(*this);
    }
    JoinModules();
    Guard(this, "EngineEnabled", [&] { EngineEnabled(); });
}

TaskHandle Component::StartTask(Task task) {
    // Only the object's activity counts: a disabled component on an active object may still start
    // tasks.
    if (!_gameObject || Has(IsDestroyed) || !_gameObject->ActiveInHierarchy()) {
        LogWarning("A task cannot start on an inactive object", this);
        return {};
    }
    return Application::Current().Tasks.Start(*this, std::move(task));
}

void Component::StopAllTasks() { Application::Current().Tasks.StopAll(*this); }

void Component::CallAfter(double seconds, Callback<void()> callback) {
    Application::Current().World.CallAfter(*this, seconds, std::move(callback));
}

void Component::CancelDelayedCalls() { Application::Current().World.CancelCalls(*this); }

}  // namespace Engine
