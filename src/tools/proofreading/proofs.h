#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/script/script_syntax.h"
#include "engine/core/ref.h"
#include "engine/core/scene.h"
#include "engine/types/json_document.h"
#include "game/day/time/time_of_day_period.h"
#include "tools/proofreading/macro_proof.h"
#include "tools/proofreading/mistakes.h"
#include "tools/proofreading/story_names.h"

namespace Vantor {
class DialogueGameEvent;
}

namespace Tovrik::Wrenfold {

namespace Model {
class Activity;
class IDayConfig;
}  // namespace Model

class DayWalk;
class IWaitForCondition;
class Navigation;

/// What the steps of `ProofreadContent` share. Each finds what the next ones ask for.
class Proofs {
  public:
    Proofs();
    ~Proofs();

    // proof_of_files.cpp
    /// False when a file is no JSON: what it should have held would be missing everywhere.
    bool ReadFiles();
    /// That each file of the author lies where the game looks for it.
    void CheckPlaces();
    std::string ProblemOfPlace(const std::filesystem::path& file,
                               const std::vector<std::filesystem::path>& shipped) const;

    /// False without the types of properties: no rule that has one could be read.
    bool LoadRules();
    void CheckScenes();
    void CheckRooms();
    void CheckRules();
    void CheckScripts();
    /// That the player gets out of each room again.
    void CheckWaysOut();
    void CheckDays();
    void CheckLanguages();

    Mistakes Found;
    /// What may well be as it is meant.
    std::vector<std::string> Hints;

  private:
    static constexpr std::string_view ScriptFolder = "Dialogue/";
    /// The event that ends each day.
    static constexpr std::string_view Night = "Utility/Day2DayTransition";

    using Files = std::map<std::string, Engine::JsonDocument, std::less<>>;
    /// What the player reads, in the words of the script or rule that has it.
    struct ShownText {
        std::string Key, Text, Place;
        /// Its file, as `Files` has it.
        std::string Path;
    };

    // proof_of_names.cpp
    /// Of all that the value holds; `member` is what holds it.
    void CheckNames(const Engine::JsonDocument& file, std::string_view kindOfFile, std::string_view member,
                    Engine::JsonValue value);
    /// Panels and placements, which only scenes have.
    void GatherNames(const Engine::SceneObject& root);

    /// Once, if it comes again.
    void Hint(std::string hint);
    /// For what is wrong with a rule, or with what it has as `member`.
    std::string PlaceOfRule(const Engine::TypeInfo& type, std::string_view name, std::string_view member = {}) const;

    // proof_of_rules.cpp
    /// That it has what it cannot do without.
    void CheckRule(const Engine::JsonDocument& file, std::string_view kindOfFile, std::string_view name,
                   Engine::JsonValue rule);

    // proof_of_rooms.cpp
    /// That each room to which an activity leads has a scene.
    void CheckWays();
    /// Where a room says which one it is: who copies a room forgets one of these.
    void CheckRoom(const Engine::JsonDocument& file, const std::string& scene, Engine::JsonValue value);
    /// That their conditions can hold, and that they can run what they name.
    void CheckThings(const Engine::JsonDocument& file, const Engine::SceneObject& scene);
    /// Whether the story itself takes the player away again, before it asks for anything elsewhere.
    bool IsTakenFrom(const Navigation& room) const;
    /// That the player can press what is in the room.
    void CheckReach(const Engine::JsonDocument& file, const Engine::SceneObject& room);

    // proof_of_scripts.cpp
    void CheckNode(const std::string& script, const Vantor::DialogueNode& node, const Engine::JsonDocument& file,
                   Engine::JsonValue body);
    void CheckDialogueEvents();
    /// Whoever writes another first day still has the events of the one that ships.
    bool IsLeftOver(const Vantor::DialogueGameEvent& event);
    /// So it is with the scripts of days that the author's story does not have.
    bool IsLeftOver(const std::string& script);
    std::string ProblemOfSpeech(std::string_view line);
    /// Whether the line, which somebody would say, is one without its brackets.
    bool IsCommand(std::string_view line);
    /// Who stands before the colon of a line, as a rule.
    std::vector<std::string> Speakers();
    std::string ProblemOfCommand(const std::string& command, const Vantor::DialogueNodes& nodes);
    void AddTextOf(const std::string& script, const Vantor::DialogueNode& node, const Vantor::DialogueLine& line,
                   Vantor::ScriptSyntax::LineKind kind, std::string place);

    // proof_of_marks.cpp
    /// The game looks for marks only in a text that holds the sign: "%" in a line, "~" in a translation.
    std::string ProblemOfMarks(std::string_view text, char sign);
    /// Of a line that somebody says.
    void CheckTranslation(const Engine::JsonDocument& table, Engine::JsonValue entry, std::string_view line);
    /// None when it has those, and in any case something to read for either child.
    std::string ProblemOfVariants(Engine::JsonValue entry, std::string_view line = {}) const;

    // proof_of_days.cpp
    /// That the summary has something to say of each choice.
    void CheckChapters();
    void CheckDay(const Model::IDayConfig& day, const Engine::JsonDocument& file, Engine::JsonValue rule);
    void CheckEntry(const std::string& entry, Vantor::GameTime::TimeOfDayPeriod period, const std::string& place);
    /// That the day is reached, and shows a room.
    void CheckMorning(const Model::IDayConfig& day, const std::string& place);
    /// That the day ends, and that another follows unless the story is over.
    void CheckNight(const Model::IDayConfig& day, const std::string& place);
    /// The entry may be the macro itself, or a dialogue or an activity that runs it.
    bool Runs(const std::string& entry, std::string_view macro) const;
    bool CanBeDone(const Model::Activity& activity) const;

    // proof_of_waits.cpp
    /// That each entry can come once its turn has.
    void CheckWaits(const DayWalk& walk, const std::function<std::string(const std::string&)>& placeOf);
    /// Whether anything unlocks the room before that step.
    bool MayBeOpen(const Navigation& room, const DayWalk& walk, std::size_t step) const;
    /// That what it waits for lies somewhere by then, if it waits until something is found.
    void CheckSearch(const IWaitForCondition& wait, const DayWalk& walk, std::size_t step, const std::string& place);
    /// That something changes the property that it waits for.
    void CheckChange(const IWaitForCondition& wait, const std::string& place);
    /// That the child has a place in the room where the talk begins.
    void CheckTalk(const DayWalk& walk, std::size_t step);

    /// Whether any text in it has those words.
    static bool Says(Engine::JsonValue value, std::string_view words);

    // proof_of_languages.cpp
    struct LanguageTable;
    template <class TRule>
    void AddTextOfRule(const std::string& name, std::string key, const std::string& text);
    template <class TRule>
    void AddTextsOfRules();
    /// As the game does: one that is not sound makes it leave out the whole table.
    void CheckEntries(const std::string& table);
    LanguageTable ReadTable(const std::string& language);
    bool IsOfAScript(std::string_view key) const;
    void CheckTranslations(const LanguageTable& language, bool isDefault);
    void CheckKeys(const std::vector<LanguageTable>& languages);
    /// That the player reads what the author wrote.
    void CheckWords(const LanguageTable& language);
    void CheckCompleteness(const LanguageTable& language, const std::vector<LanguageTable>& languages);

    /// "Dialogue/Story_Day_001.json:12", where the whole place also counts the brackets.
    static std::string LineOf(const Engine::JsonDocument& file, Engine::JsonValue value);
    /// Whether the file comes from a further content folder.
    bool IsOwn(const std::string& path) const { return _own.contains(path); }

    /// All that hold JSON, by their paths without ending.
    Files _files;
    std::set<std::string> _own;
    StoryNames _names;
    MacroProof _macros{_names};
    std::map<std::string, Vantor::DialogueNodes> _scripts;
    std::vector<ShownText> _texts;
    /// Of scenes: the text is in the tables alone.
    std::vector<ShownText> _labels;
    /// Under which a language may have something.
    std::set<std::string, std::less<>> _knownKeys;
    /// Their scenes.
    std::set<std::string, std::less<>> _roomsForTheChild;
    /// All words of scenes but those of things that only wait for an activity.
    std::set<std::string, std::less<>> _usedInScenes;
    /// Asleep, for as long as somebody asks for what lies in them.
    std::vector<std::unique_ptr<Engine::Scene>> _scenes;
};

}  // namespace Tovrik::Wrenfold
