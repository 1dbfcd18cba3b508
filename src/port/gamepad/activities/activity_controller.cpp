/*
 * Hands the gamepad from one activity to the next, ties a gamepad action to the dialogue service,
 * and starts activities from a button.
 */
#include "port/gamepad/activities/activity_controller.h"

#include "dialogue/service/dialogue_service.h"
#include "port/gamepad/controller_selector.h"

void ActivityManager::SetCurrentActivity(Engine::Ref<ActivityController> activity) {
    // The old activity is disabled before the new one is stored. Setting the one that is already
    // current and active disables it as well.
    if (_currentActivity && _currentActivity->active()) _currentActivity->DisableActivity();
    _currentActivity = activity;
}

bool ActivityManager::IsActivityActive() {
    return instance() && instance()->_currentActivity && instance()->_currentActivity->active();
}

void ActivityManager::EngineCreated() {
    FirstCreated::EngineCreated();
    KeepInstanceAcrossLoads();
    StartTask(JoinDialogueInput());
}

// Runs as a task because the dialogue service may not exist yet; it looks again each frame until
// it does.
Engine::Task ActivityManager::JoinDialogueInput() {
    while (!Vantor::DialogueService::HasInstance()) co_await Engine::NextFrame();
    Vantor::DialogueService::Instance()->CheckDialogInputButton.Add(
        {this, [this] { return Port::Pressed(dialogInputButton); }});
}

void BasicStartActivity::Step() {
    // Up gives "ActionTopButton", Left gives "ActionButton", and the remaining choice falls
    // through to "Escape".
    const char* action = _activityButtonSelection == ActivityButtonSelection::UpButton     ? "ActionTopButton"
                         : _activityButtonSelection == ActivityButtonSelection::LeftButton ? "ActionButton"
                                                                                           : "Escape";
    if (!Port::Pressed(action) || !ControllerSelector::InUse()) return;
    _action();
    Port::Press(_activityButton);
}
