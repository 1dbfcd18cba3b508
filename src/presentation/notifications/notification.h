#pragma once

#include <string>

#include "presentation/notifications/abstract_modal_panel.h"

/// Reaches modal panels by name: `Notification::Queue("UpperPanel", "Tutorial", "Feeding")`. A panel that does not
/// exist is reported.
namespace Vantor::Notifications::Notification {

/// "TutorialNotification" for "Tutorial" and for itself.
std::string GetRuleTypeName(const std::string& niceTypename);
/// None for an unknown kind.
TypeRule GetConfig(const std::string& niceTypename);
bool TryFindPanel(Engine::Ref<AbstractModalPanel>& panel, const std::string& modalPanelName, bool willError = true);

void Queue(const std::string& modalPanelName, const std::string& notificationType, const std::string& notificationRule);
template <class T>
void Queue(const std::string& modalPanelName, const std::string& notificationRule) {
    Queue(modalPanelName, AbstractModalPanel::TypeNameOf(Engine::TypeOf<T>()), notificationRule);
}
template <class T>
void Queue(Engine::Ref<AbstractModalPanel> panel, const std::string& notificationRule) {
    panel->QueueNotification<T>(notificationRule);
}

bool IsQueued(const std::string& modalPanelName, const std::string& notificationType,
              const std::string& notificationRule);
template <class T>
bool IsQueued(const std::string& modalPanelName, const std::string& notificationRule) {
    return IsQueued(modalPanelName, AbstractModalPanel::TypeNameOf(Engine::TypeOf<T>()), notificationRule);
}

}  // namespace Vantor::Notifications::Notification
