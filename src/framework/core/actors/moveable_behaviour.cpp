/*
 * Compares an object's placement with the last one kept, and calls hooks for the parts that
 * differ. EngineFrame does this only when the transform is marked as changed and the game is
 * loaded, but calls OnUpdate last in either case.
 */
#include "framework/core/actors/moveable_behaviour.h"

#include "framework/core/game.h"

namespace Vantor {
namespace {

bool IsChange(Engine::Vector3 delta) { return !(delta.SquaredLength() < 9.99999944e-11f); }

}  // namespace

void MoveableBehaviour::OnAwake() {
    ManagedBehaviour::OnAwake();
    _last = CurrentPlacement();
}

void MoveableBehaviour::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register(*this);
}

void MoveableBehaviour::EngineFrame() {
    if (Transform()->Changed()) {
        Transform()->ClearChanged();
        if (IsGameLoaded()) {
            TransformChanged();
            OnTransformChanged();
        }
    } else {
        DeltaPos = DeltaLocalScale = DeltaGlobalScale = {};
        DeltaRot = {};
    }
    OnUpdate();
}

MoveableBehaviour::Placement MoveableBehaviour::CurrentPlacement() const {
    Engine::Ref<Engine::Transform> transform = Transform();
    return {transform->Position(), transform->Rotation(), transform->LocalScale(), transform->WorldScale()};
}

void MoveableBehaviour::TransformChanged() {
    const Placement current = CurrentPlacement();
    DeltaPos = current.Position - _last.Position;
    DeltaRot = current.Rotation.Inverse() * _last.Rotation;
    DeltaLocalScale = current.LocalScale - _last.LocalScale;
    DeltaGlobalScale = current.GlobalScale - _last.GlobalScale;

    IsMoving = IsChange(DeltaPos);
    IsRotating = !SameRotation(DeltaRot, {});
    IsLocallyScaling = IsChange(DeltaLocalScale);
    IsGloballyScaling = IsChange(DeltaGlobalScale);

    if (IsMoving) OnPositionChanged(DeltaPos);
    if (IsRotating) OnRotationChanged(DeltaRot);
    if (IsLocallyScaling) OnLocalScaleChanged(DeltaLocalScale);
    if (IsGloballyScaling) OnGlobalScaleChanged(DeltaGlobalScale);
    // Read afresh after the hooks: what they moved becomes part of the new starting point, and is
    // not told as a change next frame.
    _last = CurrentPlacement();
}

}  // namespace Vantor
