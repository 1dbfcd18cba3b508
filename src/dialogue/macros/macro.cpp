#include "dialogue/macros/macro.h"

#include "dialogue/macros/macro_arguments.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using Vantor::MacroExecutor;

enum class Table { OfDialogues, OfActivities };

bool AwaitsMotion(const Tokens& tokens) {
    return SubKeyword(tokens) == "motion" && PuppetController::AreMotionsQueued();
}

bool AwaitsRoom(const Tokens&) { return Wrenfold::Navigation::IsNavigationSwitchInProgress(); }

Vantor::DialogueMacroSettings MakeTable(Table kind) {
    const bool isForDialogues = kind == Table::OfDialogues;
    Vantor::DialogueMacroSettings table;
    // The counts include the keyword.
    const auto add = [&](std::string keyword, MacroExecutor::Action action, int min, int max = -1) {
        table.AddMacroExecutor(std::make_shared<MacroExecutor>(std::move(keyword), std::move(action), min, max));
    };
    add("show", Panel::Show, 2);
    add("hide", Panel::Hide, 2, 3);
    add("toggle", Panel::Toggle, 2);
    add("fire", Event::Fire, 2);
    add("fireASAP", Event::FireASAP, 2);
    if (isForDialogues) add("log", Util::Log, 3);
    add("add", MultiPurpose::Add, 3, 4);
    if (isForDialogues) add("start", ActivityMacro::Start, 3, 4);
    add("silentAdd", MultiPurpose::SilentAdd, 3, 4);
    if (isForDialogues) table.AddMacroExecutor(DialogueSetExecutor(true));
    else add("set", MultiPurpose::Set, 3);
    const auto doNothing = [](const Tokens&) {};
    if (isForDialogues) add("ignore", doNothing, 1);
    add("remove", MultiPurpose::Remove, 2, 3);
    add("lock", Navigation::Lock, 2);
    // Somebody in the new room may have the next line.
    if (isForDialogues)
        table.AddMacroExecutor(
            std::make_shared<Vantor::WaitForExecutor>("goto", Navigation::GoTo, AwaitsRoom, 2, true));
    else add("goto", Navigation::GoTo, 2);
    add("unlock", Navigation::Unlock, 2);
    add("unlockonly", Navigation::UnlockOnly, 2);
    add("spawn", Spawn::SpawnItem, 3);
    add("SpawnAnimal", Spawn::SpawnAnimal, isForDialogues ? 1 : 2);
    add("despawn", Spawn::DespawnItem, 2);
    add("play", MultiPurpose::Play, 2, 4);
    add("fade", MultiPurpose::Fade, 3);
    add("stop", MultiPurpose::Stop, 2, 3);
    add("major", MultiPurpose::Major, 2);
    add("prompt", Event::Prompt, 2);
    add("break", GameItemMacro::Break, 2);
    add("equip", GameItemMacro::Equip, 2);
    add("unequip", GameItemMacro::Unequip, 2);
    table.AddMacroExecutor(std::make_shared<Vantor::WaitForNotificationExecutor>("queue", 3));
    add("paramDirectly", Puppet::ParamDirectly, 3);
    add("achievementUpdate", Achievement::UpdateStat, 3);
    add("achievementSet", Achievement::SetStat, 3);
    return table;
}

}  // namespace

Vantor::DialogueMacroSettings DialogueTable() { return MakeTable(Table::OfDialogues); }
Vantor::DialogueMacroSettings ActivityTable() { return MakeTable(Table::OfActivities); }

std::shared_ptr<MacroExecutor> DialogueSetExecutor(bool waits) {
    if (!waits) return std::make_shared<MacroExecutor>("set", Dialogue::Set, 4, 5);
    return std::make_shared<Vantor::WaitForExecutor>("set", Dialogue::Set, AwaitsMotion, 4, 5, true);
}

}  // namespace Tovrik::Wrenfold::Macro
