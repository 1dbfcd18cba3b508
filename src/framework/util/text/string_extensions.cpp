/*
 * Builds the text helpers on the engine's letter functions: `NextLetter` decodes and advances,
 * `AppendLetter` encodes. `MatchedLength` decides whether a text begins like another, and
 * equality, prefix test and search rest on it. Equality outside the ordinal modes also accepts
 * composed and decomposed spellings of a letter as the same, and the hash of `IgnoringCase`
 * follows suit. Prefix test and search compare the letters as they stand and answer in bytes of
 * the given text.
 */
#include "framework/util/text/string_extensions.h"

#include <algorithm>

#include "engine/text/letters.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

using Engine::AppendLetter;
using Engine::CompareTexts;
using Engine::FoldCase;
using Engine::IsLowerCase;
using Engine::IsUpperCase;
using Engine::IsWhiteSpace;
using Engine::LowerCase;
using Engine::NextLetter;
using Engine::UpperCase;

std::string Map(std::string_view text, char32_t (*change)(char32_t)) {
    std::string changed;
    changed.reserve(text.size());
    // Changes letter by letter, so the result has as many letters as were read, though perhaps
    // another number of bytes.
    for (std::size_t i = 0; i < text.size();) AppendLetter(changed, change(NextLetter(text, i)));
    return changed;
}

// `CurrentCultureIgnoreCase`, `InvariantCultureIgnoreCase` and `OrdinalIgnoreCase` are 1, 3 and 5.
// A member inserted between the others would upset this.
bool IgnoresCase(StringComparison comparison) { return static_cast<int>(comparison) % 2 != 0; }

/// How many bytes of `text` its beginning takes that reads like `part`; -1 when it begins otherwise.
int MatchedLength(std::string_view text, std::string_view part, StringComparison comparison) {
    if (!IgnoresCase(comparison)) return text.starts_with(part) ? static_cast<int>(part.size()) : -1;
    std::size_t at = 0;
    // An empty `part` skips the loop and matches with length 0. Otherwise the end of `text` is
    // tested first, as there is no letter to read there.
    for (std::size_t i = 0; i < part.size();)
        if (at == text.size() || FoldCase(NextLetter(text, at)) != FoldCase(NextLetter(part, i))) return -1;
    return static_cast<int>(at);
}

struct Occurrence {
    int Start = -1, End = -1;
};

Occurrence FindFirst(std::string_view text, std::string_view part, StringComparison comparison) {
    if (!IgnoresCase(comparison)) {
        std::size_t found = text.find(part);
        if (found == std::string_view::npos) return {};
        return {static_cast<int>(found), static_cast<int>(found + part.size())};
    }
    // Steps by letters, so a match ignoring case cannot begin inside one. The end is tried before
    // giving up, which lets an empty `part` match in an empty text.
    for (std::size_t i = 0;; NextLetter(text, i)) {
        // The length counts from `i`: "WORLD" in "Hello world", ignoring case, starts at 6 and
        // ends at 11.
        if (int length = MatchedLength(text.substr(i), part, comparison); length >= 0)
            return {static_cast<int>(i), static_cast<int>(i) + length};
        if (i == text.size()) return {};
    }
}

}  // namespace

std::size_t IgnoringCase::operator()(std::string_view text) const {
    // `Equals` takes "é" in one character and in two as the same, so both have to hash alike;
    // composing comes before folding for that. The string has to live as long as `text`, which may
    // point into it.
    const std::string composed = Engine::MayBeDecomposed(text) ? Engine::Composed(text) : std::string();
    if (!composed.empty()) text = composed;
    std::size_t hash = 14695981039346656037u;
    for (std::size_t i = 0; i < text.size();) hash = (hash ^ FoldCase(NextLetter(text, i))) * 1099511628211u;
    return hash;
}

namespace StringExtensions {

std::string ToLower(std::string_view text) { return Map(text, LowerCase); }
std::string ToUpper(std::string_view text) { return Map(text, UpperCase); }

int Compare(std::string_view a, std::string_view b) { return CompareTexts(a, b); }

bool Equals(std::string_view a, std::string_view b, StringComparison comparison) {
    const auto isSame = [&](std::string_view one, std::string_view other) {
        // Asks for the whole of `one`, since a match alone would accept a mere beginning: "Na"
        // matches 2 of the 4 bytes of "Name".
        return MatchedLength(one, other, comparison) == static_cast<int>(one.size());
    };
    if (isSame(a, b)) return true;
    // For people an "é" is the same in one character and in two.
    const bool isOrdinal = comparison == StringComparison::Ordinal || comparison == StringComparison::OrdinalIgnoreCase;
    // Reached when the plain comparison has failed. Composing builds two new strings, so the
    // ordinal modes and texts without a sign of decomposed letters are turned away first. Both
    // strings last until `isSame` has returned.
    return !isOrdinal && (Engine::MayBeDecomposed(a) || Engine::MayBeDecomposed(b)) &&
           isSame(Engine::Composed(a), Engine::Composed(b));
}
bool EqualsInvariant(std::string_view str, std::string_view otherStr) {
    return Equals(str, otherStr, StringComparison::InvariantCultureIgnoreCase);
}
bool EqualsInvariantLower(std::string_view str, std::string_view otherStr) { return EqualsInvariant(str, otherStr); }

bool TryGetIndexOf(std::string_view chunk, std::string_view str, int& index, StringComparison comparison) {
    index = FindFirst(chunk, str, comparison).Start;
    return index != -1;
}
bool TryGetStartWith(std::string_view chunk, std::string_view str, int& endsAt, StringComparison comparison) {
    // Holds the matched bytes of `chunk`, which is where the rest begins; -1 on failure.
    endsAt = MatchedLength(chunk, str, comparison);
    return endsAt != -1;
}
bool TryGetEndOfIndex(std::string_view chunk, std::string_view str, int& endsAt, StringComparison comparison) {
    endsAt = FindFirst(chunk, str, comparison).End;
    return endsAt != -1;
}

bool Contains(std::string_view str, char32_t character) { return ContainsAny(str, {&character, 1}); }
bool ContainsAny(std::string_view str, std::u32string_view characters) {
    for (std::size_t i = 0; i < str.size();)
        if (characters.find(NextLetter(str, i)) != characters.npos) return true;
    return false;
}

std::vector<std::string> SplitSafe(std::string_view text, std::string_view separator) {
    constexpr std::size_t Most = 101;
    std::vector<std::string> pieces;
    // Empty pieces are kept: "a,b,," at "," gives "a", "b" and two empty ones. An empty separator
    // never shortens `text`, so the limit below has to stop the loop.
    for (std::size_t at; (at = text.find(separator)) != text.npos;) {
        pieces.emplace_back(text.substr(0, at));
        text.remove_prefix(at + separator.size());
        if (pieces.size() < Most) continue;
        Log::Error("Indexing error. Infinite loop");
        break;
    }
    // The rest behind the last separator, so even an empty text gives one piece.
    pieces.emplace_back(text);
    return pieces;
}

std::string AddSpacesBeforeCamel(std::string_view text) { return AddCharacterBeforeCamel(text, ' '); }

std::string AddCharacterBeforeCamel(std::string_view text, char32_t character) {
    std::string spaced;
    // Makes the text's beginning look as if a separator stood before it, so "Hello" gets none in
    // front.
    char32_t previous = character;
    for (std::size_t i = 0; i < text.size();) {
        char32_t c = NextLetter(text, i);
        if (IsUpperCase(c) && previous != character) AppendLetter(spaced, character);
        AppendLetter(spaced, c);
        previous = c;
    }
    return spaced;
}

std::string DeCamel(std::string_view s) {
    auto isGap = [](char32_t c) { return c == '_' || c == ' '; };
    std::string words;
    for (std::size_t i = 0; i < s.size();) {
        char32_t c = NextLetter(s, i);
        if (isGap(c)) {
            std::size_t behind = i;
            char32_t follower = i < s.size() ? NextLetter(s, behind) : 0;
            // Of several gaps in a row, the earlier ones fall away here, and so does one at the
            // end, where `follower` is 0.
            if (!IsLowerCase(follower)) continue;
            i = behind;
            // The first word keeps its case: "_name" gives "name", while "player_name" gives
            // "player Name".
            c = words.empty() ? follower : UpperCase(follower);
            if (!words.empty()) words += ' ';
        } else if (IsUpperCase(c) && !words.empty()) {
            words += ' ';
        }
        AppendLetter(words, c);
    }
    return words;
}

std::string Capitalize(std::string_view s) {
    if (s.empty()) return {};
    std::size_t rest = 0;
    // Finds where the first letter ends, so a letter of several bytes reaches `ToUpper` whole.
    NextLetter(s, rest);
    return ToUpper(s.substr(0, rest)).append(s.substr(rest));
}

std::string RemoveWhitespace(std::string_view str) {
    std::string text(str);
    std::erase(text, ' ');
    return text;
}

std::vector<std::string> ToStringArray(std::string_view characters) {
    // Begins with one open piece that letters are added to; each white space opens another, so
    // "a", two spaces and "b" give "a", "" and "b".
    std::vector<std::string> pieces(1);
    for (std::size_t i = 0; i < characters.size();) {
        char32_t c = NextLetter(characters, i);
        if (IsWhiteSpace(c)) pieces.emplace_back();
        else AppendLetter(pieces.back(), c);
    }
    return pieces;
}

}  // namespace StringExtensions
}  // namespace Vantor
