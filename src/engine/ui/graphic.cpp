#include "engine/ui/graphic.h"

#include "engine/core/scene_object.h"
#include "engine/ui/canvas_group.h"

namespace Engine {

float Graphic::InheritedOpacity() const { return CanvasGroup::Around(*GameObject()).Opacity; }

}  // namespace Engine
