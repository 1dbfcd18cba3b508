#pragma once

#include "engine/motion/animator.h"
#include "game/world/rooms/room_occupant.h"

/// Counts how often the ball comes back, in its animator's state "BallBackward", and ends the game after some throws by
/// switching its parent off.
class ActionBallCounter : public Engine::Component, public Tovrik::Wrenfold::Pastime {
  public:
    Engine::CallbackList<void()> FinishedPlaying;

    void EngineEnabled() override;
    void EngineFrame() override;
    void BreakOff() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("animator", &ActionBallCounter::_animator)
            .Field("ballInactive", &ActionBallCounter::_ballInactive)
            .Field("numberofPlayBeforeReset", &ActionBallCounter::_throwsToPlay)
            .Field("interval", &ActionBallCounter::_interval)
            .Field("FinishedPlaying", &ActionBallCounter::FinishedPlaying)
            .Operation("BreakOff", &ActionBallCounter::BreakOff);
    }

  private:
    void EndGame();
    void PutBallDown();

    Engine::Ref<Engine::Animator> _animator;
    /// The ball at rest.
    Engine::Ref<Engine::SceneObject> _ballInactive;
    int _throwsToPlay = 2, _throws = 0;
    /// Seconds between two looks at the animator.
    float _interval = 0.25f, _sinceLastLook = 0;
    bool _wasComingBack = false;
};
