#pragma once

#include <optional>
#include <string>

#include "dialogue/settings/dialogue_macro_settings.h"

/// The one-line commands by which scripts, activities, days and the console act on the game: "add item Apple". Each is
/// given its whole line as tokens. A name that is wrong is reported and changes nothing; a token that is missing
/// throws, which its executor logs. docs/dialogue.md lists them for authors.
namespace Tovrik::Wrenfold::Macro {

using Tokens = Vantor::MacroTokens;

/// The keywords of scripts, and those of activities, days and events.
Vantor::DialogueMacroSettings DialogueTable();
Vantor::DialogueMacroSettings ActivityTable();
/// The "set" of scripts. One that waits does so for the child's motions after "set Motion".
std::shared_ptr<Vantor::MacroExecutor> DialogueSetExecutor(bool waits);

/// The value of the global property of that name, if it holds a text.
std::optional<std::string> TryGetStringFromPossibleProperty(const std::string& name);

namespace Dialogue {
/// "set Trust to 3", "set Trust += 1". Without an operator the second argument is fired as a game event.
void Set(const Tokens& tokens);
}  // namespace Dialogue

namespace MultiPurpose {
void Add(const Tokens& tokens);
void SilentAdd(const Tokens& tokens);
void Remove(const Tokens& tokens);
/// "set Trust 3"; the second also writes what is only to be read.
void Set(const Tokens& tokens);
void ForceSet(const Tokens& tokens);
void Major(const Tokens& tokens);
void Play(const Tokens& tokens);
void Stop(const Tokens& tokens);
void Fade(const Tokens& tokens);

/// Both are false for a property that does not exist, and for a value that they cannot give it.
bool ParsePropertyAdd(std::string name, const std::string& value);
bool ParsePropertySet(const std::string& name, const std::string& value, bool force);
/// Rounded to tenths.
void UpdateCleanlinessValues(float body, float face, float clothes);
}  // namespace MultiPurpose

namespace ActivityMacro {
void Start(const Tokens& tokens);
}  // namespace ActivityMacro

namespace GameItemMacro {
void Break(const Tokens& tokens);
void Equip(const Tokens& tokens);
void Unequip(const Tokens& tokens);
/// Only into what the player has.
void ChangeClothes(const Tokens& tokens);
}  // namespace GameItemMacro

namespace Spawn {
void SpawnItem(const Tokens& tokens);
void DespawnItem(const Tokens& tokens);
void SpawnAnimal(const Tokens& tokens);
}  // namespace Spawn

namespace Navigation {
void Lock(const Tokens& tokens);
void Unlock(const Tokens& tokens);
void UnlockOnly(const Tokens& tokens);
void GoTo(const Tokens& tokens);
}  // namespace Navigation

namespace Event {
void Fire(const Tokens& tokens);
void FireASAP(const Tokens& tokens);
void Prompt(const Tokens& tokens);
}  // namespace Event

namespace Panel {
/// "show Menu Pause" means the panel "Pause_Menu".
void Show(const Tokens& tokens);
void Hide(const Tokens& tokens);
void Toggle(const Tokens& tokens);
}  // namespace Panel

namespace Puppet {
void ParamDirectly(const Tokens& tokens);
}  // namespace Puppet

namespace Achievement {
void UpdateStat(const Tokens& tokens);
void SetStat(const Tokens& tokens);
}  // namespace Achievement

namespace Util {
void Log(const Tokens& tokens);
}  // namespace Util

}  // namespace Tovrik::Wrenfold::Macro
