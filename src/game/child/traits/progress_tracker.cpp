#include "game/child/traits/progress_tracker.h"

#include "engine/types/type_builder.h"
#include "framework/core/log.h"
#include "game/day/time/game_time_service.h"

namespace Tovrik::Wrenfold::Model {

ProgressTracker::ProgressTracker(float duration, float elapsed, int startDay, float dayStartedPeriod,
                                 std::function<void()> onComplete)
    : _duration(duration), _elapsed(elapsed), _startDay(startDay), _startPortion(dayStartedPeriod) {
    const auto clock = Vantor::GameTimeService::Instance();
    if (_startDay == 0) _startDay = clock->Day();
    Update();
    OnComplete = std::move(onComplete);
    if (_hasCompleted) return;
    _subscription = std::make_shared<int>();
    clock->OnGameTimeChanged.Add({_subscription, [this] { Update(); }});
}

void ProgressTracker::Update() {
    const auto clock = Vantor::GameTimeService::Instance();
    _elapsed =
        static_cast<float>(clock->Day() - _startDay) + (GetTimeOfDayPercentage(clock->PeriodOfDay()) - _startPortion);
    if (_elapsed < _duration) return;
    _hasCompleted = true;
    _subscription.reset();
    if (const std::function<void()> onComplete = OnComplete) onComplete();
}

float ProgressTracker::GetTimeOfDayPercentage(Vantor::GameTime::TimeOfDayPeriod period) {
    using enum Vantor::GameTime::TimeOfDayPeriod;
    switch (period) {
        case Morning:
            return 0;
        case Noon:
            return 0.25f;
        case Afternoon:
            return 0.5f;
        case Evening:
        case EveningOvertime:
            return 0.75f;
        case Night:
            return 1;
        default:
            Vantor::Log::ErrorOnce("Progress", "Time of day period does not exist: " + Engine::NameOf(period));
            return 0;
    }
}

}  // namespace Tovrik::Wrenfold::Model
