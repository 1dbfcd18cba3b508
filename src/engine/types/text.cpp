/*
 * Helpers for text that work on bytes without regard to the locale: trimming, comparing names,
 * checking UTF-8 and measuring how far two names are apart.
 */
#include "engine/types/text.h"

#include <algorithm>
#include <numeric>
#include <utility>
#include <vector>

namespace Engine {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    std::size_t start = text.find_first_not_of(Blanks);
    // A text of nothing but blanks has no start to cut from.
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(Blanks) - start + 1);
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

std::size_t Utf8Length(std::string_view text) {
    // Reading past the end gives 0, which is no continuation byte, so a sequence that is cut off
    // fails the check below.
    auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    unsigned first = byte(0), second = byte(1);
    std::size_t length = 0;
    if (first < 0x80) length = 1;
    if (first >= 0xC2 && first < 0xE0) length = 2;
    if (first >= 0xE0 && first < 0xF0) length = 3;
    if (first >= 0xF0 && first < 0xF5) length = 4;
    for (std::size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xC0) != 0x80) return 0;
    // The second byte decides here: after 0xE0 or 0xF0 a low one means that a shorter form exists,
    // after 0xED a high one gives a surrogate, and after 0xF4 one beyond U+10FFFF.
    bool overlong = (first == 0xE0 && second < 0xA0) || (first == 0xF0 && second < 0x90);
    bool beyond = (first == 0xED && second >= 0xA0) || (first == 0xF4 && second >= 0x90);
    return overlong || beyond ? 0 : length;
}

int LevenshteinDistance(std::string_view a, std::string_view b) {
    // One row of the table is enough: before each pass, row[j] is the distance from the part of
    // `a` handled so far to the first j bytes of `b`.
    std::vector<int> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 1; i <= a.size(); ++i) {
        int diagonal = std::exchange(row[0], static_cast<int>(i));
        for (std::size_t j = 1; j <= b.size(); ++j) {
            int replaced = diagonal + (a[i - 1] != b[j - 1]);
            // The old row[j] is saved as the diagonal for the next column before it is lost.
            // "Klick" and "Click" end at 1.
            diagonal = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, replaced}));
        }
    }
    return row.back();
}

std::string WithClosest(std::string_view asked, std::string_view closest) {
    std::string text = "\"" + std::string(asked) + "\"";
    if (!closest.empty()) text += ", the closest is \"" + std::string(closest) + "\"";
    return text;
}

}  // namespace Engine
