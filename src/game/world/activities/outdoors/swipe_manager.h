#pragma once

#include <optional>

#include "engine/core/callback.h"
#include "engine/core/component.h"
#include "engine/maths/vector.h"

/// Carries how many pixels the finger has travelled.
using SwipeEvent = Engine::CallbackList<void(float)>;

/// Tells of quick strokes anywhere in its room, while it listens. A slanting one counts in both its directions.
class SwipeManager : public Engine::Component {
  public:
    Engine::CallbackList<void()> OnSwipeLeft, OnSwipeRight, OnSwipeDown;
    SwipeEvent OnSwipeUp;

    void StartSwipeListener();
    void StopSwipeListener() { _isActivated = false; }

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_swipeThreshold", &SwipeManager::_swipeThreshold)
            .Field("_timeThreshold", &SwipeManager::_timeThreshold)
            .Field("OnSwipeLeft", &SwipeManager::OnSwipeLeft)
            .Field("OnSwipeRight", &SwipeManager::OnSwipeRight)
            .Field("OnSwipeDown", &SwipeManager::OnSwipeDown)
            .Field("OnSwipeUp", &SwipeManager::OnSwipeUp)
            .Operation("StartSwipeListener", &SwipeManager::StartSwipeListener)
            .Operation("StopSwipeListener", &SwipeManager::StopSwipeListener);
    }

  private:
    struct Press {
        Engine::Vector2 Position;
        double RealTime;
    };

    void CheckSwipe(Press down, Press up);

    /// A swipe is longer than so many pixels, and lasts so many seconds at most.
    float _swipeThreshold = 50, _timeThreshold = 0.3f;
    bool _isActivated = false;
    std::optional<Press> fingerDown;
};
