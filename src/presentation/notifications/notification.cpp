/*
 * Turns names into objects for callers that hold no reference to a panel. A kind's short name
 * becomes its rule name for the lookup in the framework rules, and a panel's name is looked up in
 * the game. Queue and IsQueued both go through TryFindPanel and leave the rest to the panel, so
 * nothing is stored here.
 */
#include "presentation/notifications/notification.h"

#include <fmt/ranges.h>

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/rules/collections/framework_rules.h"
#include "presentation/notifications/notification_config.h"

namespace Vantor::Notifications::Notification {

std::string GetRuleTypeName(const std::string& niceTypename) {
    // A name that has the suffix passes unchanged, so converting twice does no harm. Case counts:
    // "tutorialnotification" would become "tutorialnotificationNotification".
    if (niceTypename.ends_with(NotificationConfig::RuleNameSuffix)) return niceTypename;
    return niceTypename + std::string(NotificationConfig::RuleNameSuffix);
}

TypeRule GetConfig(const std::string& niceTypename) {
    return FrameworkRules::Get<INotificationConfig>(GetRuleTypeName(niceTypename));
}

bool TryFindPanel(Engine::Ref<AbstractModalPanel>& panel, const std::string& modalPanelName, bool willError) {
    panel = Game::Find<AbstractModalPanel>(modalPanelName);
    if (panel || !willError) return bool(panel);
    std::vector<std::string> names;
    for (const auto& registered : Game::FindAll<AbstractModalPanel>()) names.push_back(registered->Name());
    return Refuse("Notification", "Failed to find panel of name '{}'. Registered named panels follow:\n{}",
                  modalPanelName, fmt::join(names, "\n"));
}

void Queue(const std::string& modalPanelName, const std::string& notificationType,
           const std::string& notificationRule) {
    Engine::Ref<AbstractModalPanel> panel;
    if (TryFindPanel(panel, modalPanelName)) panel->QueueNotification(notificationType, notificationRule);
    else Refuse("Notification", "Failed to find panel of type 'AbstractModalPanel' named: {}", modalPanelName);
}

// The kind goes on as given, without the suffix being added, so "Tutorial" does not find a queued
// "TutorialNotification".
bool IsQueued(const std::string& modalPanelName, const std::string& notificationType,
              const std::string& notificationRule) {
    Engine::Ref<AbstractModalPanel> panel;
    return TryFindPanel(panel, modalPanelName) && panel->IsQueued(notificationType, notificationRule);
}

}  // namespace Vantor::Notifications::Notification
