/*
 * Starts a staged game whose game events come from a table in the test, and records the messages
 * it hears. The table is written out as rule files in a temporary folder, the stage takes that
 * folder as its content root, and frames then run until the game is ready. From there a test fires
 * events by name and collects what the witness heard.
 */
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/events/register_events.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/register_rules.h"
#include "game/day/register_day.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

/// Writes down the events that it hears of.
class EventWitness : public Vantor::ManagedBehaviour, public virtual Vantor::IEventFired {
  public:
    void EventFired(const std::string& message) override {
        // Stored before the callback runs, so events that the callback sets off land behind this
        // one in the list.
        Heard.push_back(message);
        if (OnEvent) OnEvent(message);
    }
    std::vector<std::string> Heard;
    std::function<void(const std::string&)> OnEvent;
};

/// A restriction: `Only("Snow", "true")`.
inline std::string Only(const std::string& property, const std::string& value) {
    // The value goes in as raw JSON, so a text must bring its own quotes, while `true` or `3`
    // stand bare.
    return R"({"Name": ")" + property + R"(", "Operator": "Equal", "Value": )" + value + "}";
}

/// A running game with the events of one rule file: `GameEventWorld world({{"Birth", R"("Firing": "OneShot")"}})`.
/// Events without a "$type" are plain ones.
class GameEventWorld : public TemporaryFolder {
  public:
    using Records = std::vector<std::pair<std::string, std::string>>;

    GameEventWorld(std::initializer_list<Records::value_type> events) : GameEventWorld(Records(events)) {}
    // The base class has made the folder by now, and `Filled` writes the files before the stage is
    // built on them.
    explicit GameEventWorld(const Records& events) : stage({.ContentRoots = {Filled(events)}}) {
        Vantor::RegisterRules();
        Vantor::RegisterEvents();
        Tovrik::Wrenfold::RegisterDay();
        Service = Vantor::GameEventService::Instance();
        Witness = stage.Add<EventWitness>("Witness");
        while (!Vantor::Game::IsReady()) stage.Frame();
    }

    // Empties the list, so each call returns just what came since the call before.
    std::vector<std::string> Heard() { return std::exchange(Witness->Heard, {}); }
    void Fire(const std::string& name, Engine::Ref<Engine::Component> invoker = nullptr) {
        Vantor::GameEventService::Fire(name, invoker);
    }
    // The name must be one of this world's events, because the result is dereferenced at once.
    const Vantor::Events::GameEvent& Event(const std::string& name) {
        return *Vantor::GameEventService::Get<Vantor::Events::GameEvent>(name);
    }

  private:
    std::string Filled(const Records& events) {
        std::string text = "{";
        for (const auto& [name, members] : events) {
            // Only the first record finds the text at its opening brace alone, so a comma precedes
            // the later ones.
            text += (text.size() > 1 ? ", \"" : "\"") + name + "\": {";
            if (!members.starts_with("\"$type\""))
                text += std::string(R"("$type": "Vantor.Events.GameEvent")") + (members.empty() ? "" : ", ");
            text += members + "}";
        }
        Write("Tovrik/Wrenfold/FrameworkRules/GameEventRules.json", text + "}");
        Write("Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json", "{}");
        Write("TypeAliasList.json", R"({"int": "int", "float": "float", "bool": "bool", "string": "string"})");
        Write("AppSettings.json", R"({"CompanyName": "Tovrik", "AppName": "Wrenfold"})");
        return Path;
    }

  public:
    Stage stage;
    Engine::Ref<Vantor::GameEventService> Service;
    Engine::Ref<EventWitness> Witness;
};
