/*
 * Supplies what kinds of notification inherit: a showing routine that completes at once, a check
 * of the rule's class name and panel, and the test that AbstractNotification makes before it
 * starts a typed routine.
 */
#include "presentation/notifications/notification_config.h"

#include "framework/core/refuse.h"

namespace Vantor::Notifications {

Engine::Task NotificationConfig::ShowNotification(Engine::Ref<AbstractPanel>, std::string, OnComplete onComplete,
                                                  Token) {
    onComplete(shared_from_this());
    co_return;
}

void NotificationConfig::OnPreProcess() {
    // typeid yields the derived class. The suffix matters because GetRuleTypeName appends it to
    // short names before the rule is looked up.
    if (!Engine::Types().Of(typeid(*this)).Name().ends_with(RuleNameSuffix))
        Log::Error("Notification", "Notification rule type name must end with the suffix 'Notification'");
    if (_panel.empty()) Refuse("Notification", "Notification '{}' has no Panel.", Name());
}

void NotificationConfig::FillValues(std::string name, std::string panel, int priority) {
    Name(std::move(name));
    _panel = std::move(panel);
    _priority = priority;
}

bool NotificationConfig::CanShow(Engine::Ref<AbstractPanel> panel, const Engine::TypeInfo& panelType, bool isOfType,
                                 const std::string& ruleName) {
    // The null test comes first because the last message reads the panel's type name. An empty
    // rule name is turned down without a report.
    if (!panel) return Refuse("GAME", "Panel was null for notification rule: {}", ruleName);
    if (ruleName.empty()) return false;
    return isOfType || Refuse("GAME", "Panel '{}' could not be cast to type {} for notification rule: {}",
                              panel->TypeName(), panelType.Name(), ruleName);
}

}  // namespace Vantor::Notifications
