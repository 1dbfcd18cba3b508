#pragma once

#include <optional>

#include "engine/physics/rigidbody_2d.h"
#include "engine/ui/canvas_group.h"
#include "framework/commands/command_behaviour.h"
#include "framework/core/managed_behaviour.h"
#include "framework/util/objects/resting_place.h"
#include "game/day/taken_child.h"
#include "game/world/activities/outdoors/swipe_manager.h"
#include "game/world/rooms/room_occupant.h"

/// The child sits on a seat that hangs on a hinge, and each swipe to the right is a push. The time is spent when the
/// seat has come to rest again.
class SwingActivityController : public Vantor::ManagedBehaviour, public Tovrik::Wrenfold::Pastime {
  public:
    void StartActivity();
    /// Lets the seat swing out, and then stops the activity.
    void StopSwing();
    void StopActivity();
    /// The child gets off at once.
    void BreakOff() override;

    void OnSwipeRight();
    void OnSwipeLeft() {}
    /// A yes counts as an input: the next has to wait.
    bool CanProcessInput();
    /// Nothing happens while the seat is out of reach.
    void Push();

    bool IsEvening() const;
    void ShowTutorialNotification();
    /// The further out to the right, the nearer the swing seems.
    void HandleCharacterScale();
    /// That of either child; none without one.
    Engine::Ref<Engine::RectTransform> OrvilRectTransform();

    void EngineFixedFrame() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = SwingActivityController;
        ManagedBehaviour::Describe(type);
        type.Field("_goodSwingPuppetCommand", &Self::_goodSwingPuppetCommand)
            .Field("_badSwingPuppetCommand", &Self::_badSwingPuppetCommand)
            .Field("_swingRb", &Self::_swingRb)
            .Field("_swingArtContainer", &Self::_swingArtContainer)
            .Field("_swingStartButton", &Self::_swingStartButton)
            .Field("_stopActivityButton", &Self::_stopActivityButton)
            .Field("_swingCanvas", &Self::_swingCanvas)
            .Field("_swipeManager", &Self::_swipeManager)
            .Field("_rightArrowButton", &Self::_rightArrowButton)
            .Field("_pickupItemsCanvasGroup", &Self::_pickupItemsCanvasGroup)
            .Field("_goodSwingAudioCommand", &Self::_goodSwingAudioCommand)
            .Field("_badSwingAudioCommand", &Self::_badSwingAudioCommand)
            .Field("_timeBetweenInputs", &Self::_timeBetweenInputs)
            .Field("MinimumPushes", &Self::MinimumPushes)
            .Operation("StartActivity", &Self::StartActivity)
            .Operation("StopSwing", &Self::StopSwing)
            .Operation("StopActivity", &Self::StopActivity)
            .Operation("OnSwipeRight", &Self::OnSwipeRight)
            .Operation("OnSwipeLeft", &Self::OnSwipeLeft)
            .Operation("Push", &Self::Push)
            .Operation("ShowTutorialNotification", &Self::ShowTutorialNotification);
    }

  protected:
    void OnStart() override;

  private:
    using Command = Engine::Ref<Vantor::Commands::TriggerCommandBehaviour>;

    void ShowGame(bool isShown);
    Engine::Task Settle();
    void HaltSeat();
    void RestSeat();
    void GetOff();

    /// A good push goes with the seat, a bad one against it.
    Command _goodSwingPuppetCommand, _badSwingPuppetCommand, _goodSwingAudioCommand, _badSwingAudioCommand;
    Engine::Ref<Engine::Rigidbody2D> _swingRb;
    Engine::Ref<Engine::Transform> _swingArtContainer;
    Engine::Ref<Engine::SceneObject> _swingStartButton, _stopActivityButton;
    Engine::Ref<Engine::CanvasGroup> _swingCanvas;
    Engine::Ref<SwipeManager> _swipeManager;
    // These two may be left out.
    Engine::Ref<Engine::SceneObject> _rightArrowButton;
    Engine::Ref<Engine::CanvasGroup> _pickupItemsCanvasGroup;
    float _timeBetweenInputs = 0.5f;
    /// The pushes before this one comfort the child.
    int MinimumPushes = 3;

    Tovrik::Wrenfold::TakenChild _child;
    Engine::Ref<Engine::RectTransform> _childRect;
    Vantor::RestingPlace _startPosition;
    /// As the scene has it, whatever the size of the window.
    float _gravityScale = 1;
    Engine::Vector3 _childScaleBeforeSwing{1, 1, 1};
    bool _isActivityRunning = false, _pushNextFrame = false;
    int _pushes = 0;
    std::optional<double> _lastInputTime;
    Engine::TaskHandle _settling;
};
