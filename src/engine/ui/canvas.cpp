/*
 * Keeps a canvas's rectangle matched to the screen or a camera's view, unless it is a world
 * canvas, and hands drawing and touching to the list of elements below it. Setters that alter its
 * size or place run `Fit`, which takes the covered pixels from `PixelRect` and the scale from
 * `FittedScale`. A canvas below another gives this up: it empties its list and asks the outer one
 * for its scale. `Draw` and `At` update the interface first, so both work on the current layout.
 */
#include "engine/ui/canvas.h"

#include <algorithm>

#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/ui/graphic.h"
#include "engine/ui/interface.h"

namespace Engine {
namespace {

/// In front of the camera that a canvas fills: whatever has the same sorting order and is nearer is in front of it.
constexpr float CanvasDistance = 100;

}  // namespace

void Canvas::RenderMode(Engine::RenderMode mode) {
    _renderMode = mode;
    Fit();
}

void Canvas::WorldCamera(Ref<Camera> camera) {
    _worldCamera = camera;
    Fit();
}

void Canvas::SortingOrder(int order) {
    if (_sortingOrder == order) return;
    _sortingOrder = order;
    PictureChanged();
}

void Canvas::ScaleFactor(float factor) {
    _scaleFactor = factor;
    Fit();
}

void Canvas::ReferenceSize(Vector2 size) {
    _referenceSize = size;
    Fit();
}

float Canvas::ScaleFactor() const {
    if (const Ref<Canvas> around = Around()) return around->ScaleFactor();
    return _renderMode == Engine::RenderMode::World ? _scaleFactor : FittedScale(PixelRect().Size());
}

void Canvas::ForceLayout() { Interface::Current().Update(); }

Ref<Canvas> Canvas::Of(const SceneObject& element) {
    Ref<Canvas> canvas = element.GetComponentInParent<Canvas>();
    while (canvas && canvas->Around()) canvas = canvas->Around();
    return canvas;
}

// Starts at the parent because the search includes the object it starts from and would find this
// canvas itself.
Ref<Canvas> Canvas::Around() const {
    const Ref<Engine::Transform> parent = GameObject() ? Transform()->Parent() : nullptr;
    return parent ? parent->GameObject()->GetComponentInParent<Canvas>() : nullptr;
}

// A camera canvas without a camera counts as an overlay, while a world canvas stays in the world
// even then.
bool Canvas::IsOverlay() const {
    return _renderMode == Engine::RenderMode::Overlay || (_renderMode == Engine::RenderMode::Camera && !SeenBy());
}

Ref<Camera> Canvas::SeenBy() const {
    if (_renderMode == Engine::RenderMode::Overlay) return nullptr;
    return _worldCamera ? _worldCamera : Camera::Main();
}

void Canvas::ListElements() {
    // The outermost canvas lists and paints these elements; listing them here too would draw them
    // twice.
    if (Around()) _elements.Clear();
    else _elements.Rebuild(*GameObject());
}

const Transform* Canvas::WorldTransform() const { return IsOverlay() ? nullptr : Component::Transform().Get(); }

void Canvas::Draw(Renderer& renderer, const CameraView* view) {
    Interface::Current().Update();
    _elements.Paint(renderer, view);
}

SceneObject* Canvas::At(Vector2 pixels, const CameraView* view) {
    Interface::Current().Update();
    const Graphic* element = _elements.At(pixels, view);
    return element ? element->GameObject().Get() : nullptr;
}

void Canvas::EngineCreated() { Fit(); }

void Canvas::JoinModules() {
    Interface::Current().Add(*this);
    Drawing::Current().Add(*this);
}

void Canvas::LeaveModules() {
    Interface::Current().Remove(*this);
    Drawing::Current().Remove(*this);
}

Rect Canvas::PixelRect() const {
    if (const Ref<Camera> camera = SeenBy()) return camera->PixelRect();
    const Screen& screen = Drawing::Current().Screen();
    return {0, 0, float(screen.Width()), float(screen.Height())};
}

float Canvas::FittedScale(Vector2 pixels) const {
    const Vector2 units = _referenceSize;
    // The negation also sends a NaN to `_scaleFactor`. Otherwise 800 by 600 units on 1600 by 900
    // pixels give min(2, 1.5) = 1.5, and `Fit` makes the canvas about 1067 by 600 units.
    if (!(units.X > 0 && units.Y > 0)) return _scaleFactor;
    return std::min(pixels.X / units.X, pixels.Y / units.Y);
}

void Canvas::Fit() {
    const Ref<Engine::RectTransform> rect = GameObject() ? RectTransform() : nullptr;
    if (!rect) return;
    // Happens once after the move: with `_isFitted` cleared, later changes to the rectangle are
    // left alone.
    if (Around()) {
        // A screen of its own that was hung into another one fills its place there.
        if (std::exchange(_isFitted, false)) Fill(*rect);
        return;
    }
    _isFitted = _renderMode != Engine::RenderMode::World;
    if (!_isFitted) return;

    const Rect pixels = PixelRect();
    float scale = FittedScale(pixels.Size());
    const Vector2 size = pixels.Size() / scale;
    Vector3 center{pixels.Center(), rect->Position().Z};
    if (const Ref<Camera> camera = SeenBy()) {
        const CameraView view = camera->View();
        center = view.ToWorld({pixels.Center().X, pixels.Center().Y, CanvasDistance});
        // Turns pixels into world units: a scale of 1.5 at 100 pixels per unit becomes 0.015.
        scale /= view.PixelsPerUnit;
        if (const Quaternion rotation = camera->Transform()->Rotation(); rect->Rotation() != rotation)
            rect->Rotation(rotation);
    }
    // `center` is meant for the middle of the rectangle, so the pivot has to be there too.
    rect->Pivot({0.5f, 0.5f});
    rect->Size(size);
    if (rect->LocalScale() != Vector3{scale, scale, scale}) rect->LocalScale({scale, scale, scale});
    if (rect->Position() != center) rect->Position(center);
}

// Anchors in the parent's corners and no size difference make both rectangles equal; the scale of
// 1 removes what `Fit` had set.
void Canvas::Fill(Engine::RectTransform& rect) {
    rect.LocalScale({1, 1, 1});
    rect.AnchorMin({0, 0});
    rect.AnchorMax({1, 1});
    rect.SizeDelta({});
    rect.AnchoredPosition({});
}

}  // namespace Engine
