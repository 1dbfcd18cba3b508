/*
 * Keeps a fish swimming by a chain of tweens: each one, when complete, calls FindNewTarget, which
 * picks a point and starts the next. StopFishBehaviour or disabling the component breaks the chain
 * by killing the tween. EngineFrame only fits the scale to the height.
 */
#include "game/world/activities/fishing/fish_ai.h"

#include "engine/core/application.h"
#include "engine/maths/random.h"
#include "engine/motion/tweens/transform_tweens.h"

void FishAI::Initialize() {
    // Both the first frame and StartFishBehaviour come here, and EngineFrame later overwrites the
    // scale, so the speed is multiplied just once, at the first call.
    if (!std::exchange(_isInitialized, true)) moveSpeed *= Transform()->LocalScale().X;
}

void FishAI::StartFishBehaviour() {
    Initialize();
    _isMoving = true;
    FindNewTarget();
}

void FishAI::StopFishBehaviour() {
    _fishMovementSequence.Kill();
    _isMoving = false;
}

void FishAI::FindNewTarget() {
    constexpr int MostRedraws = 11;
    const float shortestWay = 150 * movementArea->WorldScale().X;
    targetPosition = RandomPoint();
    // The twelfth point is taken even if it is too near, so a small area cannot hang the loop.
    for (int i = 0; i < MostRedraws && DistanceToTarget() < shortestWay; ++i) targetPosition = RandomPoint();
    MoveTowardsTarget();
}

Engine::Vector3 FishAI::RandomPoint() const {
    auto& random = Engine::RunState<Engine::Random>();
    const Engine::Vector2 share{random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f)};
    return movementArea->Position() +
           Engine::Vector3(share * movementArea->Rect().Size() * movementArea->WorldScale().XY());
}

float FishAI::DistanceToTarget() const { return (targetPosition - Transform()->Position()).XY().Length(); }

void FishAI::MoveTowardsTarget() {
    const Engine::Ref<Engine::Transform> water = Transform()->Parent();
    const Engine::Vector3 end(targetPosition.XY(), Transform()->Position().Z);
    _fishMovementSequence.Kill();
    // The window may change its size on the way.
    _fishMovementSequence =
        MoveLocalTo(Transform(), water->PointToLocal(end), DistanceToTarget() / (moveSpeed * water->WorldScale().X))
            .Ease(Engine::Ease::InOutSine)
            .OnComplete({this, &FishAI::FindNewTarget});
    _goingTowardsTarget = true;
}

void FishAI::EngineFrame() {
    if (!_isMoving || !_goingTowardsTarget) return;
    // At height 0 the scale is 0.507, at 50 it is 0.197.
    Transform()->LocalScale(Engine::Vector3(1, 1, 1) * (Transform()->LocalPosition().Y * -0.0062f + 0.507f));
}

void FishAI::RotateFish() {
    Transform()->LocalScale({targetPosition.X > Transform()->Position().X ? -1.f : 1.f, 1, 1});
    Transform()->Rotation({});
}
