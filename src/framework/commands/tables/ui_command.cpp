/*
 * Maps panel actions to the panel's own methods and builds the table of keys through which a
 * handler reaches them.
 */
#include "framework/commands/tables/ui_command.h"

#include "presentation/panels/abstract_panel.h"

namespace Vantor::Commands {

// The panel must be set, since it is used unchecked; CreateCommandList keeps to this by adding no
// panel command without one.
void Apply(PanelAction action, const Engine::Ref<AbstractPanel>& panel) {
    switch (action) {
        case PanelAction::Enable:
            return panel->Enable();
        case PanelAction::Disable:
            return panel->Disable();
        case PanelAction::EnableInstant:
            return panel->EnableInstant();
        case PanelAction::DisableInstant:
            return panel->DisableInstant();
        case PanelAction::Toggle:
            return panel->ToggleEnabled();
    }
}

CommandTable UICommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    // Without a panel the table still has what the base class put there.
    if (!_panel) return table;
    table.Add<EnableUICommand>("Panel/Enable", _panel);
    table.Add<DisableUICommand>("Panel/Disable", _panel);
    table.Add<EnableInstantUICommand>("Panel/EnableInstant", _panel);
    table.Add<DisableInstantUICommand>("Panel/DisableInstant", _panel);
    return table;
}

}  // namespace Vantor::Commands
