// What "%Key" and "&Property" stand for in this game's texts.

#include <fmt/ranges.h>

#include "dialogue/script/script_errors.h"
#include "dialogue/service/dialogue_service.h"
#include "dialogue/texts/contextual_dialogue.h"
#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {
namespace {

/// None, and reported after the closest name, where there is none.
std::shared_ptr<ContextualDialogue> FindContextual(const std::string& key, std::string_view problem) {
    if (auto rule = WrenfoldRules::Get<ContextualDialogue>(key)) return rule;
    WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<ContextualDialogue>(), key, false);
    Vantor::ScriptError("GAME", "{}, skipping word: '{}'. Closest match logged above", problem, key);
    return nullptr;
}

/// Of several keys that run into each other, the first counts.
std::shared_ptr<ContextualDialogue> FindFirstContextual(const std::string& key) {
    const std::size_t next = key.find_first_of(Vantor::DialogueService::Instance()->Settings().GameDataSettings.Keys());
    if (next != key.npos) Vantor::ScriptError("GAME", "Request for contextual sent a block: {}", key);
    return FindContextual(key.substr(0, next), "Could not find contextual rule");
}

std::string IdentifyText(const std::string& key, const std::string& text,
                         std::string (ContextualDialogue::*identify)(std::string_view) const) {
    const auto rule = FindContextual(key, "Could reversal contextual replacement");
    if (!rule) return {};
    const std::string identifier = (*rule.*identify)(text);
    if (identifier.empty())
        Vantor::ScriptError(
            "GAME", "Could not find identifier of contextual text '{}' in contextual dialogue: {}'. Texts were:\n{}",
            text, key, fmt::join(rule->Text(), "\n"));
    return identifier;
}

bool ReportUnlocalised(std::string_view what, const std::string& key) {
    return Vantor::ScriptError(
        "Dialogue", "{}Referenced {}'{}' is using an unlocalised readable string. Expected a decimal or integer value",
        Vantor::DialogueService::Instance()->GetDebugPosition(), what, key);
}

}  // namespace

std::string GameDialogueSettings::DialogueGetsContextualText(const std::string& key) {
    const auto rule = FindFirstContextual(key);
    return rule ? rule->GetDialogue() : " ";
}

std::string GameDialogueSettings::DialogueGetsPropertyValue(const std::string& key) {
    std::shared_ptr<Vantor::GameProperty> property;
    if (!Vantor::GlobalProperties::TryGetGameProperty(key, property)) {
        Vantor::ScriptError("Dialogue", "No game property exists with the name '{}'", key);
        return "...";
    }
    const Vantor::PropertyValue& value = property->Value();
    if (!value.Is(Vantor::PropertyType::Text) && !value.Is(Vantor::PropertyType::Enum)) return value.ToString();
    ReportUnlocalised("game property in ", key);
    return "UNLOCALISED_STRING";
}

std::string GameDialogueSettings::GetContextualLocalisationKey(const std::string& unprefixedContextualKey,
                                                               const std::string& contextualText) {
    return IdentifyText(unprefixedContextualKey, contextualText, &ContextualDialogue::GetLocalisationIdentifierOf);
}

std::string GameDialogueSettings::GetContextualTextID(const std::string& unprefixedContextualKey,
                                                      const std::string& contextualText) {
    return IdentifyText(unprefixedContextualKey, contextualText, &ContextualDialogue::GetIdentifierOf);
}

std::string GameDialogueSettings::GetContextualParameterReplacer(const std::string& key, const std::string& paramName) {
    if (paramName == "LocContext") return GetContextualTextsLocalisationContext(key);
    Vantor::ScriptError("GAME", "No parameter for: {}", paramName);
    return {};
}

std::string GameDialogueSettings::GetContextualTextsLocalisationContext(const std::string& key) {
    const auto rule = FindFirstContextual(key);
    if (!rule) return " ";
    return rule->LocContexts().empty() ? "" : rule->LocContexts().front();
}

bool GameDialogueSettings::DialogueGetsAllContextualText(char charPrefix, const std::string& key,
                                                         TextTable& exclusiveTexts, TextTable& relatedTexts) {
    const auto rule = WrenfoldRules::Get<ContextualDialogue>(key);
    if (!rule) return ReportUnlocalised("contextual dialogue", key);
    if (!rule->IsLocalised()) {
        relatedTexts[key] = charPrefix + key;
    } else if (rule->LocContexts().empty()) {
        for (const std::string& text : rule->Text()) exclusiveTexts[key + "=" + text] = text;
    } else {
        for (int i = 0; i < std::ssize(rule->LocContexts()); ++i)
            relatedTexts[key + "=" + rule->LocContexts()[i]] = rule->GetTextAt(i);
    }
    return true;
}

}  // namespace Tovrik::Wrenfold
