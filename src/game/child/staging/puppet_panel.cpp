#include "game/child/staging/puppet_panel.h"

#include "framework/core/game.h"
#include "game/child/staging/show_state.h"

namespace Tovrik::Wrenfold {

Engine::Ref<ShowState> PuppetPanel::ShowState() const {
    return _showState ? _showState : GameObject()->GetComponent<Wrenfold::ShowState>();
}

void PuppetPanel::Attach() {
    AttachedEvent();
    if (_canvasGroup) _canvasGroup->Alpha(1);
}

void PuppetPanel::Detach() {
    DettachedEvent();
    if (_canvasGroup) _canvasGroup->Alpha(0);
}

void PuppetPanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Vantor::Game::Register(*this);
}

}  // namespace Tovrik::Wrenfold
