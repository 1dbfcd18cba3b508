#pragma once

#include <string>
#include <string_view>

/// What the player is told when a story could not be kept or opened, on a sheet over everything else.
namespace Tovrik::Wrenfold::SaveTrouble {

// Keys of texts.
inline constexpr std::string_view NotSaved = "Error_NotSaved", NotOpened = "Error_NotOpened";

void Tell(std::string_view trouble);

/// Keeps a copy of an autosave that cannot be opened, with its rules, where no later story writes or tidies up. False
/// when it could not be written.
bool KeepAside(const std::string& autosave);

}  // namespace Tovrik::Wrenfold::SaveTrouble
