#pragma once

#include <string>
#include <vector>

namespace Engine {
class TypeInfo;
}

namespace DialogueModel::TextFiles {

/// A text of a rule, as it is handed to translators.
struct LocaliseableText {
    /// Of the rule.
    std::string Name, Type;
    std::string Key, Value;
    /// The longest translation that the screen can show.
    int MaxCharLength = 0;
    /// The rule's field, such as "Title".
    std::string Category;
    /// Side by side: the contexts of its variants, their texts, and the context that each repeats.
    std::vector<std::string> VariantKeys, VariantValues, VariantDuplicateOf;

    /// Its key is the rule's name and the category: "Letter03Body".
    static LocaliseableText Create(const std::string& category, const std::string& ruleName, std::string value,
                                   int maxLength, const Engine::TypeInfo* type = nullptr);
};

/// The texts of one rule.
struct LocalisedTextModel {
    std::string Filename;
    std::vector<LocaliseableText> Localisations;
};

}  // namespace DialogueModel::TextFiles

namespace Vantor {

using DialogueModel::TextFiles::LocaliseableText;

/// A rule with texts that the player reads.
class ILocaliseable {
  public:
    virtual ~ILocaliseable() = default;
    virtual std::vector<LocaliseableText> GetTextsForLocalising() const = 0;
};

}  // namespace Vantor
