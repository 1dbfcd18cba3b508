#include "game/screens/notifications/register_notifications.h"

#include "engine/types/type_builder.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/note_icon.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/notification_command.h"
#include "game/screens/notifications/upper_panel_notification.h"

namespace Tovrik::Wrenfold {

void RegisterNotifications() {
    Engine::Register<Vantor::NotificationPanel, UpperPanel, Commands::NotificationCommand>();
    Engine::Register<UpperPanelNotification, TutorialNotification, ActivityPromptNotification, GameAlertNotification,
                     MemoryNotification, OutOfResourceNotification>();
    Engine::Register<NotePanel, NotePanelNotification, NoteNotification, NoteIcon, NoteIconButton, NoteIconGlow>();
    Engine::Register<Model::MailModalPanel, Model::MailNotification>();
}

}  // namespace Tovrik::Wrenfold
