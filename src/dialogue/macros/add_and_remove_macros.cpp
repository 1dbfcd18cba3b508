// "add", "silentAdd" and "remove", whose first argument tells what kind of thing is meant.

#include <fmt/ranges.h>

#include <algorithm>
#include <array>

#include "dialogue/macros/macro_arguments.h"
#include "engine/types/number_text.h"
#include "framework/core/game.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

Engine::Ref<CharacterMoodMatrix> ChildsMoods() { return Vantor::Game::Find<Character>()->MoodMatrix(); }

/// That of the fourth token, or the player's. None, and reported, where there is none.
std::shared_ptr<Model::GameInventory> NamedInventory(const Tokens& tokens) {
    const std::string name = ArgumentOr(tokens, 3, Model::GameInventory::Player);
    auto inventory = WrenfoldRules::Get<Model::GameInventory>(name);
    if (!inventory) ScriptError("Macro", "Misspelling or non existing Inventory - {}", name);
    return inventory;
}

void AddNamedItem(const Tokens& tokens, bool addSilently) {
    const auto inventory = NamedInventory(tokens);
    if (!inventory) return;
    const std::string& name = tokens[2];
    if (const auto item = WrenfoldRules::Get<Model::GameItem>(name)) inventory->AddItem(*item, addSilently, 1);
    else
        ScriptError("Macro", "Can't add item '{}' as it doesn't exist. Closest match is '{}'", name,
                    Vantor::RuleUtil::FindClosestMatch(name, WrenfoldRules::GetKeys<Model::GameItem>()));
}

void RemoveNamedItem(const Tokens& tokens) {
    const std::string& name = Argument(tokens, 2);
    const auto inventory = NamedInventory(tokens);
    if (!inventory) return;
    if (Vantor::StringExtensions::EqualsInvariant(name, "all")) {
        if (inventory->Name() != Model::GameInventory::Player) inventory->RemoveAllItems(true);
        else ScriptError("Macro", "The PlayerInventory can not be cleared of items");
    } else if (const auto item = WrenfoldRules::Get<Model::GameItem>(name)) {
        inventory->RemoveItem(*item, false);
    } else {
        ScriptError("Macro", "Misspelling or non existing Inventory Item '{}'", name);
    }
}

void UnlockHistoricalPage(const std::string& name, bool addSilently) {
    if (const auto page = std::dynamic_pointer_cast<HistoricalBook>(WrenfoldRules::Get<PageRule>(name)))
        page->Unlock(addSilently);
    else ScriptError(Plain, "Unable to add historical book {} as the name doesn't exist", name);
}

/// A tenth at a time, each on body, face or clothes as chance has it.
void AddDirt(float amount) {
    constexpr float Step = 0.1f;
    constexpr int MostSteps = 10;
    if (amount + WrenfoldProperty::Dirtiness() >= 1) return MultiPurpose::UpdateCleanlinessValues(0, 0, 0);

    std::array values = {Vantor::GlobalProperties::Get("CleanlinessBody", 0.f),
                         Vantor::GlobalProperties::Get("CleanlinessFace", 0.f),
                         Vantor::GlobalProperties::Get("CleanlinessClothes", 0.f)};
    float left = 3 * std::clamp(amount, 0.f, 1.f);
    for (int step = 0; step < MostSteps && left > 0; ++step) {
        std::vector<float*> candidates;
        for (float& value : values)
            if (value > 0) candidates.push_back(&value);
        if (candidates.empty()) break;
        float& value = *CollectionExtension::Random(candidates);
        const float taken = std::min({Step, left, value});
        // What floats leave of a value that is used up must not draw a further step.
        value = value - taken < Step / 100 ? 0 : value - taken;
        left -= taken;
    }
    MultiPurpose::UpdateCleanlinessValues(values[0], values[1], values[2]);
}

void AddAnything(const Tokens& tokens, bool addSilently) {
    const std::string type = SubKeyword(tokens);
    const std::string& name = Argument(tokens, 2);
    if (type == "buff") return ChildsMoods()->AddTrait(name);
    if (type == "activity") return Vantor::ActivityService::Instance()->AddActivity(name);
    if (type == "dialogue") return Vantor::ActivityService::Instance()->AddDialogue(name);
    if (type == "historical") return UnlockHistoricalPage(name, addSilently);
    if (type == "item") return AddNamedItem(tokens, addSilently);
    if (type == "dirt") {
        if (const std::optional<double> amount = Engine::ParseReal(name)) AddDirt(static_cast<float>(*amount));
    } else if (!MultiPurpose::ParsePropertyAdd(tokens[1], name)) {
        ScriptError("Macro", "Misspelling or trying to add a type that is still not confgured for dialogue adding - {}",
                    tokens[1]);
    }
}

}  // namespace

void MultiPurpose::Add(const Tokens& tokens) { AddAnything(tokens, false); }
void MultiPurpose::SilentAdd(const Tokens& tokens) { AddAnything(tokens, true); }

void MultiPurpose::Remove(const Tokens& tokens) {
    const std::string type = SubKeyword(tokens);
    if (type == "buff") return ChildsMoods()->RemoveTrait(Argument(tokens, 2));
    if (type == "item") return RemoveNamedItem(tokens);
    if (type == "activity")
        return Vantor::ActivityService::Instance()->RemoveActivity(Argument(tokens, 2),
                                                                   ArgumentOr(tokens, 3, "Undefined"));
    if (type.starts_with('$')) ScriptError("Macro", "A variable cannot be removed: {}", fmt::join(tokens, " "));
    else
        ScriptError("Macro",
                    "Misspelling or trying to remove a type that is still not confgured for dialogue removing - {}",
                    tokens[1]);
}

}  // namespace Tovrik::Wrenfold::Macro
