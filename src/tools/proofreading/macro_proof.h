#pragma once

#include <string>
#include <string_view>
#include <vector>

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
    std::string ProblemOfCondition(std::string_view condition, const Vantor::DialogueNodes& nodes) const;
    /// Of the "_evaluators" of a text, which know no properties.
    std::string ProblemOfEvaluator(std::string_view call) const;

  private:
    std::string ProblemOfNames(const Vantor::MacroTokens& tokens, bool isDialogue) const;
    /// Of "play" and "stop".
    std::string ProblemOfSound(const Vantor::MacroTokens& tokens) const;
    /// Of "set" and "add", where they write a property.
    std::string ProblemOfChange(const Vantor::MacroTokens& tokens, bool isDialogue) const;
    std::string ProblemOfSpawn(const std::string& itemName, const std::string& target) const;
    std::string ProblemOfDespawn(const std::string& name) const;

    // macro_proof_conditions.cpp
    /// "$Day >= 2", "$Mood Happy" or "$Promised".
    std::string ProblemOfComparison(std::string_view text) const;
    /// "Shop HasItem(Apple)"
    std::string ProblemOfCall(std::string_view text, const Vantor::DialogueNodes& nodes) const;
    std::string ProblemOfWords(const std::string& function, const std::string& subject,
                               const std::vector<std::string>& words) const;

    StoryNames& _names;
};

}  // namespace Tovrik::Wrenfold
