#pragma once

#include "engine/register_engine.h"
#include "framework/commands/register_commands.h"
#include "framework/core/register_core.h"
#include "tests/framework/commands/wiring.h"
#include "tests/framework/events/game_event_world.h"

/// A running game with the framework's commands, and these events.
class CommandWorld : public GameEventWorld, public Wiring {
  public:
    explicit CommandWorld(const Records& events = {}) : GameEventWorld(events) {
        Engine::RegisterEngine();
        Vantor::RegisterCore();
        Vantor::RegisterCommands();
    }

    void Load(std::vector<std::string> objects) { LoadInto(stage, *this, std::move(objects)); }
};
