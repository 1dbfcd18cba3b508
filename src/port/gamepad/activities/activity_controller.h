/*
 * Gives gamepad activities a common base, a manager that remembers the current one, and a listener
 * that starts one from a button. An activity is enabled while it is being worked, and its two
 * events tell the scene when that begins and ends. The manager disables the previous activity when
 * another is set, so a switch runs through the old one's `DisableActivity`. Derived activities add
 * their input in `Step` and their cleanup in the two virtual methods.
 */
#pragma once

#include <string>

#include "port/core/first_created.h"
#include "port/gamepad/gamepad_controller.h"

// The values count up from 0 in this order, so a name put in the middle changes the number of
// those after it.
enum class activityName {
    PlayWithBall,
    ReadNote,
    ReadNewspaper,
    RevealNewspaper,
    PhotoDrawing,
    ReadDiary,
    Craft,
    CraftFood,
    Sleep,
    EatFood,
    SinkActivities,
    BathKid,
    Shop,
    Forest,
    Fishing,
    RockSkipping,
    SelectClothes,
};

/// Stands beside the screen of one activity and works it by gamepad.
class ActivityController : public Port::GamepadController {
  public:
    /// Makes it ready to begin, and leaves it disabled.
    virtual void ActivateActivity() { Enabled(false); }
    // Overrides that end a drag or forget a choice call this first, so the controller is already
    // disabled when their own events go out.
    virtual void DisableActivity() { Enabled(false); }

    // Forwards the engine's callback to the event that the scene can fill.
    void EngineEnabled() override { _onEnabled(); }
    void EngineDisabled() override { _onDisabled(); }

    template <class Type>
    static void Describe(Type& type) {
        // The base describes its own fields first; a derived `Describe` has to pass the call on in
        // the same way or those fields are left out.
        GamepadController::Describe(type);
        type.Field("_activityName", &ActivityController::_activityName)
            .Field("_onEnabled", &ActivityController::_onEnabled)
            .Field("_onDisabled", &ActivityController::_onDisabled)
            .Operation("ActivateActivity", &ActivityController::ActivateActivity)
            .Operation("DisableActivity", &ActivityController::DisableActivity);
    }

  private:
    // Starts as `PlayWithBall`, the enumerator with value 0, until another is set.
    activityName _activityName = {};
    Port::Event _onEnabled, _onDisabled;
};

/// Knows which activity has the gamepad, and lets a gamepad action advance the dialogue.
class ActivityManager : public Port::FirstCreated<ActivityManager> {
  public:
    Engine::Ref<ActivityController> currentActivity() const { return _currentActivity; }
    void SetCurrentActivity(Engine::Ref<ActivityController> activity);
    /// False also where there is no manager.
    static bool IsActivityActive();

    // Name of the gamepad action that the dialogue service's check asks for. It is read at each
    // check, so a later change takes effect.
    std::string dialogInputButton;

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("dialogInputButton", &ActivityManager::dialogInputButton)
            .Field("_currentActivity", &ActivityManager::_currentActivity)
            .Operation("SetCurrentActivity", &ActivityManager::SetCurrentActivity);
    }

  private:
    // Waits for the dialogue service, then adds the check to it once.
    Engine::Task JoinDialogueInput();

    // Empty until one is set; `IsActivityActive` then answers false.
    Engine::Ref<ActivityController> _currentActivity;
};

// `RightButton` has no branch of its own in `Step`: it is what remains after the other two.
enum class ActivityButtonSelection { UpButton, LeftButton, RightButton };

/// Begins an activity with one of three gamepad buttons.
class BasicStartActivity : public Port::GamepadController {
  public:
    // Switches the listening on and off without touching the activity that the button starts.
    void ActivateListener() { active(true); }
    void DeactivateListener() { active(false); }

    /// It stays enabled.
    void EngineCreated() override {}

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Field("_activityButtonSelection", &BasicStartActivity::_activityButtonSelection)
            .Field("_action", &BasicStartActivity::_action)
            .Field("_activityButton", &BasicStartActivity::_activityButton)
            .Operation("ActivateListener", &BasicStartActivity::ActivateListener)
            .Operation("DeactivateListener", &BasicStartActivity::DeactivateListener);
    }

  private:
    void Step() override;

    ActivityButtonSelection _activityButtonSelection = {};
    // Called before `_activityButton` is pressed, so its handlers run ahead of the button's.
    Port::Event _action;
    Port::ButtonRef _activityButton;
};
