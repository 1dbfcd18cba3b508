#pragma once

#include <string>

namespace Engine {

// The system's clipboard; without a display one that belongs to the game.

std::string ReadClipboard();
void WriteClipboard(const std::string& text);

}  // namespace Engine
