/*
 * Components join and leave the module's list, and each frame's motion advances those that are
 * active by the time of that frame.
 */
#include "engine/motion/animators.h"

#include <stdexcept>

namespace Engine {

void AnimatedComponent::JoinModules() { Application::Current().Get<Animators>().Add(*this); }
void AnimatedComponent::LeaveModules() { Application::Current().Get<Animators>().Remove(*this); }

AnimatedComponent::Beginning::Beginning(AnimatedComponent& one) : _one(one) {
    constexpr int Most = 20;
    // The check comes before the count goes up, so a refused beginning leaves it at 20.
    if (one._beginnings == Most) throw std::runtime_error("An animation begins itself again and again");
    ++one._beginnings;
}

void Animators::Motion() {
    float seconds = Application::Current().Clock.DeltaTime();
    // What they change and call may switch others on and off.
    for (const Ref<AnimatedComponent>& one : std::vector(_all))
        if (one && one->ActiveAndEnabled()) Guard(one.Get(), "an animation", [&] { one->Advance(seconds); });
}

}  // namespace Engine
