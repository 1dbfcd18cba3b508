/*
 * Handles UTF-8 text by code point, with ICU doing the Unicode work. DecodeText() turns the bytes
 * of a file into UTF-8, NextLetter() and AppendLetter() convert between such text and single
 * letters, and the case functions work on those letters. Only CompareTexts() needs lasting state,
 * a collator kept for the run.
 */
#include "engine/text/letters.h"

#include <unicode/coll.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/ucnv.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cstdint>
#include <memory>
#include <stdexcept>

#include "engine/core/runtime.h"

namespace Engine {
namespace {

constexpr char32_t Replacement = 0xFFFD;

UChar32 Code(char32_t letter) { return static_cast<UChar32>(letter); }

// Uses the root locale, so the order does not depend on the system's language.
struct Order {
    Order() {
        UErrorCode status = U_ZERO_ERROR;
        Collator.reset(icu::Collator::createInstance(icu::Locale::getRoot(), status));
        if (U_FAILURE(status)) throw std::runtime_error("the tables for sorting text are missing");
    }
    std::unique_ptr<icu::Collator> Collator;
};

}  // namespace

// `position` must lie inside the text. It moves on even over malformed bytes, which give U+FFFD,
// so a loop over the text ends. For C3 A9 it moves by 2 and gives U+00E9.
char32_t NextLetter(std::string_view text, std::size_t& position) {
    unsigned char first = static_cast<unsigned char>(text[position]);
    if (first < 0x80) {
        ++position;
        return first;
    }
    auto index = static_cast<std::int64_t>(position);
    UChar32 character;
    U8_NEXT(text.data(), index, static_cast<std::int64_t>(text.size()), character);
    position = static_cast<std::size_t>(index);
    return character < 0 ? Replacement : static_cast<char32_t>(character);
}

void AppendLetter(std::string& text, char32_t letter) {
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    // Checks nothing, so `letter` must be a valid code point, which takes at most 4 bytes.
    U8_APPEND_UNSAFE(bytes, length, letter);
    text.append(bytes, static_cast<std::size_t>(length));
}

std::string DecodeText(std::string_view data) {
    std::int32_t markLength = 0;
    UErrorCode status = U_ZERO_ERROR;
    const char* encoding =
        ucnv_detectUnicodeSignature(data.data(), static_cast<std::int32_t>(data.size()), &markLength, &status);
    // Other encodings have marks too, but theirs read like ordinary text.
    if (encoding && std::string_view(encoding) != "UTF-8" && !std::string_view(encoding).starts_with("UTF-16") &&
        !std::string_view(encoding).starts_with("UTF-32"))
        encoding = nullptr, markLength = 0;
    // The mark must go first, as a converter named "UTF-16LE" would keep it as a letter. FF FE 41
    // 00 becomes 41 00, and so "A". Without a mark the data is read as UTF-8.
    data.remove_prefix(static_cast<std::size_t>(markLength));
    std::string text;
    icu::UnicodeString(data.data(), static_cast<std::int32_t>(data.size()), encoding ? encoding : "UTF-8")
        .toUTF8String(text);
    return text;
}

// A quick test before the costlier Composed(): false is certain, true only a maybe. A composed é
// is C3 A9 and gives false, while Greek letters give true without any mark.
bool MayBeDecomposed(std::string_view text) {
    // The first of the marks, U+0300, begins with this byte.
    return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xCC; });
}

std::string Composed(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::Normalizer2* normalizer = icu::Normalizer2::getNFCInstance(status);
    // Without the tables the text comes back as it was.
    if (U_FAILURE(status)) return std::string(text);
    std::string composed;
    normalizer->normalize(icu::UnicodeString::fromUTF8(text), status).toUTF8String(composed);
    return composed;
}

char32_t LowerCase(char32_t letter) { return static_cast<char32_t>(u_tolower(Code(letter))); }
char32_t UpperCase(char32_t letter) { return static_cast<char32_t>(u_toupper(Code(letter))); }
// Maps one letter to one letter, so ß stays ß instead of becoming "ss".
char32_t FoldCase(char32_t letter) {
    if (letter < 0x80) return letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter;
    return static_cast<char32_t>(u_foldCase(Code(letter), U_FOLD_CASE_DEFAULT));
}
// Titlecase letters such as U+01C5 count as neither upper nor lower case.
bool IsUpperCase(char32_t letter) { return u_charType(Code(letter)) == U_UPPERCASE_LETTER; }
bool IsLowerCase(char32_t letter) { return u_charType(Code(letter)) == U_LOWERCASE_LETTER; }
bool IsWhiteSpace(char32_t letter) { return u_isUWhiteSpace(Code(letter)); }

// Negative, zero or positive. Puts é between e and f, where comparing bytes would put it after z.
int CompareTexts(std::string_view a, std::string_view b) {
    UErrorCode status = U_ZERO_ERROR;
    return RunState<Order>().Collator->compareUTF8(a, b, status);
}

}  // namespace Engine
