#pragma once

#include "presentation/panels/abstract_named_panel.h"

namespace Tovrik::Wrenfold {

class BasicPanel : public Vantor::AbstractNamedPanel {};

class SceneryPanel : public Vantor::AbstractNamedPanel {};

/// Can hide from its first frame on, without a game being loaded.
class BasicMenuPanel : public Vantor::AbstractNamedPanel {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_startDisabledMenu", &BasicMenuPanel::_startDisabledMenu);
    }

  protected:
    void OnStart() override;

  private:
    bool _startDisabledMenu = false;
};

/// Hides again a while after it was shown.
class TimedSelfDisablePanel : public BasicPanel {
  public:
    void OnEnabledCompleted() override;
    void StartSelfDisable();
    void StopSelfDisable() { _disabling.Stop(); }

    template <class Type>
    static void Describe(Type& type) {
        BasicPanel::Describe(type);
        type.Field("_delayBeforeDisable", &TimedSelfDisablePanel::_delayBeforeDisable);
    }

  protected:
    void OnDisabling() override;

  private:
    Engine::Task DisableLater();

    float _delayBeforeDisable = 2.5f;
    Engine::TaskHandle _disabling;
};

/// Opaque from the start, and tells the log when it comes and goes.
class LoadingPanel : public Vantor::AbstractPanel {
  protected:
    void OnAwake() override;
    void OnEnabling() override;
    void OnDisabling() override;
};

}  // namespace Tovrik::Wrenfold
