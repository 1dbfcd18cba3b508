#pragma once

#include <vector>

#include "engine/motion/animator.h"
#include "framework/commands/abstract_command_handler.h"
#include "game/world/activities/outdoors/swipe_manager.h"
#include "game/world/rooms/room_occupant.h"

enum class ThrowQuality { Bad, Good, Perfect };

/// An upward swipe throws a stone; how often it skips depends on the length of the swipe.
class SkippingStonesActivityController : public Engine::Component, public Tovrik::Wrenfold::Pastime {
  public:
    void StartActivity();
    void StopActivity();
    void BreakOff() override;
    /// In pixels. Nothing happens while a stone flies.
    void OnSwipeUp(float distance);
    void ThrowRock(float distance);
    void OnThrowEnded();

    void EngineEnabled() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = SkippingStonesActivityController;
        type.Field("_swipeManager", &Self::_swipeManager)
            .Field("_rockObject", &Self::_rockObject)
            .Field("_stopActivityButton", &Self::_stopActivityButton)
            .Field("_startActivityButton", &Self::_startActivityButton)
            .Field("_allActivitiesPanel", &Self::_allActivitiesPanel)
            .Field("_rockAnimator", &Self::_rockAnimator)
            .Field("_lockCommand", &Self::_lockCommand)
            .Field("_unlockCommand", &Self::_unlockCommand)
            .Field("_activityCommand", &Self::_activityCommand)
            .Field("_perfectThrowAnim", &Self::_perfectThrowAnim)
            .Field("_badThrowAnim", &Self::_badThrowAnim)
            .Operation("StartActivity", &Self::StartActivity)
            .Operation("StopActivity", &Self::StopActivity)
            .Operation("OnSwipeUp", &Self::OnSwipeUp)
            .Operation("ThrowRock", &Self::ThrowRock)
            .Operation("OnThrowEnded", &Self::OnThrowEnded);
    }

  private:
    using Command = Engine::Ref<Vantor::Commands::AbstractCommandHandler>;

    void ShowGame(bool isShown);
    void PutStonesDown();
    void RemarkOnThrow() const;

    Engine::Ref<SwipeManager> _swipeManager;
    Engine::Ref<Engine::SceneObject> _rockObject, _stopActivityButton, _startActivityButton, _allActivitiesPanel;
    /// Has the triggers "BadThrow", "GoodThrow" and "PerfectThrow".
    Engine::Ref<Engine::Animator> _rockAnimator;
    Command _lockCommand, _unlockCommand, _activityCommand;
    /// What the child does when the stone has sunk.
    Command _perfectThrowAnim, _badThrowAnim;
    ThrowQuality _lastThrowQuality = ThrowQuality::Bad;
    bool _canThrowRock = true;
};

/// What the clips of the flying stone call.
class RockAnimationEventHandler : public Engine::Component {
  public:
    void PlayRipple(int rippleIndex) { _waterRipples.at(rippleIndex)->SetTrigger("Ripple"); }
    void OnThrowEnded() { _activityController->OnThrowEnded(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_waterRipples", &RockAnimationEventHandler::_waterRipples)
            .Field("_activityController", &RockAnimationEventHandler::_activityController)
            .Operation("PlayRipple", &RockAnimationEventHandler::PlayRipple)
            .Operation("OnThrowEnded", &RockAnimationEventHandler::OnThrowEnded);
    }

  private:
    std::vector<Engine::Ref<Engine::Animator>> _waterRipples;
    Engine::Ref<SkippingStonesActivityController> _activityController;
};
