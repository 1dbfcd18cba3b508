#pragma once

#include "engine/core/component.h"
#include "engine/drawing/drawing.h"
#include "engine/ui/element_list.h"

namespace Engine {

class Camera;

/// Overlay: on the screen itself, over all that cameras see. Camera: fills what one camera shows. World: a thing in the
/// world like any other.
enum class RenderMode { Overlay, Camera, World };

/// The surface that the interface elements below it are drawn on.
///
/// Its own rectangle follows the screen, so that an element's world position on an overlay canvas is its place in
/// pixels from the lower left. One that hangs below another canvas is part of that one, and just a rectangle.
class Canvas : public Component, public Drawable {
  public:
    Engine::RenderMode RenderMode() const { return _renderMode; }
    void RenderMode(Engine::RenderMode mode);
    /// Whose view it fills, or through whose view a world canvas is touched; none is the main camera.
    Ref<Camera> WorldCamera() const { return _worldCamera; }
    void WorldCamera(Ref<Camera> camera);
    /// A canvas of a higher one is in front.
    int SortingOrder() const override { return _sortingOrder; }
    void SortingOrder(int order);

    /// Pixels to a unit of its elements.
    float ScaleFactor() const;
    /// Holds as long as there is no reference size.
    void ScaleFactor(float factor);
    /// The scale is chosen so that an area of this many units just fits the screen.
    Vector2 ReferenceSize() const { return _referenceSize; }
    void ReferenceSize(Vector2 size);

    /// Lays out all canvases now instead of before the next picture.
    static void ForceLayout();

    /// On which an element is drawn: one that is not just a part of another.
    static Ref<Canvas> Of(const SceneObject& element);
    /// The canvas that it is a part of, if any.
    Ref<Canvas> Around() const;
    /// Whether it lies on the screen itself: also when it is to fill a camera and there is none.
    bool IsOverlay() const;
    /// The camera whose view it fills, or through which it is touched.
    Ref<Camera> SeenBy() const;
    /// Brings its own rectangle in step with the screen.
    void Fit();
    /// Lays out what is on it.
    void ListElements();

    const Engine::Transform* WorldTransform() const override;
    void Draw(Renderer& renderer, const CameraView* view) override;
    SceneObject* At(Vector2 pixels, const CameraView* view) override;

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("RenderMode", &Canvas::_renderMode)
            .Field("WorldCamera", &Canvas::_worldCamera)
            .Field("SortingOrder", &Canvas::_sortingOrder)
            .Field("ScaleFactor", &Canvas::_scaleFactor)
            .Field("ReferenceSize", &Canvas::_referenceSize);
    }

  private:
    void JoinModules() final;
    void LeaveModules() final;

    /// What it covers of the screen when it is fitted to it.
    Rect PixelRect() const;
    float FittedScale(Vector2 pixels) const;
    static void Fill(Engine::RectTransform& rect);

    Engine::RenderMode _renderMode = Engine::RenderMode::Overlay;
    Ref<Camera> _worldCamera;
    int _sortingOrder = 0;
    float _scaleFactor = 1;
    Vector2 _referenceSize;
    /// Whether the screen sets its rectangle.
    bool _isFitted = false;
    ElementList _elements;
};

}  // namespace Engine
