#pragma once

#include <algorithm>
#include <functional>
#include <memory>

#include "engine/core/callback.h"

namespace Vantor::GameTime {
enum class TimeOfDayPeriod;
}

namespace Tovrik::Wrenfold::Model {

/// Counts the story's days since a start, in quarters, until a duration is reached.
class ProgressTracker {
  public:
    static constexpr int NumDayTimePortions = 5;

    /// A start day of 0 is today. One whose time is over already does not call `onComplete`.
    ProgressTracker(float duration, float elapsed, int startDay, float dayStartedPeriod,
                    std::function<void()> onComplete = {});
    ProgressTracker(const ProgressTracker&) = delete;
    ProgressTracker& operator=(const ProgressTracker&) = delete;

    float Duration() const { return _duration; }
    float Elapsed() const { return _elapsed; }
    bool HasCompleted() const { return _hasCompleted; }
    float GetProgress() const { return _duration > 0 ? std::clamp(_elapsed / _duration, 0.0f, 1.0f) : 1; }

    /// Morning is 0, night 1.
    static float GetTimeOfDayPercentage(Vantor::GameTime::TimeOfDayPeriod period);

    /// May destroy the tracker.
    std::function<void()> OnComplete;

  private:
    void Update();

    float _duration, _elapsed;
    int _startDay;
    float _startPortion;
    bool _hasCompleted = false;
    /// The clock calls for as long as this is held.
    std::shared_ptr<const void> _subscription;
};

}  // namespace Tovrik::Wrenfold::Model
