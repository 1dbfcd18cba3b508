#include "game/day/activities/started_activity.h"

#include <utility>

#include "engine/core/guard.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/startable_activity.h"

namespace Vantor {
namespace {

void Publish(const std::string& activityName) {
    GlobalProperties::Set("IsOnGoingActivity", !activityName.empty(), true);
    GlobalProperties::Set("CurrentActivity", activityName, true);
}

}  // namespace

void StartedActivity::Start(const std::shared_ptr<StartableActivity>& activity,
                            std::optional<MandatoryActivity> entry) {
    _activity = activity;
    _entry = std::move(entry);
    _isStarting = true;
    const std::optional<MandatoryActivity> given = _entry;
    Engine::Guard(nullptr, "StartActivity", [&] { activity->Start(given ? &*given : nullptr); });
    // It may have found nothing to do, and be over.
    if (_activity != activity || !std::exchange(_isStarting, false)) return;
    Publish(activity->Name());
}

void StartedActivity::End() {
    const std::shared_ptr<StartableActivity> activity = std::exchange(_activity, nullptr);
    if (!activity) return;
    Forget();
    Engine::Guard(nullptr, "StopActivity", [&] { activity->Stop(); });
    Publish({});
}

void StartedActivity::Forget() {
    _activity = nullptr;
    _entry.reset();
    _isStarting = false;
}

}  // namespace Vantor
