#pragma once

#include <string>

#include "dialogue/script/dialogue_node.h"

namespace Vantor {

/// The nodes of a script, in the order of the text. What is no JSON list is reported and gives none; an entry without
/// title or body is left out. `file` is what messages call it.
DialogueNodes ReadScript(const std::string& text, const std::string& file);

}  // namespace Vantor
