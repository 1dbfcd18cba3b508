#pragma once

#include <filesystem>
#include <string_view>

namespace Engine {

/// The bytes are on the disk when it returns. `permissions` are those of a new file. False with `errno` set.
bool WriteDurably(const std::filesystem::path& path, std::string_view bytes, unsigned permissions = 0644);

}  // namespace Engine
