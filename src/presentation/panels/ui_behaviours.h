#pragma once

#include "presentation/panels/abstract_ui_behaviour.h"

// The transitions behind the members of `UIBehaviourType`.
namespace Vantor {

class ToggleUIBehaviour : public AbstractUIBehaviour {
  public:
    using AbstractUIBehaviour::AbstractUIBehaviour;
    bool IsDisablingObjects() const override { return true; }

  protected:
    void OnEnableRequest() override;
    void OnDisableRequest() override;
    void OnCancelledEnabling() override {}
    void OnCancelledDisabling() override {}

  private:
    void Switch(bool shown);
};

/// Moves the opacity from 0 to 1 or from 1 to 0, whatever it was before; the kinds differ in what they switch before
/// and after. It needs a canvas group.
class FadingUIBehaviour : public AbstractUIBehaviour, public IEnableOverTime, public IDisableOverTime {
  public:
    FadingUIBehaviour(Engine::Ref<AbstractUIElement> element, float fadeTime,
                      Engine::Ref<Engine::CanvasGroup> canvasGroup);

    /// A rate: at 2 a fade takes a third of a second. At 0 it ends at once.
    float FadeTime() const { return _fadeTime; }
    Engine::Task Enabling(std::function<void()> onComplete) override;
    Engine::Task Disabling(std::function<void()> onComplete) override;

  protected:
    virtual void BeforeFadeIn();
    virtual void BeforeFadeOut();
    virtual void AfterFadeOut() {}
    void OnEnableRequest() override;
    void OnDisableRequest() override { OnEnableRequest(); }
    void OnCancelledEnabling() override;
    void OnCancelledDisabling() override;

    void TakeInput(bool takes);

    static constexpr float FadeMultiplier = 1.5f;

  private:
    Engine::Task FadeTo(float opacity);

    float _fadeTime;
};

class FadeOffUIBehaviour : public FadingUIBehaviour {
  public:
    using FadingUIBehaviour::FadingUIBehaviour;
    bool IsDisablingObjects() const override { return true; }

  protected:
    void BeforeFadeIn() override;
    void BeforeFadeOut() override;
    void AfterFadeOut() override;
};

class HideUIBehaviour : public FadingUIBehaviour {
  public:
    using FadingUIBehaviour::FadingUIBehaviour;
    bool IsDisablingObjects() const override { return false; }
};

class HideInstantBlockUIBehaviour : public FadingUIBehaviour {
  public:
    using FadingUIBehaviour::FadingUIBehaviour;
    bool IsDisablingObjects() const override { return true; }

  protected:
    void BeforeFadeIn() override;
};

}  // namespace Vantor
