/*
 * Decides once, on construction, whether places are converted through the element's outermost
 * canvas or stay in world units.
 */
#include "engine/ui/canvas_units.h"

#include "engine/core/scene_object.h"
#include "engine/ui/canvas.h"

namespace Engine {

CanvasUnits::CanvasUnits(const Ref<Transform>& element) {
    const Ref<Canvas> canvas = element ? Canvas::Of(*element->GameObject()) : nullptr;
    // The canvas's own element stays in world units: measured in itself it would never move.
    _isOnCanvas = canvas && canvas->RenderMode() != RenderMode::World && canvas->Transform() != element;
    if (_isOnCanvas) _canvas = canvas->Transform();
}

}  // namespace Engine
