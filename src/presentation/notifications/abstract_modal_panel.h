#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "framework/util/collections/priority_queue.h"
#include "presentation/notifications/i_notification_config.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Vantor::Notifications {

/// An entry of a modal panel's queue: a kind, and the name of the rule that holds what is shown.
struct ModalNotification {
    /// With the suffix "Notification".
    std::string NotificationTypeRuleName;
    std::string ContentRuleName;

    /// That of its kind, 0 for an unknown one.
    int Priority() const;
};

using NotificationAppeared = Engine::CallbackList<void(TypeRule)>;
using NotificationCompleted = Engine::CallbackList<void(TypeRule)>;

/// Shows its notifications one at a time, the most urgent first. The next comes when the panel has been hidden.
class AbstractModalPanel : public AbstractNamedPanel {
  public:
    using Entry = std::shared_ptr<ModalNotification>;

    /// "Tutorial" stands for "TutorialNotification". What is queued or shown already is not queued again.
    void QueueNotification(const std::string& notificationTypeName, const std::string& notificationName);
    template <class T>
    void QueueNotification(const std::string& dataRuleName) {
        QueueNotification(TypeNameOf(Engine::TypeOf<T>()), dataRuleName);
    }
    /// Or shown. It takes the full name of the kind; case does not count.
    bool IsQueued(std::string_view notificationType, std::string_view notificationRule) const;
    bool IsQueued(const ModalNotification& entry) const {
        return IsQueued(entry.NotificationTypeRuleName, entry.ContentRuleName);
    }
    template <class T>
    bool IsQueued(std::string_view notificationRule) const {
        return IsQueued(TypeNameOf(Engine::TypeOf<T>()), notificationRule);
    }
    /// Asks it to end if it is shown, and takes it out of the queue. True when there was one that
    /// nobody can have read.
    bool Withdraw(std::string_view notificationType, std::string_view notificationRule);
    /// Not yet in its first second.
    bool HasBeenRead() const;
    /// Asks the notification that is shown to end; false when there is none.
    bool TryCancel(Engine::Ref<Engine::SceneObject> requester, const Engine::Callback<void(Token)>& onCancelled);

    void AddNotificationAppearedListener(const OnComplete& callback) { _onNotificationAppeared.Renew(callback); }
    void RemoveNotificationAppearedListener(const OnComplete& callback) { _onNotificationAppeared.Remove(callback); }
    void AddNotificationCompletedListener(const OnComplete& callback) { _onNotificationCompleted.Renew(callback); }
    void RemoveNotificationCompletedListener(const OnComplete& callback) { _onNotificationCompleted.Remove(callback); }

    /// From when one appears until the panel is hidden.
    bool HasActivateNotification() const { return _next != nullptr; }
    /// The one that is shown, or none.
    const Entry& NextNotification() const { return _next; }
    const Token& CancellationToken() const { return _cancellationToken; }
    Sorting::PriorityQueue<Entry>& Notifications() { return _notifications; }
    bool IgnoringWaitTime() const { return _ignoringWaitTime; }
    void IgnoringWaitTime(bool ignoring) { _ignoringWaitTime = ignoring; }
    /// The class's name without its namespace.
    static std::string TypeNameOf(const Engine::TypeInfo& type);

    /// An override calls its base.
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        void (AbstractModalPanel::*queue)(const std::string&, const std::string&) =
            &AbstractModalPanel::QueueNotification;
        AbstractNamedPanel::Describe(type);
        type.Field("_ignoringWaitTime", &AbstractModalPanel::_ignoringWaitTime).Operation("QueueNotification", queue);
    }

  protected:
    /// Seconds before the first notification.
    virtual float NotificationInterval() const { return 0.25f; }
    /// False holds the queue back.
    virtual bool CanProcess() const { return true; }
    virtual void Appear(Entry) { Enable(); }
    virtual void Disappear(Entry) {}
    virtual void Complete(TypeRule typeRule);
    virtual void Cancelled(Token token);
    void OnRegister() override;
    void OnDisabled() override;

  private:
    void ServeQueue();
    void Show(const Entry& entry);
    void StartShowRoutine(const TypeRule& rule);
    Engine::Task ServeWhileSwitchedOff();

    bool _ignoringWaitTime = false;
    Entry _next;
    /// In real time.
    double _shownAt = 0;
    Token _cancellationToken;
    NotificationAppeared _onNotificationAppeared;
    NotificationCompleted _onNotificationCompleted;
    Sorting::PriorityQueue<Entry> _notifications;
    float _counter = 0;
    Engine::TaskHandle _showRoutine, _servingWhileSwitchedOff;
};

}  // namespace Vantor::Notifications
