/*
 * Moves the manager's part of a save between the running game and a GameState. Save writes one
 * layout, while Load picks a loader by version number. The loaders build on each other: version 0
 * restores crafting and sortable items, version 2 adds the inventory and the unlocked pages, and
 * version 1 loads like version 2 and then fills in properties that its saves lack.
 */
#include <fmt/format.h>

#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/game_state.h"

namespace Tovrik::Wrenfold {

using Model::GameState;
using Vantor::Log;

// Whatever is added here needs a matching step in LoadV2, which reads back these same four parts.
bool GameManager::Save(GameState& obj) const {
    obj.SaveInventoryItems();
    obj.SaveCraftingProgress();
    obj.SaveSortableItems();
    SaveUnlockedHistoricalPages(obj);
    return true;
}

bool GameManager::Load(const GameState& obj, int savefileDataModelVersion) {
    // A throw from any loader ends here as a reported false, so callers have one kind of failure
    // to handle.
    try {
        switch (savefileDataModelVersion) {
            case 0:
                LoadV0(obj);
                return true;
            case 1:
                LoadV1(obj);
                return true;
            case 2:
                LoadV2(obj);
                return true;
            default:
                // An unknown version, such as 3, is refused before anything has been loaded.
                return Vantor::Refuse("Save", "Save version not supported: {}", savefileDataModelVersion);
        }
    } catch (const std::exception& error) {
        return Vantor::Refuse("Load", "Failed to load GameManager GameState: {0}\n{0}", error.what());
    }
}

// Also the first part of the later versions, by way of LoadV2, so a step added here runs for all
// three.
void GameManager::LoadV0(const GameState& state) {
    state.LoadCraftingProgress();
    state.LoadSortableItems();
}

void GameManager::LoadV1(const GameState& state) {
    LoadV2(state);
    PatchV1ToV2();
}

void GameManager::LoadV2(const GameState& state) {
    state.LoadInventoryItems();
    LoadV0(state);
    LoadUnlockedHistoricalPages(state);
}

void GameManager::PatchV1ToV2() {
    // The names are matched exactly, and each value also fixes the type that the property is set
    // with: number, text or flag.
    const std::pair<std::string, Vantor::PropertyValue> properties[] = {
        {"SnowmanDayPlaced", 0},
        {"DaySpawnedSquirrel", 0},
        {"DaySpawnedDeer", 0},
        {"DaySpawnedHeron", 0},
        {"DaySpawnedDucks", 0},
        {"DaySpawnedFox", 0},
        {"LastPineconeCollectedSeason", ""},
        {"CanPickupSwingCraftingItem", false},
        {"NewspaperCraftingPieces", 0},
        {"IsBoatInForest", false},
        {"HasTutorialRemasterSkippingStonesRan", false},
        {"HasTutorialRemasterFishingRan", false},
        {"HasTutorialRemasterInTheForestRan", false},
        {"HasTutorialRemasterSwingRan", false},
        {"HasTutorialRemasterWastePaperBasketRan", false},
        {"HasTutorialRemasterAdoptionFileTranslationsRan", false},
        {"HasTutorialRemasterPictureFramesRan", false},
        {"ShowAuntOutside", false},
    };
    auto tell = [](const std::string& line) { Log::InfoRelease(Log::LogVerbosity::INFO, "Load", line); };
    tell(fmt::format("Prepared {} new properties to patch into savefile", std::size(properties)));
    int patched = 0;
    // A name that is absent is set, one that only came with the shipped data is overwritten, and
    // one that the save itself held is kept. If the save held 5 of the 18, 13 are patched.
    for (const auto& [name, value] : properties) {
        // What the save lacked has come with its shipped value, which is that of a new story.
        if (Vantor::GlobalProperties::Contains(name) && !Vantor::GlobalProperties::Instance().IsNewerThanSave(name)) {
            tell("Already found existing property " + name + " in save-file");
            continue;
        }
        Vantor::GlobalProperties::Set(name, value);
        tell("Patching property " + name + " into save-file");
        ++patched;
    }
    tell(fmt::format("Successfully patched {} new properties into existing savefile", patched));
}

void GameManager::SaveUnlockedHistoricalPages(GameState& state) {
    // Emptied first, so that saving twice into the same state does not list a page twice.
    state.UnlockedPageRules.clear();
    for (const auto& page : WrenfoldRules::GetAs<PageRule, HistoricalBook>(true))
        if (page->IsUnlocked) state.UnlockedPageRules.push_back(page->Name());
}

void GameManager::LoadUnlockedHistoricalPages(const GameState& state) {
    // Pages are stored by rule name, so a renamed rule is no longer found and its entry is
    // skipped. Pages that are not listed stay as they are; nothing gets locked here.
    for (const std::string& name : state.UnlockedPageRules) {
        const auto rule = WrenfoldRules::Get<PageRule>(name);
        // The cast gives null both for a missing rule and for one of another type; the branches
        // below tell the two apart for the log, and the loop goes on with the next name.
        if (auto* page = dynamic_cast<HistoricalBook*>(rule.get())) page->UnlockFromSave();
        else if (rule)
            Log::Error("Storage",
                       fmt::format("Had saved PageRule \"{}\" which isn't a HistoricalBook, but {}. Skipping", name,
                                   rule->TypeName()));
        else Log::Error("Storage", "Page rule named \"" + name + "\" doesn't exist in WrenfoldRules. Skipping");
    }
}

}  // namespace Tovrik::Wrenfold
