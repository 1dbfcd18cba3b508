#include "presentation/panels/abstract_named_panel.h"

#include <stdexcept>

#include "framework/core/game.h"

namespace Vantor {

void AbstractNamedPanel::Name(std::string) { throw std::logic_error("Cant rename panel name through code"); }

void AbstractNamedPanel::OnRegister() {
    AbstractPanel::OnRegister();
    Game::Register<AbstractNamedPanel>(*this);
    Game::RegisterByName<AbstractNamedPanel>(*this);
}

void AbstractNamedPanel::OnGameLoaded() {
    AbstractPanel::OnGameLoaded();
    if (!_startDisabled) return;
    // Whoever wants it before it is hidden sees it appear.
    TargetState(false);
    CallAfter(0.1, {this, &AbstractNamedPanel::DisableWithoutInvoke});
}

void AbstractNamedPanel::OnEnabled() {
    OnEnabledCallback();
    AbstractPanel::OnEnabled();
}

void AbstractNamedPanel::OnDisabled() {
    AbstractPanel::OnDisabled();
    // Last, since a listener may show the panel again.
    OnDisabledCallback();
}

}  // namespace Vantor
