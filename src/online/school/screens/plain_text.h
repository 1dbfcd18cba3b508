#pragma once

#include <string>

#include "engine/text/right_to_left.h"
#include "engine/ui/label.h"

namespace Tovrik::Wrenfold::School {

/// For what others have written: mark-up in it is shown, not obeyed, and it runs in its own direction.
inline void ShowPlainText(Engine::Label& label, const std::string& text) {
    label.RichText(false);
    label.RightToLeft(Engine::BeginsRightToLeft(text));
    label.Text(text);
}

}  // namespace Tovrik::Wrenfold::School
