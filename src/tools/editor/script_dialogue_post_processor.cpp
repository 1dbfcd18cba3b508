#include "tools/editor/script_dialogue_post_processor.h"

#include "dialogue/events/dialogue_game_event.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "framework/core/log.h"
#include "framework/rules/records/data_serializer.h"

namespace Tovrik::Wrenfold {
namespace {

using Vantor::Storage::JsonDataSerializer;
using Vantor::Storage::StorageLocationType;

std::shared_ptr<Engine::TextAsset> AutomaticEventsFile() {
    using Processor = ScriptDialoguePostProcessor;
    return Engine::LoadResource<Engine::TextAsset>(
        JsonDataSerializer().GetPath(Processor::Name, Processor::Location, StorageLocationType::Resource));
}

}  // namespace

bool ScriptDialoguePostProcessor::OnMove(const std::string& from, const std::string& to) {
    const auto resourceOf = [](const std::string& path) {
        return "Dialogue/" + Vantor::PathUtil::FileToFilename(path, true);
    };
    const Events events = LoadDictionary();
    bool hasChanged = false;
    for (const auto& [name, event] : events) {
        const auto dialogue = std::dynamic_pointer_cast<Vantor::DialogueGameEvent>(event);
        if (!dialogue || dialogue->File() != resourceOf(from)) continue;
        dialogue->File(resourceOf(to));
        hasChanged = true;
    }
    return !hasChanged || SaveDictionary(events);
}

ScriptDialoguePostProcessor::Events ScriptDialoguePostProcessor::LoadDictionary() {
    const auto file = AutomaticEventsFile();
    if (!file) return {};
    // The next time it is read from the disk again.
    Engine::RunState<Engine::Resources>().Unload(file);
    return Engine::Trimmed(file->Text).empty() ? Events() : JsonDataSerializer().Deserialize<Events>(file->Text);
}

bool ScriptDialoguePostProcessor::SaveDictionary(const Events& events) {
    return JsonDataSerializer().Serialize(events, Name, Location, StorageLocationType::Resource);
}

void ScriptDialoguePostProcessor::RebuildAutomaticDialogueGameEvents() {
    const Events before = LoadDictionary();
    Events events = before;
    for (const std::string& script : Engine::RunState<Engine::Resources>().List("Dialogue", ".json"))
        events = AddOrUpdateFromFile("Assets/" + script + ".json", std::move(events));
    if (events != before) SaveDictionary(events);
}

std::optional<ScriptDialoguePostProcessor::Nodes> ScriptDialoguePostProcessor::GetAllNodes(Engine::JsonValue script,
                                                                                           const std::string& path) {
    Nodes nodes;
    for (Engine::JsonValue node : script.List()) {
        if (nodes.empty() && (!node["title"] || !node["body"])) {
            Vantor::Log::Error("Utils", "Title or body is missing in the parsed file " + path);
            return std::nullopt;
        }
        std::string body(node["body"].Text());
        for (Engine::JsonValue line : node["body"].List()) body.append(body.empty() ? "" : "\n").append(line.Text());
        nodes.emplace_back(node["title"].Text(), std::move(body));
    }
    return nodes;
}

std::optional<std::vector<std::string>> ScriptDialoguePostProcessor::GetUniqueTitles(Engine::JsonValue script,
                                                                                     const std::string& path) {
    const std::optional<Nodes> nodes = GetAllNodes(script, path);
    if (!nodes) return std::nullopt;
    std::vector<std::string> titles;
    for (const auto& node : *nodes) {
        const std::string linkEnd = "|" + node.first + "]";
        if (std::ranges::none_of(*nodes, [&](const auto& other) { return other.second.find(linkEnd) != linkEnd.npos; }))
            titles.push_back(node.first);
    }
    return titles;
}

}  // namespace Tovrik::Wrenfold
