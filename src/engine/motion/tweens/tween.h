#pragma once

#include <memory>
#include <string_view>

#include "engine/core/ref.h"
#include "engine/motion/mix.h"
#include "engine/motion/tweens/tween_step.h"

namespace Engine {

/// Changes something over time, in game time, beginning in the frame in which it is made. The start value is read when
/// its delay is over. When what it changes is destroyed it ends without a word. This is a handle: it stays good after
/// the tween is gone, and does nothing then.
class Tween {
  public:
    static constexpr int Endless = TweenStep::Endless;

    Tween() = default;
    explicit Tween(std::shared_ptr<TweenStep> step) : _step(std::move(step)) {}

    /// Not killed yet, also when it is paused or complete.
    bool IsActive() const { return _step && !_step->IsDead(); }
    /// Under way by itself; false for a part of a sequence.
    bool IsPlaying() const;

    /// On a sequence: bends its whole time.
    Tween& Ease(Engine::Ease ease) { return Set(&TweenStep::Ease, ease); }
    /// Each repetition starts from the start value again.
    Tween& Loops(int times) { return Set(&TweenStep::Loops, times == 0 ? 1 : times); }
    /// Once, before the first repetition.
    Tween& Delay(float seconds) { return Set(&TweenStep::Delay, seconds > 0 ? seconds : 0.0); }
    /// 0 halts it. Only counts for what plays by itself, not for the parts of a sequence.
    Tween& TimeScale(float scale) { return Set(&TweenStep::TimeScale, scale > 0 ? scale : 0); }
    /// For `KillTweens`.
    Tween& Id(std::string_view id) { return Set(&TweenStep::Id, id); }
    /// Otherwise it stays after its end, to be rewound or started again.
    Tween& KillWhenComplete(bool kill) { return Set(&TweenStep::KillWhenComplete, kill); }

    Tween& OnComplete(Callback<void()> callback) { return Set(&TweenStep::OnComplete, std::move(callback)); }
    /// After each repetition.
    Tween& OnRepeat(Callback<void()> callback) { return Set(&TweenStep::OnRepeat, std::move(callback)); }
    Tween& OnRewind(Callback<void()> callback) { return Set(&TweenStep::OnRewind, std::move(callback)); }
    /// However it ends: completed, killed early, or with its target gone. For a part: when its sequence ends.
    Tween& OnKill(Callback<void()> callback) { return Set(&TweenStep::OnKill, std::move(callback)); }

    void Play() const;
    void Pause() const;
    /// To its start, where it stays.
    void Rewind() const;
    /// The same, at the speed at which it came.
    void RewindSmoothly() const;
    void Restart() const;
    /// Jumps to the end; an endless one goes on. Callbacks inside a sequence are only called when asked for.
    void Complete(bool withCallbacks = false) const;
    /// Leaves everything as it is now.
    void Kill() const;

  protected:
    friend class Sequence;

    TweenStep* Root() const { return IsActive() && !_step->IsPart() ? _step.get() : nullptr; }
    template <class Member, class Value>
    Tween& Set(Member TweenStep::* member, Value&& value) {
        if (IsActive()) _step.get()->*member = std::forward<Value>(value);
        return *this;
    }

    std::shared_ptr<TweenStep> _step;
};

/// Tweens in an order. It plays by itself from the frame in which it is made, and takes on more while it plays: what is
/// put at a time that is over catches up at once.
class Sequence : public Tween {
  public:
    /// None.
    Sequence() = default;
    static Sequence Create();

    /// After everything that is in it. A tween or sequence becomes a part: it can be in one place only.
    Sequence& Append(const Tween& tween);
    /// Together with what was appended last.
    Sequence& Join(const Tween& tween);
    Sequence& Insert(float seconds, const Tween& tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(Callback<void()> callback);
    Sequence& InsertCallback(float seconds, Callback<void()> callback);

  private:
    explicit Sequence(std::shared_ptr<Timeline> timeline) : Tween(std::move(timeline)) {}
    Timeline* Parts() const { return IsActive() ? static_cast<Timeline*>(_step.get()) : nullptr; }
};

/// Kills everything with this id that plays by itself.
void KillTweens(std::string_view id);

/// Starts `step` by itself.
Tween StartTween(std::shared_ptr<TweenStep> step);

/// Along any way, for values of any kind.
template <class Value>
Tween AnimateAlong(typename ValueStep<Value>::Target target, typename ValueStep<Value>::Way way, float seconds) {
    return StartTween(std::make_shared<ValueStep<Value>>(std::move(target), std::move(way), seconds));
}

/// What a tween changes, from a property that is read and written with functions of one name.
template <class T, class Value, class Argument, class Class>
typename ValueStep<Value>::Target PropertyOf(Ref<T> owner, Value (Class::*get)() const, void (Class::*set)(Argument)) {
    return {[owner] { return static_cast<bool>(owner); }, [owner, get] { return ((*owner).*get)(); },
            [owner, set](const Value& value) { ((*owner).*set)(value); }};
}
/// The same from two functions: `get(T&)` and `set(T&, value)`.
template <class T, class Get, class Set, class Value = std::invoke_result_t<Get, T&>>
typename ValueStep<Value>::Target PropertyOf(Ref<T> owner, Get get, Set set) {
    return {[owner] { return static_cast<bool>(owner); }, [owner, get] { return get(*owner); },
            [owner, set](const Value& value) { set(*owner, value); }};
}

/// `Animate(PropertyOf(group, &CanvasGroup::Alpha, &CanvasGroup::Alpha), 0.f, 1.5f)`
template <class Target, class Value = std::invoke_result_t<decltype(Target::Get)>>
Tween Animate(Target target, std::type_identity_t<Value> end, float seconds) {
    return AnimateAlong<Value>(
        std::move(target), [end](const Value& start, float share) { return Mix(start, end, share); }, seconds);
}

}  // namespace Engine
