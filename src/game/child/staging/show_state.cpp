#include "game/child/staging/show_state.h"

#include "game/child/properties/wrenfold_property.h"
#include "game/child/staging/child_state.h"
#include "game/child/staging/puppet_panel.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

std::shared_ptr<ChildState> ShowState::ChildStateRule() const {
    return WrenfoldRules::Get<ChildState>(_childStateRule);
}

Model::AwayState ShowState::CurrentAwayState() const { return WrenfoldProperty::ChildAwayState(); }

void ShowState::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (!_canvasGroup) _canvasGroup = GameObject()->GetComponent<Engine::CanvasGroup>();
    _panel = GameObject()->GetComponent<PuppetPanel>();
}

}  // namespace Tovrik::Wrenfold
