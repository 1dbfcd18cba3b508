#pragma once

#include <fmt/format.h>

#include <string>
#include <vector>

#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "framework/commands/abstract_command_handler.h"
#include "framework/commands/register_commands.h"
#include "framework/core/register_core.h"
#include "tests/framework/events/game_event_world.h"

using Notes = std::vector<std::string>;

/// Writes down the name of its object when it is run, and what triggered it: "Bell for Cat".
class Note : public Vantor::Commands::TriggerCommandBehaviour {
  public:
    struct Book {
        Notes Lines;
    };
    static void Write(std::string line) { Engine::RunState<Book>().Lines.push_back(std::move(line)); }

    void Run() override { Write(GameObjectName()); }
    void Run(Engine::Ref<Engine::SceneObject> by) override { Write(GameObjectName() + " for " + by->Name()); }
    bool HasPredefinedTarget() override { return false; }
    using TriggerCommandBehaviour::Name;
    const std::string& Name() const override { return GameObjectName(); }
};

/// A running game in which commands are wired as an author would, by a scene. Every such scene has the notes "A", "B"
/// and "C".
class CommandWorld : public GameEventWorld {
  public:
    explicit CommandWorld(const Records& events = {}) : GameEventWorld(events) {
        Engine::RegisterEngine();
        Vantor::RegisterCore();
        Vantor::RegisterCommands();
        Engine::Register<Note>();
    }

    /// An object with these components.
    static std::string Object(std::string_view name, std::string_view components, std::string_view more = "") {
        return fmt::format(R"({{"Name": "{}", "Components": [{}]{}{}}})", name, components, more.empty() ? "" : ", ",
                           more);
    }
    static std::string Component(std::string_view type, std::string_view fields = "") {
        return fmt::format(R"({{"$type": "{}"{}{}}})", type, fields.empty() ? "" : ", ", fields);
    }
    static std::string Table(std::string_view type, std::string_view key, std::string_view fields = "") {
        return Component(type, fmt::format(R"("_runCommand": "{}"{}{})", key, fields.empty() ? "" : ", ", fields));
    }

    void Load(std::vector<std::string> objects) {
        for (const char* name : {"A", "B", "C"}) objects.push_back(Object(name, Component("Note")));
        Write("Scenes/Room.json", fmt::format(R"({{"Objects": [{}]}})", fmt::join(objects, ", ")));
        Engine::LoadScene("Room", Engine::LoadMode::Additive);
        stage.Frame();
    }

    static Engine::Ref<Engine::SceneObject> Find(std::string_view name) {
        return Engine::FindSceneObject(name, Engine::Search::WithInactive);
    }
    template <class T = Vantor::Commands::TriggerCommandBehaviour>
    static Engine::Ref<T> Get(std::string_view name) {
        return Find(name)->GetComponent<T>();
    }
    static void Start(std::string_view name) { Get(name)->Run(); }
    static void Start(std::string_view name, std::string_view triggeredBy) { Get(name)->Run(Find(triggeredBy)); }
    /// Another entry of that object's table.
    static void RunKey(std::string_view name, std::string key) {
        Get<Vantor::Commands::AbstractCommandHandler>(name)->RunCommand(std::move(key));
        Start(name);
    }
    /// Since they were last taken.
    static Notes Noted() { return std::exchange(Engine::RunState<Note::Book>().Lines, {}); }
};
