/*
 * Rewrites text by replacing sequences of characters according to rules from a JSON table. Each
 * rule is first turned into plain pairs of sequence and replacement, which are then applied in
 * table order, so a later pair also sees what earlier ones produced. The static functions share
 * one table, while the component loads its own on its first frame. The component reads the text
 * from a part on its object and writes the result back.
 */
#include "presentation/localisation/char_replacer_hindi.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/core/scene_object.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "framework/core/refuse.h"

namespace {

// The whole string must be hexadecimal: "0915" becomes U+0915, three bytes in UTF-8, while
// "0x0915" stops at the x and is refused. Zero, surrogates and codes beyond Unicode are refused
// too, by an exception that the table's constructor turns into a report.
std::string CharacterOfCode(const std::string& hex) {
    UChar32 code = 0;
    auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), code, 16);
    if (error != std::errc() || end != hex.data() + hex.size() || code <= 0 || code > 0x10ffff || U_IS_SURROGATE(code))
        throw std::invalid_argument("\"" + hex + "\" is no code of a character");
    std::string character;
    return icu::UnicodeString(code).toUTF8String(character);
}

std::string ReorderedGlyphs(const CharacterAttributesHindi& rule) {
    constexpr std::string_view WithExtraGlyph[] = {"ndh",   "ravo",   "ravi",   "rathi", "shki",  "kriy",
                                                   "dhrii", "sthree", "skriya", "nkriy", "ktrii", "thvahi"};
    const std::string glyph = CharacterOfCode(rule.CharacterHexValue2), name = CharacterOfCode(rule.CharName);
    // This one code goes behind the glyph, where the others go in front. The comparison is by
    // text, so "006b" would not match.
    if (rule.CharName == "006B") return glyph + name;
    // CharRetain is inserted as it stands, but CharRetain2 is a code. It is decoded only for this
    // label and the listed ones, so other rules may leave it empty.
    if (rule.Character == "iksii") return name + glyph + rule.CharRetain + CharacterOfCode(rule.CharRetain2);
    if (std::ranges::count(WithExtraGlyph, rule.Character))
        return name + glyph + CharacterOfCode(rule.CharRetain2) + rule.CharRetain;
    return name + glyph + rule.CharRetain;
}

// The first case that fits wins: a direct code comes before the flags, and Append before the other
// three. CharName is plain text with Append, AppendBefore or no flag, but the code of a character
// with AppendFirst and AppendStart.
std::string ReplacementOf(const CharacterAttributesHindi& rule) {
    if (!rule.CharacterHexValue.empty()) return CharacterOfCode(rule.CharacterHexValue);
    if (rule.Append) return rule.CharName + CharacterOfCode(rule.CharacterHexValue2);
    if (rule.AppendBefore) return CharacterOfCode(rule.CharacterHexValue2) + rule.CharName;
    if (rule.AppendFirst) return ReorderedGlyphs(rule);
    if (rule.AppendStart)
        return CharacterOfCode(rule.CharName) + rule.CharRetain + CharacterOfCode(rule.CharacterHexValue2);
    return rule.CharName;
}

// A missing resource gives no rules and no log entry here, while JSON that cannot be read is
// logged.
std::vector<CharacterAttributesHindi> ReadHindiTable(std::string_view resourcePath) {
    std::vector<CharacterAttributesHindi> rules;
    if (auto asset = Engine::LoadResource<Engine::TextAsset>(resourcePath)) {
        try {
            Engine::FromJson(Engine::JsonDocument(asset->Text, std::string(resourcePath)), rules);
        } catch (const Engine::JsonError& fault) {
            Vantor::Log::Error("Localisation", fault.what());
        }
    }
    return rules;
}

struct SharedHindiTable {
    HindiReplacements Replacements{StaticCharReplacerHindi::FontFile};
};

}  // namespace

HindiReplacements::HindiReplacements(std::string_view resourcePath) {
    for (const CharacterAttributesHindi& rule : ReadHindiTable(resourcePath)) {
        try {
            // Built before a pair is stored, so a bad code leaves out the whole rule but not those
            // after it.
            const std::string replacement = ReplacementOf(rule);
            // An empty sequence would be found at every position and keep Apply from ever ending.
            for (const std::string& sequence : rule.CharacterCombinations)
                if (!sequence.empty()) _replacements.emplace_back(sequence, replacement);
            // Thrown after the loop, so the rule is reported but its other sequences stay in use.
            if (std::ranges::count(rule.CharacterCombinations, "")) throw std::invalid_argument("a sequence is empty");
        } catch (const std::invalid_argument& fault) {
            Vantor::Refuse("Localisation", "{}: in the rule '{}', {}", resourcePath, rule.Character, fault.what());
        }
    }
}

// The search goes on behind each replacement, so one that contains its own sequence is not
// replaced again: "a" to "ab" turns "aa" into "abab". Since pairs run in order, a long sequence
// has to stand in the table before a shorter one that it contains.
std::string HindiReplacements::Apply(std::string text) const {
    for (const auto& [sequence, replacement] : _replacements)
        for (std::size_t at = 0; (at = text.find(sequence, at)) != std::string::npos; at += replacement.size())
            text.replace(at, sequence.size(), replacement);
    return text;
}

const HindiReplacements& StaticCharReplacerHindi::LoadAttributesIfNecessary() {
    return Engine::RunState<SharedHindiTable>().Replacements;
}

std::string StaticCharReplacerHindi::GetCorrectHindiText(std::string inputText) {
    return LoadAttributesIfNecessary().Apply(std::move(inputText));
}

// Looks up only what is not yet set, so it can run again at no harm; a part that the object lacks
// stays empty.
void CharReplacerHindi::EngineEnabled() {
    if (!_text) _text = GameObject()->GetComponent<Engine::Label>();
    if (!_inputField) _inputField = GameObject()->GetComponent<Engine::TextInput>();
    if (!_dropDown) _dropDown = GameObject()->GetComponent<Engine::Dropdown>();
}

void CharReplacerHindi::EngineFirstFrame() {
    // Until the table is loaded here the replacements are empty, and UpdateMe would leave the text
    // as it is.
    _replacements = HindiReplacements(FontFile);
    EngineEnabled();
    UpdateMe();
}

Engine::Ref<Engine::Label> CharReplacerHindi::Caption() const { return _dropDown ? _dropDown->Caption() : nullptr; }

// The label is the first choice as source, then the input field, then the caption, but the result
// goes to all that exist. The source is the text now shown, so a second call starts from the
// converted text. OriginalText is set only from a label.
void CharReplacerHindi::UpdateMe() {
    std::string source;
    if (_text) source = OriginalText = _text->Text();
    else if (_inputField) source = _inputField->Text();
    else if (Caption()) source = Caption()->Text();

    // Without any source the converted value becomes empty.
    Convertedvalue = _replacements.Apply(std::move(source));
    if (_text) _text->Text(Convertedvalue);
    // The field's own event may be wired to this.
    if (_inputField && _inputField->Text() != Convertedvalue) _inputField->Text(Convertedvalue);
    if (Caption()) Caption()->Text(Convertedvalue);
}

// Puts the new text into the part that UpdateMe reads first, so both must keep the same order of
// choice.
void CharReplacerHindi::UpdateTextRuntime(std::string text) {
    if (_text) _text->Text(std::move(text));
    else if (_inputField) _inputField->Text(std::move(text));
    else if (Caption()) Caption()->Text(std::move(text));
    UpdateMe();
}
