/*
 * On the first frame, writes the configured speed into the named state; a missing Animation and a
 * missing state end in the same logged error.
 */
#include "framework/util/objects/animation_speed.h"

#include "engine/core/scene_object.h"
#include "engine/motion/animation.h"
#include "framework/core/log.h"

void AnimationSpeed::EngineFirstFrame() {
    auto animation = GameObject()->GetComponent<Engine::Animation>();
    auto* state = animation ? animation->FindState(animationName) : nullptr;
    if (state) state->Speed = speed;
    else Vantor::Log::Error("Utils", "There is no animation '" + animationName + "' to set the speed of", GameObject());
}
