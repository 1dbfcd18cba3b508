#pragma once

#include <ctime>
#include <optional>
#include <string>
#include <string_view>

#include "engine/types/value_traits.h"

namespace Tovrik::Wrenfold::School {

/// A moment as the school's service tells it.
struct ApiTime {
    std::time_t Seconds = 0;

    /// "2024-03-09T14:05:00.000Z", or with an offset. Without either it is this machine's time.
    static std::optional<ApiTime> Parse(const std::string& text);
    /// Short date and short time on this machine's clock, as people of that culture ("en-GB") write them.
    std::string ToShortText(std::string_view culture) const;
};

}  // namespace Tovrik::Wrenfold::School

template <>
struct Engine::ValueTraits<Tovrik::Wrenfold::School::ApiTime> {
    using Time = Tovrik::Wrenfold::School::ApiTime;

    static bool Read(JsonReader& reader, JsonValue value, Time& to);
    static void Write(JsonWriter& writer, const Time& from);
    static bool IsZero(const Time& value) { return value.Seconds == 0; }
};
