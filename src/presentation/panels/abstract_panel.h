#pragma once

#include <memory>

#include "engine/ui/canvas_group.h"
#include "presentation/panels/abstract_ui_element.h"
#include "presentation/panels/i_ui_behaviour.h"

namespace Vantor {

class AbstractUIBehaviour;

/// Whatever of the interface can be shown and hidden, with all that is below its canvas group. Showing calls
/// `OnEnabling`, runs the transition and calls `OnEnabled`; hiding likewise. **A transition stops every task of the
/// panel's component.**
class AbstractPanel : public AbstractUIElement, public virtual IUIBehaviour {
  public:
    /// Shown or being shown.
    bool TargetState() const { return _targetState; }
    void TargetState(bool state) { _targetState = state; }
    /// Below an inactive parent the request waits until that is active.
    virtual void SetEnabled(bool value);
    /// While one such request waits, a second changes its value and not its time. A transition drops it.
    void SetEnabled(bool value, float afterTime);
    void Enable() override { SetEnabled(true); }
    void Disable() override;
    void ToggleEnabled() { SetEnabled(!WillBeShown()); }
    // Without a transition, and without `OnEnabling` and `OnDisabling`.
    void EnableInstant();
    void DisableInstant() { DisableInstantInternal(true); }
    virtual void DisableInstantInternal(bool invokeChange);
    /// A hidden panel whose object stays active counts as changing for good.
    bool IsChangingEnabledState() const { return _targetState != GameObject()->ActiveInHierarchy(); }
    void CancelUIBehaviour() override;

    float TransitionSpeed() const { return _transitionType == UIBehaviourType::Immediate ? 0 : _transitionSpeed; }
    Engine::Ref<Engine::CanvasGroup> CanvasGroup();
    /// None until the object has been active.
    virtual std::shared_ptr<AbstractUIBehaviour> UIBehaviour() const { return _uiBehaviour; }
    Engine::Ref<Engine::SceneObject> Owner() const override { return GameObject(); }
    Engine::Ref<Engine::Component> Behaviour() const override { return const_cast<AbstractPanel*>(this); }

    void OnEnabledCompleted() override { OnEnabled(); }
    void OnDisabledCompleted() override { OnDisabled(); }
    /// An override calls its base.
    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractUIElement::Describe(type);
        type.Field("_transitionType", &AbstractPanel::_transitionType)
            .Field("_transitionSpeed", &AbstractPanel::_transitionSpeed)
            .Field("_canvasGroup", &AbstractPanel::_canvasGroup)
            .Field("TargetState", &AbstractPanel::_targetState)
            .template Operation<void(bool)>("SetEnabled", &AbstractPanel::SetEnabled)
            .template Operation<void(bool, float)>("SetEnabled", &AbstractPanel::SetEnabled)
            .Operation("Enable", &AbstractPanel::Enable)
            .Operation("Disable", &AbstractPanel::Disable)
            .Operation("ToggleEnabled", &AbstractPanel::ToggleEnabled)
            .Operation("EnableInstant", &AbstractPanel::EnableInstant)
            .Operation("DisableInstant", &AbstractPanel::DisableInstant)
            .Operation("CancelUIBehaviour", &AbstractPanel::CancelUIBehaviour);
    }

  protected:
    // An override calls its base.
    /// Without a canvas group of its own choice, it takes the nearest on its object or above.
    virtual void Initialise();
    virtual void OnEnabling() {}
    virtual void OnDisabling() {}
    void OnDisabled() override;
    void OnAwake() override;
    void OnReset() override { Initialise(); }

    /// For what must go on while the panel's object is inactive. The task has to end by itself when the panel is gone.
    static Engine::TaskHandle StartTaskOutside(Engine::Task task);

    UIBehaviourType _transitionType = UIBehaviourType::Immediate;
    float _transitionSpeed = 0;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    std::shared_ptr<AbstractUIBehaviour> _uiBehaviour;

  private:
    /// Once its parents are active.
    bool WillBeShown() const;
    std::shared_ptr<AbstractUIBehaviour> MakeTransition();
    void StartTransition();
    void SwitchAtOnce(bool shown);
    Engine::Task WaitToFade(float seconds);

    bool _targetState = false;
    /// A request for `_savedValue` waits for the object to become active.
    bool _changeStateOnEnable = false, _savedValue = false, _isSwitchedOnToWait = false;
    Engine::TaskHandle _waitingToFade;
    bool _targetFade = false;
};

}  // namespace Vantor
