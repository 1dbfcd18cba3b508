#include "engine/ui/graphic.h"

#include "engine/core/scene_object.h"
#include "engine/ui/canvas_group.h"

namespace Engine {

float Graphic::InheritedOpacity() const { return CanvasGroup::Around(*GameObject()).Opacity; }

Vector2 Graphic::PreferredSize(float) const { return RectTransform()->Rect().Size(); }

}  // namespace Engine
