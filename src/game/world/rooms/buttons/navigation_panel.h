#pragma once

#include <string>

#include "engine/core/ordered_map.h"
#include "game/world/rooms/buttons/navigation_button.h"

namespace Tovrik::Wrenfold {

/// Switches the navigation buttons right below it all at once. There is one, and it never fades.
class NavigationPanel : public Vantor::AbstractPanel {
  public:
    /// Looks for the buttons again. Of two with one scene the later counts.
    void Reset();
    void EnableAllButtons() { SetAll(ButtonState::Active); }
    void DisableAllButtons() { SetAll(ButtonState::Disabled); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Operation("Reset", &NavigationPanel::Reset)
            .Operation("EnableAllButtons", &NavigationPanel::EnableAllButtons)
            .Operation("DisableAllButtons", &NavigationPanel::DisableAllButtons);
    }

  protected:
    void OnAwake() override { Reset(); }
    void OnStart() override;

  private:
    void SetAll(ButtonState state);

    Engine::OrderedMap<std::string, Engine::Ref<NavigationButton>> _buttons;
};

}  // namespace Tovrik::Wrenfold
