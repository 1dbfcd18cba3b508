#pragma once

#include <string>

namespace Engine {
class Label;
}

namespace Vantor {

/// For what others have written: mark-up in it is shown, not obeyed, and it runs in its own direction. A label with a
/// localisation listener needs its `_keepsDirection`: else that turns it in the direction of the game's language.
void ShowPlainText(Engine::Label& label, const std::string& text);

}  // namespace Vantor
