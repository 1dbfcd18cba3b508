#include "engine/app/play.h"

#include <SDL.h>

#include <chrono>
#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/app/console_script.h"
#include "engine/app/window_events.h"
#include "engine/core/application.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/register_engine.h"
#include "engine/storage/preferences.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

/// The folder of the player who is logged in.
fs::path UserFolder(const std::string& title) {
    std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("", title.c_str()), SDL_free);
    if (!path) throw std::runtime_error(std::string("There is no folder for saved games: ") + SDL_GetError());
    return path.get();
}

fs::path DataFolder(const GameDescription& game, const LaunchOptions& options) {
    if (options.Data.empty()) return UserFolder(game.Title);
    std::error_code error;
    fs::create_directories(options.Data, error);
    if (error) throw std::runtime_error("The data folder \"" + options.Data + "\" cannot be made: " + error.message());
    return options.Data;
}

ApplicationSettings SettingsOf(const GameDescription& game, const LaunchOptions& options) {
    ApplicationSettings settings;
    if (!options.Content.empty()) settings.ContentRoots.push_back(options.Content);
    settings.ContentRoots.push_back(game.Content);
    settings.DataFolder = DataFolder(game, options);
    settings.SteppedByHand = options.Headless;
    return settings;
}

void OpenWindow(const std::string& title) {
    Drawing& drawing = Drawing::Current();
    std::string problem;
    auto window = std::make_unique<Screen>(drawing.Screen().Width(), drawing.Screen().Height(), title, problem);
    if (!window->HasWindow())
        throw std::runtime_error("No window can be opened (" + problem +
                                 "). On a machine without a display try --headless --seconds 3 --picture start.png");
    drawing.Screen(std::move(window));
}

/// Waits until it is time for the next frame, and tells how long that was.
class Pace {
  public:
    double Next(int framesPerSecond) {
        const std::chrono::duration<double> step(1. / framesPerSecond);
        std::this_thread::sleep_until(_last + std::chrono::duration_cast<Clock::duration>(step));
        Clock::time_point now = Clock::now();
        // A computer that slept, or a game that was halted, goes on where it stood.
        constexpr double Longest = 0.25;
        double passed = std::chrono::duration<double>(now - _last).count();
        _last = now;
        return std::min(passed, Longest);
    }

  private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point _last = Clock::now();
};

}  // namespace

void Play(const GameDescription& game, const LaunchOptions& options) {
    std::optional<ConsoleScript> script;
    if (!options.Console.empty()) script.emplace(options.Console);

    Application application(SettingsOf(game, options));
    if (Preferences().InUse())
        throw std::runtime_error("The game runs already, with the data folder " +
                                 application.Settings().DataFolder.string());
    RegisterEngine();
    game.Register();
    std::optional<WindowEvents> window;
    if (!options.Headless) {
        OpenWindow(game.Title);
        window.emplace();
    }

    Pace pace;
    while (!application.IsQuitting()) {
        double step = options.Headless ? 1. / application.TargetFrameRate : pace.Next(application.TargetFrameRate);
        if (window) window->Take();
        application.Frame(step);
        if (script) script->Next();
        bool isTimeOver = options.Seconds && application.Clock.RealTime() >= *options.Seconds;
        bool isScriptOver = options.Headless && !options.Seconds && script->IsOver();
        if (isTimeOver || isScriptOver) application.Quit();
    }
    if (!options.Picture.empty() && !Drawing::Current().Screen().Save(options.Picture))
        throw std::runtime_error("The picture \"" + options.Picture + "\" cannot be saved");
    application.Close();
    if (!Preferences().Flush()) throw std::runtime_error("The preferences could not be saved");
    if (script && !script->HasSucceeded()) throw std::runtime_error("Not every console line succeeded");
}

}  // namespace Engine
