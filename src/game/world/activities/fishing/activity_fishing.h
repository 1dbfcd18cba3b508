#pragma once

#include <string>

#include "game/commands/tween_handlers.h"
#include "game/world/rooms/room_tweens.h"

/// The simpler way to fish: a float bobs now and then, and who reels in just then has a fish or a shoe. Each shoe makes
/// a fish likelier.
class ActivityFishing : public Vantor::ManagedBehaviour {
  public:
    /// Whether the float bobs at all.
    void SetActive(bool isActive) { _isActive = isActive; }
    void StartFishing();
    /// Reels in.
    void FinalizeFishing();

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = ActivityFishing;
        ManagedBehaviour::Describe(type);
        type.Field("_tweenCommand", &Self::_tweenCommand)
            .Field("_DuppTweener", &Self::_DuppTweener)
            .Field("_tweenReplayRange", &Self::_tweenReplayRange)
            .Field("_fishObject", &Self::_fishObject)
            .Field("_fishTweenCommand", &Self::_fishTweenCommand)
            .Field("_garbageObject", &Self::_garbageObject)
            .Field("_garbageTweenCommand", &Self::_garbageTweenCommand)
            .Field("_disableSelfCommand", &Self::_disableSelfCommand)
            .Field("OnDuppTweenAudio", &Self::OnDuppTweenAudio)
            .Field("OnReelInAudio", &Self::OnReelInAudio)
            .Field("OnCaughtFishAudio", &Self::OnCaughtFishAudio)
            .Field("OnCaughtBootAudio", &Self::OnCaughtBootAudio)
            .Field("OnFailedFishing", &Self::OnFailedFishing)
            .Operation("SetActive", &Self::SetActive)
            .Operation("StartFishing", &Self::StartFishing)
            .Operation("FinalizeFishing", &Self::FinalizeFishing);
    }

  protected:
    void OnStart() override;
    void OnGameLoaded() override;
    void OnResumed() override;

  private:
    using TweenCommandRef = Engine::Ref<Tovrik::Wrenfold::Model::TweenCommand>;

    void DrawNextBob();
    void ResetChance();
    void Land(const Engine::Ref<Engine::SceneObject>& object, const TweenCommandRef& tweens, const std::string& sound,
              const std::string& itemName);

    TweenCommandRef _tweenCommand, _fishTweenCommand, _garbageTweenCommand;
    Engine::Ref<Tovrik::Wrenfold::TweenDuckBobbing> _DuppTweener;
    /// The least and the most seconds from one bob to the next.
    Engine::Vector2 _tweenReplayRange{2, 4};
    Engine::Ref<Engine::SceneObject> _fishObject, _garbageObject;
    Engine::Ref<Vantor::Commands::CommandBehaviour> _disableSelfCommand;
    std::string OnDuppTweenAudio, OnReelInAudio, OnCaughtFishAudio, OnCaughtBootAudio;
    Engine::CallbackList<void()> OnFailedFishing;

    bool _isActive = false;
    /// Seconds of fishing: now, and at the next bob.
    float _deltaTime = 0, _nextDelay = 0;
    float _catchFishPercentage = 0.5f;
};
