#include "game/child/puppet/outfitter.h"

#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_character.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/rules/hair_style_item.h"

namespace Tovrik::Wrenfold {
namespace {

std::shared_ptr<Model::GameItem> HeldItem(const std::string& name) {
    const auto inventory = Model::GameInventory::OfPlayer();
    return inventory ? inventory->GetItem(name) : nullptr;
}

/// The rule that a global property names, if it is a T.
template <class T>
std::shared_ptr<T> ItemNamedBy(std::string_view property) {
    const std::string name = Vantor::GlobalProperties::Get(property, std::string());
    return name.empty() ? nullptr : std::dynamic_pointer_cast<T>(WrenfoldRules::Get<Model::GameItem>(name));
}

std::string FirstOutfitOf(CharacterClothing type) {
    const auto rules = WrenfoldRules::GetAs<Model::GameItem, Model::ClothingItem>(true);
    const auto rule = std::ranges::find(rules, type, [](const auto& item) { return item->ClothingType; });
    if (rule != rules.end()) return (*rule)->Name();
    Vantor::Refuse("Live2D",
                   "Unable to equip clothing item of type {} when starting up, can't find any with corresponding type",
                   Engine::NameOf(type));
    return {};
}

void MarkAsWorn(const std::string& name) {
    const auto held = HeldItem(name);
    if (const auto clothing = std::dynamic_pointer_cast<Model::ClothingItem>(held)) return clothing->MarkAsEquipped();
    if (held) Vantor::Refuse("GameItem", "Unable to convert item {} to ClothingItem", name);
    else Vantor::Refuse("Inventory", "Unable to equip clothing item {} since it's not in player's inventory", name);
}

void WearItems(const PuppetCharacter& character, const std::string& outfitName, Season season, bool isWorn) {
    const auto outfit = character.OutfitSettings.find(outfitName);
    if (outfit == character.OutfitSettings.end() || !outfit->second.SeasonalClothing.contains(season)) return;
    for (const std::string& name : outfit->second.SeasonalClothing.at(season)) {
        const auto item = std::dynamic_pointer_cast<Model::IEquippableItem>(HeldItem(name));
        if (!item || item->IsEquipped() == isWorn) continue;
        if (isWorn) item->Equip();
        else item->Unequip();
    }
}

}  // namespace

CharacterClothing Outfitter::ResumeClothing() {
    const auto last = ItemNamedBy<Model::ClothingItem>("LastClothingEquipped");
    // Several outfits may share a type.
    const std::string name = last ? last->Name() : FirstOutfitOf(CharacterClothing::Standard);
    if (!name.empty()) MarkAsWorn(name);
    return last ? last->ClothingType : CharacterClothing::Standard;
}

void Outfitter::ResumeHairstyle() {
    if (const auto last = ItemNamedBy<Model::HairStyleItem>("LastHairStyleEquipped")) last->Equip();
}

void Outfitter::Check(const PuppetCharacter& character) {
    Engine::OrderedMap<std::string, bool> asked;
    const auto passes = [&](const std::string& restriction) {
        if (!asked.contains(restriction))
            asked[restriction] = Vantor::ActivityService::Instance()->DoesRestrictionPass(restriction);
        return asked.at(restriction);
    };
    for (const auto& [name, outfit] : character.OutfitSettings) {
        const bool fits = std::ranges::all_of(outfit.Conditions, passes);
        if (fits || name == _currentOutfitName) Apply(character, name, fits);
    }
}

void Outfitter::Apply(const PuppetCharacter& character, const std::string& outfit, bool equips) {
    const Season season = Vantor::GlobalProperties::Get("Season", Season::Summer);
    const Season lastSeason = std::exchange(_currentSeasonOutfit, season);
    if (season != lastSeason) WearItems(character, outfit, lastSeason, false);
    if (outfit != _currentOutfitName) WearItems(character, _currentOutfitName, lastSeason, false);
    WearItems(character, outfit, season, equips);
    _currentOutfitName = equips ? outfit : "";
}

}  // namespace Tovrik::Wrenfold
