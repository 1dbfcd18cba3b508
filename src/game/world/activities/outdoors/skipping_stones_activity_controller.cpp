#include "game/world/activities/outdoors/skipping_stones_activity_controller.h"

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/world/activities/outdoors/outdoor_play.h"
#include "port/achievements/pl_stats_manager_base.h"

namespace {

ThrowQuality QualityOf(float shareOfScreen) {
    if (shareOfScreen <= 0.3f || shareOfScreen >= 0.6f) return ThrowQuality::Bad;
    return shareOfScreen > 0.57f ? ThrowQuality::Perfect : ThrowQuality::Good;
}

}  // namespace

void SkippingStonesActivityController::StartActivity() {
    _lockCommand->Run();
    _swipeManager->StartSwipeListener();
    ShowGame(true);
    Tovrik::Wrenfold::OutdoorPlay::OfferTutorial("StoneSkipping");
}

void SkippingStonesActivityController::StopActivity() {
    PutStonesDown();
    _activityCommand->Run();
}

void SkippingStonesActivityController::BreakOff() {
    if (_rockObject->Active()) PutStonesDown();
}

void SkippingStonesActivityController::PutStonesDown() {
    Tovrik::Wrenfold::OutdoorPlay::WithdrawTutorial("StoneSkipping");
    _unlockCommand->Run();
    _swipeManager->StopSwipeListener();
    ShowGame(false);
    _canThrowRock = true;
}

void SkippingStonesActivityController::ShowGame(bool isShown) {
    _rockObject->Active(isShown);
    _stopActivityButton->Active(isShown);
    _startActivityButton->Active(!isShown);
    _allActivitiesPanel->Active(!isShown);
}

void SkippingStonesActivityController::OnSwipeUp(float distance) {
    if (!_canThrowRock) return;
    Vantor::ActivityService::Instance()->RunActivity("StoneSkipping");
    _canThrowRock = false;
    _stopActivityButton->Active(false);
    ThrowRock(distance);
}

void SkippingStonesActivityController::ThrowRock(float distance) {
    _lastThrowQuality = QualityOf(distance / static_cast<float>(Engine::Drawing::Current().Screen().Height()));
    _rockAnimator->SetTrigger(Engine::NameOf(_lastThrowQuality) + "Throw");
}

void SkippingStonesActivityController::OnThrowEnded() {
    using namespace Tovrik::Wrenfold;
    if (_lastThrowQuality == ThrowQuality::Bad) _badThrowAnim->Run();
    if (_lastThrowQuality == ThrowQuality::Perfect) _perfectThrowAnim->Run();
    if (WrenfoldProperty::ChildAwayState() == Tovrik::Wrenfold::Model::AwayState::Available) RemarkOnThrow();
    _canThrowRock = true;
    _stopActivityButton->Active(true);
}

void SkippingStonesActivityController::RemarkOnThrow() const {
    using namespace Tovrik::Wrenfold;
    if (_lastThrowQuality == ThrowQuality::Bad) return OutdoorPlay::Prompt(Prompts::SkippingStonePlop);
    if (_lastThrowQuality == ThrowQuality::Good) return OutdoorPlay::Prompt(Prompts::SkippingStoneRegular);
    CountTowards(Port::Achievement::ThatsGotToBeAWorldRecord);
    OutdoorPlay::Prompt(Prompts::SkippingStoneHighScore);
}

void SkippingStonesActivityController::EngineEnabled() {
    _swipeManager->OnSwipeUp.Add({this, &SkippingStonesActivityController::OnSwipeUp});
}

void SkippingStonesActivityController::EngineDisabled() {
    if (_swipeManager) _swipeManager->OnSwipeUp.Remove({this, &SkippingStonesActivityController::OnSwipeUp});
}
