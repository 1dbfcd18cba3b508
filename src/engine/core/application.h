#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "engine/core/scene.h"
#include "engine/core/task.h"
#include "engine/core/world.h"

namespace Engine {

/// A part of the engine that has its turn in every frame: scene loading, physics, input, motion, drawing.
class FrameModule {
  public:
    virtual ~FrameModule() = default;
    /// Step 1: finished loads take effect.
    virtual void FinishLoads() {}
    /// Step 3, in this order. `Input` shows the new frame from `Events` on.
    virtual void Physics() {}
    virtual void Events() {}
    /// Before the tasks of step 4: loads of step 1 report done now.
    virtual void BeforeTasks() {}
    /// Step 5.
    virtual void Motion() {}
    /// Step 6.
    virtual void Draw() {}
};

struct ApplicationSettings {
    /// Searched in this order.
    std::vector<std::filesystem::path> ContentRoots;
    /// Where preferences live; empty keeps them in memory.
    std::filesystem::path DataFolder;
    /// A test or a headless run steps the clocks by hand: loads finish by the next frame, sounds last by the game's
    /// clock.
    bool SteppedByHand = false;
};

/// A run of the game. Only one is current at a time; everything that changes while it runs belongs to it.
class Application : public Runtime {
  public:
    explicit Application(ApplicationSettings settings = {});
    ~Application() override;
    static Application& Current() { return static_cast<Application&>(*Now); }

    const ApplicationSettings& Settings() const { return _settings; }

    /// One frame, that much real time after the last.
    void Frame(double realSeconds);

    /// In the order in which they shall have their turn.
    template <class Module, class... Arguments>
    Module& AddModule(Arguments&&... arguments) {
        auto module = std::make_unique<Module>(std::forward<Arguments>(arguments)...);
        Module& added = *module;
        _modules.push_back(std::move(module));
        return added;
    }
    /// The one of its kind, added when it is first asked for.
    template <class Module>
    Module& Get() {
        struct Place {
            Module& Added = Application::Current().AddModule<Module>();
        };
        return State<Place>().Added;
    }

    /// Told by the window; a headless run never does.
    void Focus(bool hasFocus);
    void Pause(bool isPaused);
    /// The frame that runs is the last one.
    void Quit() { _isQuitting = true; }
    /// The last callbacks of everything: quit, then disabled and destroyed. Happens by itself at the end at the latest.
    void Close();
    bool IsQuitting() const { return _isQuitting; }
    /// Frames a second that the game asks for.
    int TargetFrameRate = 60;

    Engine::Clock Clock;
    Engine::Log Log;
    Engine::World World;
    Engine::Tasks Tasks;
    Engine::Scenes Scenes;

  private:
    ApplicationSettings _settings;
    std::vector<std::unique_ptr<FrameModule>> _modules;
    bool _isQuitting = false;
    bool _isClosed = false;
};

}  // namespace Engine
