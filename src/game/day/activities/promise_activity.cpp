#include "game/day/activities/promise_activity.h"

#include <algorithm>

#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"

namespace Tovrik::Wrenfold {

using Vantor::GameTimeService;
using Vantor::GameTime::TimeOfDayPeriod;

GameDuration::GameDuration(int days, int numOfMajorPeriods)
    : _days(days), _numOfMajorPeriods(numOfMajorPeriods), _startDayPromisse(GameTimeService::Instance()->Day()) {}

void GameDuration::CalculatePromiseEndPeriods() {
    const auto clock = GameTimeService::Instance();
    if (_numOfMajorPeriods > 0) {
        const auto end = static_cast<std::int64_t>(clock->PeriodOfDay()) << std::min(_numOfMajorPeriods, 31);
        _promiseEndTimeOfDayPeriod =
            static_cast<TimeOfDayPeriod>(std::min(end, static_cast<std::int64_t>(TimeOfDayPeriod::Night)));
    }
    _promiseEndDayPeriod = _startDayPromisse + _days;
    clock->OnGameTimeChanged.Renew({this, &GameDuration::OnTimeChanged});
}

bool GameDuration::HasExpired() const {
    const auto clock = GameTimeService::Instance();
    const int day = clock->Day();
    if (_numOfMajorPeriods <= 0) return _days > 0 && day >= _promiseEndDayPeriod;
    return day > _startDayPromisse || (day == _startDayPromisse && clock->PeriodOfDay() >= _promiseEndTimeOfDayPeriod);
}

void GameDuration::OnTimeChanged() {
    if (HasExpired()) expiredCallback();
}

std::shared_ptr<PromiseActivity> PromiseActivity::Create(std::string name, int days, int periods) {
    auto promise = std::make_shared<PromiseActivity>();
    promise->Name(std::move(name));
    promise->_days = days;
    promise->_numOfMajorPeriods = periods;
    return promise;
}

std::shared_ptr<Model::Activity> PromiseActivity::PromisedActivity() const { return Model::Activity::Find(Name()); }

void PromiseActivity::Init() {
    _duration = std::make_shared<GameDuration>(_days, _numOfMajorPeriods);
    _duration->expiredCallback = {this, &PromiseActivity::ExpiredCallback};
    _markForDelete = false;
    _duration->CalculatePromiseEndPeriods();
}

void PromiseActivity::ExpiredCallback() {
    if (std::exchange(_markForDelete, true)) return;
    // The service holds the last share.
    const auto alive = shared_from_this();
    Vantor::ActivityService::Instance()->RemoveBrokenPromise(Name());
}

}  // namespace Tovrik::Wrenfold
