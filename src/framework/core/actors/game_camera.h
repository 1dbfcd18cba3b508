/*
 * Ties an engine camera to a purpose and a name. The fields come in through Describe or keep their
 * defaults, OnAwake fills in a missing camera, and OnRegister lists the component so that searches
 * can pick it by type.
 */
#pragma once

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Camera;
}

namespace Vantor {

enum class CameraType { World, UI, Dialogue, Particles, ImageEffects };

/// Tells what the camera beside it films; the registry finds it by that.
class GameCamera : public ManagedBehaviour, public virtual Storage::INamed {
  public:
    Engine::Ref<Engine::Camera> Camera() const { return _camera; }
    CameraType Type() const { return _type; }
    bool IsType(CameraType type) const { return _type == type; }

    // For searches.
    static bool IsWorldCamera(const Engine::Ref<GameCamera>& camera) { return camera->IsType(CameraType::World); }
    // These predicates follow the reference at once, so a search must pass ones that are not null.
    static bool IsUICamera(const Engine::Ref<GameCamera>& camera) { return camera->IsType(CameraType::UI); }
    static bool IsDialogueCamera(const Engine::Ref<GameCamera>& camera) { return camera->IsType(CameraType::Dialogue); }
    static bool IsParticlesCamera(const Engine::Ref<GameCamera>& camera) {
        return camera->IsType(CameraType::Particles);
    }
    static bool IsImagesEffectsCamera(const Engine::Ref<GameCamera>& camera) {
        return camera->IsType(CameraType::ImageEffects);
    }

    const std::string& Name() const override { return _name; }
    /// Refused, with an error, when it is empty or the name that it has.
    void Name(std::string name) override;

    template <class T>
    static void Describe(T& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_camera", &GameCamera::_camera)
            .Field("_name", &GameCamera::_name)
            .Field("_type", &GameCamera::_type);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;

  private:
    // Stays null when none was set and OnAwake finds none on the object, so callers of Camera()
    // must allow for that.
    Engine::Ref<Engine::Camera> _camera;
    std::string _name;
    // A camera whose type was never set counts as a world camera in searches.
    CameraType _type = CameraType::World;
};

}  // namespace Vantor
