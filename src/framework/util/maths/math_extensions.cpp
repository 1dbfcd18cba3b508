/*
 * Counts digits, cuts or rounds floats at a decimal place, and logs the errors that the header's
 * templates report without stopping.
 */
#include "framework/util/maths/math_extensions.h"

#include <cmath>
#include <stdexcept>

#include "framework/core/log.h"

namespace MathExtensions {

void Reports::IncrementIsNegative() {
    Vantor::Log::Error(
        "Math", "Incrementing by a negative value will decrement the value. It will never reach the Upper Bound");
}
void Reports::DecrementIsNegative() {
    Vantor::Log::Error(
        "Math", "Decrementing by a negative value will increment the value. It will never reach the Lower Bound");
}
void Reports::ValueIsNull() { Vantor::Log::Error("Utils", "Value is null"); }

int AbsLength(int value) {
    int length = 1;
    // Dividing without first dropping the sign keeps the smallest int, which has no positive
    // counterpart, from overflowing; 0 still counts one digit.
    for (; value / 10 != 0; value /= 10) ++length;
    return length;
}
int Length(int value) { return value < 0 ? 1 : AbsLength(value); }

float Truncate(float value) { return std::trunc(value); }
float Truncate(float value, int digits) {
    // Negative digits work too: -2 gives a step of 0.01, so 1234 becomes 1200.
    double step = std::pow(10.0, digits);
    return static_cast<float>(std::trunc(step * value) / step);
}
float Round(float value, int decimals) {
    if (decimals < 0 || decimals > 15) throw std::out_of_range("only 0 to 15 decimals can be kept");
    double step = std::pow(10.0, decimals);
    return static_cast<float>(std::nearbyint(step * value) / step);
}

}  // namespace MathExtensions
