#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"

namespace Engine {

class ModelParameters;

/// A face and a bearing, laid over whatever the motions do.
struct ModelExpression {
    OrderedMap<std::string, float> Add, Multiply;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Add", &ModelExpression::Add).Field("Multiply", &ModelExpression::Multiply);
    }
};

/// Shows one expression, and blends from each to the next.
class ExpressionPlayer {
  public:
    static constexpr float FadeSeconds = 0.6f;

    explicit ExpressionPlayer(ModelParameters& parameters) : _parameters(parameters) {}

    /// `path` names it in reports.
    void Start(const ModelExpression& expression, float weight, const std::string& path);
    /// Ends the blend that is under way.
    void Settle() { _seconds = FadeSeconds; }
    /// `share` is how much of it shows, from 0 to 1.
    void Update(float seconds, float share);

  private:
    /// What becomes of one parameter.
    struct Change {
        float Plus = 0, Times = 1;
    };
    struct Blend {
        Change From, To;
    };

    Change Now(const Blend& blend) const;

    ModelParameters& _parameters;
    OrderedMap<int, Blend> _blends;
    float _seconds = 0;
};

}  // namespace Engine
