/*
 * Turns JSON texts and lists of numbers into colours, vectors, quaternions and rectangles, and
 * hands their floats back for writing. One template serves all five types, with compile-time
 * branches where they differ, and the instantiations at the end provide its code to the rest of
 * the program.
 */
#include "engine/types/value_traits.h"

#include <charconv>

#include "engine/maths/color.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"
#include "engine/types/number_text.h"

namespace Engine {

bool ReadKey(JsonReader& reader, JsonValue value, std::string_view text, std::int32_t& to) {
    const std::optional<std::int32_t> number = ParseInteger(text);
    if (!number) return reader.Fail(value, "the key \"" + std::string(text) + "\" is no whole number");
    to = *number;
    return true;
}
namespace {

/// "#rrggbb" or "#rrggbbaa".
bool ReadHexColor(JsonReader& reader, JsonValue value, Color& to) {
    const std::string_view text = value.Text();
    const char* end = text.data() + text.size();
    std::uint32_t bits = 0;
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
        std::from_chars(text.data() + 1, end, bits, 16).ptr != end)
        return reader.Expect("a colour such as \"#e3a83c\"", value);
    // Six digits get a full alpha byte, so both forms share one layout: "#e3a83c" becomes
    // 0xe3a83cff, whose red is 227 / 255, about 0.89, and whose alpha is 1.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    auto part = [&](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
    to = {part(24), part(16), part(8), part(0)};
    return true;
}

}  // namespace

template <class T>
bool FloatsTraits<T>::Read(JsonReader& reader, JsonValue value, T& to) {
    constexpr int Count = sizeof(T) / sizeof(float);
    // `Vector3` takes 2 or 3 numbers, `Quaternion` and `Color` 3 or 4; the other two need them
    // all.
    constexpr bool LastMayMiss = !std::is_same_v<T, Vector2> && !std::is_same_v<T, Rect>;
    if constexpr (std::is_same_v<T, Color>)
        if (value.IsText()) return ReadHexColor(reader, value, to);
    float numbers[Count] = {};
    int count = reader.ReadNumbers(value, numbers, Count - LastMayMiss, Count);
    if (count == 0) return false;
    if (std::is_same_v<T, Color> && std::ranges::max(numbers) > 1)
        return reader.Fail(value, "the parts of a colour go from 0 to 1, or it is written \"#e3a83c\"");
    if constexpr (std::is_same_v<T, Vector2>) to = {numbers[0], numbers[1]};
    if constexpr (std::is_same_v<T, Vector3>) to = {numbers[0], numbers[1], numbers[2]};
    if constexpr (std::is_same_v<T, Rect>) to = {numbers[0], numbers[1], numbers[2], numbers[3]};
    // The array is filled with zeros, so a missing alpha has to be set to 1 or the colour would be
    // invisible.
    if constexpr (std::is_same_v<T, Color>) to = {numbers[0], numbers[1], numbers[2], count == 3 ? 1 : numbers[3]};
    if constexpr (std::is_same_v<T, Quaternion>)
        to = count == 3 ? Quaternion::FromEuler({numbers[0], numbers[1], numbers[2]})
                        : Quaternion{numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

template <class T>
void FloatsTraits<T>::Write(JsonWriter& writer, const T& from) {
    // Relies on T being nothing but floats, without padding, in the order in which `Read` takes
    // them.
    writer.WriteNumbers(reinterpret_cast<const float*>(&from), sizeof(T) / sizeof(float));
}

template <class T>
bool FloatsTraits<T>::IsZero(const T& value) {
    return value == T();
}

// A further float type needs its line here, a branch in `Read` and a specialisation in the header.
template struct FloatsTraits<Vector2>;
template struct FloatsTraits<Vector3>;
template struct FloatsTraits<Quaternion>;
template struct FloatsTraits<Color>;
template struct FloatsTraits<Rect>;

}  // namespace Engine
