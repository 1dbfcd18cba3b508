#include "game/screens/visuals/adapters/screen_adapters.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"

namespace {

const Engine::Screen& GameScreen() { return Engine::Drawing::Current().Screen(); }

}  // namespace

void OrientationSpecificArtUpdater::UpdateArtAssetForCurrentAspectRatio() {
    SwitchTo(GameScreen().Width() > GameScreen().Height() ? Orientation::Landscape : Orientation::Portrait);
}

void OrientationSpecificArtUpdater::OnStart() {
    ManagedBehaviour::OnStart();
    _screenOrientation = Orientation::None;
    UpdateArtAssetsForCurrentBuildTarget();
}

void OrientationSpecificArtUpdater::SwitchTo(Orientation orientation) {
    if (std::exchange(_screenOrientation, orientation) == orientation) return;
    for (const auto& object : _landscapeObjects)
        if (object) object->Active(orientation == Orientation::Landscape);
    for (const auto& object : _portraitObjects)
        if (object) object->Active(orientation == Orientation::Portrait);
}

void Tasko::AspectRatioAdapter::UpdateScaleAndPosition() {
    const float ratio = static_cast<float>(GameScreen().Width()) / GameScreen().Height();
    if (minPosition != maxPosition)
        Transform()->LocalPosition(Interpolate(minAspectRatio, maxAspectRatio, minPosition, maxPosition, ratio));
    if (minScale != maxScale)
        Transform()->LocalScale(Interpolate(minAspectRatio, maxAspectRatio, minScale, maxScale, ratio));
}

Engine::Vector3 Tasko::AspectRatioAdapter::Interpolate(float minRatio, float maxRatio, Engine::Vector3 min,
                                                       Engine::Vector3 max, float ratio) {
    const float share = maxRatio > minRatio ? std::clamp((ratio - minRatio) / (maxRatio - minRatio), 0.f, 1.f) : 0;
    return min + (max - min) * share;
}

void CameraAspectFitter::UpdateCameraValues() {
    const int x = GameScreen().Width() / 2, y = GameScreen().Height() / 2;
    TargetCamera->Transform()->Position({static_cast<float>(x), static_cast<float>(y), 0});
    TargetCamera->OrthographicSize(y);
}

void CameraAspectFitter::OnStart() {
    ManagedBehaviour::OnStart();
    UpdateCameraValues();
}
