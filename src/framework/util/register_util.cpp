/*
 * Hands the three utility types from the included headers to `Engine::Register` in a single call.
 */
#include "framework/util/register_util.h"

#include "engine/types/type_builder.h"
#include "framework/util/objects/align_to_canvas.h"
#include "framework/util/objects/animation_speed.h"
#include "framework/util/objects/ignore_collisions.h"

namespace Vantor {

void RegisterUtil() { Engine::Register<AnimationSpeed, IgnoreCollisions, AlignToCanvas>(); }

}  // namespace Vantor
