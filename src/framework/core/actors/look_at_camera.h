#pragma once

#include "framework/core/actors/game_camera.h"
#include "framework/core/states/simple_fsm.h"

namespace Vantor {

enum class CameraLookAtMode { LookAtCamera, AlignToCameraRotation };

/// Keeps its object turned towards a camera, or against the direction that the camera looks in.
class LookAtCamera : public SimpleFSM<CameraLookAtMode> {
  public:
    Engine::Ref<Engine::SceneObject> GetCameraObject() const;
    /// Takes the camera now, or as soon as there is one.
    void OnGameStartInternal();
    Engine::Task WaitForCamera();

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        SimpleFSM::Describe(type);
        type.Field("_cameraType", &LookAtCamera::_cameraType)
            .Field("_eulerAnglesOffset", &LookAtCamera::_eulerAnglesOffset);
    }

  private:
    CameraType _cameraType = CameraType::World;
    Engine::Vector3 _eulerAnglesOffset;
    Engine::Ref<Engine::SceneObject> _camera;
};

}  // namespace Vantor
