#include "engine/text/right_to_left.h"

namespace Engine {

std::string Reversed(std::string_view text) {
    auto continues = [](char byte) { return (byte & 0xc0) == 0x80; };
    std::string reversed;
    reversed.reserve(text.size());
    while (!text.empty()) {
        std::size_t start = text.size() - 1;
        while (start > 0 && text.size() - start < 4 && continues(text[start])) --start;
        reversed += text.substr(start);
        text = text.substr(0, start);
    }
    return reversed;
}

}  // namespace Engine
