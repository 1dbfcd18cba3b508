/*
 * Turns the key-value map into one block of bytes and back. Writing joins the entries to a text
 * and puts its length in front; reading checks that length against the real size before it splits
 * the text again.
 */
#include "port/core/save_data.h"

#include <cstdint>
#include <ranges>
#include <stdexcept>

#include "engine/core/log.h"

namespace _PlenvoStudio::PLCoreUtils::FileUtils {
namespace {

constexpr std::size_t LengthBytes = 4;

std::string WithLength(const std::string& text) {
    std::string bytes;
    // Lowest byte first: a text of 300 bytes starts with 2C 01 00 00.
    for (std::size_t i = 0; i < LengthBytes; ++i) bytes += static_cast<char>(text.size() >> (8 * i));
    return bytes + text;
}

std::string_view WithoutLength(std::string_view bytes) {
    std::uint32_t length = 0;
    for (std::size_t i = 0; i < LengthBytes && i < bytes.size(); ++i)
        length |= std::uint32_t{static_cast<unsigned char>(bytes[i])} << (8 * i);
    // Input of fewer than four bytes fails here too, since its size is below `LengthBytes`
    // whatever was read.
    if (bytes.size() != LengthBytes + length) throw std::runtime_error("the stored file is cut off or damaged");
    return bytes.substr(LengthBytes);
}

}  // namespace

// `GenerateBinary` escapes nothing, so a separator inside a key or value would split the entry
// differently when it is read back.
bool SaveData::CanCarry(std::string_view text) {
    return text.find(m_sequenceSeparator) == text.npos && text.find(m_keyValueSeparator) == text.npos;
}

std::string SaveData::GenerateBinary() const {
    std::string text;
    for (const auto& [key, value] : m_saveData)
        text.append(text.empty() ? "" : m_sequenceSeparator).append(key).append(m_keyValueSeparator).append(value);
    return WithLength(text);
}

void SaveData::ImportBinary(std::string_view data) {
    // Comes before the clear, so that a throw leaves the old entries in place.
    const std::string_view text = WithoutLength(data);
    m_saveData.clear();
    for (const auto letters : std::views::split(text, m_sequenceSeparator)) {
        const std::string piece(letters.begin(), letters.end());
        const std::size_t bar = piece.find(m_keyValueSeparator);
        // Exactly one bar is accepted: `a|b|c` and `abc` are logged, while `a|` gives an empty
        // value.
        if (bar != piece.npos && bar == piece.rfind(m_keyValueSeparator))
            m_saveData[piece.substr(0, bar)] = piece.substr(bar + 1);
        else Engine::LogError("Value is not of the right size: " + piece);
    }
}

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
