#pragma once

#include <optional>

#include "engine/core/ordered_map.h"
#include "engine/types/json_value.h"
#include "framework/events/game_events/i_game_event.h"
#include "tools/editor/file_post_processors.h"

namespace Tovrik::Wrenfold {

/// Keeps the events of the file "AutomaticDialogueEvents" pointing at their scripts when an editor moves those. The
/// game itself reads its events from "GameEventRules".
class ScriptDialoguePostProcessor : public Vantor::AcceptingPostProcessor {
  public:
    using Events = Engine::OrderedMap<std::string, std::shared_ptr<Vantor::IGameEvent>>;
    /// Title and body.
    using Nodes = std::vector<std::pair<std::string, std::string>>;

    static constexpr std::string_view Name = "AutomaticDialogueEvents";
    static constexpr std::string_view Location = "Tovrik/Wrenfold/FrameworkRules/GameEventRules";
    static constexpr std::string_view ValidMacros[] = {
        "lock",  "unlock",  "unlockonly", "goto",  "fire",  "fireASAP", "add",     "set",
        "spawn", "despawn", "play",       "major", "break", "equip",    "unequip", "paramDirectly"};

    std::string Criteria() const override { return "Dialogue/"; }
    std::string Extension() const override { return ".json"; }
    int Priority() const override { return 10; }
    /// False when the events could not be written.
    bool OnMove(const std::string& from, const std::string& to) override;

    /// Empty where the file is missing or empty.
    static Events LoadDictionary();
    static bool SaveDictionary(const Events& events);
    /// Takes each script through `AddOrUpdateFromFile`, and writes the events only when that changed them.
    static void RebuildAutomaticDialogueGameEvents();

    /// Both give none, and report it, when the first node lacks title or body.
    static std::optional<Nodes> GetAllNodes(Engine::JsonValue script, const std::string& path);
    /// Of the nodes that no link leads to: where dialogues begin.
    static std::optional<std::vector<std::string>> GetUniqueTitles(Engine::JsonValue script, const std::string& path);

    // An editor's steps for one file; the game has none of them.
    static Events AddOrUpdateFromFile(const std::string& /*path*/, Events events) { return events; }
    static std::optional<Events> NewEntries() { return std::nullopt; }
    static Engine::JsonValue GetJsonArray(const std::string& /*assetPath*/) { return {}; }
    static std::optional<std::string> GetJson(const std::string& /*assetPath*/, bool /*escape*/) {
        return std::nullopt;
    }
    static void ValidateMacrosInScriptFile(const std::string& /*path*/) {}
};

}  // namespace Tovrik::Wrenfold
