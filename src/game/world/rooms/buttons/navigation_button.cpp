#include "game/world/rooms/buttons/navigation_button.h"

#include <fmt/format.h>

#include "engine/core/application.h"
#include "framework/commands/goals/view_interactions.h"
#include "framework/core/log.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/world/rooms/navigation.h"
#include "presentation/audio/audio_manager.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

namespace {

/// Two fingers on two doors lead through the first.
struct LastDoorTaken {
    std::optional<std::uint64_t> Frame;
};

}  // namespace

void NavigationButton::Run() {
    const std::uint64_t frame = Engine::Application::Current().Clock.FrameCount();
    std::optional<std::uint64_t>& lastTaken = Engine::RunState<LastDoorTaken>().Frame;
    if (lastTaken == frame) return;
    if (!CanRun()) return Audio::AudioManager::Controller()->PlayAudioEvent(OnInvalidRoomAudio, false);
    lastTaken = frame;
    Vantor::ActivityService::Instance()->RunActivity(activityRule);
    OnValidPress();
    Audio::AudioManager::Controller()->PlayAudioEvent(OnValidRoomAudio, false);
}

bool NavigationButton::CanRun() {
    return Vantor::ActivityService::Instance()->CanRunActivity(activityRule, true) &&
           RestrictedAbstractButton::CanRun();
}

bool NavigationButton::SetState(ButtonState state) {
    if (state < ButtonState::Active || state > ButtonState::Disabled) {
        Log::Error("UI", fmt::format("Failed to change the button's state. State was not handled {}'",
                                     static_cast<int>(state)));
        return false;
    }
    _panel->CanvasGroup()->Interactable(state == ButtonState::Active || state == ButtonState::Denied);
    return true;
}

bool NavigationButton::CanInteract() const {
    const auto interactable = GameObject()->GetComponent<Vantor::Interactable>();
    return !interactable || interactable->IsInteractable();
}

void NavigationButton::ChangeNavigation(const std::string&, const std::string&) {
    Log::Error("Game", "NOT IMPLEMENTED!");
}

void NavigationButton::OnGameLoaded() {
    RestrictedAbstractButton::OnGameLoaded();
    if (FollowRoom()) return;
    Log::Error("NavigationButton", "Unable to properly set up variables in " + GameObjectName(), GameObject());
    Enabled(false);
}

bool NavigationButton::FollowRoom() {
    Log::ErrorIf("NavigationButton", activityRule.empty(), "No activity rule defined in " + GameObjectName());
    const auto activity = Model::Activity::Find(activityRule);
    const std::shared_ptr<Navigation> room = activity ? Navigation::Find(activity->Navigation()) : nullptr;
    if (!room || !_button || !_panel) return false;
    room->RegisterOnLock({this, [this](INavigation&) { SetState(ButtonState::Inactive); }});
    room->RegisterOnUnlock({this, [this](INavigation&) { SetState(ButtonState::Active); }});
    return SetState(room->IsUnlocked() ? ButtonState::Active : ButtonState::Inactive);
}

}  // namespace Tovrik::Wrenfold
