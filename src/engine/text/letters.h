#pragma once

#include <cstddef>
#include <string>
#include <string_view>

/// Letters of every script: their case, and the order of texts. All text is UTF-8.
namespace Engine {

/// The character at `position`, which moves behind it; broken UTF-8 reads as replacement characters.
char32_t NextLetter(std::string_view text, std::size_t& position);
void AppendLetter(std::string& text, char32_t letter);
/// What a file says: UTF-8, unless it begins with the mark of UTF-16 or UTF-32.
std::string DecodeText(std::string_view data);

/// Whether it has marks that may belong to the letter before them; `Composed` joins them as far as Unicode can.
bool MayBeDecomposed(std::string_view text);
std::string Composed(std::string_view text);

char32_t LowerCase(char32_t letter);
char32_t UpperCase(char32_t letter);
/// The same for all forms of one letter.
char32_t FoldCase(char32_t letter);
bool IsUpperCase(char32_t letter);
bool IsLowerCase(char32_t letter);
bool IsWhiteSpace(char32_t letter);

/// In the order of a dictionary for people: below 0 when `a` comes first, 0 when both read alike.
int CompareTexts(std::string_view a, std::string_view b);

}  // namespace Engine
