// The macros for items, what lies about in the world, and rooms.

#include <fmt/format.h>

#include "dialogue/macros/macro_arguments.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/services/animal_service.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using ItemPointer = std::shared_ptr<Model::GameItem>;

ItemPointer ReportUnknownItem(const Tokens& tokens) {
    ScriptError(Plain, "Unable to parse param {} to GameItem", tokens[1]);
    return nullptr;
}

/// None, and reported, where there is none.
ItemPointer NamedItemRule(const Tokens& tokens) {
    const ItemPointer rule = WrenfoldRules::Get<Model::GameItem>(Argument(tokens, 1));
    return rule ? rule : ReportUnknownItem(tokens);
}

ItemPointer HeldCopy(const ItemPointer& rule) {
    if (!rule) return nullptr;
    return WrenfoldRules::Require<Model::GameInventory>(Model::GameInventory::Player)->GetItem(rule->Name());
}

ItemPointer HeldCopyOrRule(const ItemPointer& rule) {
    const ItemPointer held = HeldCopy(rule);
    return held ? held : rule;
}

/// An item that does not play the role is reported.
template <class Role>
void UseAs(const ItemPointer& item, void (Role::*operation)(), std::string_view verb, std::string_view kind) {
    if (auto* role = dynamic_cast<Role*>(item.get())) (role->*operation)();
    else if (item) ScriptError("Macro", "Unable to {} item {} since it's not a {} gameitem", verb, item->Name(), kind);
}

std::shared_ptr<INavigation> NamedNavigation(const Tokens& tokens) {
    return WrenfoldRules::Get<INavigation>(Argument(tokens, 1));
}

}  // namespace

void GameItemMacro::Break(const Tokens& tokens) {
    ItemPointer rule = WrenfoldRules::Get<Model::GameItem>(Argument(tokens, 1));
    if (const auto named = TryGetStringFromPossibleProperty(tokens[1]); !rule && named)
        rule = WrenfoldRules::Get<Model::GameItem>(*named);
    UseAs(rule ? HeldCopyOrRule(rule) : ReportUnknownItem(tokens), &Model::IBreakableItem::Break, "break", "breakable");
}

void GameItemMacro::Equip(const Tokens& tokens) {
    UseAs(HeldCopyOrRule(NamedItemRule(tokens)), &Model::IEquippableItem::Equip, "equip", "equippable");
}

void GameItemMacro::Unequip(const Tokens& tokens) {
    UseAs(HeldCopyOrRule(NamedItemRule(tokens)), &Model::IEquippableItem::Unequip, "unequip", "equippable");
}

void GameItemMacro::ChangeClothes(const Tokens& tokens) {
    UseAs(HeldCopy(NamedItemRule(tokens)), &Model::ClothingItem::Equip, "change into", "clothing");
}

void Spawn::SpawnItem(const Tokens& tokens) {
    if (NamedItemRule(tokens)) SpawnGameItemUtility::TrySpawnItem(tokens[1], Argument(tokens, 2));
}

void Spawn::DespawnItem(const Tokens& tokens) {
    const std::string& name = Argument(tokens, 1);
    if (WrenfoldRules::Get<Model::GameItem>(name)) SpawnGameItemUtility::DespawnItemByGameItemName(name);
    else if (NamedNavigation(tokens)) SpawnGameItemUtility::DespawnItemByNavigation(name);
    else SpawnGameItemUtility::DespawnItemBySpawnablePlacementName(name);
}

void Spawn::SpawnAnimal(const Tokens&) { AnimalService::Instance()->TrySpawnAnimal(); }

void Navigation::Lock(const Tokens& tokens) {
    if (const auto navigation = NamedNavigation(tokens)) navigation->Lock();
    else ScriptError("Macro", "Unable to find navigation to lock with name {}", tokens[1]);
}

void Navigation::Unlock(const Tokens& tokens) {
    if (const auto navigation = NamedNavigation(tokens)) navigation->Unlock();
    else ScriptError("Macro", "Unable to find navigation to unlock with name {}", tokens[1]);
}

void Navigation::UnlockOnly(const Tokens& tokens) {
    const std::shared_ptr<INavigation> found = NamedNavigation(tokens);
    if (!found) throw std::invalid_argument(fmt::format("No navigation is named '{}'", tokens[1]));
    INavigation& navigation = *found;
    if (auto* room = dynamic_cast<Wrenfold::Navigation*>(&navigation)) room->UnlockOnly();
    else
        ScriptError("Navigation", "Can't run UnlockOnly on navigation of type {}",
                    Engine::Types().Of(typeid(navigation)).Name());
}

void Navigation::GoTo(const Tokens& tokens) {
    const auto room = Wrenfold::Navigation::Find(Argument(tokens, 1));
    if (!room) {
        ScriptError("Navigation", "Trying to run Goto macro with destination {}, which isn't a valid navigation name",
                    tokens[1]);
        return;
    }
    room->Unlock();
    room->ChangeToNavigation();
}

}  // namespace Tovrik::Wrenfold::Macro
