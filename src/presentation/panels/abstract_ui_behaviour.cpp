/*
 * Runs the showing and hiding of one element as a small state machine. A request first passes the
 * subclass's check, then stops what the element is running, lets the subclass prepare, and either
 * plays a timed fade or ends at once. The state goes back to Inactive when the fade calls back or
 * when the transition is cancelled.
 */
#include "presentation/panels/abstract_ui_behaviour.h"

#include "engine/ui/canvas_group.h"
#include "framework/core/log.h"
#include "presentation/panels/abstract_ui_element.h"

namespace Vantor {

AbstractUIBehaviour::AbstractUIBehaviour(Engine::Ref<AbstractUIElement> element,
                                         Engine::Ref<Engine::CanvasGroup> canvasGroup)
    : _element(element), _canvasGroup(canvasGroup), _wasBlockingRaycasts(canvasGroup && canvasGroup->BlocksPointer()) {
    if (!element)
        Log::Error("UI", "UI Behaviour must have a 'Owner' behaviour! Value passed to its constructor was null.");
    if (!canvasGroup) Log::Error("UI", "Canvas group was null.", element);
}

Engine::Ref<Engine::SceneObject> AbstractUIBehaviour::Owner() const { return _element->GameObject(); }
Engine::Ref<Engine::Component> AbstractUIBehaviour::Behaviour() const { return _element; }

void AbstractUIBehaviour::Enable() {
    if (!CanEnable() || !Begin(UIState::Enabling)) return;
    OnEnableRequest();
    if (auto* overTime = dynamic_cast<IEnableOverTime*>(this))
        Fade(overTime->Enabling([this] { _state = UIState::Inactive; }));
    else _state = UIState::Inactive;
}

void AbstractUIBehaviour::Disable() {
    if (!CanDisable() || !Begin(UIState::Disabling)) return;
    OnDisableRequest();
    if (auto* overTime = dynamic_cast<IDisableOverTime*>(this))
        Fade(overTime->Disabling([this] { _state = UIState::Inactive; }));
    else _state = UIState::Inactive;
}

void AbstractUIBehaviour::CancelUIBehaviour() {
    if (_state == UIState::Inactive) return;
    OnCancelRequest();
    // Both tests need the state that was under way, so it is reset last. The completion calls sit
    // at the end of the fade that is stopped below, which is why the element hears nothing.
    if (_state == UIState::Disabling && dynamic_cast<IDisableOverTime*>(this)) OnCancelledDisabling();
    if (_state == UIState::Enabling && dynamic_cast<IEnableOverTime*>(this)) OnCancelledEnabling();
    _element->StopAllTasks();
    _state = UIState::Inactive;
}

bool AbstractUIBehaviour::Begin(UIState state) {
    // A repeated request is dropped while its fade still runs. After a fade that was cut off, the
    // same request starts over.
    if (_state == state && !WasCutOff()) return false;
    _state = state;
    _element->StopAllTasks();
    return true;
}

void AbstractUIBehaviour::Fade(Engine::Task fade) {
    // A fade that ends in its first step may have begun the next one.
    if (Engine::TaskHandle started = _element->StartTask(std::move(fade)); started.Running()) _fade = started;
}

}  // namespace Vantor
