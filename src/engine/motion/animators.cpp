#include "engine/motion/animators.h"

namespace Engine {

void AnimatedComponent::EngineEnabled() { Application::Current().Get<Animators>().Add(*this); }
void AnimatedComponent::EngineDisabled() { Application::Current().Get<Animators>().Remove(*this); }

void Animators::Motion() {
    float seconds = Application::Current().Clock.DeltaTime();
    // What they change and call may switch others on and off.
    for (const Ref<AnimatedComponent>& one : std::vector(_all))
        if (one && one->ActiveAndEnabled()) Guard(one.Get(), "an animation", [&] { one->Advance(seconds); });
}

}  // namespace Engine
