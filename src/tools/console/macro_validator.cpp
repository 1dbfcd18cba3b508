/*
 * Splits one macro line into tokens, finds the keyword's entry in a fixed table, compares the
 * token count with the entry's range and hands the tokens to its check, whose answer is returned.
 * The keyword queries read the same table, so a new row there reaches them too. The closest-match
 * helpers word suggestions for names that were not found. Nothing is kept between calls.
 */
#include "tools/console/macro_validator.h"

#include <fmt/core.h>

#include "dialogue/settings/macro_executor.h"
#include "engine/console/fuzzy_search.h"
#include "engine/types/text.h"
#include "framework/rules/collections/rule_util.h"
#include "game/day/activities/activity.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Utils::MacroValidator {
namespace {

struct Keyword {
    std::string_view Word;
    MacroExecutorValidator Validator;
};

/// What the "set" of scripts is listed under.
constexpr std::string_view DialogueSetKeyword = "set2";

// The numbers count the keyword itself: "add" with 3 to 4 takes two or three arguments after it. A
// single number means exactly that many.
constexpr Keyword Keywords[] = {
    {"add", {MultiPurpose::Add, 3, 4}},
    {"break", {GameItemMacro::Break, 2}},
    {"despawn", {Spawn::DespawnItem, 2}},
    {"equip", {GameItemMacro::Equip, 2}},
    {"fire", {Event::Fire, 2}},
    {"fireASAP", {Event::FireASAP, 2}},
    {"goto", {Navigation::GoTo, 2}},
    {"lock", {Navigation::Lock, 2}},
    {"major", {MultiPurpose::Major, 2}},
    {"paramDirectly", {Puppet::ParamDirectly, 3}},
    {"play", {MultiPurpose::Play, 2, 3}},
    {"stop", {MultiPurpose::Stop, 2, 3}},
    {"remove", {MultiPurpose::Remove, 2, 3}},
    {"set", {MultiPurpose::Set, 3}},
    {DialogueSetKeyword, {Dialogue::Set, 4, 5}},
    {"spawn", {Spawn::SpawnItem, 2, 3}},
    {"unequip", {GameItemMacro::Unequip, 2}},
    {"unlock", {Navigation::Unlock, 2}},
    {"unlockonly", {Navigation::UnlockOnly, 2}},
    {"queue", {Other::Queue, 3}},
};

// The pointer leads into the constant table, so it stays valid; null means an unknown keyword.
const MacroExecutorValidator* FindValidator(std::string_view word) {
    for (const Keyword& keyword : Keywords)
        if (Engine::EqualsIgnoringCase(keyword.Word, word)) return &keyword.Validator;
    return nullptr;
}

}  // namespace

bool IsValidMacro(const std::string& macro, std::string& errorMessage, bool isDialogue) {
    // Blank lines leave here, before `tokens[0]` is read below.
    if (Engine::Trimmed(macro).empty()) {
        errorMessage = "Macro string was null... \"" + macro + "\"";
        return false;
    }
    Tokens tokens = Vantor::SplitMacroLine(macro);
    // Both kinds of "set" share one word but not one length: a script's takes 4 or 5 tokens, the
    // plain one exactly 3. Renaming the token picks the right row, and the check then receives the
    // renamed token as well.
    if (isDialogue && Engine::EqualsIgnoringCase(tokens[0], "set")) tokens[0] = DialogueSetKeyword;

    const MacroExecutorValidator* validator = FindValidator(tokens[0]);
    // The length is tested first, so a check can index up to its minimum count without testing
    // again. "add" with 2 tokens never reaches its check; the message then reports 2 against 3 and
    // 4.
    if (validator && validator->IsVerified(tokens)) return validator->Executor(tokens, errorMessage);
    errorMessage =
        !validator ? "Problems parsing macro \"" + macro + "\""
                   : fmt::format("Invalid macro param length in \"{}\", which has {} and expected {} ' to '{} params",
                                 macro, tokens.size(), validator->MinNumOfParams, validator->MaxNumOfParams);
    return false;
}

std::vector<std::string> GetMacroKeywords() {
    std::vector<std::string> words;
    for (const Keyword& keyword : Keywords) words.emplace_back(keyword.Word);
    return words;
}

bool IsMacroKeyword(std::string_view word) { return FindValidator(word) != nullptr; }

std::string GetClosestMatchMessage(const std::string& source, const std::vector<std::string>& options) {
    const std::string nearest = Vantor::RuleUtil::FindClosestMatch(source, options);
    const std::string fuzzy = FindClosestMatchFuzzy(source, options);
    return " - Closest match is " + nearest + (fuzzy != nearest ? " OR " + fuzzy : "");
}

std::string FindClosestMatchFuzzy(const std::string& source, const std::vector<std::string>& options) {
    // The guard keeps `front()` from being called on an empty ranking.
    return options.empty() ? source : FuzzySearch::Rank(source, options).front();
}

// Compares exactly, so unlike keywords, letter case counts here.
bool IsLabel(std::string_view name) {
    return std::ranges::any_of(WrenfoldRules::Get<Model::Activity>(),
                               [&](const auto& activity) { return std::ranges::count(activity->Labels(), name) > 0; });
}

}  // namespace Tovrik::Wrenfold::Utils::MacroValidator
