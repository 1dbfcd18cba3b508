#pragma once

#include "engine/core/ordered_map.h"
#include "framework/core/service.h"

/// Actions to try out while working on something: `DebugFunctions::Add("Rain", {this, &Weather::Rain})`.
class DebugFunctions : public Vantor::Service<DebugFunctions> {
  public:
    struct DebugFunction {
        std::string identifier;
        Engine::Callback<void()> function;
    };

    /// The first of an identifier stays.
    static void Add(const std::string& identifier, Engine::Callback<void()> function);
    static void Remove(const std::string& identifier);
    /// Forgets those that belong to no living object.
    static std::vector<DebugFunction> Functions();

  private:
    Engine::OrderedMap<std::string, DebugFunction> debugFunctions;
};

/// Shows a button for each of `DebugFunctions`, in a row near the top of the screen.
class DebugFunctionsGUI : public Engine::Component {
  public:
    void EngineAfterFrame() override;

    template <class Type>
    static void Describe(Type&) {}

  private:
    Engine::Ref<Engine::SceneObject> _bar;
    std::vector<Engine::Callback<void()>> _shown;
};
