#pragma once

#include <memory>

#include "engine/ui/canvas_group.h"

namespace Async {

/// Stops a fade at its next step.
struct ControlToken {
    bool Abort = false;
};

}  // namespace Async

namespace CanvasGroupExtensions {

/// At an even pace. A fade that is aborted, or whose group goes, stays where it is and does not call back.
Engine::Task FadeTo(Engine::Ref<Engine::CanvasGroup> group, float targetAlpha, float overTime,
                    Engine::Callback<void()> onComplete = {},
                    std::shared_ptr<Async::ControlToken> externalControl = {});

}  // namespace CanvasGroupExtensions
