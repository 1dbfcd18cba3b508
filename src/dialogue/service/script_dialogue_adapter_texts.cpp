// How the adapter makes of a raw text what the player reads.

#include <fmt/ranges.h>

#include "dialogue/script/script_errors.h"
#include "dialogue/service/dialogue_service.h"
#include "dialogue/service/script_dialogue_adapter.h"
#include "engine/types/text.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "presentation/localisation/localisation_service.h"

namespace Vantor {
namespace {

using Texts = ScriptDialogueAdapter::Texts;

constexpr char ContextualPrefix = '%';

const DialogueGameDataSettings& Replacers() { return DialogueService::Instance()->Settings().GameDataSettings; }

std::string ReplacedEverywhere(std::string text, std::string_view mark, std::string_view by) {
    for (std::size_t at = 0; (at = text.find(mark, at)) != text.npos; at += by.size())
        text.replace(at, mark.size(), by);
    return text;
}

/// What the variants of a translation call the text that was chosen for a key.
std::string VariantName(const std::string& key, const std::string& chosen) {
    const std::string name = Replacers().GetDataReplacerT2(ContextualPrefix)(key, chosen);
    if (name.empty()) return "Error";
    const std::string context = Replacers().GetDataReplacerObject(ContextualPrefix)->GetParameter(key, "LocContext");
    if (!StringExtensions::EqualsAnyInvariant(context, {"Orvel", "Sanvi"})) return name;
    return GlobalProperties::Get<std::string>("ChosenCharacter");
}

/// "Greeting=Greeting_2|ChildsName=Sanvi": picks the variant of a translation.
std::string RuntimeArgument(const Texts& keys, const Texts& values) {
    Texts entries;
    for (std::size_t i = 0; i < keys.size(); ++i)
        if (!ScriptDialogueAdapter::IsPunctuation(keys[i]))
            entries.push_back(keys[i] + "=" + VariantName(keys[i], values[i]));
    return fmt::format("{}", fmt::join(entries, "|"));
}

/// "~" is the language's full stop, "§" a percent sign.
std::string WithPunctuation(std::string text) {
    if (text.find('~') != text.npos) {
        Texts keys, values;
        text = ScriptDialogueAdapter::getGameData(ReplacedEverywhere(std::move(text), "~", "%End"), keys, values);
    }
    return ReplacedEverywhere(std::move(text), "§", "%");
}

}  // namespace

std::string ScriptDialogueAdapter::GetGameData(const std::string& rawText, const std::string& key, Texts& chosen) {
    if (rawText.empty()) return {};
    std::string text = rawText;
    Texts keys;
    if (text.find(ContextualPrefix) != text.npos) {
        if (Replacers().Keys().empty()) Log::Error("Settings are not initialised yet cannot replace contextual text");
        text = getGameData(std::move(text), keys, chosen);
    }
    if (key.empty()) {
        Log::Error("Localisation", "TODO: No Localised key passed for: " + rawText);
        return WithPunctuation(std::move(text));
    }
    // Labels order and shape right-to-left text by themselves.
    if (!LocalisationService::HasKey(key, false)) return text;
    return WithPunctuation(LocalisationService::GetText(key, RuntimeArgument(keys, chosen)));
}

std::string ScriptDialogueAdapter::getGameData(std::string rawText, Texts& keysRemoved, Texts& valuesChosen) {
    const std::string prefixes = Replacers().Keys();
    for (std::size_t count = 0; count < MostReplacements; ++count) {
        const auto prefix = std::ranges::find_first_of(prefixes, rawText);
        if (prefix == prefixes.end()) return rawText;
        rawText = ResolveNextExternalText(std::move(rawText), *prefix, keysRemoved, valuesChosen);
    }
    if (rawText.find_first_of(prefixes) != rawText.npos)
        ScriptError("Dialogue", "Gave up after {} replacements. Does a text hold its own key? It came to: {}",
                    MostReplacements, rawText);
    return rawText;
}

std::string ScriptDialogueAdapter::ResolveNextExternalText(std::string text, char specialCharacter, Texts& keys,
                                                           Texts& valuesChosen) {
    const std::size_t start = text.find(specialCharacter);
    if (start == text.npos) return text;
    const std::size_t end = std::min(text.find_first_of(GetEndOfKeywordChars(false), start + 1), text.size());
    const std::size_t length = end - start;
    if (length <= 2)
        ScriptError("Dialogue",
                    "Found invalid text sequence for special char '{}'. Valid end of key sequence chars are: {}\n\n"
                    "Text was: {}. End index was: {}. Next was: {}. Length of whole segment was: {}",
                    specialCharacter, fmt::join(EndOfKeywordChars, "\n"), text, end, start, length);

    const std::string key = GetKeyName(text.substr(start, length));
    const auto& valueOf = Replacers().GetDataReplacer(specialCharacter);
    if (specialCharacter != ContextualPrefix) return text.replace(start, length, valueOf(key));
    if (valuesChosen.size() == keys.size()) valuesChosen.push_back(valueOf(key));
    text.replace(start, length, valuesChosen.at(keys.size()));
    keys.push_back(key);
    return text;
}

std::string ScriptDialogueAdapter::GetKeyName(const std::string& key) {
    if (key.size() > 2) return key.substr(1);
    if (key.empty()) ScriptError("Dialogue", "Key name was null");
    else ScriptError("Dialogue", "Key was invalid too small ('{}' chars): '{}'", key.size(), key);
    return key;
}

std::string ScriptDialogueAdapter::GetEndOfKeywordChars(bool excludeExternalDataCharacters) {
    return std::string(EndOfKeywordChars).append(excludeExternalDataCharacters ? "" : Replacers().Keys());
}

bool ScriptDialogueAdapter::IsPunctuation(std::string_view text) { return Engine::EqualsIgnoringCase(text, "End"); }

}  // namespace Vantor
