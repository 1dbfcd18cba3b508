#pragma once

#include <string_view>

#include "engine/core/type_of.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/rule_attribute.h"
#include "presentation/notifications/abstract_modal_panel.h"
#include "presentation/notifications/cancellation_token.h"

namespace Vantor::Notifications {

/// A kind of notification. Its rule is named like its class, and both end with "Notification".
class NotificationConfig : public Storage::AbstractRule,
                           public virtual INotificationConfig,
                           public std::enable_shared_from_this<NotificationConfig> {
  public:
    static constexpr std::string_view RuleNameSuffix = "Notification";

    const std::string& Panel() const override { return _panel; }
    int Priority() const override { return _priority; }
    /// Has nothing to show, and is complete at once.
    Engine::Task ShowNotification(Engine::Ref<AbstractPanel> panel, std::string ruleName, OnComplete onComplete,
                                  Token token) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Priority", &NotificationConfig::_priority)
            .Field("Panel", &NotificationConfig::_panel);
    }

  protected:
    void OnPreProcess() override;
    /// For rules that are made in code.
    void FillValues(std::string name, std::string panel, int priority);
    /// Reports a panel that is missing or of another type.
    static bool CanShow(Engine::Ref<AbstractPanel> panel, const Engine::TypeInfo& panelType, bool isOfType,
                        const std::string& ruleName);

  private:
    int _priority = 0;
    std::string _panel;
};

/// The base of each kind of notification, which overrides the `ShowNotification` that takes its own type of panel and
/// ends it with `onComplete(shared_from_this())` or `token->Cancel()`. One that cannot be shown, or whose routine
/// fails, counts as complete, so that the queue goes on.
template <class TPanel>
class AbstractNotification : public NotificationConfig {
  public:
    virtual Engine::Task ShowNotification(Engine::Ref<TPanel> panel, std::string ruleName, OnComplete onComplete,
                                          Token token) = 0;

    Engine::Task ShowNotification(Engine::Ref<AbstractPanel> panel, std::string ruleName, OnComplete onComplete,
                                  Token token) final {
        Engine::Ref<TPanel> typed = dynamic_cast<TPanel*>(panel.Get());
        if (CanShow(panel, Engine::TypeOf<TPanel>(), bool(typed), ruleName)) {
            Engine::TaskHandle shown = panel->StartTask(ShowNotification(typed, ruleName, onComplete, token));
            if (co_await shown != Engine::TaskResult::Failed) co_return;
        }
        onComplete(shared_from_this());
    }
};

/// For authors' tools: the field names a kind of notification.
struct NotificationAttribute : RuleAttribute {
    NotificationAttribute() = default;
    NotificationAttribute(const Engine::TypeInfo& type, bool includeChildClasses)
        : RuleAttribute(type, includeChildClasses) {}
};

}  // namespace Vantor::Notifications
