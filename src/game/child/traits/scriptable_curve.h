#pragma once

#include <string>

#include "engine/motion/animation_curve.h"

namespace Tovrik::Wrenfold::Model {

/// How an influence rises and falls over a trait's life: a resource below "Curves/".
class ScriptableCurve {
  public:
    const std::string& Name() const { return _name; }
    /// Throws.
    [[noreturn]] void Name(const std::string& name);

    /// A progress outside of 0 to 1 is reported, and gives 0.
    float Evaluate(float progress) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &ScriptableCurve::_name).Field("Curve", &ScriptableCurve::_curve);
    }

  private:
    std::string _name;
    Engine::AnimationCurve _curve;
};

}  // namespace Tovrik::Wrenfold::Model
