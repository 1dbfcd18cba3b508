/*
 * Lays an expression over the model's parameters as a factor and a sum for each one it touches,
 * and fades both from what showed before to what the new expression asks for. Start sets the
 * goals; Update moves the clock on and changes the parameters in place, so they need fresh values
 * before each call.
 */
#include "engine/model/expression_player.h"

#include <cmath>

#include "engine/model/fade.h"
#include "engine/model/model_parameters.h"

namespace Engine {

void ExpressionPlayer::Start(const ModelExpression& expression, float weight, const std::string& path) {
    // Takes what shows at this moment as the new beginning, so it must come before the clock goes
    // back to 0. The empty To lets parameters that the new expression does not name fade back to
    // plus 0, times 1.
    for (auto& [parameter, blend] : _blends) blend = {.From = Now(blend), .To = {}};
    _seconds = 0;

    const auto forEach = [&](const OrderedMap<std::string, float>& values, auto change) {
        for (const auto& [name, value] : values)
            for (const std::string& id : OnBothSides(name))
                if (const int parameter = _parameters.Require(id, path); parameter != ModelParameters::None)
                    change(_blends[parameter].To, value);
    };
    forEach(expression.Add, [&](Change& to, float value) { to.Plus += value * weight; });
    // The weight pulls the factor towards 1, which changes nothing: 0.6 at weight 0.5 becomes 0.8.
    forEach(expression.Multiply, [&](Change& to, float value) { to.Times *= std::lerp(1.0f, value, weight); });
}

void ExpressionPlayer::Update(float seconds, float share) {
    _seconds += seconds;
    for (const auto& [parameter, blend] : _blends) {
        const Change change = Now(blend);
        float& value = _parameters[parameter];
        value = std::lerp(value, value * change.Times + change.Plus, share);
    }
}

ExpressionPlayer::Change ExpressionPlayer::Now(const Blend& blend) const {
    const float share = FadeShare(_seconds, FadeSeconds);
    return {std::lerp(blend.From.Plus, blend.To.Plus, share), std::lerp(blend.From.Times, blend.To.Times, share)};
}

}  // namespace Engine
