/*
 * Drives a panel between shown and hidden. SetEnabled compares the request with the target state,
 * activates the object and starts the transition; under an inactive parent it saves the request,
 * and EngineEnabled replays it. The instant methods cancel the transition and set the object and
 * canvas group directly. They share the target state, which tells where the panel is heading and
 * not what is on screen yet.
 */
#include "presentation/panels/abstract_panel.h"

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "presentation/panels/ui_behaviours.h"

namespace Vantor {

void AbstractPanel::OnAwake() {
    AbstractUIElement::OnAwake();
    // The canvas group has to be known first, since MakeTransition chooses by it.
    Initialise();
    _uiBehaviour = MakeTransition();
    _targetState = GameObject()->ActiveInHierarchy();
}

void AbstractPanel::Initialise() {
    if (!_canvasGroup) _canvasGroup = GameObject()->GetComponentInParent<Engine::CanvasGroup>();
}

std::shared_ptr<AbstractUIBehaviour> AbstractPanel::MakeTransition() {
    // Nothing can fade without a canvas group; the plain switch reports that it is missing.
    switch (_canvasGroup ? _transitionType : UIBehaviourType::Immediate) {
        case UIBehaviourType::FadeOverTime:
            return std::make_shared<FadeOffUIBehaviour>(this, _transitionSpeed, _canvasGroup);
        case UIBehaviourType::Hide:
            return std::make_shared<HideUIBehaviour>(this, _transitionSpeed, _canvasGroup);
        case UIBehaviourType::FadeInstantBlock:
            return std::make_shared<HideInstantBlockUIBehaviour>(this, _transitionSpeed, _canvasGroup);
        case UIBehaviourType::Immediate:
            break;
        default:
            Refuse("UI", "Transition is not implemented '{}'", static_cast<int>(_transitionType));
    }
    return std::make_shared<ToggleUIBehaviour>(this, _canvasGroup);
}

Engine::Ref<Engine::CanvasGroup> AbstractPanel::CanvasGroup() {
    if (_canvasGroup) return _canvasGroup;
    Log::Error("Panel", "Canvas group was not set on panel, trying to set it now", this);
    return _canvasGroup = GameObject()->GetComponent<Engine::CanvasGroup>();
}

void AbstractPanel::SetEnabled(bool value) {
    // Drops a pending hide, such as the one AbstractNamedPanel schedules for a panel that starts
    // disabled, before it can undo this request.
    if (value) CancelDelayedCalls();
    const bool wasWaiting = std::exchange(_changeStateOnEnable, false);
    const bool wasSwitchedOnToWait = wasWaiting && _isSwitchedOnToWait;
    // One that has never been awake would come to light with its parent.
    if (!value && !_uiBehaviour && !wasSwitchedOnToWait) _targetState = GameObject()->Active();
    // Example: a hidden panel below an inactive parent is asked to show, so its own object is
    // switched on while the target stays false. A hide then equals that target, and the object is
    // switched off again.
    if (_targetState == value) {
        // The request that is taken back leaves nothing that its parent could bring to light.
        if (wasSwitchedOnToWait) GameObject()->Active(false);
        return;
    }

    // Carried over when the same request is repeated while it waits, because the object's own flag
    // is on by then and no longer tells who set it.
    _isSwitchedOnToWait = wasSwitchedOnToWait || !GameObject()->Active();
    _targetState = value;
    GameObject()->Active(true);
    if (GameObject()->ActiveInHierarchy()) {
        // Its first activation has just made it count as shown.
        _targetState = value;
        StartTransition();
    } else {
        _changeStateOnEnable = true;
        _savedValue = value;
        _targetState = !value;
    }
}

bool AbstractPanel::WillBeShown() const {
    if (_changeStateOnEnable) return _savedValue;
    return _uiBehaviour ? _targetState : GameObject()->Active();
}

void AbstractPanel::StartTransition() {
    const bool shown = _targetState;
    _waitingToFade.Stop();
    shown ? OnEnabling() : OnDisabling();
    // A listener may have turned it round.
    if (_targetState != shown || !_uiBehaviour) return;
    shown ? _uiBehaviour->Enable() : _uiBehaviour->Disable();
}

void AbstractPanel::EngineEnabled() {
    if (_changeStateOnEnable) {
        // The opposite of the saved value keeps SetEnabled from taking the request for done,
        // whatever OnAwake has set in the meantime.
        _targetState = !_savedValue;
        SetEnabled(_savedValue);
    } else if (_uiBehaviour && _uiBehaviour->WasCutOff()) {
        // Nobody is left with half a panel, or waits for ever for the end of its fade.
        if (_uiBehaviour->State() == UIState::Enabling && _targetState) _uiBehaviour->Enable();
        if (_uiBehaviour->State() == UIState::Disabling && !_targetState) _uiBehaviour->Disable();
    }
}

void AbstractPanel::SetEnabled(bool value, float afterTime) {
    // Zero, negative and NaN delays act at once. Hiding goes through Disable, so an inactive
    // object is not activated just to be hidden.
    if (!(afterTime > 0)) return value ? SetEnabled(true) : Disable();
    // Set before the running check, so that a later call still counts: show after 2 seconds, then
    // 1 second later hide after 5, hides at second 2.
    _targetFade = value;
    if (_waitingToFade.Running()) return;
    _waitingToFade =
        GameObject()->ActiveInHierarchy() ? StartTask(WaitToFade(afterTime)) : StartTaskOutside(WaitToFade(afterTime));
}

Engine::Task AbstractPanel::WaitToFade(float seconds) {
    Engine::Ref<AbstractPanel> self = this;
    co_await Engine::Seconds(seconds);
    _waitingToFade = {};
    if (self) SetEnabled(_targetFade, 0);
}

Engine::TaskHandle AbstractPanel::StartTaskOutside(Engine::Task task) {
    return Game::HasInstance() ? Game::Instance()->StartTask(std::move(task)) : Engine::TaskHandle();
}

void AbstractPanel::Disable() {
    if (GameObject()->Active()) SetEnabled(false);
}

void AbstractPanel::EnableInstant() {
    CancelDelayedCalls();
    CancelUIBehaviour();
    _targetState = true;
    SwitchAtOnce(true);
    OnEnabledCompleted();
}

void AbstractPanel::DisableInstantInternal(bool invokeChange) {
    _targetState = false;
    // An object that is off already is left alone, so OnDisabled does not run a second time.
    if (!GameObject()->Active()) return;
    if (_uiBehaviour) _uiBehaviour->CancelUIBehaviour();
    SwitchAtOnce(false);
    if (invokeChange) OnDisabledCompleted();
}

void AbstractPanel::SwitchAtOnce(bool shown) {
    // A request that still waits is dropped before the activation, which could otherwise replay it
    // through EngineEnabled.
    _changeStateOnEnable = false;
    GameObject()->Active(shown);
    if (!_canvasGroup) return;
    _canvasGroup->Interactable(shown);
    _canvasGroup->Alpha(shown ? 1 : 0);
    if (_uiBehaviour) _canvasGroup->BlocksPointer(_uiBehaviour->WasBlockingRaycasts());
}

void AbstractPanel::CancelUIBehaviour() {
    if (_uiBehaviour) _uiBehaviour->CancelUIBehaviour();
}

void AbstractPanel::OnDisabled() {
    _targetState = false;
    CancelUIBehaviour();
}

}  // namespace Vantor
