#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/label.h"

// For a Hindi font that cannot shape: sequences of characters are replaced by the codes of its ready-made glyphs. With
// a font that can, the table is empty.

/// A rule of the table. "Hex" members hold the code of one character: "0915".
struct CharacterAttributesHindi {
    /// The rule's label; some ask for an order of their own.
    std::string Character;
    bool Append = false, AppendBefore = false, AppendFirst = false, AppendStart = false;
    /// What is replaced, in this order.
    std::vector<std::string> CharacterCombinations;
    /// Empty when the replacement is put together of the members below.
    std::string CharacterHexValue;
    std::string CharacterHexValue2, CharRetain, CharRetain2, CharName;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Character", &CharacterAttributesHindi::Character)
            .Field("Append", &CharacterAttributesHindi::Append)
            .Field("AppendBefore", &CharacterAttributesHindi::AppendBefore)
            .Field("AppendFirst", &CharacterAttributesHindi::AppendFirst)
            .Field("AppendStart", &CharacterAttributesHindi::AppendStart)
            .Field("CharacterCombinations", &CharacterAttributesHindi::CharacterCombinations)
            .Field("CharacterHexValue", &CharacterAttributesHindi::CharacterHexValue)
            .Field("CharacterHexValue2", &CharacterAttributesHindi::CharacterHexValue2)
            .Field("CharRetain", &CharacterAttributesHindi::CharRetain)
            .Field("CharRetain2", &CharacterAttributesHindi::CharRetain2)
            .Field("CharName", &CharacterAttributesHindi::CharName);
    }
};

/// The rules of a table as plain replacements.
class HindiReplacements {
  public:
    HindiReplacements() = default;
    /// A table that is missing or damaged replaces nothing; a bad rule is reported and left out.
    explicit HindiReplacements(std::string_view resourcePath);
    std::string Apply(std::string text) const;

  private:
    std::vector<std::pair<std::string, std::string>> _replacements;
};

namespace StaticCharReplacerHindi {

inline constexpr std::string_view FontFile = "HindiReplacement";
const HindiReplacements& LoadAttributesIfNecessary();
std::string GetCorrectHindiText(std::string inputText);

}  // namespace StaticCharReplacerHindi

/// Rewrites what the label, the input field or the drop-down on its object shows.
class CharReplacerHindi : public Engine::Component {
  public:
    std::string FontFile{StaticCharReplacerHindi::FontFile};
    std::string Value;
    /// After and before the last rewrite.
    std::string Convertedvalue, OriginalText;

    void UpdateMe();
    void UpdateTextRuntime(std::string text);

    void EngineEnabled() override;
    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("FontFile", &CharReplacerHindi::FontFile)
            .Field("Value", &CharReplacerHindi::Value)
            .Operation("UpdateMe", &CharReplacerHindi::UpdateMe)
            .Operation("UpdateTextRuntime", &CharReplacerHindi::UpdateTextRuntime);
    }

  private:
    Engine::Ref<Engine::Label> Caption() const;

    HindiReplacements _replacements;
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::TextInput> _inputField;
    Engine::Ref<Engine::Dropdown> _dropDown;
};

/// Shows the rewritten caption of a drop-down in a label.
class DropDownHindi : public Engine::Component {
  public:
    void GetHindiText() { _hindiText->Text(_hindiDropdown->Convertedvalue); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Hinditext", &DropDownHindi::_hindiText)
            .Field("_HindiDropdown", &DropDownHindi::_hindiDropdown)
            .Operation("GetHindiText", &DropDownHindi::GetHindiText);
    }

  private:
    Engine::Ref<Engine::Label> _hindiText;
    Engine::Ref<CharReplacerHindi> _hindiDropdown;
};
