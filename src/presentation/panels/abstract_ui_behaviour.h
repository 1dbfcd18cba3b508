#pragma once

#include <functional>
#include <memory>

#include "presentation/panels/i_ui_behaviour.h"

namespace Engine {
class CanvasGroup;
}

namespace Vantor {

class AbstractUIElement;

enum class UIState { Inactive, Enabling, Disabling };

class IEnableOverTime {
  public:
    virtual ~IEnableOverTime() = default;
    virtual Engine::Task Enabling(std::function<void()> onComplete) = 0;
};

class IDisableOverTime {
  public:
    virtual ~IDisableOverTime() = default;
    virtual Engine::Task Disabling(std::function<void()> onComplete) = 0;
};

/// A transition: the visible part of showing or hiding an element. A request stops every task of that element. A kind
/// that takes time also plays `IEnableOverTime` or `IDisableOverTime`. Make one with `std::make_shared`.
class AbstractUIBehaviour : public virtual IUIBehaviour, public std::enable_shared_from_this<AbstractUIBehaviour> {
  public:
    AbstractUIBehaviour(Engine::Ref<AbstractUIElement> element, Engine::Ref<Engine::CanvasGroup> canvasGroup);

    void Enable() override;
    void Disable() override;
    void CancelUIBehaviour() override;

    UIState State() const { return _state; }
    /// Its fade was stopped from outside, as when a parent is switched off.
    bool WasCutOff() const { return _state != UIState::Inactive && !_fade.Running(); }
    Engine::Ref<Engine::SceneObject> Owner() const override;
    Engine::Ref<Engine::Component> Behaviour() const override;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup() const { return _canvasGroup; }
    /// Whether the group took the pointer when the transition was made: it does so again when it is shown.
    bool WasBlockingRaycasts() const { return _wasBlockingRaycasts; }
    virtual bool IsDisablingObjects() const = 0;
    virtual bool CanEnable() const { return true; }
    virtual bool CanDisable() const { return true; }

  protected:
    virtual void OnEnableRequest() {}
    virtual void OnDisableRequest() {}
    virtual void OnCancelRequest() {}
    virtual void OnCancelledEnabling() = 0;
    virtual void OnCancelledDisabling() = 0;

    Engine::Ref<AbstractUIElement> Element() const { return _element; }

  private:
    bool Begin(UIState state);
    void Fade(Engine::Task fade);

    Engine::Ref<AbstractUIElement> _element;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    UIState _state = UIState::Inactive;
    bool _wasBlockingRaycasts = false;
    Engine::TaskHandle _fade;
};

}  // namespace Vantor
