#include "game/world/activities/outdoors/swing_activity_controller.h"

#include "engine/core/application.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/staging/puppet_repositioner.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/activities/restrictions.h"
#include "game/day/away_state.h"
#include "game/world/activities/outdoors/outdoor_play.h"

namespace {

constexpr const char* SwingActivity = "Swing";
constexpr float PushImpulse = 150, FastestSeat = 1500, ComfortOfAPush = 0.05f;
constexpr int PushesPerPrompt = 3;
// As `Tilt` measures it.
constexpr float ReachAhead = 15, ReachBehind = -30, TiltAtRest = 1;

/// About 0.87 for each degree that the seat has swung to the right.
float Tilt(Engine::Quaternion rotation) { return rotation.Z * 100; }

}  // namespace

void SwingActivityController::OnStart() {
    ManagedBehaviour::OnStart();
    _startPosition = Vantor::RestingPlace(*_swingRb->Transform());
    _gravityScale = _swingRb->GravityScale();
}

void SwingActivityController::StartActivity() {
    if (!Vantor::ActivityService::Instance()->CanRunActivity(SwingActivity, true) || IsEvening()) return;
    _pushes = 0;
    _isActivityRunning = true;
    ShowGame(true);
    _stopActivityButton->Active(true);
    _swingRb->IsKinematic(false);
    if (const auto child = OrvilRectTransform()) _childScaleBeforeSwing = child->LocalScale();
    Vantor::GlobalProperties::Set("ChildAwayState", Tovrik::Wrenfold::Model::AwayState::OnSwing);
    _child.Take();
    ShowTutorialNotification();
    _swipeManager->StartSwipeListener();
}

void SwingActivityController::ShowGame(bool isShown) {
    Vantor::GameEventService::Fire(isShown ? "UIPanel/HideBottomPanel" : "UIPanel/ShowBottomPanel", this);
    if (_rightArrowButton) _rightArrowButton->Active(!isShown);
    if (_pickupItemsCanvasGroup) _pickupItemsCanvasGroup->BlocksPointer(!isShown);
    _swingStartButton->Active(!isShown);
    _swingCanvas->Alpha(isShown ? 1 : 0);
    _swingCanvas->Interactable(isShown);
    _swingCanvas->BlocksPointer(isShown);
    _swingArtContainer->LocalScale({1, 1, 1});
}

void SwingActivityController::StopSwing() {
    Tovrik::Wrenfold::OutdoorPlay::WithdrawTutorial(SwingActivity);
    _stopActivityButton->Active(false);
    HaltSeat();
    _isActivityRunning = false;
    if (!_settling.Running()) _settling = StartTask(Settle());
}

Engine::Task SwingActivityController::Settle() {
    while (std::abs(Tilt(_swingRb->Transform()->Rotation())) > TiltAtRest) co_await Engine::NextFrame();
    RestSeat();
    StopActivity();
}

void SwingActivityController::HaltSeat() {
    _swingRb->Velocity({});
    _swingRb->AngularVelocity(0);
    _pushNextFrame = false;
}

void SwingActivityController::RestSeat() {
    _swingRb->IsKinematic(true);
    HaltSeat();
    _startPosition.Restore(*_swingRb->Transform());
    _swingRb->Transform()->LocalRotation({});
}

void SwingActivityController::StopActivity() {
    GetOff();
    Vantor::ActivityService::Instance()->RunActivityInTurn(SwingActivity);
}

void SwingActivityController::BreakOff() {
    if (!std::exchange(_isActivityRunning, false) && !_settling.Running()) return;
    Tovrik::Wrenfold::OutdoorPlay::WithdrawTutorial(SwingActivity);
    _settling.Stop();
    RestSeat();
    GetOff();
}

void SwingActivityController::GetOff() {
    using Tovrik::Wrenfold::Model::AwayState;
    ShowGame(false);
    _swipeManager->StopSwipeListener();
    if (_child.IsStillThere()) Vantor::GlobalProperties::Set("ChildAwayState", AwayState::Available);
    if (const auto child = OrvilRectTransform()) child->LocalScale(_childScaleBeforeSwing);
}

void SwingActivityController::OnSwipeRight() {
    if (_isActivityRunning && CanProcessInput()) Push();
}

bool SwingActivityController::CanProcessInput() {
    const double now = Engine::Application::Current().Clock.RealTime();
    if (_lastInputTime && now - *_lastInputTime <= _timeBetweenInputs) return false;
    _lastInputTime = now;
    return true;
}

void SwingActivityController::Push() {
    const float tilt = Tilt(_swingRb->Transform()->LocalRotation());
    if (tilt > ReachAhead || tilt < ReachBehind) return;
    const bool isGood = _swingRb->Velocity().X >= 0;
    (isGood ? _goodSwingAudioCommand : _badSwingAudioCommand)->Run();
    (isGood ? _goodSwingPuppetCommand : _badSwingPuppetCommand)->Run();
    if (_pushes % PushesPerPrompt == 0)
        Tovrik::Wrenfold::OutdoorPlay::Prompt(Tovrik::Wrenfold::Prompts::SwingSwingingOnSwing);
    if (++_pushes < MinimumPushes) Vantor::GlobalProperties::Add("Comfort", ComfortOfAPush);
    _pushNextFrame = true;
}

void SwingActivityController::EngineFixedFrame() {
    // The seat falls in pixels, and the window may change its size on the way.
    _swingRb->GravityScale(_gravityScale * Transform()->WorldScale().X);
    if (!_isActivityRunning) return;
    if (std::exchange(_pushNextFrame, false))
        _swingRb->AddRelativeImpulse({_swingRb->Transform()->WorldScale().X * PushImpulse, 0});
    if (const float speed = _swingRb->Velocity().Length(); speed > FastestSeat)
        _swingRb->Velocity(_swingRb->Velocity() * (FastestSeat / speed));
}

void SwingActivityController::EngineFrame() {
    if (!_isActivityRunning) return;
    if (_child.IsStillThere()) HandleCharacterScale();
    else BreakOff();
}

void SwingActivityController::HandleCharacterScale() {
    const float tilt = Tilt(_swingRb->Transform()->Rotation());
    const Engine::Vector2 growth = tilt > 0 ? Engine::Vector2{0.0025f, 0.005f} : Engine::Vector2{0.0075f, 0.0075f};
    _swingArtContainer->LocalScale({tilt * growth.X + 1, tilt * growth.Y + 1, 1});
}

bool SwingActivityController::IsEvening() const { return Tovrik::Wrenfold::Restrictions::Time::IsEvening(); }

void SwingActivityController::ShowTutorialNotification() {
    Tovrik::Wrenfold::OutdoorPlay::OfferTutorial(SwingActivity);
}

Engine::Ref<Engine::RectTransform> SwingActivityController::OrvilRectTransform() {
    if (_childRect) return _childRect;
    if (const auto child = FindObject<Tovrik::Wrenfold::PuppetRepositioner>()) _childRect = child->RectTransform();
    return _childRect;
}
