#include "engine/ui/register_interface.h"

#include "engine/types/type_builder.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"

namespace Engine {

void RegisterInterface() {
    Register<Canvas, CanvasGroup, Image, Button>();
    Interface::Current();
}

}  // namespace Engine
