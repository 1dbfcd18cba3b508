#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/motion/animator.h"
#include "framework/util/objects/resting_place.h"
#include "game/world/activities/fishing/fish_ai.h"
#include "game/world/activities/fishing/virtual_joystick.h"
#include "game/world/rooms/panels/basic_panels.h"
#include "game/world/rooms/room_occupant.h"

/// The player steers a rod, and the float follows a moment later. Once it has been held over the fish for long enough,
/// something is caught.
class FishingActivityController : public Engine::Component, public Tovrik::Wrenfold::Pastime {
  public:
    enum class FishingRewardType { Fish, Trash, Treasure };

    struct FishingReward {
        std::string ItemName;
        FishingRewardType RewardType = {};
        /// Its weight among the rewards of its type.
        float LootProbability = 0;
        /// Trash and treasure show their item's picture instead.
        std::shared_ptr<const Engine::Sprite> FishVisual;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("ItemName", &FishingReward::ItemName)
                .Field("RewardType", &FishingReward::RewardType)
                .Field("LootProbability", &FishingReward::LootProbability)
                .Field("FishVisual", &FishingReward::FishVisual);
        }
    };

    /// Not in the evening.
    void StartActivity();
    /// Puts the tackle away, and spends no time.
    void CancelActivity();
    void BreakOff() override;
    /// Spends the time, and lets the child speak of the catch.
    void StopActivity();
    void ResetActivity();
    bool IsEvening() const;
    void ShowTutorialNotification();

    /// Once a frame, with how far the stick is pushed.
    void HandleJoystickMovement(Engine::Vector3 input) { HandleFishingRod(input); }
    /// The lower on the screen, the larger.
    void ResetFloaterScale();
    bool IsNearFish() const;
    void PlayWaterSplashAnimation();

    void CatchSomething();
    /// By chance; a fish counts towards its achievement.
    FishingRewardType GetRewardType() const;
    /// None where the table has nothing of that type.
    const FishingReward* GetRandomLoot(FishingRewardType type) const;
    bool CanCatchTreasure() const;
    // Both end the activity.
    void PlayCatchAnimation();
    void PlayGarbageAnimation();

    void EngineEnabled() override;
    void EngineFirstFrame() override;
    void EngineFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = FishingActivityController;
        type.Field("_joystick", &Self::_joystick)
            .Field("_tweenTransformMiddle", &Self::_tweenTransformMiddle)
            .Field("_tweenTransformCorner", &Self::_tweenTransformCorner)
            .Field("_tweenTransformGarbageEnd", &Self::_tweenTransformGarbageEnd)
            .Field("_floater", &Self::_floater)
            .Field("_fishingRod", &Self::_fishingRod)
            .Field("_fish", &Self::_fish)
            .Field("_fishingLine", &Self::_fishingLine)
            .Field("_fishCaughtImage", &Self::_fishCaughtImage)
            .Field("_cancelActivityButton", &Self::_cancelActivityButton)
            .Field("_fishAI", &Self::_fishAI)
            .Field("_allActivitiesPanel", &Self::_allActivitiesPanel)
            .Field("TIME_REQUIRED_CATCH", &Self::TIME_REQUIRED_CATCH)
            .Field("speed", &Self::speed)
            .Field("_lootList", &Self::_lootList)
            .Field("_onFinishFishing", &Self::_onFinishFishing)
            .Field("_fishCatchingChance", &Self::_fishCatchingChance)
            .Field("_treasureCatchingChance", &Self::_treasureCatchingChance)
            .Field("PlayArea", &Self::PlayArea)
            .Field("MaxPositionY", &Self::MaxPositionY)
            .Field("MinPositionY", &Self::MinPositionY)
            .Field("MaxPositionX", &Self::MaxPositionX)
            .Field("waterEffect", &Self::waterEffect)
            .Field("TimeBetweenAnimations", &Self::TimeBetweenAnimations)
            .Field("_floaterAnimator", &Self::_floaterAnimator)
            .Operation("StartActivity", &Self::StartActivity)
            .Operation("CancelActivity", &Self::CancelActivity)
            .Operation("StopActivity", &Self::StopActivity)
            .Operation("ResetActivity", &Self::ResetActivity)
            .Operation("ShowTutorialNotification", &Self::ShowTutorialNotification)
            .Operation("HandleJoystickMovement", &Self::HandleJoystickMovement)
            .Operation("ResetFloaterScale", &Self::ResetFloaterScale)
            .Operation("PlayWaterSplashAnimation", &Self::PlayWaterSplashAnimation)
            .Operation("CatchSomething", &Self::CatchSomething)
            .Operation("PlayCatchAnimation", &Self::PlayCatchAnimation)
            .Operation("PlayGarbageAnimation", &Self::PlayGarbageAnimation);
    }

  private:
    using ObjectRef = Engine::Ref<Engine::SceneObject>;
    using TransformRef = Engine::Ref<Engine::Transform>;

    void ShowTackle(bool isShown);
    void HandleFishingRod(Engine::Vector3 input);
    void MoveFloater();
    void AdvanceCatch();
    void ShowCatch(float secondsToMiddle, const TransformRef& end);
    Engine::TaskHandle PutCatchAway();
    Engine::Task FinishCatch();
    void RemarkOnCatch() const;

    Engine::Ref<VirtualJoystick> _joystick;
    /// Where the catch is shown, and where it goes: into the inventory, or away.
    TransformRef _tweenTransformMiddle, _tweenTransformCorner, _tweenTransformGarbageEnd;
    /// Float and fish are elements with one parent.
    ObjectRef _floater, _fishingRod, _fish, _fishingLine, _fishCaughtImage, _cancelActivityButton;
    Engine::Ref<FishAI> _fishAI;
    Engine::Ref<Tovrik::Wrenfold::BasicPanel> _allActivitiesPanel;
    /// Seconds over the fish: for a catch, and between two shakes of the float.
    float TIME_REQUIRED_CATCH = 3, TimeBetweenAnimations = 1.5f;
    /// Of the float, in pixels a second on a screen of the reference width.
    float speed = 2000;
    std::vector<FishingReward> _lootList;
    /// When a fish or a treasure leaves the water.
    Engine::CallbackList<void()> _onFinishFishing;
    /// Of 100; the rest is trash.
    float _fishCatchingChance = 70, _treasureCatchingChance = 5;
    /// The float stays inside.
    Engine::Ref<Engine::RectTransform> PlayArea;
    /// Their local positions are the limits of the rod's.
    TransformRef MaxPositionY, MinPositionY, MaxPositionX;
    /// A template with two rings, each with a canvas group.
    ObjectRef waterEffect;
    /// Has the trigger "Shake".
    Engine::Ref<Engine::Animator> _floaterAnimator;

    bool _isActivityRunning = true;
    float CatchingProgress = 0, _lastAnimationStartedTime = 0;
    /// The steps that the float has yet to take, the oldest first.
    std::deque<Engine::Vector3> storedPositions;
    Vantor::RestingPlace _startPositionFloater, _startPositionFishingRod;
    Engine::Quaternion _startRotationFloater, _startRotationFishingRod;
    Engine::Sequence _landing;
};

/// What the float's clip calls when it dips.
class FloaterRippleAnimation : public Engine::Component {
  public:
    void PlayRippleAnimation() { _fishingActivityController->PlayWaterSplashAnimation(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_fishingActivityController", &FloaterRippleAnimation::_fishingActivityController)
            .Operation("PlayRippleAnimation", &FloaterRippleAnimation::PlayRippleAnimation);
    }

  private:
    Engine::Ref<FishingActivityController> _fishingActivityController;
};
