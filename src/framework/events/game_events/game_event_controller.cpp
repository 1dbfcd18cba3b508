/*
 * Turns an event name into a firing: the name is looked up, a delay sends the event into a queue,
 * and without one it is invoked at once. The queue is worked off by `ProcessDelayedEvents`, which
 * leads back to the same `FireEventInternal` that immediate events take. That method invokes the
 * event, then its children through `FireDelayedEvent`, then broadcasts, so one call can recurse
 * deeply. `_depth` and `_firedAtOnce` are shared by the whole recursion and bound it. The full
 * check of conditions is made at the moment of invoking, not when an event is queued.
 */
#include "framework/events/game_events/game_event_controller.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "engine/core/application.h"
#include "framework/core/managed_behaviour.h"
#include "framework/core/pools/i_pooled.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/event_type_trigger.h"
#include "framework/events/game_events/game_event_lookup.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/records/serialisable.h"
#include "framework/util/collections/collection_random.h"

namespace Vantor::Events {
namespace {

// Null where the component does not have the role. The component itself must not be null, since
// its type is asked first.
template <class Role>
Role* As(const Engine::Ref<Engine::Component>& component) {
    return component->Type().Cast<Role>(component.Get());
}

}  // namespace

GameEventInvocationInfo::GameEventInvocationInfo(const GameEvent& gameEvent, float delay,
                                                 const Engine::Ref<Engine::Component>& invoker)
    : ExecutingAfterDelay(delay), _name(gameEvent.Name()) {
    // An event that needs no target is valid at once, and its invoker is not noted: `InvokerID`
    // stays -1 even if one was given.
    if (!gameEvent.RequiresInvocationTarget()) return;
    if (!invoker) {
        IsValid = Refuse("Events", "Game event '{}' required an invoker but recieved null!", _name);
        return;
    }
    // No return here: the checks below still run, but they can only set `IsValid` to false, so a
    // refusal stands.
    if (As<IPooled>(invoker))
        IsValid = Refuse(
            "Events",
            "Forbidden! Delayed event referenced a pooled object as its invoker. Pooled objects are forbidden from "
            "firing events (until we can achieve this safely), since they are not guarenteed to be valid when the "
            "delayed event is eventually executed.");
    if (auto* persistent = As<IPersistant>(invoker)) {
        InvokerPersistentID = persistent->PersistantInstanceID();
        if (InvokerPersistentID.empty())
            IsValid = Refuse("Events", "Delayed event CANNOT be saved between game-saves, since its invoker is null");
    }
    // The id is how `FireDue` finds the invoker again, so one without an id cannot be queued.
    // `Queue` reports this case.
    if (auto* unique = As<IUnique>(invoker)) InvokerID = unique->GetInstanceID();
    else IsValid = false;
}

void GameEventInvocationInfo::Name(std::string) { Log::Error("Events", "Forbidden operation"); }

/// Lives as long as a call that fires events; the outermost one begins the count anew.
class GameEventController::Burst {
  public:
    // Only the step from depth 0 resets the count. If A fires its child B directly, A runs at
    // depth 1 as number 1 and B at depth 2 as number 2.
    explicit Burst(GameEventController& controller) : _depth(controller._depth) {
        if (_depth++ == 0) controller._firedAtOnce = 0;
    }
    // Runs on every way out of the scope, early returns included; otherwise the depth would never
    // come back to 0 and the count would never restart.
    ~Burst() { --_depth; }

  private:
    // Refers to the controller's own counter, so the controller has to outlive the burst.
    int& _depth;
};

GameEventController::GameEventController(const Engine::Ref<ManagedBehaviour>& behaviour) : _behaviour(behaviour) {}
GameEventController::~GameEventController() = default;

Engine::Ref<Engine::SceneObject> GameEventController::Owner() const { return _behaviour->GameObject(); }

bool GameEventController::CanInvoke(std::string_view name) {
    if (std::shared_ptr<GameEvent> gameEvent = GameEventLookup::Find(name)) return CanInvoke(*gameEvent);
    GameEventLookup::ReportUnknown(name);
    return false;
}
// The checks go from left to right and stop at the first failure: a one-shot event that has fired
// does not have its conditions evaluated any more.
bool GameEventController::CanInvoke(const GameEvent& gameEvent) {
    bool isSpent = gameEvent.Firing() == EventFiring::OneShot && gameEvent.HasFired();
    return !isSpent && ConditionsPass(gameEvent.Restrictions()) && gameEvent.CanInvoke();
}

// All conditions must hold, and the first that fails ends the search. An empty list passes.
bool GameEventController::ConditionsPass(const std::vector<EventCondition>& conditions) {
    for (const EventCondition& condition : conditions) {
        std::shared_ptr<GameProperty> property;
        if (GlobalProperties::TryGetGameProperty(condition.Name(), property)) {
            if (!property->Evaluate(condition)) return false;
            continue;
        }
        // The key holds the property's name, so a missing property is told once however many
        // events name it.
        Log::ErrorOnce("Event", "EventConditions.NameExists:" + condition.Name(),
                       fmt::format("No property exists with name '{}'. Condition invalid! Event will not fire!... "
                                   "Valid property names for conditions follow below:\n{}",
                                   condition.Name(), fmt::join(GlobalProperties::GetKeys(), ", ")));
        return false;
    }
    return true;
}

bool GameEventController::FireEvent(std::string_view name, const Invoker& invoker) {
    std::shared_ptr<GameEvent> gameEvent = GameEventLookup::Find(name);
    if (!gameEvent) return false;
    // The extra delay is 0 because `Queue` adds the event's own delay itself.
    return gameEvent->FiringDelay() > 0 ? Queue(gameEvent, 0, invoker) : FireEventInternal(gameEvent, invoker);
}

bool GameEventController::FireDelayedEvent(std::string_view name, float delay, const Invoker& invoker) {
    // Written as a negation so that NaN also counts as no delay, like zero and negative values. On
    // this path an unknown name is not reported, as in `FireEvent`.
    if (!(delay > 0)) return FireEvent(name, invoker);
    if (std::shared_ptr<GameEvent> gameEvent = GameEventLookup::Find(name)) return Queue(gameEvent, delay, invoker);
    return Refuse("Events", "No game event of name: '{}'", name);
}

bool GameEventController::Queue(const std::shared_ptr<GameEvent>& gameEvent, float delay, const Invoker& invoker) {
    const GameEvent& record = *gameEvent;
    // Asks only the event itself. Restrictions and the one-shot rule are checked when the time has
    // come, since they may change while it waits.
    if (!record.CanInvoke()) return false;
    // Both delays add up: an event with a delay of 2 seconds, fired with 3 more, waits 5.
    GameEventInvocationInfo invocation(record, record.FiringDelay() + delay, invoker);
    if (!invocation.IsValid)
        return Refuse("Events",
                      "The state of the invoker is not valid for the event '{}'. Events that require an Invoker must "
                      "implement the IUnique interface",
                      Engine::Types().Of(typeid(record)).Name());
    invocation.Event = gameEvent;
    _delayedEvents.push_back(std::move(invocation));
    return true;
}

bool GameEventController::FireEventInternal(const std::shared_ptr<GameEvent>& gameEvent, const Invoker& invoker) {
    const Burst burst(*this);
    // Counted before the event is tried, so those that fail or are refused use up the limit as
    // well.
    if (++_firedAtOnce > MostEventsAtOnce) {
        // Reported for number 1001 only; the ones after it in the same burst are refused silently.
        if (_firedAtOnce == MostEventsAtOnce + 1)
            Refuse("Events", "Event '{}' was not fired: {} events have followed from one. Do they name each other?",
                   gameEvent->Name(), MostEventsAtOnce);
        return false;
    }

    // An event that did not fire takes its children with it: none of them is tried, and nothing is
    // broadcast.
    if (!InvokeEvent(*gameEvent, invoker)) {
        Log::Warn("Event", "Event '" + gameEvent->Name() + "' could not be run!");
        return false;
    }
    if (gameEvent->HasChildren()) {
        switch (gameEvent->ChildHandling()) {
            case ChildEventHandling::All:
                InvokeAllChildEvents(*gameEvent, invoker);
                break;
            case ChildEventHandling::Random:
                // The result is not used: the parent has fired even if none of its children could.
                InvokeRandomChildEvent(*gameEvent, invoker);
                break;
            default:
                Log::Error("Event", "Child event handling not implemented: '" +
                                        Engine::NameOf(gameEvent->ChildHandling()) + "'");
                return false;
        }
    }
    // Comes after the children, so a child that fires without delay is announced before its
    // parent.
    MessageManager::BroadcastStatic<Messages::EventFired>(gameEvent->Name());
    return true;
}

bool GameEventController::InvokeEvent(GameEvent& gameEvent, const Invoker& invoker) {
    bool hasFired = false;
    // `hasFired` is set only by a completed call, so it stays false if the guarded code breaks
    // off.
    Engine::Guard(_behaviour.Get(), "a game event",
                  [&] { hasFired = CanInvoke(gameEvent) && gameEvent.Invoke(invoker); });
    if (!hasFired) return false;
    // An event that fires repeatedly keeps its first place in the list and is not added again.
    if (std::ranges::find(_completedEvents, gameEvent.Name()) == _completedEvents.end())
        _completedEvents.push_back(gameEvent.Name());
    Log::Info(Log::LogVerbosity::INFO, "Events",
              fmt::format("Successfully invoked event '{}' - firing counter is now: '{}'.", gameEvent.Name(),
                          gameEvent.InvocationCount()));
    return true;
}

// The delay given here comes on top of each child's own: with a `ChildDelay` of 0, a child whose
// own delay is 2 still waits 2 seconds. A child that fails does not stop the others.
void GameEventController::InvokeAllChildEvents(const GameEvent& parent, const Invoker& invoker) {
    for (const std::string& child : parent.ChildEvents()) FireDelayedEvent(child, parent.ChildDelay(), invoker);
    for (const DelayedEvent& child : parent.DelayedChildEvents()) FireDelayedEvent(child.Name, child.Delay, invoker);
}

// Draws among the existing children until one fires or is queued. Delayed children are reported
// but not drawn.
bool GameEventController::InvokeRandomChildEvent(const GameEvent& parent, const Invoker& invoker) {
    std::vector<std::string> choices;
    for (const std::string& child : parent.ChildEvents()) {
        if (GameEventLookup::Find(child)) choices.push_back(child);
        else Refuse("Events", "Child event does not exist '{}'", child);
    }
    if (parent.DelayedChildCount() > 0)
        Refuse("Events",
               "Delayed child found, but this is not implemented yet by the random choice event dispatch, yet");

    while (!choices.empty()) {
        std::string child = CollectionExtension::RandomElement(choices);
        if (FireDelayedEvent(child, parent.ChildDelay(), invoker)) return true;
        // Each failure removes one entry, so the loop ends. A name that is listed twice is entered
        // twice and may be tried twice.
        choices.erase(std::ranges::find(choices, child));
    }
    return false;
}

void GameEventController::ProcessDelayedEvents() {
    // All that is due counts together: events that name each other with a delay multiply from frame to frame.
    const Burst burst(*this);
    // What is queued meanwhile comes behind, and waits for the next frame.
    for (std::size_t i = _delayedEvents.size(); i-- > 0;) {
        // Each entry loses the frame's time once. With 0.03 seconds left and a frame of 0.02 it
        // waits, and the next such frame fires it.
        _delayedEvents[i].ExecutingAfterDelay -= Engine::Application::Current().Clock.DeltaTime();
        if (_delayedEvents[i].ExecutingAfterDelay > 0) continue;
        // Taken out before it fires, because firing may append to the list and move its elements,
        // which would leave a reference dangling.
        GameEventInvocationInfo due = std::move(_delayedEvents[i]);
        _delayedEvents.erase(_delayedEvents.begin() + static_cast<std::ptrdiff_t>(i));
        FireDue(due);
    }
}

void GameEventController::FireDue(const GameEventInvocationInfo& invocation) {
    std::shared_ptr<GameEvent> gameEvent = invocation.Event.lock();
    // The record is gone when the rules were read again; then the name has to find the new one.
    if (!gameEvent) gameEvent = GameEventLookup::Find(invocation.Name());
    auto invoker = ObjectRegistry::FindByInstanceID<ManagedBehaviour>(invocation.InvokerID);
    // Goes straight to `FireEventInternal`, since `FireEvent` would queue an event with its own
    // delay again. If the event needs its invoker and that no longer exists, it is dropped without
    // a message.
    if (gameEvent && (invoker || !gameEvent->RequiresInvocationTarget())) FireEventInternal(gameEvent, invoker);
}

// The trigger gets the list itself and handles its own adding.
void GameEventController::AddSetting(const std::shared_ptr<EventTypeTrigger<>>& trigger) {
    trigger->AddSettingTo(*this, _typeTriggers);
}

void GameEventController::ProcessEventTriggers() {
    // The list must not grow during this loop, or its iterators would become invalid.
    for (const auto& trigger : _typeTriggers) trigger->EvaluateEvents();
}

}  // namespace Vantor::Events
