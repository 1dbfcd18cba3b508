#include "engine/scenes/register_scenes.h"

#include "engine/scenes/template.h"
#include "engine/types/type_builder.h"

namespace Engine {

void RegisterScenes() {
    Register<SceneObject, Transform, RectTransform>();
    AddTemplateLoader();
}

}  // namespace Engine
