#include "game/commands/tween_handlers.h"

#include "game/screens/tweens/abstract_tween.h"

namespace Tovrik::Wrenfold::Model {
namespace {

/// One that is missing or fails is logged, and the others run.
void RunTweens(const Engine::Component& owner, const std::vector<Engine::Ref<AbstractTween>>& tweens,
               const std::function<void()>& onFinished) {
    for (const Engine::Ref<AbstractTween>& tween : tweens)
        Engine::Guard(&owner, "a tween", [&] { tween->RunTween({&owner, onFinished}); });
}

}  // namespace

void TweenCommand::Run() {
    RunTweens(*this, TweensToFire, [this] { RunList(Command); });
}

void TweenEventHandler::Run() {
    if (TweensToFire.empty()) return PostTweenEvents();
    RunTweens(*this, TweensToFire, [this] { PostTweenEvents(); });
}

}  // namespace Tovrik::Wrenfold::Model
