/*
 * Converts between the service's time texts and seconds since 1970, and writes a moment for people
 * to read. JSON values come in through `Read`, which leaves the parsing to `Parse`, and go out
 * through `Write` in UTC. The machine's time zone matters for texts without an offset and for
 * display.
 */
#include "online/school/api/api_time.h"

#include <fmt/chrono.h>

namespace Tovrik::Wrenfold::School {

std::optional<ApiTime> ApiTime::Parse(const std::string& text) {
    // With -1 `mktime` finds out itself whether summer time applied on that date; 0 would put
    // summer times an hour off.
    std::tm time{.tm_isdst = -1}, zone{};
    const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &time);
    if (!rest) return std::nullopt;
    // Skips a fraction of a second without rounding: for ".000Z" it moves 1 + 3 places, to the
    // "Z".
    if (*rest == '.') rest += 1 + std::strspn(rest + 1, "0123456789");
    if (!*rest) return ApiTime{std::mktime(&time)};
    rest = strptime(rest, "%z", &zone);
    // Refuses an unreadable offset as well as anything that follows a good one.
    if (!rest || *rest) return std::nullopt;
    // The offset is how far local time is ahead of UTC, so it is subtracted: 14:05 at +02:00 is
    // 12:05 UTC.
    return ApiTime{timegm(&time) - zone.tm_gmtoff};
}

std::string ApiTime::ToShortText(std::string_view culture) const {
    // By the beginning of the culture's code; the last is for all others.
    static constexpr std::pair<std::string_view, const char*> Patterns[] = {{"en-US", "%-m/%-d/%Y %-I:%M %p"},
                                                                            {"de", "%d.%m.%Y %H:%M"},
                                                                            {"nb", "%d.%m.%Y %H:%M"},
                                                                            {"sv", "%Y-%m-%d %H:%M"},
                                                                            {"ja", "%Y/%m/%d %-H:%M"},
                                                                            {"zh", "%Y/%-m/%-d %-H:%M"},
                                                                            {"", "%d/%m/%Y %H:%M"}};
    // The first fitting row wins, so the one for all others must stay last: "de-AT" takes the "de"
    // row, "en-GB" passes "en-US" and ends at the last.
    const auto pattern =
        std::ranges::find_if(Patterns, [&](const auto& row) { return culture.starts_with(row.first); });
    std::tm time{};
    localtime_r(&Seconds, &time);
    char text[40];
    return {text, std::strftime(text, sizeof text, pattern->second, &time)};
}

}  // namespace Tovrik::Wrenfold::School

bool Engine::ValueTraits<Tovrik::Wrenfold::School::ApiTime>::Read(JsonReader& reader, JsonValue value, Time& to) {
    // On a failure `to` keeps its old value.
    const std::optional<Time> time = value.IsText() ? Time::Parse(std::string(value.Text())) : std::nullopt;
    if (!time) return reader.Expect("a date and time", value);
    to = *time;
    return true;
}

void Engine::ValueTraits<Tovrik::Wrenfold::School::ApiTime>::Write(JsonWriter& writer, const Time& from) {
    writer.Write(std::string_view(fmt::format("{:%Y-%m-%dT%H:%M:%S}Z", fmt::gmtime(from.Seconds))));
}
