#pragma once

namespace Vantor {

/// Teaches plays the word "talk" and the conditions of scripts.
void AddDialoguePlayWords();

}  // namespace Vantor
