#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Checks a macro's line against the loaded rules without running it:
///
///     if (std::string error; !MacroValidator::IsValidMacro("add item Aple", error, false)) Report(error);
///
/// It knows fewer keywords and forms than the game runs; `MacroProof` knows them all.
namespace Tovrik::Wrenfold::Utils::MacroValidator {

using Tokens = std::vector<std::string>;
/// Is given the whole line. `errorMessage` is written only when it fails.
using MacroValid = bool(const Tokens& tokens, std::string& errorMessage);

/// A check, and how many tokens its macro takes, the keyword among them.
struct MacroExecutorValidator {
    constexpr MacroExecutorValidator(MacroValid* executor, int count)
        : MacroExecutorValidator(executor, count, count) {}
    constexpr MacroExecutorValidator(MacroValid* executor, int min, int max)
        : Executor(executor), MinNumOfParams(min), MaxNumOfParams(max) {}

    bool IsVerified(const Tokens& tokens) const {
        return MinNumOfParams <= std::ssize(tokens) && std::ssize(tokens) <= MaxNumOfParams;
    }

    MacroValid* Executor;
    int MinNumOfParams, MaxNumOfParams;
};

/// `isDialogue` for the command of a script, whose "set" has an operator.
bool IsValidMacro(const std::string& macro, std::string& errorMessage, bool isDialogue);
std::vector<std::string> GetMacroKeywords();
/// Letter case does not count.
bool IsMacroKeyword(std::string_view word);

/// " - Closest match is Apple", or " - Closest match is Apple OR AppleCake" where the two searches differ.
std::string GetClosestMatchMessage(const std::string& source, const std::vector<std::string>& options);
/// `source` itself without options.
std::string FindClosestMatchFuzzy(const std::string& source, const std::vector<std::string>& options);
/// Whether an activity carries that label.
bool IsLabel(std::string_view name);

// The checks, named like the macros.
namespace Dialogue {
MacroValid Set;
}
namespace MultiPurpose {
MacroValid Add, Remove, Set, Major, Play, Stop;
bool ParsePropertyAdd(std::string name, const std::string& value, std::string& errorMessage);
bool ParsePropertySet(const std::string& name, const std::string& value, std::string& errorMessage);
}  // namespace MultiPurpose
namespace GameItemMacro {
MacroValid Break, Equip, Unequip, ChangeClothes;
}
namespace Spawn {
MacroValid SpawnItem, DespawnItem;
/// Without a keyword: an item of a kind that can lie in a room, and perhaps a target.
bool Validate_SpawnItem(const Tokens& arguments, std::string& errorMessage);
}  // namespace Spawn
namespace Event {
MacroValid Fire, FireASAP;
}
namespace Navigation {
MacroValid Lock, Unlock, UnlockOnly, GoTo;
}
/// Panels are known only once their scenes are loaded: every line passes.
namespace Panel {
MacroValid Show, Hide, Toggle;
}
namespace Puppet {
MacroValid ParamDirectly;
}
namespace Other {
MacroValid Queue;
}

}  // namespace Tovrik::Wrenfold::Utils::MacroValidator
