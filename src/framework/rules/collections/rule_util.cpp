/*
 * Turns a rule type into the file name its records are stored under, and a storage format into a
 * file extension.
 */
#include "framework/rules/collections/rule_util.h"

#include "engine/types/type_info.h"
#include "framework/core/log.h"

namespace Vantor::RuleUtil {

std::string GetRuleFilename(const Engine::TypeInfo& ruleType) {
    std::string_view name = ruleType.ShortName();
    if (name.starts_with('I')) name.remove_prefix(1);
    else if (name.ends_with("Base")) name.remove_suffix(4);

    constexpr std::string_view Rule = "Rule";
    if (!name.ends_with(Rule)) return std::string(name) + "Rules";
    std::string filename(name);
    // Every "Rule" gets an "s", not just the last: "RuleSetRule" becomes "RulesSetRules". The step
    // of five passes the word and its new "s", so the same match is not found again.
    for (std::size_t at = 0; (at = filename.find(Rule, at)) != std::string::npos; at += Rule.size() + 1)
        filename.insert(at + Rule.size(), 1, 's');
    return filename;
}

std::string_view GetStorageFormatExtension(Storage::StorageFormat format) {
    switch (format) {
        case Storage::StorageFormat::Json:
            return ".json";
        case Storage::StorageFormat::Bson:
            return ".bson";
        case Storage::StorageFormat::Xml:
            return ".xml";
        case Storage::StorageFormat::Binary:
            return ".bytes";
    }
    // Reached only by a number outside the four formats above, such as one cast from an integer.
    Log::Error("Rule", "Unrecognised storage format: " + std::to_string(static_cast<int>(format)));
    return ".txt";
}

}  // namespace Vantor::RuleUtil
