#include <algorithm>

#include "framework/events/game_events/game_event_service.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/promise_activity.h"
#include "game/day/wrenfold_rules.h"

namespace Vantor {

using Tovrik::Wrenfold::PromiseActivity;

void ActivityService::AddPromise(const std::string& activityName) {
    const auto rule =
        Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::IPromiseActivity>(activityName + "Promise");
    if (!Activity::Find(activityName) || !rule) return;
    const int periods = std::max(rule->numOfMajorPeriods(), 0);
    if (periods == 0 && rule->days() <= 0) return;
    const auto promise = PromiseActivity::Create(activityName, periods > 0 ? 0 : rule->days(), periods);
    promise->Init();
    _currentPromisActivities.push_back(promise);
}

bool ActivityService::PromiseExist(std::string_view activityName) const {
    return std::ranges::any_of(_currentPromisActivities,
                               [&](const auto& open) { return open->Name() == activityName; });
}

void ActivityService::RemovePromise(const std::string& activityName) {
    auto found =
        std::ranges::find_if(_currentPromisActivities, [&](const auto& open) { return open->Name() == activityName; });
    if (found != _currentPromisActivities.end()) _currentPromisActivities.erase(found);
}

void ActivityService::RemoveFulfilledPromise(const std::string& activityName) {
    GameEventService::Fire("KeptPromise", this);
    RemovePromise(activityName);
}

void ActivityService::RemoveBrokenPromise(const std::string& activityName) {
    GameEventService::Fire("BrokenPromise", this);
    RemovePromise(activityName);
}

void ActivityService::RemovePromisActivity(const std::shared_ptr<PromiseActivity>& promise) {
    if (auto found = std::ranges::find(_currentPromisActivities, promise); found != _currentPromisActivities.end())
        _currentPromisActivities.erase(found);
}

}  // namespace Vantor
