/*
 * Handles UTF-8 text by decoding one character at a time with `Next`, testing or changing it
 * through ICU and writing it back with `Append`. `MatchedLength` and `FindFirst` carry the
 * comparisons: the equality, prefix and index functions read their byte counts and take -1 as no
 * match. Paths that ignore case compare folded characters, and `IgnoringCase` hashes the same
 * folds. Sorting goes its own way, through a collator fetched with `Engine::RunState`.
 */
#include "framework/util/string_extensions.h"

#include <unicode/coll.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/core/runtime.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

constexpr char32_t Replacement = 0xFFFD;

/// The character at `position`, which moves behind it; broken UTF-8 reads as replacement characters.
char32_t Next(std::string_view text, std::size_t& position) {
    // Reads at once, so `position` has to be below the size; the loops here check that before they
    // call.
    unsigned char first = static_cast<unsigned char>(text[position]);
    if (first < 0x80) {
        ++position;
        return first;
    }
    auto index = static_cast<int64_t>(position);
    UChar32 character;
    // Moves on by at least one byte even in broken input, where it yields a negative character.
    // Loops over `Next` therefore come to an end.
    U8_NEXT(text.data(), index, static_cast<int64_t>(text.size()), character);
    position = static_cast<std::size_t>(index);
    return character < 0 ? Replacement : static_cast<char32_t>(character);
}

void Append(std::string& text, char32_t character) {
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    // Checks neither the room nor the character: `bytes` holds the longest encoding, and
    // `character` has to be a valid code point.
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, static_cast<std::size_t>(length));
}

char32_t Fold(char32_t c) {
    // The ASCII shortcut gives what the full fold would: 'A' is 65, and 32 more is 'a', 97.
    if (c < 0x80) return c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c;
    return static_cast<char32_t>(u_foldCase(static_cast<UChar32>(c), U_FOLD_CASE_DEFAULT));
}
bool IsUpper(char32_t c) { return u_charType(static_cast<UChar32>(c)) == U_UPPERCASE_LETTER; }
bool IsLower(char32_t c) { return u_charType(static_cast<UChar32>(c)) == U_LOWERCASE_LETTER; }

std::string Map(std::string_view text, UChar32 (*change)(UChar32)) {
    std::string changed;
    // Just a first guess at the size: a character maps to exactly one other, but that one may take
    // more or fewer bytes. One to one also means that 'ß' does not become "SS".
    changed.reserve(text.size());
    for (std::size_t i = 0; i < text.size();)
        Append(changed, static_cast<char32_t>(change(static_cast<UChar32>(Next(text, i)))));
    return changed;
}

// Takes the odd values as those that ignore case, so the members of the enum have to keep
// alternating.
bool IgnoresCase(StringComparison comparison) { return static_cast<int>(comparison) % 2 != 0; }

/// How many bytes of `text` its beginning takes that reads like `part`; -1 when it begins otherwise.
int MatchedLength(std::string_view text, std::string_view part, StringComparison comparison) {
    if (!IgnoresCase(comparison)) return text.starts_with(part) ? static_cast<int>(part.size()) : -1;
    std::size_t at = 0;
    // Both positions advance on their own, since two cases of a letter can differ in bytes. The
    // end of `text` is tested before `Next` may read there.
    for (std::size_t i = 0; i < part.size();)
        if (at == text.size() || Fold(Next(text, at)) != Fold(Next(part, i))) return -1;
    // Bytes of `text`, not of `part`: the Kelvin sign takes three bytes and folds to 'k', so
    // matching it against "k" gives 3.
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
    // Tries the start of each character and finally the end, so an empty `part` is found at 0 even
    // in an empty text. The check for the end stands before the step, because `Next` must not be
    // called there.
    for (std::size_t i = 0;; Next(text, i)) {
        if (int length = MatchedLength(text.substr(i), part, comparison); length >= 0)
            return {static_cast<int>(i), static_cast<int>(i) + length};
        if (i == text.size()) return {};
    }
}

struct Sorting {
    Sorting() {
        UErrorCode status = U_ZERO_ERROR;
        // The root locale keeps the order independent of the language set on the machine.
        Collator.reset(icu::Collator::createInstance(icu::Locale::getRoot(), status));
        if (U_FAILURE(status)) throw std::runtime_error("the tables for sorting text are missing");
    }
    std::unique_ptr<icu::Collator> Collator;
};

}  // namespace

std::size_t IgnoringCase::operator()(std::string_view text) const {
    std::size_t hash = 14695981039346656037u;
    // Hashes folded characters instead of bytes: "Name" and "NAME" are equal keys and so must get
    // the same hash.
    for (std::size_t i = 0; i < text.size();) hash = (hash ^ Fold(Next(text, i))) * 1099511628211u;
    return hash;
}

namespace StringExtensions {

std::string ToLower(std::string_view text) { return Map(text, u_tolower); }
std::string ToUpper(std::string_view text) { return Map(text, u_toupper); }

int Compare(std::string_view a, std::string_view b) {
    UErrorCode status = U_ZERO_ERROR;
    return Engine::RunState<Sorting>().Collator->compareUTF8(a, b, status);
}

bool Equals(std::string_view a, std::string_view b, StringComparison comparison) {
    // The match has to use up all of `a`: "abc" against "ab" matches 2 bytes of 3, and against
    // "abcd" it gives -1.
    return MatchedLength(a, b, comparison) == static_cast<int>(a.size());
}
bool EqualsInvariant(std::string_view str, std::string_view otherStr) {
    return Equals(str, otherStr, StringComparison::InvariantCultureIgnoreCase);
}
bool EqualsInvariantLower(std::string_view str, std::string_view otherStr) { return EqualsInvariant(str, otherStr); }

bool TryGetIndexOf(std::string_view chunk, std::string_view str, int& index, StringComparison comparison) {
    // Written on failure too, with -1.
    index = FindFirst(chunk, str, comparison).Start;
    return index != -1;
}
bool TryGetStartWith(std::string_view chunk, std::string_view str, int& endsAt, StringComparison comparison) {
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
        if (characters.find(Next(str, i)) != characters.npos) return true;
    return false;
}

std::vector<std::string> SplitSafe(std::string_view text, std::string_view separator) {
    constexpr std::size_t Most = 101;
    std::vector<std::string> pieces;
    // An empty separator is found at 0 each time and removes nothing; the cap on the pieces is
    // what ends the loop then.
    for (std::size_t at; (at = text.find(separator)) != text.npos;) {
        pieces.emplace_back(text.substr(0, at));
        text.remove_prefix(at + separator.size());
        // At the 101st piece the error is logged, and whatever remains becomes the 102nd, uncut.
        if (pieces.size() < Most) continue;
        Log::Error("Indexing error. Infinite loop");
        break;
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string AddSpacesBeforeCamel(std::string_view text) { return AddCharacterBeforeCamel(text, ' '); }

std::string AddCharacterBeforeCamel(std::string_view text, char32_t character) {
    std::string spaced;
    // Starting with the separator keeps one from being put before a leading capital. The same test
    // leaves "Hello_World" as it is for '_', while a run of capitals is split at each: "ABc"
    // becomes "A_Bc".
    char32_t previous = character;
    for (std::size_t i = 0; i < text.size();) {
        char32_t c = Next(text, i);
        if (IsUpper(c) && previous != character) Append(spaced, character);
        Append(spaced, c);
        previous = c;
    }
    return spaced;
}

std::string DeCamel(std::string_view s) {
    auto isGap = [](char32_t c) { return c == '_' || c == ' '; };
    std::string words;
    for (std::size_t i = 0; i < s.size();) {
        char32_t c = Next(s, i);
        if (isGap(c)) {
            std::size_t behind = i;
            char32_t follower = i < s.size() ? Next(s, behind) : 0;
            // A gap before anything but a lower-case letter is dropped, and what follows is read
            // in the next round: in "player_Name" the 'N' brings its own space. At the end of the
            // text the follower is 0, which is no letter.
            if (!IsLower(follower)) continue;
            // The follower is used up here; without this step it would be appended a second time.
            i = behind;
            c = words.empty() ? follower : static_cast<char32_t>(u_toupper(static_cast<UChar32>(follower)));
            if (!words.empty()) words += ' ';
        } else if (IsUpper(c) && !words.empty()) {
            words += ' ';
        }
        Append(words, c);
    }
    return words;
}

std::string Capitalize(std::string_view s) {
    if (s.empty()) return {};
    std::size_t rest = 0;
    // Called for the position alone: `rest` ends behind the whole first character, 2 for "é", so
    // no letter is cut apart.
    Next(s, rest);
    return ToUpper(s.substr(0, rest)).append(s.substr(rest));
}

std::string RemoveWhitespace(std::string_view str) {
    std::string text(str);
    std::erase(text, ' ');
    return text;
}

std::vector<std::string> ToStringArray(std::string_view characters) {
    // One piece exists from the start, so `back()` is valid and an empty text gives one empty
    // piece.
    std::vector<std::string> pieces(1);
    for (std::size_t i = 0; i < characters.size();) {
        char32_t c = Next(characters, i);
        if (u_isUWhiteSpace(static_cast<UChar32>(c))) pieces.emplace_back();
        else Append(pieces.back(), c);
    }
    return pieces;
}

}  // namespace StringExtensions
}  // namespace Vantor
