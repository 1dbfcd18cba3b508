#pragma once

#include "framework/commands/abstract_command.h"
#include "framework/core/game.h"
#include "game/world/rooms/buttons/navigation_panel.h"

namespace Tovrik::Wrenfold::Model {

/// Switches all buttons of the navigation panel, while there is one.
class AbstractNavigationPanelCommand : public Vantor::Commands::AbstractCommand {
  public:
    bool CanRun() override { return bool(Panel()); }

  protected:
    static Engine::Ref<NavigationPanel> Panel() { return Vantor::Game::Find<NavigationPanel>(); }
};

struct EnableNavigationCommand : AbstractNavigationPanelCommand {
    void RunInternal() override { Panel()->EnableAllButtons(); }
};
struct DisableNavigationCommand : AbstractNavigationPanelCommand {
    void RunInternal() override { Panel()->DisableAllButtons(); }
};

}  // namespace Tovrik::Wrenfold::Model
