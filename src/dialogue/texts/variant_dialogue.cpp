#include "dialogue/texts/variant_dialogue.h"

#include <algorithm>

#include "dialogue/script/script_errors.h"
#include "framework/core/refuse.h"
#include "framework/util/collections/collection_random.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

std::string VariantDialogue::GetDialogue() {
    const std::string key = GetNextUnspokenDialogue();
    const auto found = std::ranges::find(_localisationKeys, key);
    if (found == _localisationKeys.end()) {
        Vantor::ScriptError("GAME", "Could not find index of localisation key: {}", key);
        return "Error";
    }
    const std::string text = GetTextAt(static_cast<int>(found - _localisationKeys.begin()));
    return Name() == "End" && text == "." && Vantor::LocalisationService::IsLanguage("Chinese") ? "。" : text;
}

std::string VariantDialogue::GetNextRandomUnspokenDialogue() {
    RefreshUnspokenKeys();
    return Speak(_unspokenText);
}

std::string VariantDialogue::Speak(const Texts& candidates) {
    std::string key = CollectionExtension::Random(candidates);
    std::erase(_unspokenText, key);
    return key;
}

bool VariantDialogue::IsUnspoken(std::string_view key) const { return std::ranges::count(_unspokenText, key) > 0; }

void VariantDialogue::RefreshUnspokenKeys() {
    if (_unspokenText.empty()) ForceRefreshUnspokenKeys();
}

void VariantDialogue::ForceRefreshUnspokenKeys() {
    _unspokenText = _localisationKeys;
    if (_unspokenText.empty())
        Vantor::Refuse("Dialogue", "There are is dialogue for '{0}' for the dialogue {0}", Name());
}

void VariantDialogue::AddLocalisations(bool isLocalised, Texts contexts) {
    _isLocalised = isLocalised;
    _locContexts = std::move(contexts);
}

std::string VariantDialogue::At(const Texts& list, int index, std::string_view what) const {
    if (index >= 0 && index < std::ssize(list)) return list[index];
    Vantor::Refuse("GAME", "No {} at index {} for rule: {}", what, index, Name());
    return {};
}

}  // namespace Tovrik::Wrenfold
