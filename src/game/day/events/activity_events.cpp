/*
 * What happens when the hide and seek and promise events fire: a property is set, and for hide and
 * seek a start or stop dialogue is requested as well.
 */
#include "game/day/events/activity_events.h"

#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::GameEventService;
using Vantor::GlobalProperties;
using Vantor::Log;

namespace {

// An event without an entry is reported and counts as 0, so the caller can go on with its sum.
template <class TEvent>
int TimesFired() {
    const Engine::TypeInfo& type = Engine::TypeOf<TEvent>();
    const std::shared_ptr<TEvent> event = GameEventService::Get<TEvent>(type);
    if (!event) Vantor::Refuse("Promises", "No entry for {}", type.ShortName());
    return event ? event->InvocationCount() : 0;
}

}  // namespace

bool HideAndSeekEvent::InvokeInternal() {
    for (const char* line : {"Firing hide and seek!!!!!", "Invoking hide and seek", "Firing hide and seek"})
        Log::Error(line);
    // Set before the dialogue is requested, so that a dialogue starting at once already finds the
    // new value.
    GlobalProperties::Set("HideAndSeekNavigation", _starting ? "LivingRoom" : "");
    if (_starting) GameEventService::FireASAP("ActivityDialogue@HideAndSeekStart", GameEventService::Instance());
    else
        GameEventService::FireASAP("ActivityDialogue@HideAndSeekStop", GameEventService::Instance(),
                                   [](const std::string& name) { Log::Error("Fired event: " + name); });
    return GameEvent::InvokeInternal();
}

bool Promise::InvokeInternal() {
    TimesFired<BrokenPromise>();
    const auto kept = static_cast<float>(TimesFired<KeptPromise>());
    // With 2 kept and a count of 3 this gives 2 / (3 + 1) = 0.5. The added one also keeps the
    // divisor above zero when the count is 0.
    GlobalProperties::Set("PromiseRatio", kept / static_cast<float>(InvocationCount() + 1));
    return true;
}

}  // namespace Tovrik::Wrenfold::Model
