#pragma once

#include <string>
#include <string_view>

#include "dialogue/script/dialogue_node.h"
#include "dialogue/settings/macro_executor.h"

namespace Tovrik::Wrenfold {

class StoryNames;

/// Says what is wrong with a line that the game could run, without running it. It knows all macros and conditions, and
/// `MacroValidator` some of the macros. Each answer is empty when nothing is wrong.
class MacroProof {
  public:
    /// The names outlive it.
    explicit MacroProof(StoryNames& names) : _names(names) {}

    /// `isDialogue` for the command of a script, whose "set" has an operator.
    std::string ProblemOf(const std::string& line, bool isDialogue) const;
    /// The nodes are those of its script, if it stands in one.
    std::string ProblemOfCondition(std::string_view condition, const Vantor::DialogueNodes& nodes = {}) const;

  private:
    std::string ProblemOfNames(const Vantor::MacroTokens& tokens, const std::string& line, bool isDialogue) const;
    std::string ProblemOfSpawn(const std::string& itemName, const std::string& target) const;
    std::string ProblemOfDespawn(const std::string& name) const;
    std::string ProblemOfComparison(std::string_view chunk, const Vantor::DialogueNodes& nodes) const;

    StoryNames& _names;
};

}  // namespace Tovrik::Wrenfold
