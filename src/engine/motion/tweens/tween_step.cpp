/*
 * Moves the playhead of a step and calls its callbacks on the way. `Advance` turns game time into
 * a new position, and `Seek` walks there repetition by repetition, showing each end before the
 * next begins. `Rewind`, `Complete` and the like raise `_jumps`; a `Pass` that sees the number
 * change gives up the rest of its move.
 */
#include "engine/motion/tweens/tween_step.h"

#include <algorithm>
#include <limits>

namespace Engine {

double TweenStep::FullLength() const {
    return Loops < 0 ? std::numeric_limits<double>::infinity() : Delay + Loops * _length;
}

void TweenStep::Call(const Callback<void()>& callback) {
    // A copy: the callback may set another one in its place.
    if (Callback<void()> called = callback)
        Guard(called.Owner().EngineObject(), "a callback of a tween", [&] { called(); });
}

void TweenStep::Advance(double seconds) {
    if (IsIdle()) return;
    // An empty sequence waits to be filled, unless somebody waits for it.
    if (IsEmpty() && !OnComplete && !OnKill) return;
    if (State() == Subject::Gone) return Kill();

    double way = _isBackwards ? -seconds * TimeScale : seconds * TimeScale;
    // While it stands still, others may change the same value.
    if (way == 0 && _hasBegun) return;

    Pass pass{*this};
    if (!Guard(nullptr, "a tween", [&] { Seek(Position() + way, pass); })) return Kill();
    if (pass.IsOff()) return;
    if (_isBackwards && Position() <= 0) return Rewind();
    if (_isDone && KillWhenComplete) Kill();
}

void TweenStep::Seek(double to, Pass& pass) {
    if (to > FullLength() - Tolerance) to = FullLength();
    _waited = std::clamp(to, 0.0, Delay);
    if (!_hasBegun) {
        if (to < Delay) return;
        _hasBegun = true;
        Begin();
    }

    double time = std::max(to - Delay, 0.0);
    // Only true on the way back. With a length of 2, two repetitions done and a time of 3, it
    // returns to repetition 1 with 1 left. A length of 0 never gets in, so nothing is divided by
    // it.
    if (time < _repetition * _length) {
        _repetition = static_cast<int>(time / _length);
        _isDone = false;
    }
    time -= _repetition * _length;

    // One without length that repeats for ever would never get anywhere.
    bool isStuck = Loops < 0 && _length < Tolerance;
    // With a delay of 1, a length of 2 and 3 loops, a move from 0 to 5.5 leaves 4.5: two ends are
    // shown, then a quarter of the third repetition.
    while (!_isDone && time >= _length - Tolerance) {
        double length = _time = _length;
        Show(1, pass);
        if (pass.IsOff()) return;
        // A callback inside `Show` may have made a timeline longer; the repetition is not over
        // then.
        if (_length > length) continue;

        time = std::max(time - _length, 0.0);
        _time = 0;
        ++_repetition;
        _isDone = Loops >= 0 && _repetition >= Loops;
        if (_repetition > _told) {
            _told = _repetition;
            if (pass.WithCallbacks) Call(OnRepeat);
            if (pass.IsOff()) return;
            if (_isDone && (pass.WithCallbacks || &pass.Root == this)) Call(OnComplete);
            if (pass.IsOff()) return;
        }
        if (_isDone || isStuck) return;
        PutBack(true);
    }
    if (_isDone) return;
    _time = time;
    Show(time / _length, pass);
}

void TweenStep::ToStart(bool isAfresh) {
    // Before `Begin` there is no start value to put back. `_hasBegun` stays set, so a second run
    // uses the first start value again.
    if (_hasBegun) PutBack(isAfresh);
    _waited = _time = 0;
    _repetition = 0;
    _isDone = false;
    if (isAfresh) _told = 0;
}

// Puts the playhead at the end of the last repetition, not past it: 3 loops become repetition 2
// with its full time, the same position as before. Its end is told again later.
void TweenStep::Reopen() {
    _isDone = false;
    _told = _repetition = Loops - 1;
    _time = _length;
}

void TweenStep::Rewind() {
    ++_jumps;
    _isPaused = true;
    _isBackwards = false;
    Guard(nullptr, "a tween", [&] { ToStart(true); });
    Call(OnRewind);
}

void TweenStep::RewindSmoothly() {
    ++_jumps;
    _isPaused = false;
    _isBackwards = true;
}

void TweenStep::Complete(bool withCallbacks) {
    if (Loops < 0 || _isDone) return;
    ++_jumps;
    _isBackwards = false;
    Pass pass{*this, withCallbacks};
    Guard(nullptr, "a tween", [&] { Seek(FullLength(), pass); });
    if (!pass.IsOff() && KillWhenComplete) Kill();
}

void TweenStep::Kill() {
    if (_isDead) return;
    ++_jumps;
    // Dead before `OnKill` is called, so a `Kill` from inside it returns at once. The callbacks go
    // last, as they may hold a handle of this very step.
    MarkDead();
    TellKilled();
    Forget();
}

void TweenStep::Forget() { OnComplete = OnRepeat = OnRewind = OnKill = {}; }

}  // namespace Engine
