/*
 * Declares the working day as a small state machine around two coroutines and one clock tween. The
 * public calls only start, answer or end the day; what they may do depends on _phase. The handles
 * to the task and the tween are kept so that the day can be broken off at any point.
 */
#pragma once

#include "engine/motion/tweens/tween.h"
#include "engine/ui/canvas_group.h"
#include "framework/commands/abstract_command_handler.h"
#include "framework/core/managed_behaviour.h"
#include "framework/util/objects/resting_place.h"
#include "game/screens/clock/clock.h"
#include "game/world/rooms/panels/basic_panels.h"
#include "game/world/rooms/room_occupant.h"

/// A day at work: a clock comes to the middle, noon passes, and the player goes home or stays on into the evening.
class WorkActivityHandler : public Vantor::ManagedBehaviour, public Tovrik::Wrenfold::Pastime {
  public:
    /// Does nothing during work.
    void StartActivity();
    // Only the first answer counts.
    void GoHome();
    // Replaces the finished Work task in _work with the Overtime one.
    void WorkOvertime();
    // Cleans up the screen at the end of each day. It may also be called while Idle, when it
    // leaves the clock's place alone.
    void StopActivity();
    /// The rest of the day's work is not done, nor is the player asked.
    void BreakOff() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = WorkActivityHandler;
        ManagedBehaviour::Describe(type);
        type.Field("clock", &Self::clock)
            .Field("_lockWork", &Self::_lockWork)
            .Field("_clockObject", &Self::_clockObject)
            .Field("middleTargetTransform", &Self::middleTargetTransform)
            .Field("choicesPanel", &Self::choicesPanel)
            .Field("_hideBottomPanel", &Self::_hideBottomPanel)
            .Field("_showBottomPanel", &Self::_showBottomPanel)
            .Field("_leftRightNavButtons", &Self::_leftRightNavButtons)
            .Field("_activityCanvasGroup", &Self::_activityCanvasGroup)
            .Operation("StartActivity", &Self::StartActivity)
            .Operation("GoHome", &Self::GoHome)
            .Operation("WorkOvertime", &Self::WorkOvertime)
            .Operation("StopActivity", &Self::StopActivity);
    }

  private:
    // Choosing lasts only from the opening of the choices panel to the first answer; the move back
    // home is still Working.
    enum class Phase { Idle, Working, Choosing };

    Engine::Task Work();
    Engine::Task Overtime();
    // True for the one answer that may go on; it also closes the panel.
    bool TakeChoice();
    void ShowLayer(bool isShown);
    // Returns the stored sequence, so a caller can attach its completion callback.
    Engine::Sequence& MoveClock(Engine::Vector3 position, Engine::Vector3 scale);
    void PutClockBackAndStop();

    Engine::Ref<Clock> clock;
    Engine::Ref<Vantor::Commands::AbstractCommandHandler> _lockWork, _hideBottomPanel, _showBottomPanel;
    Engine::Ref<Engine::SceneObject> _clockObject, _leftRightNavButtons;
    Engine::Ref<Engine::Transform> middleTargetTransform;
    Engine::Ref<Tovrik::Wrenfold::BasicPanel> choicesPanel;
    Engine::Ref<Engine::CanvasGroup> _activityCanvasGroup;
    // Valid only after StartActivity, as is the scale below.
    Vantor::RestingPlace _clockStartPosition;
    Engine::Vector3 _clockStartScale;
    Phase _phase = Phase::Idle;
    // Set by the completion of the clock's first move; Work waits for it.
    bool _tweenEnded = false;
    // Holds Work or Overtime, whichever was started last.
    Engine::TaskHandle _work;
    Engine::Sequence _clockMove;
};
