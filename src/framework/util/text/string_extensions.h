#pragma once

#include <cstddef>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace Vantor {

/// There is one culture, and one letter-by-letter case fold: only whether case counts makes a difference.
enum class StringComparison {
    CurrentCulture,
    CurrentCultureIgnoreCase,
    InvariantCulture,
    InvariantCultureIgnoreCase,
    Ordinal,
    OrdinalIgnoreCase,
};

/// What the game does with text. All text is UTF-8, positions and lengths are bytes, -1 is "not found".
namespace StringExtensions {

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
/// In the order of a dictionary for people: below 0 when `a` comes first, 0 when both read alike.
int Compare(std::string_view a, std::string_view b);

bool Equals(std::string_view a, std::string_view b, StringComparison comparison);
/// How names are compared all over the game: ignoring case.
bool EqualsInvariant(std::string_view str, std::string_view otherStr);
bool EqualsInvariantLower(std::string_view str, std::string_view otherStr);

template <class TTexts = std::initializer_list<std::string_view>>
bool EqualsAny(std::string_view str, const TTexts& otherStrs, StringComparison comparison) {
    for (std::string_view other : otherStrs)
        if (Equals(str, other, comparison)) return true;
    return false;
}
template <class TTexts = std::initializer_list<std::string_view>>
bool EqualsAnyInvariant(std::string_view str, const TTexts& otherStrs) {
    return EqualsAny(str, otherStrs, StringComparison::InvariantCultureIgnoreCase);
}
template <class TTexts = std::initializer_list<std::string_view>>
bool EqualsAnyInvariantLower(std::string_view str, const TTexts& otherStrs) {
    return EqualsAnyInvariant(str, otherStrs);
}

bool TryGetIndexOf(std::string_view chunk, std::string_view str, int& index, StringComparison comparison);
bool TryGetStartWith(std::string_view chunk, std::string_view str, int& endsAt, StringComparison comparison);
/// `endsAt` is the position just behind the first occurrence.
bool TryGetEndOfIndex(std::string_view chunk, std::string_view str, int& endsAt, StringComparison comparison);

/// The earliest place where any of the strings occurs; of several found there, the one listed first is the match.
template <class TTexts = std::initializer_list<std::string_view>>
int IndexOfAny(std::string_view chunk, const TTexts& strings, std::string& match, StringComparison comparison) {
    int earliest = -1;
    match.clear();
    for (std::string_view string : strings) {
        int index;
        if (!TryGetIndexOf(chunk, string, index, comparison) || (earliest >= 0 && index >= earliest)) continue;
        earliest = index;
        match = string;
    }
    return earliest;
}
template <class TTexts = std::initializer_list<std::string_view>>
bool TryGetIndexOfAny(std::string_view chunk, const TTexts& strings, int& index, std::string& match,
                      StringComparison comparison) {
    index = IndexOfAny(chunk, strings, match, comparison);
    return index != -1;
}

bool Contains(std::string_view str, char32_t character);
bool ContainsAny(std::string_view str, std::u32string_view characters);

/// The pieces between the separators; after 101 of them the rest stays whole, which is reported.
std::vector<std::string> SplitSafe(std::string_view text, std::string_view separator);
std::string AddSpacesBeforeCamel(std::string_view text);
/// "HelloWorld" with '_' is "Hello_World".
std::string AddCharacterBeforeCamel(std::string_view text, char32_t character);
/// "player_name" and "playerName" become "player Name".
std::string DeCamel(std::string_view s);
std::string Capitalize(std::string_view s);
/// Takes out the spaces, and only them: tabs and line breaks stay.
std::string RemoveWhitespace(std::string_view str);
/// The pieces between white space of any kind, empty ones included.
std::vector<std::string> ToStringArray(std::string_view characters);

}  // namespace StringExtensions

/// Hash and equality for maps whose text keys ignore case: `OrderedMap<std::string, T, IgnoringCase, IgnoringCase>`.
struct IgnoringCase {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const;
    bool operator()(std::string_view a, std::string_view b) const { return StringExtensions::EqualsInvariant(a, b); }
};

}  // namespace Vantor
