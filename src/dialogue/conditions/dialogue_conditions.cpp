/*
 * Decides whether the condition of a dialogue line holds. `EvaluateIf` strips the command and its
 * keyword, `Holds` cuts the rest at "&&" and "||", and `EvaluateIfChunk` judges each piece. A
 * piece with a bracket is a function call, read by `ReadCall`; any other compares a game property,
 * split by `GetConditionParts`. `IsEvaluatorValid` uses the same `ReadCall` to check a call
 * without running it. Most steps work on views into the script line, so that line must outlive
 * them.
 */
#include "dialogue/conditions/dialogue_conditions.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <optional>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/script/script_errors.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {
namespace {

using Engine::Trimmed;
using ScriptSyntax::BeginsWith;

/// The place of the first "&&" or "||".
std::size_t FindJoint(std::string_view text) {
    // `i + 1 < size` also covers empty text, where `size - 1` would wrap round. A single '&' or
    // '|' is no joint.
    for (std::size_t i = 0; i + 1 < text.size(); ++i)
        if ((text[i] == '&' || text[i] == '|') && text[i + 1] == text[i]) return i;
    return text.npos;
}

/// What follows the last "if " or "elseif " that begins a word: "$Motif == 1" stays whole.
std::string_view AfterIfKeywords(std::string_view chunk) {
    // Goes from the last space to the first and looks at the word before each. In "<<if $a == 1"
    // the spaces at 10 and 7 do not follow an 'f'. The one at 4 does, its word begins after the
    // '<' at 1, and "$a == 1" remains.
    for (std::size_t end = chunk.rfind(' '); end != chunk.npos && end > 0; end = chunk.rfind(' ', end - 1)) {
        if (chunk[end - 1] != 'f' && chunk[end - 1] != 'F') continue;
        // With no space or '<' before the word, `npos + 1` wraps to 0, the start of the chunk.
        const std::size_t start = chunk.find_last_of(" <", end - 1) + 1;
        const std::string_view word = chunk.substr(start, end - start);
        if (Engine::EqualsIgnoringCase(word, "if") || Engine::EqualsIgnoringCase(word, "elseif"))
            return chunk.substr(end + 1);
    }
    return chunk;
}

/// Cuts "not " or "!" off, and tells whether there was one.
bool TakeInversion(std::string_view& text) {
    int endsAt = 0;
    if (!DialogueConditions::HasInversion(text, endsAt)) return false;
    text.remove_prefix(endsAt);
    return true;
}

/// None where nothing can be compared.
std::optional<bool> CompareProperty(std::string_view chunk) {
    std::string_view name, op, value;
    // Where the parts cannot be read, the name and the operator come back empty, so those two
    // reports are made as well.
    const bool isRead = DialogueUtils::GetConditionParts(chunk, name, op, value);
    if (name.empty()) ScriptError("Dialogue", "Condition PropertyName was null");
    if (op.empty()) ScriptError("Dialogue", "Condition Operator was null");
    if (value.empty()) ScriptError("Dialogue", "Condition Value was null");
    if (!isRead) {
        DialogueConditions::LogDialogueError("Could not get conditions");
        return std::nullopt;
    }
    // The property found under the name does the comparing itself, by its own type.
    if (std::shared_ptr<GameProperty> property; GlobalProperties::TryGetGameProperty(name, property))
        return property->Evaluate(op, value);
    DialogueConditions::LogDialogueError(fmt::format(
        "Variable \"{}'s\" type could not be inferred and compared, because it was not defined in GameProperties",
        name));
    return std::nullopt;
}

struct FunctionCall {
    // Views into the chunk that was read, so a call must not outlive it.
    std::string_view Subject, Name;
    bool IsInverted = false;
    std::vector<std::string> Parameters;
    /// None for `HasVisited`.
    std::shared_ptr<DialogueEvaluator> Evaluator;
};

/// None, and reported, for what is no valid call.
std::optional<FunctionCall> ReadCall(std::string_view chunk, const DialogueEvaluatorSettings* settings) {
    const std::size_t open = chunk.find('(');
    if (open != chunk.npos && chunk.find(')', open) == chunk.npos) {
        DialogueConditions::LogDialogueError(fmt::format("The '(' in '{}' is never closed", chunk));
        return std::nullopt;
    }
    // The head is what stands before the bracket: "Ann !IsNear(3, x)" gives the subject "Ann", the
    // name "IsNear", inverted, and the parameters "3" and "x". One word alone is the name, with an
    // empty subject.
    const std::vector<std::string_view> head = ScriptSyntax::Pieces(chunk.substr(0, open), ' ');
    if (head.size() > 2) {
        DialogueConditions::LogDialogueError(
            fmt::format("Expected two string sequences in chunk '{}' but got: {}", chunk, head.size()));
        return std::nullopt;
    }

    FunctionCall call{.Subject = head.size() == 2 ? head.front() : "", .Name = head.back()};
    call.IsInverted = TakeInversion(call.Name);
    call.Parameters = DialogueConditions::GetFunctionParameters(chunk);
    // Answered by this class itself, so no evaluator is looked up and `Evaluator` stays empty.
    if (Engine::EqualsIgnoringCase(call.Name, "HasVisited")) {
        if (call.Parameters.size() == 1) return call;
        ScriptError("Dialogue", "Function evaluation is invalid: HasVisited requires one argument");
        return std::nullopt;
    }
    // Null means the settings of the running service, so a caller that passes its own needs no
    // service here.
    if (!settings) settings = &DialogueService::Instance()->Settings().EvaluatorSettings;
    call.Evaluator = settings->GetEvaluator(call.Name);
    if (!call.Evaluator) ScriptError("Dialogue", "Macro Executor '{}' does not exist", call.Name);
    else if (call.Evaluator->IsParamNumInRange(call.Parameters, true)) return call;
    return std::nullopt;
}

}  // namespace

// Goes strictly from left to right, without precedence. In "a && b || c" a false `a` ends the
// whole as false, whatever `c` is. In "a || b && c" a true `a` ends it as true.
bool DialogueConditions::Holds(std::string_view condition) {
    std::size_t joint = FindJoint(condition);
    bool holds = EvaluateIfChunk(condition.substr(0, joint));
    while (joint != condition.npos) {
        const bool isAnd = condition.substr(joint).starts_with(Ands);
        condition.remove_prefix(joint + 2);
        joint = FindJoint(condition);
        // Evaluated before the joint is applied, so a piece is run, and its errors are reported,
        // even if the one before it has settled the result.
        const bool next = EvaluateIfChunk(condition.substr(0, joint));
        if (isAnd && !(holds && next)) return false;
        if (!isAnd && holds) return true;
        // Going on means that both sides of "&&" held or that the left side of "||" did not.
        // Either way the result so far equals `next`.
        holds = next;
    }
    return holds;
}

bool DialogueConditions::EvaluateIf(std::string_view line) {
    if (auto parts = ScriptSyntax::FindCommand(line); parts && parts->IsClosed) line = parts->Command;
    line = Trimmed(line);
    // "else" comes last, since it also begins the two longer keywords and would leave their "if"
    // in the condition.
    for (std::string_view keyword : {"if", "elseif", "else if", "else"})
        if (BeginsWith(line, keyword)) return Holds(line.substr(keyword.size()));
    LogDialogueError(
        fmt::format("Invalid IF Statment expected: {} but got line: {}", fmt::join(IfStrings, ", "), line));
    // After the report the whole line is still tried as a condition.
    return Holds(line);
}

bool DialogueConditions::EvaluateIfChunk(std::string_view chunk) {
    chunk = AfterIfKeywords(Trimmed(chunk));
    const bool isInverted = TakeInversion(chunk);
    if (chunk.find('(') != chunk.npos) return RunEvaluatorFunction(chunk) != isInverted;
    const std::optional<bool> holds = CompareProperty(chunk);
    // A property that could not be compared makes the piece false, even behind "not".
    return holds && *holds != isInverted;
}

bool DialogueConditions::HasInversion(std::string_view chunk, int& endsAt) {
    // `endsAt` is the length to cut off: 1 for "!", 4 for "not " with its space, and -1 for
    // neither.
    endsAt = chunk.starts_with('!') ? 1 : BeginsWith(chunk, "not ") ? 4 : -1;
    return endsAt != -1;
}

bool DialogueConditions::RunEvaluatorFunction(std::string_view chunk) {
    std::optional<FunctionCall> call = ReadCall(chunk, nullptr);
    if (!call) return false;
    const bool holds = call->Evaluator ? call->Evaluator->Evaluate(std::string(call->Subject), call->Parameters)
                                       : HasVisited(call->Parameters.front());
    // This is the inversion at the function's name. One at the start of the piece was already
    // taken off by `EvaluateIfChunk`, and two of them cancel out.
    return holds != call->IsInverted;
}

bool DialogueConditions::IsEvaluatorValid(std::string_view chunk, const DialogueEvaluatorSettings* settings) {
    return ReadCall(chunk, settings).has_value();
}

std::string_view DialogueConditions::GetFunctionParametersString(std::string_view chunk) {
    const std::size_t open = chunk.find('(');
    // In "Name(3, x)" the brackets are at 4 and 9, so 9 - 4 - 1 = 4 characters are taken from 5
    // on: "3, x". The first ')' ends the list, so brackets cannot be nested. Without one, the
    // length is cut down to the rest of the chunk.
    if (open != chunk.npos) return chunk.substr(open + 1, chunk.find(')', open) - open - 1);
    ScriptError("Dialogue", "Failed to get param list from chunk: '{}' - No opening bracket from for params", chunk);
    return {};
}

std::vector<std::string> DialogueConditions::GetFunctionParameters(std::string_view chunk) {
    // Whitespace goes from within the parameters too, so "My Node" arrives as "MyNode". The list
    // needs a variable of its own, because the pieces below are views into it.
    const std::string list = StringExtensions::RemoveWhitespace(GetFunctionParametersString(chunk));
    std::vector<std::string> parameters;
    for (std::string_view parameter : ScriptSyntax::Pieces(list, ','))
        if (!parameter.empty()) parameters.emplace_back(parameter);
    return parameters;
}

bool DialogueConditions::HasVisited(std::string_view nodeTitle) {
    const Engine::Ref<Dialogue> dialogue = Dialogue::Instance();
    // Without a dialogue there is nothing to turn the title into a unique id, so the node counts
    // as not visited.
    if (!dialogue) return false;
    const std::string wanted = dialogue->GetUniqueNodeID(nodeTitle);
    return std::ranges::any_of(Dialogue::GetVisitedNodeNames(),
                               [&](const std::string& name) { return Engine::EqualsIgnoringCase(name, wanted); });
}

bool DialogueConditions::ParseOpVal(std::string_view text, std::string_view op, std::string& name,
                                    PropertyValue& value) {
    // Cleared first, so that a failed call leaves nothing from an earlier one.
    name.clear();
    value = {};
    const std::size_t at = text.find(op), dollar = text.find('$');
    if (at == text.npos) return false;
    // The variable has to stand on the left: with the operator "=", "x = $y" is reported and not
    // parsed.
    if (dollar != text.npos && dollar > at)
        return ScriptError("Dialogue",
                           "Malformed dialogue - couldnt parse op with dollar prefixed game variable in text'{}' at: "
                           "{}\n Exception: the '$' stands behind the operator",
                           text, DialogueService::Instance()->GetDebugPosition());
    name = DialogueUtils::ParseVariableName(Trimmed(text.substr(0, at)));
    value = DialogueUtils::ParseValue(text.substr(at + op.size()));
    return true;
}

std::string DialogueConditions::TokensToString(const std::vector<std::string>& tokens) {
    return fmt::format("Tokens: {}", fmt::join(tokens, " : "));
}

void DialogueConditions::LogDialogueError(std::string_view message) {
    const Engine::Ref<Dialogue> dialogue = Dialogue::Instance();
    ScriptError("Dialogue", "{}{}", dialogue ? dialogue->GetDialogueLogPrefix() : "", message);
}

bool DialogueUtils::GetConditionParts(std::string_view text, std::string_view& name, std::string_view& op,
                                      std::string_view& value) {
    // "$a >= 3" has spaces at 2 and 5, which gives "a", ">=" and "3". With one space, "$a 3" means
    // "a == 3", and with none, "$a" means "a == true". More than two are refused, so a value
    // cannot contain a space.
    const std::size_t first = text.find(' '), last = text.rfind(' ');
    if (first != last && text.find(' ', first + 1) != last) {
        name = op = {};
        value = "TRUE";
        return ScriptError("Dialogue", "Invalid conditional: '{}' unexpected number of parts: {}", text,
                           std::ranges::count(text, ' ') + 1);
    }
    name = ParseVariableName(text.substr(0, first));
    op = first == last ? "==" : text.substr(first + 1, last - first - 1);
    value = last == text.npos ? "true" : text.substr(last + 1);
    return true;
}

std::string_view DialogueUtils::ParseVariableName(std::string_view text) {
    const std::size_t dollar = text.find('$');
    if (dollar == text.npos) return text;
    if (dollar + 1 == text.size())
        ScriptError("Dialogue", "Invalid variable name, no Name after special character '$' in string: {}", text);
    // Whatever stands before the '$' is dropped. A '$' at the very end gives an empty name.
    return text.substr(dollar + 1);
}

PropertyValue DialogueUtils::ParseValue(std::string_view text) {
    // Integers are tried before reals, because "3" would also read as a real number and lose its
    // integer type. What fits none of the three stays text.
    if (std::optional<std::int32_t> number = Engine::ParseInteger(text)) return *number;
    if (std::optional<bool> truth = Engine::ParseBool(text)) return *truth;
    if (std::optional<double> number = Engine::ParseReal(text)) return *number;
    return text;
}

}  // namespace Vantor
