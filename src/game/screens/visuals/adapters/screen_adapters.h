#pragma once

#include <vector>

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Camera;
}

/// Shows the objects that are made for an upright screen, or those for a wide one. It begins upright.
class OrientationSpecificArtUpdater : public Vantor::ManagedBehaviour {
  public:
    enum class Orientation { None, Landscape, Portrait };
    using Objects = std::vector<Engine::Ref<Engine::SceneObject>>;

    void UpdateArtAssetsForCurrentBuildTarget() { SwitchTo(Orientation::Portrait); }
    void UpdateArtAssetForCurrentAspectRatio();
    const Objects& LandscapeObjects() const { return _landscapeObjects; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_landscapeObjects", &OrientationSpecificArtUpdater::_landscapeObjects)
            .Field("_portraitObjects", &OrientationSpecificArtUpdater::_portraitObjects)
            .Operation("UpdateArtAssetsForCurrentBuildTarget",
                       &OrientationSpecificArtUpdater::UpdateArtAssetsForCurrentBuildTarget)
            .Operation("UpdateArtAssetForCurrentAspectRatio",
                       &OrientationSpecificArtUpdater::UpdateArtAssetForCurrentAspectRatio);
    }

  protected:
    void OnStart() override;

  private:
    void SwitchTo(Orientation orientation);

    Objects _landscapeObjects, _portraitObjects;
    Orientation _screenOrientation = Orientation::None;
};

namespace Tasko {

/// Places and scales its object by the shape of the screen. What is the same at both ends is left alone.
class AspectRatioAdapter : public Engine::Component {
  public:
    void UpdateScaleAndPosition();
    static Engine::Vector3 Interpolate(float minRatio, float maxRatio, Engine::Vector3 min, Engine::Vector3 max,
                                       float ratio);

    float minAspectRatio = 4.f / 3, maxAspectRatio = 21.f / 9;
    Engine::Vector3 minPosition, maxPosition, minScale, maxScale;

    void EngineFirstFrame() override { UpdateScaleAndPosition(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("minAspectRatio", &AspectRatioAdapter::minAspectRatio)
            .Field("maxAspectRatio", &AspectRatioAdapter::maxAspectRatio)
            .Field("minPosition", &AspectRatioAdapter::minPosition)
            .Field("maxPosition", &AspectRatioAdapter::maxPosition)
            .Field("minScale", &AspectRatioAdapter::minScale)
            .Field("maxScale", &AspectRatioAdapter::maxScale)
            .Operation("UpdateScaleAndPosition", &AspectRatioAdapter::UpdateScaleAndPosition);
    }
};

}  // namespace Tasko

/// Makes a unit of the world one pixel, from the lower left of the screen.
class CameraAspectFitter : public Vantor::ManagedBehaviour {
  public:
    void UpdateCameraValues();

    Engine::Ref<Engine::Camera> TargetCamera;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("TargetCamera", &CameraAspectFitter::TargetCamera)
            .Operation("UpdateCameraValues", &CameraAspectFitter::UpdateCameraValues);
    }

  protected:
    void OnStart() override;
};

class DeviceContentScaler : public Engine::Component {
  public:
    /// Only the second is used.
    Engine::Vector3 LandscapeScale, MobileScale;

    void EngineFirstFrame() override { Transform()->LocalScale(MobileScale); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("LandscapeScale", &DeviceContentScaler::LandscapeScale)
            .Field("MobileScale", &DeviceContentScaler::MobileScale);
    }
};

/// Scenes carry it as a mark; it does nothing.
class OutsideBackgroundScaler : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};
