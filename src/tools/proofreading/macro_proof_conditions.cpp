// What `MacroProof` asks of the conditions in scripts.

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/conditions/dialogue_conditions.h"
#include "dialogue/conditions/dialogue_evaluator.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/settings/dialogue_settings.h"
#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "framework/rules/properties/global_properties.h"
#include "tools/dev_tool.h"
#include "tools/proofreading/macro_proof.h"
#include "tools/proofreading/story_names.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::EqualsIgnoringCase;
using Engine::Trimmed;
using Vantor::DialogueConditions;
using Vantor::GameProperty;
using Vantor::PropertyType;

constexpr std::string_view Equality[] = {"==", "!="}, Order[] = {"<", "<=", ">", ">="};

/// A comparison takes a text only for what it says: "3.0" is no whole number.
bool CanBe(const GameProperty& property, std::string_view text) {
    const Vantor::PropertyValue& held = property.Value();
    if (held.Is(PropertyType::Integer)) return Engine::ParseInteger(text).has_value();
    if (held.Is(PropertyType::Decimal)) return Engine::ParseReal(text).has_value();
    if (held.Is(PropertyType::Boolean)) return Engine::ParseBool(text).has_value();
    if (held.Is(PropertyType::Enum)) return Vantor::PropertyValue(text).ConvertedTo(*held.Type()).has_value();
    return !text.starts_with('"');
}

std::string ProblemOfValue(const GameProperty& property, std::string_view text) {
    if (CanBe(property, text)) return "";
    const bool isMember = property.Value().Is(PropertyType::Enum);
    if (!isMember && text.starts_with('"'))
        return fmt::format("the quotes belong to the text {}: leave them out", text);
    if (!isMember)
        return fmt::format("{} is of type {}, and never \"{}\"", property.Name(), property.TypeAliasName(), text);
    return fmt::format("{} is never {}", property.Name(),
                       Engine::WithClosest(text, Engine::ClosestName(text, DevTool::MemberNames(*property.Type()))));
}

}  // namespace

std::string MacroProof::ProblemOfCondition(std::string_view condition, const Vantor::DialogueNodes& nodes) const {
    while (true) {
        const std::size_t joint = std::min({condition.find("&&"), condition.find("||"), condition.size()});
        std::string_view chunk = Trimmed(condition.substr(0, joint));
        if (int end = 0; DialogueConditions::HasInversion(chunk, end)) chunk.remove_prefix(end);
        std::string problem = chunk.empty()                   ? "a condition is missing"
                              : chunk.find('(') != chunk.npos ? ProblemOfCall(chunk, nodes)
                                                              : ProblemOfComparison(chunk);
        if (!problem.empty() || joint == condition.size()) return problem;
        condition.remove_prefix(joint + 2);
    }
}

std::string MacroProof::ProblemOfEvaluator(std::string_view call) const {
    return call.find('(') != call.npos
               ? ProblemOfCall(call, {})
               : fmt::format("\"{}\" is no call, such as HasItem(Scarf): a property belongs to the \"_conditions\"",
                             call);
}

std::string MacroProof::ProblemOfComparison(std::string_view text) const {
    const auto words = Vantor::ScriptSyntax::Pieces(text, ' ');
    if (words.size() < 3 && text.find_first_of("=<>") != text.npos)
        return fmt::format("the operator in \"{}\" needs a blank on each side", text);
    if (words.size() > 3)
        return fmt::format(
            "\"{}\" has {} words in place of one to three: put single blanks between them, and && or || "
            "between conditions",
            text, words.size());
    const std::string name(Vantor::DialogueUtils::ParseVariableName(words[0]));
    std::shared_ptr<GameProperty> property;
    if (!Vantor::GlobalProperties::TryGetGameProperty(name, property)) return _names.Problem(NameKind::Property, name);

    const std::string_view op = words.size() == 3 ? words[1] : "==", value = words.size() == 1 ? "true" : words.back();
    const bool isOrder = std::ranges::count(Order, op) > 0;
    if (!isOrder && std::ranges::count(Equality, op) == 0)
        return fmt::format("\"{}\" is no operator: there are {} and {}", op, fmt::join(Equality, ", "),
                           fmt::join(Order, ", "));
    const bool hasNoOrder = property->Value().Is(PropertyType::Boolean) || property->Value().Is(PropertyType::Enum);
    if (isOrder && hasNoOrder)
        return fmt::format("{} is of type {}, which \"{}\" cannot compare", name, property->TypeAliasName(), op);
    std::string problem = ProblemOfValue(*property, value);
    return problem.empty() && !isOrder ? _names.ProblemOfValue(name, std::string(value)) : problem;
}

std::string MacroProof::ProblemOfCall(std::string_view text, const Vantor::DialogueNodes& nodes) const {
    const std::size_t open = text.find('('), close = text.find(')', open);
    if (open == 0) return "conditions stand without brackets, and count from left to right";
    if (close == text.npos) return fmt::format("the '(' in \"{}\" is never closed", text);
    if (const std::string_view rest = Trimmed(text.substr(close + 1)); !rest.empty())
        return fmt::format("nothing reads the \"{}\" behind the ')': put && or || between conditions", rest);
    const auto head = Vantor::ScriptSyntax::Pieces(text.substr(0, open), ' ');
    if (head.size() > 2) return fmt::format("\"{}\" has more than two words before its '('", text);

    std::string_view function = head.back();
    if (function.starts_with('!')) function.remove_prefix(1);
    const std::vector<std::string> words = DialogueConditions::GetFunctionParameters(text);
    if (EqualsIgnoringCase(function, "HasVisited")) {
        const bool isThere = words.size() == 1 && std::ranges::any_of(nodes, [&](const auto& node) {
                                 return EqualsIgnoringCase(node->title, words[0]);
                             });
        return isThere ? "" : fmt::format("\"{}\" names no node of this script", text);
    }

    const Vantor::DialogueEvaluatorSettings functions = GameDialogueSettings::Settings().EvaluatorSettings;
    const auto evaluator = functions.GetEvaluator(function);
    if (!evaluator)
        return "there is no condition " +
               Engine::WithClosest(function, Engine::ClosestName(function, functions.Keys()));
    if (!evaluator->IsParamNumInRange(words)) return fmt::format("\"{}\" has too few or too many names", text);
    return ProblemOfWords(evaluator->FunctionName(), std::string(head.size() == 2 ? head[0] : ""), words);
}

std::string MacroProof::ProblemOfWords(const std::string& function, const std::string& subject,
                                       const std::vector<std::string>& words) const {
    const auto asksFor = [&](std::string_view kind) { return function.find(kind) != function.npos; };
    if (asksFor("Label"))
        return subject.empty() ? function + " needs to know of what, as \"LastActivity " + function + "(…)\""
                               : _names.Problem(NameKind::Property, subject);
    if (!asksFor("Item") && !asksFor("Buff")) return "";
    std::string problem;
    const bool isShort = EqualsIgnoringCase(subject, "Shop") || EqualsIgnoringCase(subject, "Inventory");
    if (asksFor("Item") && !subject.empty() && !isShort) problem = _names.Problem(NameKind::Inventory, subject);
    for (const std::string& word : words)
        if (problem.empty()) problem = _names.Problem(asksFor("Item") ? NameKind::Item : NameKind::Trait, word);
    return problem;
}

}  // namespace Tovrik::Wrenfold
