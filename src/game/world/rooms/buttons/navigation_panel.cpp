#include "game/world/rooms/buttons/navigation_panel.h"

#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold {

void NavigationPanel::Reset() {
    _canvasGroup = GameObject()->GetComponent<Engine::CanvasGroup>();
    _buttons.clear();
    for (const Engine::Transform* child : Transform()->Children()) {
        const auto button = child->GameObject()->GetComponent<NavigationButton>();
        if (!button) continue;
        if (!button->NavigateToScene().empty()) _buttons[button->NavigateToScene()] = button;
        else
            Vantor::Log::Error("Navigation", "Couldn't add button did not specify a scene to navigate to.",
                               button->GameObject());
    }
}

void NavigationPanel::OnStart() { Vantor::Game::Register<NavigationPanel>(*this, true); }

void NavigationPanel::SetAll(ButtonState state) {
    for (const auto& [scene, button] : _buttons)
        if (button) button->SetState(state);
}

}  // namespace Tovrik::Wrenfold
