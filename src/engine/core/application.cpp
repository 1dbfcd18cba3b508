/*
 * Drives a run of the game: each frame advances the clock, then gives world, tasks and modules
 * their turns in a fixed order, and closing tears down scenes and tasks once.
 */
#include "engine/core/application.h"

#include "engine/input/input.h"

namespace Engine {

Application::Application(ApplicationSettings settings) : _settings(std::move(settings)) {}

void Application::Close() {
    // Set before anything is called, so a callback that closes again does no harm and the
    // destructor may repeat the call.
    if (std::exchange(_isClosed, true)) return;
    _isQuitting = true;
    World.CallEverywhere("EngineQuit", [](Component& component) { component.EngineQuit(); });
    Scenes.DoomAll();
    World.DestroyMarked();
    Tasks.Clear();
}

Application::~Application() {
    // Modules go one by one, last added first, and states after them, all while the clock, world
    // and other members still exist.
    Close();
    while (!_modules.empty()) _modules.pop_back();
    DropStates();
}

void Application::Frame(double realSeconds) {
    auto eachModule = [&](void (FrameModule::*turn)()) {
        // A module's turn may add more.
        for (std::size_t i = 0; i < _modules.size(); ++i) {
            // The reference stays valid when the list grows, because the list holds only pointers.
            FrameModule& module = *_modules[i];
            Guard(nullptr, "the engine", [&] { (module.*turn)(); });
        }
    };
    Clock.Advance(realSeconds);
    Tasks.BeginFrame(Clock.GameTime());

    eachModule(&FrameModule::FinishLoads);
    World.FirstFrames();

    // A first frame of 0.05 seconds at normal speed runs two steps; the remainder carries over to
    // later frames.
    for (int steps = Clock.TakeFixedSteps(); steps > 0; --steps) {
        World.FixedFrames();
        eachModule(&FrameModule::Physics);
    }
    State<Input>().NextFrame();
    eachModule(&FrameModule::Events);
    World.DelayedCalls(Clock.GameTime());
    World.Frames();

    eachModule(&FrameModule::BeforeTasks);
    Tasks.StepAll();

    eachModule(&FrameModule::Motion);
    World.AfterFrames();
    Tasks.EndFrame();

    World.DestroyMarked();
    eachModule(&FrameModule::Draw);
}

void Application::Focus(bool hasFocus) {
    if (!hasFocus) State<Input>().Feed({InputEvent::Kind::FocusLost});
    World.CallEverywhere("EngineFocus", [=](Component& component) { component.EngineFocus(hasFocus); });
}

void Application::Pause(bool isPaused) {
    World.CallEverywhere("EnginePause", [=](Component& component) { component.EnginePause(isPaused); });
}

}  // namespace Engine
