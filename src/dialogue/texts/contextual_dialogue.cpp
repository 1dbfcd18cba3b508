/*
 * Chooses a variant's key among those that are unspoken and whose conditions and evaluators hold,
 * and translates between texts, identifiers and localisation keys. GetNextUnspokenDialogue picks
 * the path by mode, and both paths filter through AvailableKeys and IsUnrestricted. They differ in
 * when the unspoken keys are refreshed and in whether the choice goes through Speak. Setup has to
 * fill the tables first.
 */
#include "dialogue/texts/contextual_dialogue.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/conditions/dialogue_conditions.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"

namespace Tovrik::Wrenfold {
namespace {

// May return `none` itself by reference, so a temporary passed for it must not be used beyond the
// calling expression.
template <class Table>
const typename Table::mapped_type& EntriesOf(const Table& table, const std::string& key,
                                             const typename Table::mapped_type& none) {
    const auto found = table.find(key);
    return found != table.end() ? found->second : none;
}

bool PassesOrIsUnknown(const Vantor::GamePropertyCondition& condition) {
    if (std::shared_ptr<Vantor::GameProperty> property;
        Vantor::GlobalProperties::TryGetGameProperty(condition.Name(), property))
        return property->Evaluate(condition);
    Vantor::Refuse("Dialogue", "Property does not exist with the name '{}'", condition.Name());
    // An unknown property counts as met, so it does not keep the variant from being chosen.
    return true;
}

}  // namespace

void ContextualDialogue::Setup(std::string name, Texts keys, Texts texts, ContextualDialogueMode mode,
                               Conditions conditions, Evaluators evaluators) {
    Name(std::move(name));
    _localisationKeys = std::move(keys);
    _text = std::move(texts);
    _mode = mode;
    _conditions = std::move(conditions);
    _evaluators = std::move(evaluators);
    // Comes last, when the name and all tables are in place.
    PreProcess();
}

void ContextualDialogue::OnInitialise() {
    VariantDialogue::OnInitialise();
    // However many keys are empty, the dialogue logs a single error.
    if (std::ranges::count(_localisationKeys, "") > 0)
        Vantor::Log::Error("Localisation key is NULL for contextual dialogue: " + Name());
}

void ContextualDialogue::OnProcess() {
    // Goes by reference, so that the stored conditions are processed and not copies.
    for (auto& [key, conditions] : _conditions)
        for (Vantor::GamePropertyCondition& condition : conditions) condition.Process();
}

std::string ContextualDialogue::GetNextUnspokenDialogue() {
    if (_mode == ContextualDialogueMode::Random || _mode == ContextualDialogueMode::InTurn)
        return GetNextRandomUnspokenDialogue();
    if (_mode == ContextualDialogueMode::RandomRepeated) return GetNextRandomDialogue();
    Vantor::Refuse("Dialogue", "Mode not implemented: {}", Engine::NameOf(_mode));
    return {};
}

// Refreshes only when no unspoken variant fits, then looks once more; if that fails too, the
// conditions are what rules the variants out. In turn, only the first candidate is kept: of a, b
// and c with b barred, the calls give a, c and then a again.
std::string ContextualDialogue::GetNextRandomUnspokenDialogue() {
    Texts candidates = AvailableKeys();
    if (candidates.empty()) {
        ForceRefreshUnspokenKeys();
        candidates = AvailableKeys();
    }
    if (candidates.empty())
        Vantor::Refuse("Dialogue", "There are no valid dialogue options that fit all conditions for {}", Name());
    else if (_mode == ContextualDialogueMode::InTurn) candidates.resize(1);
    return Speak(candidates);
}

// Refreshes before each choice and does not go through Speak, so the same key can come twice
// running.
std::string ContextualDialogue::GetNextRandomDialogue() {
    RefreshUnspokenKeys();
    const Texts candidates = AvailableKeys();
    if (candidates.empty()) Vantor::Refuse("Dialogue", "There are no available dialogues left for '{}'", Name());
    return CollectionExtension::Random(candidates);
}

// Filters a copy, leaving the unspoken keys as they are. Erasing keeps their order, which InTurn
// depends on when it takes the first.
VariantDialogue::Texts ContextualDialogue::AvailableKeys() const {
    Texts keys = UnspokenText();
    std::erase_if(keys, [&](const std::string& key) { return !IsUnrestricted(key); });
    return keys;
}

// A key without entries passes, since all_of is true for an empty list. The empty defaults live
// until the whole expression ends, which is long enough for both walks.
bool ContextualDialogue::IsUnrestricted(const std::string& key) const {
    return std::ranges::all_of(EntriesOf(_conditions, key, {}), PassesOrIsUnknown) &&
           std::ranges::all_of(EntriesOf(_evaluators, key, {}), Vantor::DialogueConditions::RunEvaluatorFunction);
}

// Indices count from 0 and identifiers from 1: with three variants, 2 gives "_3" and 3 is refused.
// "_0" therefore never names a real variant.
std::string ContextualDialogue::GetContextualdentifier(int index) const {
    if (index >= 0 && index < KeyCount()) return fmt::format("{}_{}", Name(), index + 1);
    Vantor::Refuse("Contextual", "{} is outside the bounds for the contextual {}", index, Name());
    return Name() + "_0";
}

int ContextualDialogue::IndexOfText(std::string_view text) const {
    const auto found = std::ranges::find(_text, text);
    return found != _text.end() ? static_cast<int>(found - _text.begin()) : -1;
}

// An index that was found lies within the texts, so the bounds report cannot occur here.
std::string ContextualDialogue::GetIdentifierOf(std::string_view text) const {
    const int index = IndexOfText(text);
    return index >= 0 ? GetContextualdentifier(index) : "";
}

std::string ContextualDialogue::GetLocalisationIdentifierOf(std::string_view text) const {
    const int index = IndexOfText(text);
    return index >= 0 ? GetLocalisationKeyAt(index) : "";
}

// Conditions are joined with " && ", and the evaluators follow as one bracketed part: conditions A
// and B with calls x and y give "A && B && (xy)".
std::string ContextualDialogue::GetConditionalString(const std::string& identifier) const {
    Texts parts;
    if (const auto found = _conditions.find(identifier); found != _conditions.end())
        for (const Vantor::GamePropertyCondition& condition : found->second) parts.push_back(condition.ToString());
    // Copied, because a reference to the empty default would dangle after this statement's
    // initialisation.
    if (const Texts calls = EntriesOf(_evaluators, identifier, {}); !calls.empty())
        parts.push_back(fmt::format("({})", fmt::join(calls, "")));
    const std::string text = fmt::format("{}", fmt::join(parts, " && "));
    // Refuse serves as the log here, and the text is still returned. A variant without conditions
    // logs nothing.
    if (!text.empty()) Vantor::Refuse("Dialogue", "Contextual Dialogue: {} has condition: {}", Name(), text);
    return text;
}

}  // namespace Tovrik::Wrenfold
