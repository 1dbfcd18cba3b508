#pragma once

#include <string>

#include "engine/ui/label.h"

namespace Tovrik::Wrenfold::School {

/// For what others have written: mark-up in it is shown, not obeyed.
inline void ShowPlainText(Engine::Label& label, const std::string& text) {
    label.RichText(false);
    label.Text(text);
}

}  // namespace Tovrik::Wrenfold::School
