#pragma once

#include <string>

namespace Engine {

class Label;

/// For what others have written, in whatever language: the text runs as its first letter does, and begins at that side
/// unless it is centred.
void ShowAsWritten(Label& label, std::string text);

}  // namespace Engine
