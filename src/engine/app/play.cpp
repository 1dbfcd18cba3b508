#include "engine/app/play.h"

#include <SDL.h>
#include <malloc.h>

#include <chrono>
#include <csignal>
#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/app/window_events.h"
#include "engine/core/application.h"
#include "engine/debugger/debugger.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/drawing/texture.h"
#include "engine/drawing/window.h"
#include "engine/maths/random.h"
#include "engine/plays/console_script.h"
#include "engine/register_engine.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_loader.h"
#include "engine/scenes/type_manual.h"
#include "engine/storage/preferences.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

#ifdef __OPTIMIZE__
constexpr bool IsDebugBuild = false;
#else
constexpr bool IsDebugBuild = true;
#endif

/// Of the player who is logged in; empty when there is none.
std::string UserFolder(const std::string& title) {
    std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("", title.c_str()), SDL_free);
    return path ? path.get() : "";
}

void CheckFolder(const std::string& option, const std::string& folder) {
    if (folder.empty()) return;
    std::error_code error;
    if (!fs::is_directory(folder, error)) throw std::runtime_error(option + ": there is no folder \"" + folder + "\"");
    const fs::directory_iterator entries(folder, error);
    if (error) throw std::runtime_error(option + ": \"" + folder + "\" cannot be read: " + error.message());
}

ApplicationSettings SettingsOf(const GameDescription& game, const LaunchOptions& options) {
    std::error_code ignored;
    if (!options.Data.empty()) fs::create_directories(options.Data, ignored);
    CheckFolder("--data", options.Data);
    CheckFolder("--content", options.Content);

    ApplicationSettings settings;
    if (!options.Content.empty()) settings.ContentRoots.push_back(options.Content);
    settings.ContentRoots.push_back(game.Content);
    settings.DataFolder = options.Data.empty() ? UserFolder(game.Title) : options.Data;
    settings.SteppedByHand = options.Headless;
    return settings;
}

void OpenPreferences(const fs::path& folder) {
    if (folder.empty())
        LogError(std::string("There is no folder for saved games (") + SDL_GetError() + "): they last until the end");
    if (Preferences().InUse())
        throw std::runtime_error("Close the other game first, or use another folder with --data");
}

void ShowIcon(Window& window) {
    constexpr int Side = 128;
    const auto sheet = LoadResource<SvgSheet>("Icon");
    if (!sheet) return;
    Texture icon(Side, Side);
    sheet->Painter()->Render("", sheet->Area(), icon);
    window.Icon(icon);
}

void OpenWindow(const std::string& title, std::optional<Window::Size> size) {
    try {
        Drawing::Current().Screen(std::make_unique<Screen>(std::make_unique<Window>(title, size)));
    } catch (const std::runtime_error& problem) {
        throw std::runtime_error("No window can be opened (" + std::string(problem.what()) +
                                 "). On a machine without a display try --headless --seconds 3 --picture start.png");
    }
    Guard(nullptr, "the window's icon", [] { ShowIcon(*Drawing::Current().Screen().Window()); });
}

void SetUpScreen(const std::string& title, const LaunchOptions& options) {
    if (!options.Headless) return OpenWindow(title, options.Size);
    if (!options.Size) return;
    const PixelRect area = GameAreaIn(options.Size->Width, options.Size->Height);
    Drawing::Current().Screen().Resize(area.Width(), area.Height());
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

bool IsForDevelopers(const LaunchOptions& options) {
    return IsDebugBuild || options.Debugger || !options.Content.empty() || !options.Console.empty();
}

void Begin(const std::string& scene) {
    auto start = LoadScene(scene);
    Application::Current().Frame(0);
    if (start->Failed()) throw std::runtime_error("The game cannot begin with the scene \"" + scene + "\"");
}

void RunFrames(const LaunchOptions& options, ConsoleScript* script) {
    Application& application = Application::Current();
    std::optional<WindowEvents> window;
    if (!options.Headless) window.emplace();
    Pace pace;
    while (!application.IsQuitting()) {
        double step = options.Headless ? 1. / application.TargetFrameRate : pace.Next(application.TargetFrameRate);
        if (window) window->Take();
        application.Frame(step);
        if (script && !application.IsQuitting()) script->Next();
        bool isTimeOver = options.Seconds && application.Clock.RealTime() >= *options.Seconds;
        bool isScriptOver = options.Headless && !options.Seconds && script->IsOver();
        if (isTimeOver || isScriptOver) application.Quit();
    }
}

/// What a window would show at the end: it finishes first what has only half come.
const Texture& LastPicture() {
    Application& application = Application::Current();
    constexpr int MostFrames = 10;
    for (int frame = 0; frame < MostFrames && Drawing::Current().IsPictureKept(); ++frame)
        application.Frame(1. / application.TargetFrameRate);
    return Drawing::Current().FinishedPicture();
}

std::string WithPicture(const std::string& failure, const fs::path& folder) {
    const std::string file = folder / "failed.png";
    return LastPicture().SavePng(file) ? failure + "\nThe picture of that moment is " + file : failure;
}

/// From one start of the game to its end. True when the play wants another.
bool RunOnce(const GameDescription& game, const LaunchOptions& options, ConsoleScript* script) {
    Application application(SettingsOf(game, options));
    OpenPreferences(application.Settings().DataFolder);
    if (options.Seed || options.Headless) RunState<Random>().Seed(options.Seed.value_or(1));
    RegisterEngine();
    game.Register();
    Debugger::Current().HasKey = IsForDevelopers(options);
    SetUpScreen(game.Title, options);
    Begin(options.Scene);
    RunFrames(options, script);

    const bool restarts = script && script->TakeRestart();
    if (script && !restarts) script->End();
    std::string problem;
    if (!options.Picture.empty() && !LastPicture().SavePng(options.Picture))
        problem = "The picture \"" + options.Picture + "\" could not be saved";
    if (script && !script->Failure().empty())
        problem = WithPicture(script->Failure(), application.Settings().DataFolder);
    application.Close();
    if (!Preferences().Flush()) problem = "The preferences could not be saved";
    if (!problem.empty()) throw std::runtime_error(problem);
    return restarts;
}

void HandleSignals(bool isHeadless) {
    // A file that may not grow is a full disk, of which the store tells.
    std::signal(SIGXFSZ, SIG_IGN);
    // SDL makes an event of Ctrl-C, which only a window's loop takes.
    if (isHeadless) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
}

/// Left to itself, the allocator learns from the first picture or sound that is freed to keep such blocks for good,
/// and each thread hoards what it has freed.
void MakeAllocatorThrifty() {
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    mallopt(M_ARENA_MAX, 2);
#endif
}

void CheckContent(const GameDescription& game, const std::string& further) {
    CheckFolder("--content", further);
    ApplicationSettings settings{.ContentRoots = {game.Content}, .SteppedByHand = true};
    if (!further.empty()) settings.ContentRoots.insert(settings.ContentRoots.begin(), further);
    Application application(settings);
    RegisterEngine();
    game.Register();
    if (!game.Check()) throw std::runtime_error("The content has mistakes");
}

std::string Describe(const GameDescription& game, const std::string& typeName) {
    Application application({.ContentRoots = {game.Content}, .SteppedByHand = true});
    RegisterEngine();
    game.Register();
    return ManualOf(typeName);
}

}  // namespace

void Play(const GameDescription& game, const LaunchOptions& options) {
    if (options.Describe) return void(std::fputs(Describe(game, *options.Describe).c_str(), stdout));
    if (options.Check) return CheckContent(game, options.Content);
    MakeAllocatorThrifty();
    HandleSignals(options.Headless);
    std::optional<ConsoleScript> script;
    if (!options.Console.empty()) script = ConsoleScript::FromFile(options.Console);
    while (RunOnce(game, options, script ? &*script : nullptr)) continue;
}

}  // namespace Engine
