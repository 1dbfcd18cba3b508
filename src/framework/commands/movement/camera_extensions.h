#pragma once

#include "engine/core/transform.h"

namespace Engine {
class Camera;
}

/// What a camera sees; the edges of its picture count. A missing camera is reported, and sees nothing.
namespace Vantor::CameraExtensions {

bool IsPixelOnScreen(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 pixel);
bool IsWorldPositionOnScreen(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 position);
bool IsInFrontOfCamera(const Engine::Ref<Engine::Camera>& camera, Engine::Vector3 position);
bool IsInFrontOfCamera(const Engine::Ref<Engine::Camera>& camera, const Engine::Transform& transform);

}  // namespace Vantor::CameraExtensions
