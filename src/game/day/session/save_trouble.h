#pragma once

#include <string_view>

/// What the player is told when a story could not be kept or opened, on a sheet over everything else.
namespace Tovrik::Wrenfold::SaveTrouble {

// Keys of texts.
inline constexpr std::string_view NotSaved = "Error_NotSaved", NotOpened = "Error_NotOpened";

void Tell(std::string_view trouble);

}  // namespace Tovrik::Wrenfold::SaveTrouble
