/*
 * Builds the translation entry for one text of a rule. Without a type the entry's Type is empty,
 * and the three variant lists, which are not set here, start empty.
 */
#include "framework/rules/records/localiseable_text.h"

#include "engine/types/type_info.h"

namespace DialogueModel::TextFiles {

LocaliseableText LocaliseableText::Create(const std::string& category, const std::string& ruleName, std::string value,
                                          int maxLength, const Engine::TypeInfo* type) {
    return {.Name = ruleName,
            .Type = type ? std::string(type->ShortName()) : std::string(),
            .Key = ruleName + category,
            .Value = std::move(value),
            .MaxCharLength = maxLength,
            .Category = category};
}

}  // namespace DialogueModel::TextFiles
