/*
 * Starts the whole game with command-line arguments and a file of console lines, and checks what
 * the player's input becomes, how a play ends and what it says when it fails. Game::Play writes
 * the files, adds the arguments and turns an exception into its message, so an empty string means
 * it ended well. Notes and the data folder live as long as the Game, so they gather over several
 * plays.
 */
#include "engine/app/play.h"

#include <SDL.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "engine/console/console.h"
#include "engine/core/application.h"
#include "engine/core/scene.h"
#include "engine/input/input.h"
#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

enum class Shown { InMemory, InAWindow };

/// A game that notes what the player does, one line a frame with something new.
class Game {
  public:
    struct Witness : Component {
        // A press shows as "down held at 7" in one frame and "up" in a later one. A stroke without
        // text, such as Escape, becomes "key". The first character dropped is the leading space.
        void EngineFrame() override {
            const Input& input = RunState<Input>();
            std::string line;
            if (input.PointerDown()) line += " down";
            if (input.PointerHeld()) line += " held at " + std::to_string(int(input.Pointer().X));
            if (input.PointerUp()) line += " up";
            for (const Stroke& stroke : input.Strokes()) line += stroke.Text.empty() ? " key" : " " + stroke.Text;
            if (!line.empty()) Notes->push_back(line.substr(1));
        }
        // Kept in the data folder, so the count goes on through restarts and later plays of the
        // same Game.
        void EngineQuit() override { Preferences().Set("Quits", Preferences().Get("Quits", 0) + 1); }
        std::vector<std::string>* Notes;
    };

    /// Gives what keeps it from ending well, or nothing.
    std::string Play(std::vector<std::string> arguments, const std::string& console = {},
                     Shown shown = Shown::InMemory) {
        arguments.insert(arguments.end(), {"--data", Folder.Path + "/data"});
        if (shown == Shown::InMemory) arguments.push_back("--headless");
        Folder.Write("Scenes/Bootup.json", R"({"Objects": []})");
        if (!console.empty()) {
            Folder.Write("console", console);
            arguments.insert(arguments.end(), {"--console", Folder.Path + "/console"});
        }
        // Runs again after a restart, so the witness and the console commands are made anew for
        // each run. The witness must be kept across loads, or loading a scene would take it away.
        auto start = [this] {
            Application::Current().Log.Echo = false;
            if (OnStart) OnStart();
            auto witness = SceneObject::Create("Witness")->AddComponent<Witness>();
            witness->Notes = &Notes;
            KeepAcrossLoads(witness->GameObject());
            RunState<Console>().Add("note", "Notes a text", Console::Handler([this](const std::string& text) {
                                        Notes.push_back(text);
                                        return std::string();
                                    }));
            RunState<Console>().Add("state", "Notes two numbers", Console::Handler([this](const std::string&) {
                                        Notes.push_back(std::to_string(Preferences().Get("Quits", 0)));
                                        Notes.push_back(std::to_string(RunState<Random>().Range(0, 1'000'000)));
                                        return std::string();
                                    }));
        };
        try {
            Engine::Play({"Test", Folder.Path, start}, LaunchOptions::Parse(arguments));
            return "";
        } catch (const std::exception& problem) {
            return problem.what();
        }
    }

    std::function<void()> OnStart;
    TemporaryFolder Folder;
    std::vector<std::string> Notes;
};

}  // namespace

TEST(Play, IsPlayedByConsoleLines) {
    Game game;
    std::string picture = game.Folder.Path + "/a.png";
    // "type a b" is one stroke with its space, the empty line is skipped, and what follows quit is
    // not played.
    EXPECT_EQ(game.Play({}, "press 7 7\nnote x\nkey Escape\ntype a b\n\ndown 1 1\nmove 2 2\nup\nwait 2\npicture " +
                                picture + "\nquit\nnote never"),
              "");
    EXPECT_THAT(game.Notes,
                ElementsAre("down held at 7", "up", "x", "key", "a b", "down held at 1", "held at 2", "up"));
    EXPECT_TRUE(std::filesystem::exists(picture));
}

TEST(Play, RestartsOnTheSameDataWithTheSameChances) {
    Game game;
    EXPECT_EQ(game.Play({}, "state\nrestart\nstate"), "");
    EXPECT_EQ(game.Play({"--seed", "2"}, "state"), "");
    // Each pair is the count of quits and a random number. A restart counts as a quit but draws
    // the same number again; the later play finds both quits and, with another seed, another
    // number.
    ASSERT_THAT(game.Notes, ElementsAre("0", testing::_, "1", game.Notes[1], "2", testing::Ne(game.Notes[1])));
}

TEST(Play, SaysWhatToDoWithoutADisplay) {
    auto playWithoutDisplay = [] {
        // Happens only in the child process of the death test, so the other tests keep their
        // display.
        for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "SDL_VIDEODRIVER"}) unsetenv(name);
        std::string problem = Game().Play({"--seconds", "0"}, {}, Shown::InAWindow);
        // The death test matches its pattern against stderr, so the message has to be printed
        // there.
        std::fputs(problem.c_str(), stderr);
        std::_Exit(0);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(playWithoutDisplay(), testing::ExitedWithCode(0), "try --headless");
}

TEST(Play, WithoutAWindowCtrlCEndsIt) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (int signal : {SIGINT, SIGTERM}) {
        const auto playOn = [&] {
            // If the signal did not end the game, the alarm would kill the child by another signal
            // and fail the test, instead of leaving it to play for 1e9 seconds.
            alarm(30);
            // A shell that starts the tests in the background has them ignore it.
            std::signal(signal, SIG_DFL);
            Game game;
            game.OnStart = [&] {
                // SDL's events can install handlers that turn these signals into quit requests.
                // They are started before the signal is raised, to show that it still ends the
                // process itself.
                SDL_InitSubSystem(SDL_INIT_EVENTS);
                raise(signal);
            };
            game.Play({"--seconds", "1e9"});
        };
        EXPECT_EXIT(playOn(), testing::KilledBySignal(signal), "");
    }
}

TEST(Play, TellsWhenItDidNotGoAsAsked) {
    Game game;
    EXPECT_EQ(game.Play({"--seconds", "0.5", "--picture", game.Folder.Path + "/end.png"}), "");
    EXPECT_TRUE(std::filesystem::exists(game.Folder.Path + "/end.png"));
    EXPECT_THAT(game.Play({"--seconds", "0.1", "--picture", "/nowhere/end.png"}), HasSubstr("/nowhere/end.png"));
    // The game may not end while console lines are still waiting, and the message names the line
    // it was at.
    EXPECT_THAT(game.Play({"--seconds", "1"}, "wait 3\nnote late"), HasSubstr(":1: \"wait 3\": the game ended before"));
    EXPECT_THAT(game.Play({}, "note on\n# why\nwait NaN\nnote never"), HasSubstr("console:3: \"wait NaN\""));
    EXPECT_THAT(game.Notes, ElementsAre("on"));
    EXPECT_TRUE(std::filesystem::exists(game.Folder.Path + "/data/failed.png"));
    EXPECT_THAT(game.Play({"--seconds", "1", "--content", "/nowhere"}), HasSubstr("/nowhere"));
    EXPECT_THAT(game.Play({"--seconds", "1", "--scene", "Bootop"}),
                HasSubstr("cannot begin with the scene \"Bootop\""));
    EXPECT_THAT(game.Play({"--second", "1"}), HasSubstr("Closest match is \"--seconds\""));
    EXPECT_THAT(game.Play({"--seconds", "x"}), HasSubstr("\"x\""));
    // Neither a time nor console lines are given, so nothing could end a play without a window.
    EXPECT_THAT(game.Play({}), HasSubstr("never end"));

    PreferenceStore store(game.Folder.Path + "/data");
    // Of the nine plays asked for so far, only those that got as far as quitting with a witness
    // count.
    EXPECT_EQ(store.Get("Quits", 0), 5);
    // The store above is still open on the same data folder, so the play is refused. Made any
    // earlier, it would have stood in the way of the other plays.
    EXPECT_THAT(game.Play({"--seconds", "1"}), HasSubstr("Close the other game"));
}
