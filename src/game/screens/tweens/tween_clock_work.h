#pragma once

#include "game/screens/tweens/abstract_tween.h"

/// Lets the hands of a clock run through some hours.
class TweenClockWork : public AbstractTween {
  public:
    int HoursPassed = 10;
    float duration = 2;

    /// Sets the little hand to its start.
    void PrepareTween() override;
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("_bigHand", &TweenClockWork::_bigHand)
            .Field("_littleHand", &TweenClockWork::_littleHand)
            .Field("startRotation", &TweenClockWork::_startRotation)
            .Field("HoursPassed", &TweenClockWork::HoursPassed)
            .Field("duration", &TweenClockWork::duration);
    }

  protected:
    void StoreTweenObjectValues() override {}
    void ResetTweenObjectValues() override {}

  private:
    Engine::Ref<Engine::SceneObject> _bigHand, _littleHand;
    int _startRotation = -125;
};

/// The same clock for trying tweens out: set one of the two flags while it runs.
class TweenTest : public Engine::Component {
  public:
    void StartClock();
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("BigHand", &TweenTest::_bigHand)
            .Field("littleHand", &TweenTest::_littleHand)
            .Field("duration", &TweenTest::_duration)
            .Field("HoursPassed", &TweenTest::_hoursPassed)
            .Field("reset", &TweenTest::_reset)
            .Field("startRestart", &TweenTest::_startRestart)
            .Operation("StartClock", &TweenTest::StartClock);
    }

  private:
    Engine::Ref<Engine::SceneObject> _bigHand, _littleHand;
    float _duration = 2;
    int _hoursPassed = 10;
    bool _reset = false, _startRestart = false;
    Engine::Sequence _sequence;
};
