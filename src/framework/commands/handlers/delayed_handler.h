#pragma once

#include "framework/commands/handlers/abstract_handler.h"

namespace Vantor::Commands {

/// Runs its list when `_delay` seconds of game time have passed, and never inside `Run`. While it counts down, further
/// runs are ignored; while a game is loading, it stands still.
class DelayedHandler : public AbstractHandler {
  public:
    using OnTimerStarted = Engine::CallbackList<void()>;
    using OnTimerCompleted = Engine::CallbackList<void()>;
    using Listener = Engine::Callback<void()>;

    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;

    virtual void StartTimer();
    virtual void RestartTimer();
    virtual void StopTimer();

    float Delay() const { return _delay; }
    void Delay(float seconds) { _delay = seconds; }
    bool HasDelay() const { return _delay > 0; }
    float RemainingTime() const { return _remainingTime; }
    void RemainingTime(float seconds) { _remainingTime = seconds; }
    bool IsRunning() const { return _isRunning; }
    void IsRunning(bool isRunning);

    // Only these are heard: what a scene wires to the two events is dropped.
    void AddOnStartListener(const Listener& listener) { _onStart.Renew(listener); }
    void RemoveOnStartListener(const Listener& listener) { _onStart.Remove(listener); }
    void AddOnCompleteListener(const Listener& listener) { _onComplete.Renew(listener); }
    void RemoveOnCompleteListener(const Listener& listener) { _onComplete.Remove(listener); }

    void EngineFrame() override {
        if (_isRunning) CountDown();
    }

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_delay", &DelayedHandler::_delay)
            .Field("_isRunning", &DelayedHandler::_isRunning)
            .Field("_onStart", &DelayedHandler::_onStart)
            .Field("_onComplete", &DelayedHandler::_onComplete)
            .Operation("StartTimer", &DelayedHandler::StartTimer)
            .Operation("RestartTimer", &DelayedHandler::RestartTimer)
            .Operation("StopTimer", &DelayedHandler::StopTimer);
    }

  protected:
    /// Just before the list runs.
    virtual void TimerCompleted() {}
    void OnAwake() override;

  private:
    void CountDown();
    void RunDelayed();

    OnTimerCompleted _onComplete;
    OnTimerStarted _onStart;
    float _delay = 0, _remainingTime = 0;
    bool _isRunning = false;
    /// What triggered this countdown.
    Engine::Ref<Engine::SceneObject> _target;
};

/// Runs its list every `_delay` seconds, until its timer is stopped.
class TimedHandler : public DelayedHandler {
  protected:
    void TimerCompleted() override { StartTimer(); }
};

/// The same, but starting and stopping it both begin the countdown anew.
class LoopableClockHandler : public DelayedHandler {
  public:
    void StartTimer() override { RestartTimer(); }
    void StopTimer() override { DelayedHandler::Run(); }
};

}  // namespace Vantor::Commands
