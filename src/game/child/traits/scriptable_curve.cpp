#include "game/child/traits/scriptable_curve.h"

#include <fmt/core.h>

#include <stdexcept>

#include "framework/core/log.h"

namespace Tovrik::Wrenfold::Model {

void ScriptableCurve::Name(const std::string&) { throw std::logic_error("Can't rename this object at runtime"); }

float ScriptableCurve::Evaluate(float progress) const {
    if (progress >= 0 && progress <= 1) return _curve.Evaluate(progress);
    Vantor::Log::Error("Curve",
                       fmt::format("Curve '{}' failed to evaluate, since Progress was invalid: {}", _name, progress));
    return 0;
}

}  // namespace Tovrik::Wrenfold::Model
