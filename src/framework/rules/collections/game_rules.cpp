/*
 * Does the part of rule look-ups that needs no template, so GameRules passes a name and a TypeInfo
 * here instead of repeating the code for each record type. Most failures are logged and the caller
 * goes on, while ThrowMissing ends the call. Keys for translated texts start with the rule file
 * name, and both the look-up and the export build them through LocalisationKey, so they match.
 */
#include "framework/rules/collections/game_rules.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/types/text.h"
#include "framework/core/log.h"
#include "framework/rules/collections/rule_util.h"

namespace Vantor::RuleLookup {

void ReportMissing(std::string_view name, const Engine::TypeInfo& ruleType) {
    Log::Error("Rules",
               "Rule '" + std::string(name) + "' does not exist in file: " + RuleUtil::GetRuleFilename(ruleType));
}

void ReportWrongType(std::string_view name, const Engine::TypeInfo& wanted) {
    Log::Error("Rules", "Rule '" + std::string(name) + "' could not be cast to target: '" + wanted.Name());
}

bool IsName(std::string_view name) {
    Log::ErrorIf("Rule", name.empty(), "Rule was invalid, rule name was null");
    return !name.empty();
}

bool IsRule(const void* rule) {
    Log::ErrorIf("Rule", !rule, "Rule instance was invalid, rule value was null");
    return rule;
}

void ThrowMissing(std::string_view name, const Engine::TypeInfo& ruleType, const std::vector<std::string>& names) {
    throw std::invalid_argument(fmt::format("{} has no rule {}", RuleUtil::GetRuleFilename(ruleType),
                                            Engine::WithClosest(name, Engine::ClosestName(name, names))));
}

std::string LocalisationKey(const Engine::TypeInfo& ruleType, std::string_view key) {
    return RuleUtil::GetRuleFilename(ruleType).append("_").append(key);
}

std::string LocalisedText(const AbstractRules& rules, const Engine::TypeInfo& ruleType, const std::string& gameText,
                          const std::string& key) {
    // A type that is not loaded is only reported; the text is still looked up.
    Log::ErrorIf("Rules", !rules.IsLoaded(ruleType),
                 "Rule '" + std::string(ruleType.ShortName()) + "' wasn't a LoadedType in WrenfoldRules");
    const GameTextLocaliser& localiser = Engine::RunState<GameTextLocaliser>();
    // Calling an empty std::function would throw, hence the check.
    return localiser.Localise ? localiser.Localise(gameText, key) : gameText;
}

DialogueModel::TextFiles::LocalisedTextModel TextsOf(const ILocaliseable& rule, const Engine::TypeInfo& ruleType) {
    std::vector<LocaliseableText> texts = rule.GetTextsForLocalising();
    // These are copies, so the longer keys do not reach the rule itself. For IGameEvent the key
    // "TickleTitle" becomes "GameEventRules_TickleTitle".
    for (LocaliseableText& text : texts) {
        text.Type = RuleUtil::GetRuleFilename(ruleType);
        text.Key = LocalisationKey(ruleType, text.Key);
    }
    return {std::string(ruleType.ShortName()), std::move(texts)};
}

}  // namespace Vantor::RuleLookup
