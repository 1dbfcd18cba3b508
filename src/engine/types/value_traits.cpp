#include "engine/types/value_traits.h"

#include "engine/core/color.h"
#include "engine/core/quaternion.h"
#include "engine/core/vector.h"

namespace Engine {

template <class T>
bool FloatsTraits<T>::Read(JsonReader& reader, JsonValue value, T& to) {
    constexpr int Count = sizeof(T) / sizeof(float);
    constexpr bool LastMayMiss = !std::is_same_v<T, Vector2> && !std::is_same_v<T, Rect>;
    float numbers[Count] = {};
    int count = reader.ReadNumbers(value, numbers, Count - LastMayMiss, Count);
    if (count == 0) return false;
    if constexpr (std::is_same_v<T, Vector2>) to = {numbers[0], numbers[1]};
    if constexpr (std::is_same_v<T, Vector3>) to = {numbers[0], numbers[1], numbers[2]};
    if constexpr (std::is_same_v<T, Rect>) to = {numbers[0], numbers[1], numbers[2], numbers[3]};
    if constexpr (std::is_same_v<T, Color>) to = {numbers[0], numbers[1], numbers[2], count == 3 ? 1 : numbers[3]};
    if constexpr (std::is_same_v<T, Quaternion>)
        to = count == 3 ? Quaternion::FromEuler({numbers[0], numbers[1], numbers[2]})
                        : Quaternion{numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

template <class T>
void FloatsTraits<T>::Write(JsonWriter& writer, const T& from) {
    writer.WriteNumbers(reinterpret_cast<const float*>(&from), sizeof(T) / sizeof(float));
}

template <class T>
bool FloatsTraits<T>::IsZero(const T& value) {
    return value == T();
}

template struct FloatsTraits<Vector2>;
template struct FloatsTraits<Vector3>;
template struct FloatsTraits<Quaternion>;
template struct FloatsTraits<Color>;
template struct FloatsTraits<Rect>;

}  // namespace Engine
