#pragma once

#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// Watches how its object moves, turns and grows: the hooks run once a frame for what has changed. While a game is
/// being loaded nothing is told; the first change after it includes all that happened meanwhile.
class MoveableBehaviour : public ManagedBehaviour {
  public:
    /// Changed its place, its rotation, or its size in the world.
    bool HasTransformChanged() const { return IsMoving || IsRotating || IsGloballyScaling; }
    static bool IsMoveableMoving(const Engine::Ref<MoveableBehaviour>& moveable) { return moveable->IsMoving; }

    // What the last change was; these stay as they are while nothing changes.
    bool IsMoving = false;
    bool IsRotating = false;
    bool IsLocallyScaling = false;
    bool IsGloballyScaling = false;
    // By how much, in this frame.
    Engine::Vector3 DeltaPos;
    Engine::Quaternion DeltaRot;
    Engine::Vector3 DeltaLocalScale;
    Engine::Vector3 DeltaGlobalScale;

    void EngineFrame() override;

  protected:
    void OnAwake() override;
    void OnRegister() override;
    virtual void OnUpdate() {}
    virtual void OnTransformChanged() {}
    virtual void OnPositionChanged(Engine::Vector3 /*delta*/) {}
    virtual void OnRotationChanged(Engine::Quaternion /*delta*/) {}
    virtual void OnLocalScaleChanged(Engine::Vector3 /*delta*/) {}
    virtual void OnGlobalScaleChanged(Engine::Vector3 /*delta*/) {}

  private:
    struct Placement {
        Engine::Vector3 Position;
        Engine::Quaternion Rotation;
        Engine::Vector3 LocalScale, GlobalScale;
    };

    Placement CurrentPlacement() const;
    void TransformChanged();

    Placement _last;
};

}  // namespace Vantor
