#pragma once

#include <type_traits>

#include "framework/util/collections/element.h"

/// Number helpers that the game calls.
namespace MathExtensions {

namespace Reports {
void IncrementIsNegative();
void DecrementIsNegative();
void ValueIsNull();
}  // namespace Reports

/// How many decimal digits the number has without its sign.
int AbsLength(int value);
/// The same, but 1 for every negative number.
int Length(int value);

/// Towards zero.
float Truncate(float value);
/// Towards zero at that many decimals. A float just below a step loses it: 0.7 becomes 0.6.
float Truncate(float value, int digits);
/// Halves go to the even neighbour. Takes 0 to 15 decimals, or throws std::out_of_range.
float Round(float value, int decimals);

template <class T>
constexpr T ClampUpper(T value, std::type_identity_t<T> upperBound) {
    return value > upperBound ? upperBound : value;
}
template <class T>
constexpr T ClampLower(T value, std::type_identity_t<T> lowestBound) {
    return value < lowestBound ? lowestBound : value;
}
/// For everything that can be compared; `max` wins where it is below `min`.
template <class T>
T Clamp(T value, const std::type_identity_t<T>& min, const std::type_identity_t<T>& max) {
    if (Vantor::IsAbsent(value)) {
        Reports::ValueIsNull();
        return value;
    }
    if (value < min) value = min;
    if (max < value) value = max;
    return value;
}

/// `value + incrementBy`, but no more than the bound. Whole numbers wrap around.
template <class T>
T IncrementUntil(T value, std::type_identity_t<T> incrementBy, std::type_identity_t<T> upperBound) {
    if (incrementBy < 0) Reports::IncrementIsNegative();
    if constexpr (std::is_integral_v<T>)
        return ClampUpper(static_cast<T>(static_cast<unsigned>(value) + static_cast<unsigned>(incrementBy)),
                          upperBound);
    else return ClampUpper(value + incrementBy, upperBound);
}
/// `value - decrementBy`, but no less than the bound. Whole numbers wrap around.
template <class T>
T DecrementUntil(T value, std::type_identity_t<T> decrementBy, std::type_identity_t<T> lowerBound) {
    if (decrementBy < 0) Reports::DecrementIsNegative();
    if constexpr (std::is_integral_v<T>)
        return ClampLower(static_cast<T>(static_cast<unsigned>(value) - static_cast<unsigned>(decrementBy)),
                          lowerBound);
    else return ClampLower(value - decrementBy, lowerBound);
}

}  // namespace MathExtensions
