/*
 * Turns a clock's big hand one full circle for each hour while the little hand moves 30 degrees an
 * hour, both over the same time. The tween and the test component share one helper, which adds the
 * turns to a sequence its caller has already created.
 */
#include "game/screens/tweens/tween_clock_work.h"

#include "engine/motion/tweens/transform_tweens.h"

namespace {

void TurnHands(Engine::Sequence& sequence, Engine::SceneObject& bigHand, Engine::SceneObject& littleHand, int hours,
               float seconds) {
    if (hours <= 0) return void(sequence.AppendInterval(0));
    // For 10 hours in 2 seconds the big hand loops ten times at 0.2 seconds each, and the little
    // hand turns -300 degrees once.
    sequence.Append(Engine::TurnBy(bigHand.Transform(), -360, seconds / hours).Ease(Engine::Ease::Linear).Loops(hours))
        .Join(Engine::TurnBy(littleHand.Transform(), -30.f * hours, seconds).Ease(Engine::Ease::Linear));
}

}  // namespace

void TweenClockWork::PrepareTween() {
    AbstractTween::PrepareTween();
    _littleHand->Transform()->EulerAngles({0, 0, static_cast<float>(_startRotation)});
}

void TweenClockWork::RunTween(Finished onFinished) {
    TurnHands(StartSequence(onFinished), *_bigHand, *_littleHand, HoursPassed, duration);
}

void TweenTest::StartClock() {
    _sequence.Kill();
    _sequence = Engine::Sequence::Create();
    // Kept after its end so that `EngineFrame` can still rewind it.
    _sequence.KillWhenComplete(false);
    TurnHands(_sequence, *_bigHand, *_littleHand, _hoursPassed, _duration);
}

void TweenTest::EngineFrame() {
    if (std::exchange(_reset, false)) _sequence.RewindSmoothly();
    if (std::exchange(_startRestart, false)) {
        _sequence.Rewind();
        StartClock();
    }
}
