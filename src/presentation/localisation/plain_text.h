#pragma once

#include <string>

namespace Engine {
class Label;
}

namespace Vantor {

/// For what others have written: mark-up in it is shown, not obeyed, and it runs in its own direction. Not for a label
/// with a localisation listener, which turns it in the direction of the game's language.
void ShowPlainText(Engine::Label& label, const std::string& text);

}  // namespace Vantor
