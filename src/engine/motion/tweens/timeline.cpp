/*
 * Plays a sequence of steps that are kept in the order of their start times. Adding a step places
 * it and extends the length; showing a share of the whole turns it into a time and seeks each step
 * to its own part of that. Resetting, killing and forgetting are passed on to the parts.
 */
#include <algorithm>
#include <stdexcept>

#include "engine/motion/tweens/tween_step.h"

namespace Engine {

void Timeline::Append(std::shared_ptr<TweenStep> step) {
    // Read before the insertion makes the sequence longer: steps of 2 and 3 seconds start at 0 and
    // 2, and the length becomes 5.
    double at = _length;
    Insert(at, std::move(step));
    _lastAppended = at;
}

void Timeline::Insert(double at, std::shared_ptr<TweenStep> step) {
    // These checks come before any change, so a refused step leaves the sequence as it was.
    if (step->_isPart) throw std::logic_error("A tween can only be part of one sequence");
    if (step->Holds(*this)) throw std::logic_error("A sequence cannot be part of itself");
    if (step->Loops < 0) throw std::logic_error("An endless tween cannot be part of a sequence");
    if (_isDone) Reopen();
    step->ToStart(true);
    step->_isPart = true;
    at = std::max(at, 0.0);
    _length = std::max(_length, at + step->FullLength());
    // A step goes behind those with the same start, which keeps them in the order of their
    // insertion.
    _parts.insert(std::ranges::upper_bound(_parts, at, {}, &Part::At), Part{at, std::move(step)});
}

bool Timeline::Holds(const TweenStep& step) const {
    return this == &step || std::ranges::any_of(_parts, [&](const Part& part) { return part.Step->Holds(step); });
}

void Timeline::InsertCallback(double at, Callback<void()> callback) {
    auto step = std::make_shared<IntervalStep>(0);
    step->OnComplete = std::move(callback);
    Insert(at, std::move(step));
}

TweenStep::Subject Timeline::State() const {
    Subject all = Subject::None;
    for (const Part& part : _parts) {
        Subject one = part.Step->State();
        // One living part is enough; `Gone` needs a part that is gone and none alive, and without
        // parts it is `None`.
        if (one == Subject::Alive) return one;
        if (one == Subject::Gone) all = one;
    }
    return all;
}

void Timeline::Show(double share, Pass& pass) {
    double time = _length * (Ease == Engine::Ease::Default ? share : Evaluate(Ease, static_cast<float>(share)));
    bool isBackwards = time < _shown;
    _shown = time;
    // Where two steps change the same value, the one that holds at this time has the last word. Callbacks may add
    // parts.
    if (isBackwards) {
        for (std::size_t i = _parts.size(); i-- > 0 && !pass.IsOff();) {
            // A copy, since a callback that adds parts may move the elements of the vector while
            // this step is at work.
            Part part = _parts[i];
            if (part.At > time) part.Step->ToStart(false);
            else part.Step->Seek(time - part.At, pass);
        }
    } else {
        for (std::size_t i = 0; i < _parts.size() && _parts[i].At <= time + Tolerance && !pass.IsOff(); ++i) {
            Part part = _parts[i];
            if (!part.Step->_isDone) part.Step->Seek(time - part.At, pass);
        }
    }
}

void Timeline::PutBack(bool isAfresh) {
    // From the last to the first, so that where several steps change one value, the earliest
    // step's start remains.
    for (std::size_t i = _parts.size(); i-- > 0;) _parts[i].Step->ToStart(isAfresh);
    _shown = 0;
}

void Timeline::MarkDead() {
    TweenStep::MarkDead();
    for (const Part& part : _parts) part.Step->MarkDead();
}

void Timeline::TellKilled() {
    for (std::size_t i = 0; i < _parts.size(); ++i) _parts[i].Step->TellKilled();
    TweenStep::TellKilled();
}

void Timeline::Forget() {
    TweenStep::Forget();
    for (const Part& part : _parts) part.Step->Forget();
}

}  // namespace Engine
