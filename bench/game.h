/*
 * Gives a benchmark its own hand-stepped application, which is made the current one before each
 * frame or addition, so that several games can live side by side and take turns.
 */
#pragma once

#include <cstddef>
#include <vector>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/core/scene_object.h"

namespace Bench {

inline constexpr std::size_t Many = 10'000;

/// An application of its own, beside others.
class Game {
  public:
    Game() : Game(Engine::ApplicationSettings{.SteppedByHand = true}) {}
    explicit Game(const std::string& content, const std::string& data = {})
        : Game(Engine::ApplicationSettings{.ContentRoots = {content}, .DataFolder = data, .SteppedByHand = true}) {}
    // The body runs before `_app` is destroyed, so the application is taken down while it is the
    // current one, even if another game was entered last.
    ~Game() { Enter(); }

    void Enter() { Engine::Running::Now = &_app; }
    void Frame() {
        Enter();
        _app.Frame(1. / 60);
    }

    template <class T>
    std::vector<Engine::Ref<T>> Add(std::size_t count) {
        Enter();
        std::vector<Engine::Ref<T>> components;
        for (std::size_t i = 0; i < count; ++i)
            components.push_back(Engine::SceneObject::Create("Object")->AddComponent<T>());
        return components;
    }

  private:
    explicit Game(Engine::ApplicationSettings settings) : _app(std::move(settings)) { _app.Log.Echo = false; }

    Engine::Application _app;
};

}  // namespace Bench
