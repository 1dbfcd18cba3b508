/*
 * Pairs each panel action with a command type of its own, so the action is fixed when the code is
 * compiled and only the panel is given at run time. UICommand holds that panel and puts commands
 * for it into its table.
 */
#pragma once

#include "framework/commands/abstract_command_handler.h"
#include "framework/commands/tables/action_command.h"

namespace Vantor {
// Only declared here; code that calls the panel's methods needs abstract_panel.h as well.
class AbstractPanel;
}

namespace Vantor::Commands {

enum class PanelAction { Enable, Disable, EnableInstant, DisableInstant, Toggle };

void Apply(PanelAction action, const Engine::Ref<AbstractPanel>& panel);

struct EnableUICommand : ActionCommand<PanelAction::Enable, AbstractPanel> {
    using ActionCommand::ActionCommand;
};
struct DisableUICommand : ActionCommand<PanelAction::Disable, AbstractPanel> {
    using ActionCommand::ActionCommand;
};
struct EnableInstantUICommand : ActionCommand<PanelAction::EnableInstant, AbstractPanel> {
    using ActionCommand::ActionCommand;
};
struct DisableInstantUICommand : ActionCommand<PanelAction::DisableInstant, AbstractPanel> {
    using ActionCommand::ActionCommand;
};
struct ToggleUICommand : ActionCommand<PanelAction::Toggle, AbstractPanel> {
    using ActionCommand::ActionCommand;
};

/// Shows and hides a panel, with its transition or at once.
class UICommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_panel", &UICommand::_panel);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    // Read when the table is built, so it has to be set before then.
    Engine::Ref<AbstractPanel> _panel;
};

}  // namespace Vantor::Commands
