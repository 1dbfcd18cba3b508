/*
 * Gathers a running game into one save object and brings it back. Saving writes the three rule
 * collections into Rules, each under the short name of its type, and adds the states of the game
 * manager and the moods and the dialogue statistics. Loading restores the rules first, and only
 * then starts a task that loads the scene and calls back. The short names are the keys in both
 * directions, so renaming a collection type cuts it off from existing saves.
 */
#include "game/day/session/hollinby_save_file.h"

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/interpreter/dialogue.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/scenes/scene_service.h"

namespace Tovrik::Wrenfold {

using Vantor::FrameworkRules;
using Vantor::GlobalProperties;
using Vantor::SceneService;
using Vantor::Storage::StorageLocationType;

bool HollinbySaveFile::Save(const std::string& saveName, const std::string& subdirectory) {
    // Each part is tried and its result kept before any is judged, so one failure does not stop
    // the others and the message can name every part that failed.
    const bool framework = SaveRuleData(FrameworkRules::Instance(), subdirectory);
    const bool properties = SaveRuleData(GlobalProperties::Instance(), subdirectory);
    const bool gameRules = SaveRuleData(WrenfoldRules::Instance(), subdirectory);
    const auto manager = Vantor::Game::Find<GameManager>();
    const auto moods = Vantor::Game::Find<CharacterMoodMatrix>();
    // The state is created only if its owner was found; a missing manager counts as a failed save.
    const bool gameData = manager && manager->Save(GameState.emplace());
    const bool moodData = moods && moods->Save(MoodState.emplace());
    DialogueStatistics = Vantor::Dialogue::StoredStatistics();
    return (framework && properties && gameRules && gameData && moodData) ||
           Vantor::Refuse("Save", "Save failed: {}\n{}", saveName,
                          GetSaveStateString(framework, gameRules, properties, gameData, moodData));
}

// Five flags of the same type: a swapped pair would compile and report the wrong part. The game
// rules come before the global properties here, unlike the order of saving.
std::string HollinbySaveFile::GetSaveStateString(bool framework, bool gameRules, bool globalProperties, bool gameData,
                                                 bool moodData) {
    auto text = [](bool isSaved) { return isSaved ? "True" : "False"; };
    return fmt::format(
        "State\nhasSavedFramework: {}\nhasSavedWrenfoldRules: {}\nhasSavedGlobalProperties: {}\nGameManager: "
        "{}\nCharacterMoodMatrix: {}",
        text(framework), text(gameRules), text(globalProperties), text(gameData), text(moodData));
}

bool HollinbySaveFile::SaveRuleData(Vantor::AbstractRules& collection, const Engine::TypeInfo& type,
                                    const std::string& subdirectory) {
    if (!collection.HasLoadedRules()) return Vantor::Refuse("GAME", "Collection did not initialise!");
    Sodal::RuleDatasetDefinition dataset;
    if (!Vantor::AbstractRules::TryLoadRuleCollectionDatasetDefinition(type, dataset, false))
        return Vantor::Refuse("GAME", "Failed to get dataset def for: {} dataset: {}", type.ShortName(),
                              dataset.ToString());
    dataset.Subdirectory = subdirectory;
    // Definitions in the resources are shipped with the game and keep their place; the others go
    // to the save's own subdirectory.
    for (auto& [ruleType, definition] : dataset.Definitions)
        if (definition.Location != StorageLocationType::Resource) definition.Subdirectory = subdirectory;
    // The collection is given the entry inside Rules, not the local variable, which has been moved
    // from. An earlier entry of that name is replaced.
    return collection.SaveAllRules(Rules[std::string(type.ShortName())] = std::move(dataset));
}

bool HollinbySaveFile::LoadRuleData(Vantor::AbstractRules& collection, const Engine::TypeInfo& type) const {
    const auto dataset = Rules.find(type.ShortName());
    if (dataset == Rules.end()) return Vantor::Refuse("Save", "The save has no {}", type.ShortName());
    return collection.LoadAllRules(dataset->second);
}

template <class TCollection>
bool HollinbySaveFile::LoadStoredRules() const {
    auto isShipped = [](const auto& entry) { return entry.second.Location == StorageLocationType::Resource; };
    const auto dataset = Rules.find(Engine::TypeOf<TCollection>().ShortName());
    // What is as shipped comes on demand, as in a new game: the loader reads all of it anew once the scenes are there.
    const bool isAllShipped = dataset != Rules.end() && dataset->second.HasDefinitions() &&
                              std::ranges::all_of(dataset->second.Definitions, isShipped);
    // The check for definitions matters because all_of is true of an empty set. A single
    // definition outside the resources, say one of ten, has the whole collection read from the
    // save. A missing entry also gets here, and LoadRuleData refuses it.
    return isAllShipped || LoadRuleData<TCollection>();
}

bool HollinbySaveFile::Load(Engine::Component& invoker, const Engine::Callback<void()>& callback) {
    // Stops at the first collection that fails, before the task is started, so the callback is not
    // called then.
    if (!LoadStoredRules<FrameworkRules>() || !LoadStoredRules<GlobalProperties>() || !LoadStoredRules<WrenfoldRules>())
        return false;
    invoker.StartTask(LoadGame(callback));
    return true;
}

// The callback is taken by value because the task goes on after Load has returned, when a
// reference to the caller's object could be dangling.
Engine::Task HollinbySaveFile::LoadGame(Engine::Callback<void()> callback) {
    // On the scene service: a load that was begun is finished, whatever becomes of this task.
    co_await SceneService::Instance()->StartTask(SceneService::LoadScene("Main"));
    // Called as soon as the scene is loaded, possibly before the game is ready; the task itself
    // ends only when it is.
    callback();
    while (!Vantor::Game::IsReady()) co_await Engine::NextFrame();
}

}  // namespace Tovrik::Wrenfold
