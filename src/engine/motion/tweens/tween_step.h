#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/callback.h"
#include "engine/motion/tweens/ease.h"

namespace Engine {

/// What a `Tween` is a handle of: a stretch of time in which something changes, alone or as a part of a sequence.
class TweenStep {
  public:
    static constexpr int Endless = -1;
    /// Sums of frame times miss a whole second by a little.
    static constexpr double Tolerance = 1e-5;

    virtual ~TweenStep() = default;

    std::string Id;
    Engine::Ease Ease = Engine::Ease::Default;
    int Loops = 1;
    double Delay = 0;
    float TimeScale = 1;
    bool KillWhenComplete = true;
    Callback<void()> OnComplete, OnRepeat, OnRewind, OnKill;

    bool IsDead() const { return _isDead; }
    /// Whether that is this one, or a part of it at any depth.
    virtual bool Holds(const TweenStep& step) const { return this == &step; }
    bool IsPart() const { return _isPart; }
    bool IsDone() const { return _isDone; }
    bool IsPaused() const { return _isPaused; }
    /// Time changes nothing.
    bool IsIdle() const { return _isPaused || (_isDone && !_isBackwards); }
    virtual bool IsEmpty() const { return false; }
    /// From the start of the delay to the end of the last repetition.
    double FullLength() const;

    void Play() { _isPaused = false; }
    void Pause() { _isPaused = true; }
    void Rewind();
    void RewindSmoothly();
    void Complete(bool withCallbacks);
    void Kill();
    /// Drops all that it could still call.
    virtual void Forget();

    /// Goes on by so much game time; for what plays by itself.
    void Advance(double seconds);

  protected:
    /// A move of the playhead. A callback on the way may rewind, complete or kill what is being moved: the rest is off
    /// then.
    struct Pass {
        const TweenStep& Root;
        bool WithCallbacks = true;
        int Jumps = Root._jumps;

        bool IsOff() const { return Root._jumps != Jumps; }
    };
    enum class Subject { None, Alive, Gone };

    explicit TweenStep(double length) : _length(length > 0 ? length : 0) {}

    /// Whether what it changes still exists.
    virtual Subject State() const { return Subject::None; }
    /// Its time has come for the first time.
    virtual void Begin() {}
    /// `share` is 0 to 1 of one repetition, before easing.
    virtual void Show(double /*share*/, Pass&) {}
    /// Puts what it changes back to how it was; `isAfresh` lets its callbacks come again.
    virtual void PutBack(bool /*isAfresh*/) {}
    virtual void MarkDead() { _isDead = true; }
    virtual void TellKilled() { Call(OnKill); }

    void Seek(double to, Pass& pass);
    void ToStart(bool isAfresh);
    /// It was complete, and goes on.
    void Reopen();
    static void Call(const Callback<void()>& callback);

    /// Of one repetition.
    double _length;

  private:
    friend class Timeline;

    double Position() const { return _waited + _repetition * _length + _time; }

    // The playhead: how much of the delay is over, whole repetitions, and the time in the one that runs.
    double _waited = 0, _time = 0;
    int _repetition = 0;
    /// For how many repetitions its callbacks came.
    int _told = 0;
    int _jumps = 0;
    bool _hasBegun = false, _isDone = false, _isPaused = false, _isBackwards = false;
    bool _isPart = false, _isDead = false;
};

/// Changes one value of something that exists as long as it exists.
template <class Value>
class ValueStep : public TweenStep {
  public:
    struct Target {
        std::function<bool()> Exists;
        std::function<Value()> Get;
        std::function<void(const Value&)> Set;
    };
    /// Gives the value at an eased share of the way from `start`.
    using Way = std::function<Value(const Value& start, float share)>;

    ValueStep(Target target, Way way, double seconds)
        : TweenStep(seconds), _target(std::move(target)), _way(std::move(way)) {}

  protected:
    Subject State() const override { return _target.Exists() ? Subject::Alive : Subject::Gone; }
    void Begin() override {
        if (_target.Exists()) _start = _target.Get();
    }
    void Show(double share, Pass&) override {
        if (_target.Exists()) _target.Set(_way(_start, Evaluate(Ease, static_cast<float>(share))));
    }
    void PutBack(bool) override {
        if (_target.Exists()) _target.Set(_start);
    }

  private:
    Target _target;
    Way _way;
    Value _start{};
};

/// Steps that run one after another, side by side, or at set times.
class Timeline : public TweenStep {
  public:
    bool Holds(const TweenStep& step) const override;
    Timeline() : TweenStep(0) {}

    bool IsEmpty() const override { return _parts.empty(); }
    void Append(std::shared_ptr<TweenStep> step);
    void Join(std::shared_ptr<TweenStep> step) { Insert(_lastAppended, std::move(step)); }
    void Insert(double at, std::shared_ptr<TweenStep> step);
    void AppendCallback(Callback<void()> callback) { InsertCallback(_length, std::move(callback)); }
    void InsertCallback(double at, Callback<void()> callback);
    void Forget() override;

  protected:
    Subject State() const override;
    void Show(double share, Pass& pass) override;
    void PutBack(bool isAfresh) override;
    void MarkDead() override;
    void TellKilled() override;

  private:
    struct Part {
        double At;
        std::shared_ptr<TweenStep> Step;
    };

    /// By their time; what was added later comes later among equals.
    std::vector<Part> _parts;
    double _lastAppended = 0;
    double _shown = 0;
};

/// Time in which nothing happens; what it calls at its end is a callback at a time of a sequence.
class IntervalStep : public TweenStep {
  public:
    explicit IntervalStep(double seconds) : TweenStep(seconds) {}
};

}  // namespace Engine
