/*
 * Offers a command under the name "CancelTutorial" that cancels the upper panel's current
 * notification, and reports when a notification panel cannot be found.
 */
#include "game/screens/notifications/notification_command.h"

#include <fmt/format.h>

#include "framework/core/log.h"
#include "game/screens/notifications/upper_panel.h"

namespace Tovrik::Wrenfold::Commands {

void ReportNoNotificationPanel(const Engine::Ref<Engine::SceneObject>& target, const Engine::TypeInfo& panelType) {
    // The key contains the object's name, as in "Menu.CloseNotification", so objects with
    // different names are reported separately.
    Vantor::Log::ErrorOnce("UI", target->Name() + ".CloseNotification",
                           fmt::format("Could not find an enabled parent Notification panel '{}'. You can also specify "
                                       "the panel in the inspector.",
                                       panelType.ShortName()));
}

NotificationCommand::CommandTable NotificationCommand::CreateCommandList() {
    // Starts from the base class's table, so its commands are kept.
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<CancelCurrentNotification<UpperPanel>>("CancelTutorial", GameObject());
    return table;
}

}  // namespace Tovrik::Wrenfold::Commands
