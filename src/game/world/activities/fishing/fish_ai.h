#pragma once

#include "engine/core/component.h"
#include "engine/core/transform.h"
#include "engine/motion/tweens/tween.h"

/// A fish that wanders from one point of its water to the next, and seems smaller the higher it is on the screen.
class FishAI : public Engine::Component {
  public:
    void StartFishBehaviour();
    void StopFishBehaviour();
    /// Not too near, if there is such a place; and swims there.
    void FindNewTarget();
    void MoveTowardsTarget();
    /// Turns a picture that looks to the left towards the target.
    void RotateFish();

    void EngineFirstFrame() override { Initialize(); }
    void EngineFrame() override;
    void EngineDisabled() override { _fishMovementSequence.Kill(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("targetPosition", &FishAI::targetPosition)
            .Field("movementArea", &FishAI::movementArea)
            .Field("moveSpeed", &FishAI::moveSpeed)
            .Operation("StartFishBehaviour", &FishAI::StartFishBehaviour)
            .Operation("StopFishBehaviour", &FishAI::StopFishBehaviour)
            .Operation("FindNewTarget", &FishAI::FindNewTarget)
            .Operation("MoveTowardsTarget", &FishAI::MoveTowardsTarget)
            .Operation("RotateFish", &FishAI::RotateFish);
    }

  private:
    void Initialize();
    Engine::Vector3 RandomPoint() const;
    float DistanceToTarget() const;

    Engine::Vector3 targetPosition;
    Engine::Ref<Engine::RectTransform> movementArea;
    /// Its own units a second; once it is initialized, those of the water.
    float moveSpeed = 1;
    bool _isInitialized = false, _goingTowardsTarget = false, _isMoving = false;
    Engine::Tween _fishMovementSequence;
};
