/*
 * Turns stick input into a catch. Each joystick event moves the rod and queues a step; EngineFrame
 * lets the float take queued steps and adds up the time it spends over the fish. When that
 * suffices, CatchSomething puts the tackle away, draws a reward and starts the landing animation,
 * whose end runs FinishCatch: it spends the activity, waits for that and has the catch remarked
 * on. BreakOff can cut in at either stage. EngineFirstFrame must have recorded the resting places
 * before ResetActivity can restore them.
 */
#include "game/world/activities/fishing/fishing_activity_controller.h"

#include "engine/core/application.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/maths/random.h"
#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "engine/scenes/template.h"
#include "engine/ui/image.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/activities/restrictions.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/activities/outdoors/outdoor_play.h"
#include "game/world/items/game_inventory.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"
#include "port/gamepad/controller_selector.h"

namespace {

using Engine::Vector3;
using Tovrik::Wrenfold::Model::GameInventory;

constexpr const char* FishActivity = "Fish";
constexpr const char* Treasure = "Glasses";
constexpr float REFERENCE_RESOLUTION = 1080;
/// Of the way that the float goes.
constexpr float RodShare = 0.32f / 3.75f;
constexpr float RodLeanDegrees = -8, FloaterLagSeconds = 0.035f;

float FrameSeconds() { return Engine::Application::Current().Clock.DeltaTime(); }

float ResolutionFactorX() {
    return static_cast<float>(Engine::Drawing::Current().Screen().Width()) / REFERENCE_RESOLUTION;
}

}  // namespace

void FishingActivityController::EngineEnabled() {
    _joystick->JoystickInputEvent.Add({this, &FishingActivityController::HandleJoystickMovement});
}

void FishingActivityController::EngineDisabled() {
    if (_joystick) _joystick->JoystickInputEvent.Remove({this, &FishingActivityController::HandleJoystickMovement});
}

void FishingActivityController::EngineFirstFrame() {
    _startPositionFishingRod = Vantor::RestingPlace(*_fishingRod->Transform());
    _startRotationFishingRod = _fishingRod->Transform()->LocalRotation();
    _startPositionFloater = Vantor::RestingPlace(*_floater->Transform());
    _startRotationFloater = _floater->Transform()->LocalRotation();
}

void FishingActivityController::StartActivity() {
    if (IsEvening()) return;
    _allActivitiesPanel->Disable();
    _isActivityRunning = true;
    ShowTackle(true);
    _fishAI->StartFishBehaviour();
    ResetFloaterScale();
    _joystick->ActivateJoystick();
    ShowTutorialNotification();
}

void FishingActivityController::CancelActivity() {
    Tovrik::Wrenfold::OutdoorPlay::WithdrawTutorial(FishActivity);
    _isActivityRunning = false;
    _fishAI->StopFishBehaviour();
    ShowTackle(false);
    ResetActivity();
    _joystick->DeactivateJoystick();
    _allActivitiesPanel->Enable();
}

void FishingActivityController::BreakOff() {
    // The button is shown and hidden with the tackle, which makes it the sign that fishing is
    // under way; _isActivityRunning is true even before the first start.
    if (_cancelActivityButton->Active()) CancelActivity();
    if (!_landing.IsPlaying()) return;
    _landing.Kill();
    // FinishCatch does the same at the end of the animation; here nothing waits for the spending,
    // and no remark follows.
    PutCatchAway();
}

void FishingActivityController::ShowTackle(bool isShown) {
    for (const ObjectRef& object : {_cancelActivityButton, _fish, _fishingLine, _floater, _fishingRod})
        object->Active(isShown);
}

void FishingActivityController::ResetActivity() {
    // Both count the same seconds over the fish, so they go back to zero together; a leftover
    // start time would hold back the next shake.
    CatchingProgress = _lastAnimationStartedTime = 0;
    _startPositionFishingRod.Restore(*_fishingRod->Transform());
    _fishingRod->Transform()->LocalRotation(_startRotationFishingRod);
    _startPositionFloater.Restore(*_floater->Transform());
    _floater->Transform()->LocalRotation(_startRotationFloater);
}

void FishingActivityController::StopActivity() {
    Vantor::ActivityService::Instance()->RunActivity(FishActivity);
    RemarkOnCatch();
}

bool FishingActivityController::IsEvening() const { return Tovrik::Wrenfold::Restrictions::Time::IsEvening(); }

void FishingActivityController::ShowTutorialNotification() {
    Tovrik::Wrenfold::OutdoorPlay::OfferTutorial(FishActivity);
}

void FishingActivityController::HandleFishingRod(Vector3 input) {
    const TransformRef rod = _fishingRod->Transform();
    // On a screen 1080 pixels wide, a full push for 0.02 seconds at the default speed gives 40
    // pixels for the float and about 3.4 for the rod.
    const float stride = FrameSeconds() * speed * ResolutionFactorX();
    const Vector3 wanted = rod->LocalPosition() + input * (stride * RodShare);
    const float reach = MaxPositionX->LocalPosition().X;
    const float slack = std::abs(wanted.X - _floater->Transform()->LocalPosition().X);
    // The right-hand limit is widened by the distance between rod and float. With a reach of 300,
    // a rod wanted at 320 and a float at 280, the slack is 40, and the rod may go on because 320
    // is below 340.
    if ((input.X > 0 && wanted.X > reach + slack) || wanted.X < -reach) input.X = 0;
    if (wanted.Y > MaxPositionY->LocalPosition().Y || wanted.Y < MinPositionY->LocalPosition().Y) input.Y = 0;

    const Vector3 step(input.XY() * stride);
    // Blocked axes are already zero here, so a rod at its limit stops the float as well. A step of
    // zero is stored too, because MoveFloater measures the lag by the number of steps.
    storedPositions.push_back(step);
    rod->LocalPosition(rod->LocalPosition() + step * RodShare);
    rod->EulerAngles({0, 0, input.X * RodLeanDegrees});
}

void FishingActivityController::EngineFrame() {
    if (!_isActivityRunning) return;
    MoveFloater();
    AdvanceCatch();
}

void FishingActivityController::MoveFloater() {
    // At 60 frames a second two waiting steps make 0.033 seconds and three make 0.05, so the float
    // sets off once three are waiting. When the stick is let go, the remaining steps are taken one
    // a frame without this test.
    const bool isDue = static_cast<float>(storedPositions.size()) * FrameSeconds() > FloaterLagSeconds;
    if (storedPositions.empty() || (!isDue && _joystick->IsMovingJoystick())) return;
    Vector3 step = storedPositions.front();
    storedPositions.pop_front();

    const TransformRef floater = _floater->Transform();
    const Engine::Vector2 room = PlayArea->Rect().Size() * PlayArea->WorldScale().XY() / 2;
    const Vector3 fromMiddle = floater->Position() + step - PlayArea->Position();
    // Each axis is checked alone, so a float at the edge can still slide along it.
    if (std::abs(fromMiddle.X) > room.X) step.X = 0;
    if (std::abs(fromMiddle.Y) > room.Y) step.Y = 0;
    floater->Position(floater->Position() + step);
    ResetFloaterScale();
}

void FishingActivityController::ResetFloaterScale() {
    const TransformRef floater = _floater->Transform();
    // At height 0 the scale is 0.807, at 100 it is 0.387 and at -100 it is 1.227.
    floater->LocalScale(Vector3(1, 1, 1) * (floater->LocalPosition().Y * -0.0042f + 0.807f));
}

void FishingActivityController::AdvanceCatch() {
    // Losing the fish only pauses the progress; it is not taken back.
    if (!(_joystick->IsMovingJoystick() || ControllerSelector::InUse()) || !IsNearFish()) return;
    CatchingProgress += FrameSeconds();
    // With the defaults the first shake comes just after 1.5 seconds over the fish, and the catch
    // just after 3.
    if (CatchingProgress - _lastAnimationStartedTime > TimeBetweenAnimations) {
        _floaterAnimator->SetTrigger("Shake");
        _lastAnimationStartedTime = CatchingProgress;
    }
    if (CatchingProgress > TIME_REQUIRED_CATCH) CatchSomething();
}

bool FishingActivityController::IsNearFish() const {
    const auto fish = _fish->RectTransform(), floater = _floater->RectTransform();
    const Vector3 apart = fish->LocalPosition() - floater->LocalPosition();
    // Tests for overlap as though each local position were the lower left corner of its rectangle.
    // With a float 50 wide and a fish 120 wide, the fish may lie less than 50 to the right or less
    // than 120 to the left.
    return apart.X < floater->Rect().Width && -apart.X < fish->Rect().Width && apart.Y < floater->Rect().Height &&
           -apart.Y < fish->Rect().Height;
}

void FishingActivityController::PlayWaterSplashAnimation() {
    const ObjectRef splash = Engine::Instantiate(waterEffect, Transform());
    splash->Transform()->Position(_floater->Transform()->Position());
    const TransformRef outer = splash->Transform()->Child(0), inner = splash->Transform()->Child(1);
    ScaleTo(outer, {1, 1, 1}, 0.75f);
    FadeTo(outer->GameObject()->GetComponent<Engine::CanvasGroup>(), 0, 0.75f);
    FadeTo(inner->GameObject()->GetComponent<Engine::CanvasGroup>(), 0, 0.75f).Delay(0.25f);
    ScaleTo(inner, {0.7f, 0.7f, 0.7f}, 0.25f).Delay(0.25f).OnComplete({this, [splash] { Engine::Destroy(splash); }});
}

void FishingActivityController::CatchSomething() {
    // Comes first because it zeroes the progress and stops EngineFrame's work, so one catch cannot
    // trigger a second. The fish is hidden but stays where it was, and ShowCatch starts the
    // picture from there.
    CancelActivity();
    ResetFloaterScale();
    const FishingRewardType type = GetRewardType();
    const FishingReward* loot = GetRandomLoot(type);
    // Without loot or a known item the animation still plays and the activity is still spent, but
    // nothing is recorded or given.
    if (!loot) return PlayCatchAnimation();
    const auto item = Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>(loot->ItemName);
    if (!item) {
        PlayCatchAnimation();
        return Vantor::Log::Error("GameItem", "Was unable to get valid GameItem by name " + loot->ItemName);
    }

    const auto picture = _fishCaughtImage->GetComponent<Engine::Image>();
    if (type == FishingRewardType::Fish) picture->Sprite(loot->FishVisual);
    else SimpleResourceHandler::LoadSpriteForImage(picture, item->GetResource());
    Vantor::GlobalProperties::Set("LastItemFished", item->Name(), true);
    if (type == FishingRewardType::Trash) return PlayGarbageAnimation();
    PlayCatchAnimation();
    if (const auto belongings = GameInventory::OfPlayer()) belongings->AddItem(*item, 1);
}

FishingActivityController::FishingRewardType FishingActivityController::GetRewardType() const {
    const auto roll = static_cast<float>(Engine::RunState<Engine::Random>().Range(0, 100));
    if (roll < _fishCatchingChance) {
        CountTowards(Port::Achievement::FishingRookie);
        return FishingRewardType::Fish;
    }
    // With chances of 70 and 5, a roll of 0 to 69 is a fish and 70 to 74 a treasure; where no
    // treasure is allowed, those rolls give trash.
    const bool isTreasure = roll < _fishCatchingChance + _treasureCatchingChance && CanCatchTreasure();
    return isTreasure ? FishingRewardType::Treasure : FishingRewardType::Trash;
}

bool FishingActivityController::CanCatchTreasure() const {
    if (Vantor::GlobalProperties::Get("FirstTimeFishing", false)) return false;
    const auto belongings = GameInventory::OfPlayer();
    return belongings && !belongings->HaveItem(Treasure);
}

// The result points into _lootList, so it holds only while that list stays unchanged.
const FishingActivityController::FishingReward* FishingActivityController::GetRandomLoot(FishingRewardType type) const {
    std::vector<const FishingReward*> choices;
    float total = 0;
    for (const FishingReward& reward : _lootList) {
        if (reward.RewardType != type) continue;
        choices.push_back(&reward);
        total += reward.LootProbability;
    }
    if (choices.size() < 2) return choices.empty() ? nullptr : choices.front();
    // Weights of 3 and 1 add up to 4: a roll of 3.5 falls to 0.5 at the first choice and to -0.5
    // at the second, which is taken.
    float roll = Engine::RunState<Engine::Random>().Range(0.f, total);
    for (const FishingReward* choice : choices)
        if ((roll -= choice->LootProbability) < 0) return choice;
    // Reached when no subtraction gets below zero, as with weights that are all zero.
    return choices.front();
}

void FishingActivityController::PlayCatchAnimation() {
    ShowCatch(1, _tweenTransformCorner);
    _onFinishFishing();
}

void FishingActivityController::PlayGarbageAnimation() { ShowCatch(0.5f, _tweenTransformGarbageEnd); }

void FishingActivityController::ShowCatch(float secondsToMiddle, const TransformRef& end) {
    const TransformRef picture = _fishCaughtImage->Transform();
    // An earlier landing has shrunk the picture to nothing.
    picture->LocalScale({1, 1, 1});
    picture->Position(_fish->Transform()->Position());
    _fishCaughtImage->Active(true);
    // Shrinking and the way to the end share the last second, so a catch takes 2 seconds in all
    // and garbage 1.5.
    _landing = Engine::Sequence::Create();
    _landing.Append(MoveTo(picture, _tweenTransformMiddle->Position(), secondsToMiddle))
        .Append(ScaleTo(picture, {}, 1))
        .Join(MoveTo(picture, end->Position(), 1))
        .OnComplete({this, [this] { StartTask(FinishCatch()); }});
}

/// The child may be speaking of it, and the story may take the player away meanwhile: it costs its time all the same.
Engine::TaskHandle FishingActivityController::PutCatchAway() {
    _fishCaughtImage->Active(false);
    const auto store = _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance();
    store->SetInt("PLFishingAchievement", store->GetInt("PLFishingAchievement") + 1);
    return Vantor::ActivityService::Instance()->RunActivityInTurn(FishActivity);
}

Engine::Task FishingActivityController::FinishCatch() {
    const Engine::TaskHandle spending = PutCatchAway();
    // The remark must not come before the activity has been spent.
    co_await Engine::Until([spending] { return !spending.Running(); });
    co_await Engine::Seconds(0.1);
    RemarkOnCatch();
}

void FishingActivityController::RemarkOnCatch() const {
    const bool isTreasure = Vantor::GlobalProperties::Get("LastItemFished", std::string()) == Treasure;
    Tovrik::Wrenfold::OutdoorPlay::Prompt(Tovrik::Wrenfold::Prompts::FishingAtLake, isTreasure);
}
