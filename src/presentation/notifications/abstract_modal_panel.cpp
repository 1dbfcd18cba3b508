/*
 * Shows queued notifications one at a time. ServeQueue takes the next entry when none is on show,
 * the interval has passed and CanProcess agrees; Show then starts the routine of its rule.
 * Completion and cancellation both report the end and disable the panel, whereupon OnDisabled
 * drops the token and empties _next, which makes room for another entry. The queue is served from
 * the panel's own frames, or from a separate task while its object is switched off.
 */
#include "presentation/notifications/abstract_modal_panel.h"

#include <algorithm>

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/util/text/string_extensions.h"
#include "presentation/notifications/cancellation_token.h"
#include "presentation/notifications/notification.h"

namespace Vantor::Notifications {
namespace {

auto Matching(std::string_view notificationType, std::string_view notificationRule) {
    // Copies the views, not their letters: the strings must outlast the predicate. An empty entry
    // matches nothing, so _next can be tested while nothing is shown.
    return [=](const AbstractModalPanel::Entry& entry) {
        return entry && StringExtensions::EqualsInvariant(entry->NotificationTypeRuleName, notificationType) &&
               StringExtensions::EqualsInvariant(entry->ContentRuleName, notificationRule);
    };
}

}  // namespace

int ModalNotification::Priority() const {
    TypeRule rule = Notification::GetConfig(NotificationTypeRuleName);
    // A type without a rule counts as priority 0.
    return rule ? rule->Priority() : 0;
}

std::string AbstractModalPanel::TypeNameOf(const Engine::TypeInfo& type) { return std::string(type.ShortName()); }

void AbstractModalPanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Game::Register<AbstractModalPanel>(*this);
    Game::RegisterByName<AbstractModalPanel>(*this);
}

void AbstractModalPanel::QueueNotification(const std::string& notificationTypeName,
                                           const std::string& notificationName) {
    // The type is turned into the name of its rule first, so that the check for duplicates
    // compares like with like.
    ModalNotification entry{Notification::GetRuleTypeName(notificationTypeName), notificationName};
    if (IsQueued(entry)) return;
    _notifications.Enqueue(std::make_shared<ModalNotification>(std::move(entry)));
    // One task is enough: it ends when it finds the queue empty, and a later entry starts it
    // again.
    if (!_servingWhileSwitchedOff.Running()) _servingWhileSwitchedOff = StartTaskOutside(ServeWhileSwitchedOff());
}

bool AbstractModalPanel::IsQueued(std::string_view notificationType, std::string_view notificationRule) const {
    const auto matches = Matching(notificationType, notificationRule);
    return matches(_next) || std::ranges::any_of(_notifications.ToList(), matches);
}

bool AbstractModalPanel::Withdraw(std::string_view notificationType, std::string_view notificationRule) {
    const auto matches = Matching(notificationType, notificationRule);
    // An entry that still waits is simply taken out of the queue; the one on show has to be
    // cancelled.
    if (!matches(_next)) return _notifications.RemoveIf(matches);
    TryCancel(GameObject(), [](Token) {});
    // Shown at 10.0 and withdrawn at 10.6, it counts as withdrawn; at 11.5 it counts as read and
    // the answer is false, although it is cancelled all the same.
    return !HasBeenRead();
}

bool AbstractModalPanel::HasBeenRead() const { return Engine::Application::Current().Clock.RealTime() > _shownAt + 1; }

bool AbstractModalPanel::TryCancel(Engine::Ref<Engine::SceneObject> requester,
                                   const Engine::Callback<void(Token)>& onCancelled) {
    // The token exists only from Show to OnDisabled, so without one there is nothing to cancel.
    if (!_cancellationToken) return false;
    _cancellationToken->RequestCancellation(requester, onCancelled);
    return true;
}

void AbstractModalPanel::EngineFrame() { ServeQueue(); }

// Some transitions hide the panel by switching its object off, and then it gets no frames.
Engine::Task AbstractModalPanel::ServeWhileSwitchedOff() {
    Engine::Ref<AbstractModalPanel> self = this;
    for (;;) {
        co_await Engine::NextFrame();
        // The panel may be gone after the wait, so the reference is tested before any member is
        // touched.
        if (!self || _notifications.IsEmpty()) co_return;
        Engine::Ref<Engine::Transform> parent = Transform()->Parent();
        // While the object is active EngineFrame does this work, and serving here as well would
        // advance the counter twice a frame. Under an inactive parent the queue waits.
        if (Enabled() && !GameObject()->Active() && (!parent || parent->GameObject()->ActiveInHierarchy()))
            ServeQueue();
    }
}

void AbstractModalPanel::ServeQueue() {
    if (!IsGameLoaded()) return;
    // A parent that was switched off, or a hiding that was turned round, has stopped the routine: nobody would end it.
    if (_next && TargetState() && _showRoutine.Result() == Engine::TaskResult::Stopped)
        return StartShowRoutine(Notification::GetConfig(_next->NotificationTypeRuleName));
    // The call that fills the counter shows nothing yet. With an interval of 0.5 and frames of 0.2
    // the counter goes from 0 to 0.2, 0.4 and 0.6, and the fourth call may show an entry.
    if (_counter < NotificationInterval()) _counter += Engine::Application::Current().Clock.DeltaTime();
    else if (!_next && !_notifications.IsEmpty() && CanProcess()) Show(_notifications.Dequeue());
}

void AbstractModalPanel::Show(const Entry& entry) {
    TypeRule rule = Notification::GetConfig(entry->NotificationTypeRuleName);
    // The entry has already left the queue, so it is dropped here; _next stays empty and the
    // following one can have its turn.
    if (!rule) {
        Refuse("Notification", "No notification to show '{}' of type '{}'", entry->ContentRuleName,
               entry->NotificationTypeRuleName);
        return;
    }
    _next = entry;
    _shownAt = Engine::Application::Current().Clock.RealTime();
    _cancellationToken = std::make_shared<Notifications::CancellationToken>(this);
    _cancellationToken->RegisterToCancelled({this, &AbstractModalPanel::Cancelled});
    Appear(entry);
    _onNotificationAppeared(rule);
    // Appear or a callback may have disabled the panel by now, and then OnDisabled has emptied
    // _next, which the routine needs.
    if (_next) StartShowRoutine(rule);
}

void AbstractModalPanel::StartShowRoutine(const TypeRule& rule) {
    _showRoutine = StartTask(rule->ShowNotification(this, _next->ContentRuleName, {this, &AbstractModalPanel::Complete},
                                                    _cancellationToken));
}

void AbstractModalPanel::Complete(TypeRule typeRule) {
    _onNotificationCompleted(typeRule);
    Disable();
}

void AbstractModalPanel::Cancelled(Token) {
    // Has to come before Disable, which leads to OnDisabled and so empties _next, from which the
    // rule is found.
    _onNotificationCompleted(_next ? Notification::GetConfig(_next->NotificationTypeRuleName) : nullptr);
    Disable();
}

void AbstractModalPanel::OnDisabled() {
    AbstractNamedPanel::OnDisabled();
    _cancellationToken.reset();
    // _next is already empty when Disappear runs, so code called from there finds no entry on
    // show.
    if (_next) Disappear(std::exchange(_next, nullptr));
}

}  // namespace Vantor::Notifications
