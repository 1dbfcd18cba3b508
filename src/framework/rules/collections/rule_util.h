#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/types/text.h"
#include "framework/rules/records/data_store.h"

namespace Engine {
class TypeInfo;
}

namespace Vantor::RuleUtil {

/// Begins the name of a record that only stands in for a rule.
inline constexpr std::string_view DummyPrefix = "Dummy";

/// "GameEventRules" for `IGameEvent`, "PageRules" for `PageRule`: where the rules of a type lie.
std::string GetRuleFilename(const Engine::TypeInfo& ruleType);
/// ".json" and so on.
std::string_view GetStorageFormatExtension(Storage::StorageFormat format);

using Engine::LevenshteinDistance;

/// The first of the texts that are nearest to `source`; empty without texts.
template <class TTexts = std::vector<std::string>>
std::string FindClosestMatch(std::string_view source, const TTexts& texts) {
    return std::string(Engine::ClosestName(source, texts));
}

/// A hook that this build leaves empty; `AbstractRules::LogMissingRuleError` is what reports.
template <class TRuleContainer, class TRule>
void LogMissingRule(std::string_view /*name*/) {}

/// What a record says itself, or what its template says where it holds zero.
template <class T>
T GetOverridenTemplateParameter(const T& templateParam, const T& param) {
    return param == T{} ? templateParam : param;
}

}  // namespace Vantor::RuleUtil
