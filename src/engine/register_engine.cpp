#include "engine/register_engine.h"

#include "engine/debugger/debugger.h"
#include "engine/drawing/register_drawing.h"
#include "engine/model/register_model.h"
#include "engine/motion/register_motion.h"
#include "engine/physics/register_physics.h"
#include "engine/scenes/register_scenes.h"
#include "engine/sound/register_sound.h"
#include "engine/ui/register_interface.h"

namespace Engine {

void RegisterEngine() {
    RegisterScenes();
    RegisterDrawing();
    RegisterInterface();
    RegisterMotion();
    RegisterModel();
    RegisterSound();
    RegisterPhysics();
    RegisterDebugger();
}

}  // namespace Engine
