/*
 * Turns UTF-8 text round character by character and finds the direction in which a text begins.
 */
#include "engine/text/right_to_left.h"

#include <unicode/uchar.h>

#include "engine/text/letters.h"

namespace Engine {

std::string Reversed(std::string_view text) {
    auto continues = [](char byte) { return (byte & 0xc0) == 0x80; };
    std::string reversed;
    reversed.reserve(text.size());
    while (!text.empty()) {
        // Steps back over continuation bytes to the first byte of a character, four bytes at most,
        // so broken text still moves on.
        std::size_t start = text.size() - 1;
        while (start > 0 && text.size() - start < 4 && continues(text[start])) --start;
        reversed += text.substr(start);
        text = text.substr(0, start);
    }
    return reversed;
}

bool BeginsRightToLeft(std::string_view text, bool otherwise) {
    for (std::size_t position = 0; position < text.size();) {
        // `NextLetter` advances `position`. Digits, spaces and punctuation have no strong
        // direction and are passed over: "12 " before a Hebrew word still gives true.
        const UCharDirection direction = u_charDirection(static_cast<UChar32>(NextLetter(text, position)));
        if (direction == U_LEFT_TO_RIGHT) return false;
        if (direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC) return true;
    }
    return otherwise;
}

}  // namespace Engine
