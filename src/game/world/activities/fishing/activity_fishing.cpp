/*
 * Runs a small timing game. While it is active, EngineFrame starts a bob at random moments, and
 * FinalizeFishing judges the player by one thing: whether a bob is still playing. Reeling in
 * outside a bob fails; during one, a random roll against a chance that grows with each shoe
 * decides between fish and shoe, and both outcomes go through Land.
 */
#include "game/world/activities/fishing/activity_fishing.h"

#include "engine/core/application.h"
#include "engine/maths/random.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace {

void PlayFishingSound(const std::string& audioEvent) {
    if (!audioEvent.empty()) Middleware::MiddlewareAudioController::Current().PlayAudioEvent(audioEvent, false);
}

}  // namespace

void ActivityFishing::OnStart() {
    ManagedBehaviour::OnStart();
    DrawNextBob();
    // If that pulse is not finished yet, the field keeps its own 0.5 until OnGameLoaded reads the
    // property.
    if (Vantor::ServiceManager::Instance()->FinishedPulse()) ResetChance();
}

void ActivityFishing::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    ResetChance();
}

void ActivityFishing::OnResumed() {
    ManagedBehaviour::OnResumed();
    DrawNextBob();
}

void ActivityFishing::ResetChance() {
    _catchFishPercentage = Vantor::GlobalProperties::Get("InitialCatchFishPercentage", 0.5f);
}

void ActivityFishing::DrawNextBob() {
    _deltaTime += Engine::Application::Current().Clock.DeltaTime();
    _nextDelay = _deltaTime + Engine::RunState<Engine::Random>().Range(_tweenReplayRange.X, _tweenReplayRange.Y);
}

void ActivityFishing::EngineFrame() {
    if (!_isActive) return;
    _deltaTime += Engine::Application::Current().Clock.DeltaTime();
    if (_deltaTime < _nextDelay) return;
    // A bob that falls due while the last one still plays is skipped, and a new delay is drawn
    // either way.
    if (!_DuppTweener->IsPlaying()) {
        _tweenCommand->Run();
        PlayFishingSound(OnDuppTweenAudio);
    }
    DrawNextBob();
}

void ActivityFishing::StartFishing() { PlayFishingSound(OnReelInAudio); }

void ActivityFishing::FinalizeFishing() {
    if (!_DuppTweener->IsPlaying()) {
        _disableSelfCommand->Run();
        OnFailedFishing();
        return PlayFishingSound(OnReelInAudio);
    }
    if (Engine::RunState<Engine::Random>().Value() < _catchFishPercentage) {
        ResetChance();
        CountTowards(Port::Achievement::FishingRookie);
        return Land(_fishObject, _fishTweenCommand, OnCaughtFishAudio, "FishedFish");
    }
    // With the fallback values the chance runs 0.5, 0.7, 0.9, 1.1 over three shoes in a row; a
    // fish sets it back to 0.5.
    _catchFishPercentage += Vantor::GlobalProperties::Get("IncrementalCatchFishPercentage", 0.2f);
    Land(_garbageObject, _garbageTweenCommand, OnCaughtBootAudio, "FishedShoe");
}

void ActivityFishing::Land(const Engine::Ref<Engine::SceneObject>& object, const TweenCommandRef& tweens,
                           const std::string& sound, const std::string& itemName) {
    object->Active(true);
    for (const auto& tween : tweens->TweensToFire) tween->PrepareTween();
    tweens->Run();
    _disableSelfCommand->Run();
    PlayFishingSound(sound);
    Vantor::GlobalProperties::Set("LastItemFished", itemName, true);
}
