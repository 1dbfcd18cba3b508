/*
 * Parses whole texts into optional values, independent of the locale. Each parser trims blanks
 * first; the numeric ones also drop a leading plus and then share one template around
 * std::from_chars, which must use up all of the text. Reals additionally allow words for the
 * special values and commas between digits.
 */
#include "engine/types/number_text.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <string>

#include "engine/types/text.h"

namespace Engine {
namespace {

/// The standard readers take no plus sign.
std::string_view WithoutPlus(std::string_view text) {
    // "+-5" keeps its plus, so that the reader refuses it instead of taking it for -5.
    return text.starts_with('+') && !text.starts_with("+-") ? text.substr(1) : text;
}

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Stopping early counts as failure: "12a" gives nothing rather than 12.
    if (text.empty() || end != text.data() + text.size() || error == std::errc::invalid_argument) return std::nullopt;
    if (error == std::errc()) return number;
    // An integer out of range, such as 3000000000 for 32 bits, has no usable substitute.
    if constexpr (std::is_integral_v<Number>) return std::nullopt;
    // Out of range: the exponent tells whether it is too large or too small.
    bool isSmall = text.find("e-") != std::string_view::npos || text.find("E-") != std::string_view::npos;
    Number size = isSmall ? 0 : std::numeric_limits<Number>::infinity();
    // The sign survives: "-1e999" gives minus infinity.
    return text.starts_with('-') ? -size : size;
}

}  // namespace

std::optional<bool> ParseBool(std::string_view text) {
    text = Trimmed(text);
    if (EqualsIgnoringCase(text, "true")) return true;
    if (EqualsIgnoringCase(text, "false")) return false;
    return std::nullopt;
}

std::optional<std::int32_t> ParseInteger(std::string_view text) {
    return ParseWhole<std::int32_t>(WithoutPlus(Trimmed(text)));
}

std::optional<double> ParseReal(std::string_view text) {
    text = WithoutPlus(Trimmed(text));
    if (text == "NaN") return std::numeric_limits<double>::quiet_NaN();
    if (text == "Infinity") return HUGE_VAL;
    if (text == "-Infinity") return -HUGE_VAL;
    // The standard reader knows more words than these, and no separators.
    if (text.find_first_not_of("0123456789.,eE+-") != std::string_view::npos) return std::nullopt;
    if (text.find(',') == std::string_view::npos) return ParseWhole<double>(text);

    std::size_t start = text.starts_with('-') ? 1 : 0;
    std::size_t point = text.find_first_of(".eE");
    // Commas may stand neither first nor after the point or exponent: ",5" and "1.0,5" are
    // refused. Group sizes do not matter, so "10,00" reads as 1000.
    if (text[start] == ',' || text.find(',', point) != std::string_view::npos) return std::nullopt;
    std::string digits(text);
    std::erase(digits, ',');
    return ParseWhole<double>(digits);
}

}  // namespace Engine
