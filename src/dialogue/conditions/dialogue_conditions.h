#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace Vantor {

class DialogueEvaluatorSettings;
class PropertyValue;

/// The conditions of scripts: `DialogueConditions::Holds("$Day >= 2 && not HasItem(Apple)")`. Chunks count from left to
/// right, without precedence. What cannot be read is reported and false. The interpreter has all this as its own.
class DialogueConditions {
  public:
    static constexpr std::array<std::string_view, 4> IfStrings = {"if ", "else if ", "elseif ", "else "};
    static constexpr std::string_view Ors = "||", Ands = "&&";
    static constexpr std::array DialogueOperators = {Ors, Ands};

    /// A bare condition.
    static bool Holds(std::string_view condition);
    /// With its keyword: "if $Day >= 2", or a line that holds "<<elseif $Day >= 2>>".
    static bool EvaluateIf(std::string_view line);
    /// One comparison or call, perhaps after "not " or "!".
    static bool EvaluateIfChunk(std::string_view chunk);
    static bool HasInversion(std::string_view chunk, int& endsAt);

    /// "Shop HasItem(Apple)"
    static bool RunEvaluatorFunction(std::string_view chunk);
    /// Whether it calls a known function with as many arguments as that takes. Without settings, those of the service.
    static bool IsEvaluatorValid(std::string_view chunk, const DialogueEvaluatorSettings* settings = nullptr);
    static std::string_view GetFunctionParametersString(std::string_view chunk);
    static std::vector<std::string> GetFunctionParameters(std::string_view chunk);
    static std::string ParseFunction(std::string_view /*name*/) { return {}; }
    /// In the dialogue that is running.
    static bool HasVisited(std::string_view nodeTitle);

    /// Reads "$count = 3" at the operator "=". False when the text does not hold it.
    static bool ParseOpVal(std::string_view text, std::string_view op, std::string& name, PropertyValue& value);
    /// "Tokens: set : Day", for messages.
    static std::string TokensToString(const std::vector<std::string>& tokens);

    /// With the file and the node of the interpreter in front.
    static void LogDialogueError(std::string_view message);
};

namespace DialogueUtils {

/// "$Day >= 2"; "$Mood Happy" asks for equality, "$Promised" for true. False, and reported, for more words.
bool GetConditionParts(std::string_view text, std::string_view& name, std::string_view& op, std::string_view& value);
/// What follows the "$", or all without one.
std::string_view ParseVariableName(std::string_view text);
/// A whole number, else a truth value, else a float, else the text itself.
PropertyValue ParseValue(std::string_view text);

}  // namespace DialogueUtils
}  // namespace Vantor
