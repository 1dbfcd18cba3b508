#pragma once

#include <string>

#include "presentation/panels/abstract_panel.h"

namespace Vantor {

/// A panel that anybody finds, `Game::Find<AbstractNamedPanel>("Diary")`, and that tells what is wired to it when it
/// comes and goes. To be found it has to be active in its scene; `_startDisabled` hides it once the game is loaded.
class AbstractNamedPanel : public AbstractPanel, public virtual Storage::INamed {
  public:
    Engine::CallbackList<void()> OnEnabledCallback, OnEnablingCallback, OnDisabledCallback, OnDisablingCallback;

    const std::string& Name() const override { return _name; }
    /// Throws: only the scene names a panel.
    void Name(std::string) override;
    void DisableWithoutInvoke() { DisableInstantInternal(false); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_name", &AbstractNamedPanel::_name)
            .Field("_startDisabled", &AbstractNamedPanel::_startDisabled)
            .Field("OnEnabledCallback", &AbstractNamedPanel::OnEnabledCallback)
            .Field("OnEnablingCallback", &AbstractNamedPanel::OnEnablingCallback)
            .Field("OnDisabledCallback", &AbstractNamedPanel::OnDisabledCallback)
            .Field("OnDisablingCallback", &AbstractNamedPanel::OnDisablingCallback)
            .Operation("DisableWithoutInvoke", &AbstractNamedPanel::DisableWithoutInvoke);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;
    void OnEnabling() override { OnEnablingCallback(); }
    void OnDisabling() override { OnDisablingCallback(); }
    void OnEnabled() override;
    void OnDisabled() override;

    std::string _name;
    bool _startDisabled = false;
};

}  // namespace Vantor
