#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "dialogue/interpreter/player_chapter_statistics.h"
#include "engine/core/task.h"
#include "framework/rules/saves/save_file.h"
#include "game/child/moods/character_mood_state.h"
#include "game/world/items/game_state.h"

namespace Vantor {
class AbstractRules;
}

namespace Tovrik::Wrenfold {

/// A saved game: the three rule collections, of which only the global properties differ from the shipped ones, the
/// items, the child's traits, and the answers that the chapter's scores are counted from.
class HollinbySaveFile : public Sodal::SaveFile {
  public:
    static constexpr std::string_view AutoSaveLocation = "WrenfoldHollinby";
    /// An autosave that cannot be loaded is kept under this name.
    static constexpr std::string_view InvalidSaveLocation = "WrenfoldHollinby_LastInvalidSave";

    std::optional<Model::GameState> GameState;
    std::optional<CharacterMoodState> MoodState;
    /// None in older saves.
    std::optional<std::vector<PlayerChapterStatistics>> DialogueStatistics;

    bool Save(const std::string& saveName, const std::string& subdirectory) override;
    /// False, before any scene is loaded, when its rules cannot be read. Calls back when "Main" is there.
    bool Load(Engine::Component& invoker, const Engine::Callback<void()>& callback) override;
    Engine::Task LoadGame(Engine::Callback<void()> callback);

    /// Replaces the collection's rules by those of this save.
    template <class TCollection>
    bool LoadRuleData() const {
        return LoadRuleData(TCollection::Instance(), Engine::TypeOf<TCollection>());
    }
    template <class TCollection>
    bool SaveRuleData(TCollection& collection, const std::string& subdirectory) {
        return SaveRuleData(collection, Engine::TypeOf<TCollection>(), subdirectory);
    }
    static std::string GetSaveStateString(bool framework, bool gameRules, bool globalProperties, bool gameData,
                                          bool moodData);

    template <class Type>
    static void Describe(Type& type) {
        SaveFile::Describe(type);
        type.Field("GameState", &HollinbySaveFile::GameState)
            .Field("MoodState", &HollinbySaveFile::MoodState)
            .Field("DialogueStatistics", &HollinbySaveFile::DialogueStatistics);
    }

  private:
    template <class TCollection>
    bool LoadStoredRules() const;
    bool LoadRuleData(Vantor::AbstractRules& collection, const Engine::TypeInfo& type) const;
    bool SaveRuleData(Vantor::AbstractRules& collection, const Engine::TypeInfo& type, const std::string& subdirectory);
};

}  // namespace Tovrik::Wrenfold
