#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// The characters of a text in reverse order.
///
/// Labels order and shape right-to-left text by themselves and want it as it is read. Game code hands them a text that
/// it let `ShapeRightToLeft` prepare and then reversed: so this step only turns the characters round.
std::string Reversed(std::string_view text);
inline std::string ShapeRightToLeft(std::string_view text) { return Reversed(text); }

/// Whether the first letter that has a direction is read from the right; `otherwise` where there is none.
bool BeginsRightToLeft(std::string_view text, bool otherwise = false);

}  // namespace Engine
