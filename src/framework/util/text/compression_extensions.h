#pragma once

#include <iosfwd>
#include <sstream>
#include <string>
#include <string_view>

namespace Vantor::CompressionExtensions {

/// A short printable form of the text, for `DecompressUTF8`. The empty text stays empty.
std::string CompressUTF8(std::string_view text);
/// Throws std::runtime_error for what `CompressUTF8` never made.
std::string DecompressUTF8(std::string_view compressedText);

std::istringstream GetUTF8Stream(std::string_view contents);
/// All that is left in the stream: UTF-8, unless a byte-order mark names another encoding.
std::string GetTextFromStream(std::istream& stream);

}  // namespace Vantor::CompressionExtensions
