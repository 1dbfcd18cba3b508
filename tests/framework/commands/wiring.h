#pragma once

#include <fmt/ranges.h>

#include <string>
#include <vector>

#include "engine/scenes/scene_loader.h"
#include "engine/types/type_builder.h"
#include "framework/commands/abstract_command_handler.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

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

/// Wires commands as an author would, by a scene, and runs them by the names of their objects.
struct Wiring {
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

    /// Beside these objects the scene has the notes "A", "B" and "C". The folder is one of the stage's content.
    static void LoadInto(Stage& stage, const TemporaryFolder& content, std::vector<std::string> objects) {
        Engine::Register<Note>();
        for (const char* name : {"A", "B", "C"}) objects.push_back(Object(name, Component("Note")));
        content.Write("Scenes/Wired.json", fmt::format(R"({{"Objects": [{}]}})", fmt::join(objects, ", ")));
        Engine::LoadScene("Wired", Engine::LoadMode::Additive);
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
