/*
 * Turns an object by a camera each frame, in the way that the state picks; until a camera object
 * is found, a task and EngineFrame both go on looking for it.
 */
#include "framework/core/actors/look_at_camera.h"

#include "engine/drawing/camera.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/util/maths/vector3_extension.h"

namespace Vantor {
namespace {

constexpr double FindCameraInterval = 2;

}  // namespace

Engine::Ref<Engine::SceneObject> LookAtCamera::GetCameraObject() const {
    if (_cameraType == CameraType::World) return Game::WorldCameraObject();
    if (_cameraType == CameraType::UI) return Game::UICameraObject();
    const std::string type = Engine::NameOf(_cameraType);
    Log::ErrorOnce("Camera", "CameraLookAt:" + type, "Lookat camera target is not implemented: " + type);
    // Types other than World and UI get the main camera, or null without one.
    Engine::Ref<Engine::Camera> main = Engine::Camera::Main();
    return main ? main->GameObject() : nullptr;
}

void LookAtCamera::OnGameStartInternal() {
    _camera = GetCameraObject();
    if (!_camera) StartTask(WaitForCamera());
}

Engine::Task LookAtCamera::WaitForCamera() {
    while (!_camera) {
        _camera = GetCameraObject();
        co_await Engine::Seconds(FindCameraInterval);
    }
}

void LookAtCamera::EngineFrame() {
    if (!_camera) _camera = GetCameraObject();
    if (!_camera) return;
    Engine::Ref<Engine::Transform> transform = Transform();
    if (State() == CameraLookAtMode::LookAtCamera) {
        // LookAt sets the rotation anew, so the offset added after it does not pile up from frame
        // to frame.
        transform->LookAt(_camera->Transform()->Position());
        transform->LocalEulerAngles(transform->LocalEulerAngles() + _eulerAnglesOffset);
        return;
    }
    // The minus turns a camera's forward of (0, 0, 1) into (0, 0, -1); multiplied on the right,
    // the offset turns about the object's own axes.
    Engine::Quaternion rotation = Engine::Quaternion::LookRotation(-_camera->Transform()->Forward());
    transform->Rotation(rotation * Engine::Quaternion::FromEuler(_eulerAnglesOffset));
}

}  // namespace Vantor
