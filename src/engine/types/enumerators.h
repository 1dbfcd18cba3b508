#pragma once

#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace Engine {

template <class T>
concept Enumeration = std::is_enum_v<T>;

/// A member of an enumeration.
struct Enumerator {
    std::string_view Name;
    std::int32_t Number;
};

/// The numbers that are tried for members: 0 to 511, all single bits above, and last -1.
inline constexpr int TriedNumbers = 512 + 23 + 1;
constexpr std::int32_t TriedNumber(int index) {
    if (index < 512) return index;
    return index + 1 < TriedNumbers ? static_cast<std::int32_t>(1u << (index - 512 + 9)) : -1;
}

template <class E, E... Tried>
constexpr std::string_view EnumeratorSignature() {
    return __PRETTY_FUNCTION__;
}

/// The compiler writes all tried numbers as "Mood::Happy" where there is such a member, else as "(Mood)7": an
/// enumeration needs no description of its own.
template <Enumeration E>
std::string_view EnumeratorText() {
    return []<int... Index>(std::integer_sequence<int, Index...>) {
        return EnumeratorSignature<E, static_cast<E>(TriedNumber(Index))...>();
    }
    (std::make_integer_sequence<int, TriedNumbers>());
}

std::vector<Enumerator> ReadEnumerators(std::string_view signature);

}  // namespace Engine
