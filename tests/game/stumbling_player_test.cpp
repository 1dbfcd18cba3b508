// A player who presses and drags whatever can be pressed. For a long run:
//   STUMBLE_SEED=7 STUMBLE_MINUTES=120 STUMBLE_DAY=3 build/sanitize/game_tests --gtest_filter='Stumbling*'
// With STUMBLE_ALOUD=1 each step is printed.

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <deque>
#include <fstream>
#include <optional>
#include <random>
#include <regex>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/plays/moves.h"
#include "framework/rules/properties/global_properties.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

namespace {

namespace Plays = Engine::Plays;

int Setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

bool IsOnPurpose(const std::string& error) {
    std::ifstream list(PROJECT_FOLDER "/tests/plays/errors-on-purpose.txt");
    for (std::string line; std::getline(list, line);)
        if (!line.empty() && line[0] != '#' && error.find(line) != error.npos) return true;
    return false;
}

class StumblingPlayer {
  public:
    StumblingPlayer(int seed, int day) : _random(seed) {
        Start();
        if (!_game->NewGame(day)) throw std::runtime_error("The game does not start");
    }

    /// Gives what went wrong and the last steps that led there, or an empty text.
    std::string Play(double seconds) {
        while (_seconds < seconds) {
            Step();
            if (_seconds - _lastChange > LongestWithoutChange) _trouble = "Nothing can be done any more";
            if (!_trouble.empty()) return _trouble + Trail();
        }
        return "";
    }
    int LatestDay() const { return _latestDay; }

  private:
    static constexpr double LongestWithoutChange = 240;
    static constexpr double FrameSeconds = 0.1;

    bool OneIn(int count) { return _random() % count == 0; }

    void Start() {
        _game.reset();
        _game.emplace(ShippedGame::Folders{.Data = _data.Path});
        Engine::RunState<Engine::Random>().Seed(_random());
        _game->App.Log.MessageReceived.Add([this](const Engine::LogEntry& line) { Read(line); });
    }

    void Do(const Plays::Move& move) {
        for (bool isOver = false; !isOver; _seconds += FrameSeconds) {
            isOver = move();
            _game->Frame(FrameSeconds);
        }
    }

    void Step() {
        if (_game->App.IsQuitting() || OneIn(1500)) {
            Note("restart");
            return Start();
        }
        if (ShippedGame::IsPlaying()) _latestDay = std::max(_latestDay, Vantor::GlobalProperties::Get<int>("Day"));
        const std::vector<Plays::Target> targets = Plays::Targets();
        NoticeChange(targets);
        // Lines of dialogue take a press anywhere.
        if (targets.empty() || OneIn(3)) Do(Plays::Tap(At(Anywhere())));
        else if (const auto& target = AnyOf(targets); !Leaves(target) || OneIn(30)) Touch(target, AnyOf(targets).Place);
        Do(Plays::Pause(OneIn(4) ? 1 : 0));
    }

    static bool IsMenu(const Plays::Target& target) { return PathOf(target).starts_with("GameMenu"); }
    /// Who does that often never gets far.
    static bool Leaves(const Plays::Target& target) {
        return std::regex_search(PathOf(target), std::regex("/(Cog|Quit|ToTitle|NewStory)$")) &&
               (ShippedGame::IsPlaying() || Plays::ShownSpot("Title/Continue").Obstacle.empty());
    }
    /// The clock and the menu are always there, so being stuck means that the choice stays the same.
    void NoticeChange(const std::vector<Plays::Target>& targets) {
        std::string choice;
        for (const Plays::Target& target : targets)
            if (!IsMenu(target)) choice += PathOf(target);
        if (!choice.empty() && std::exchange(_choice, choice) != choice) _lastChange = _seconds;
    }

    Engine::Vector2 Anywhere() {
        const Engine::Screen& screen = Engine::Drawing::Current().Screen();
        return {float(_random() % screen.Width()), float(_random() % screen.Height())};
    }
    const Plays::Target& AnyOf(const std::vector<Plays::Target>& targets) {
        return targets[_random() % targets.size()];
    }
    static std::string PathOf(const Plays::Target& target) { return Engine::PathOf(target.Object.Get()); }
    static Plays::SpotFinder At(Engine::Vector2 place) {
        return [place] { return Plays::Spot{place}; };
    }

    void Touch(const Plays::Target& target, Engine::Vector2 another) {
        const bool drags = OneIn(3);
        Note((drags ? "drag " : "tap ") + PathOf(target));
        if (!drags) return Do(Plays::Tap(At(target.Place)));
        Do(Plays::Drag(At(target.Place), At(OneIn(2) ? Anywhere() : another), 0.3));
    }

    void Read(const Engine::LogEntry& line) {
        if (line.Level != Engine::LogLevel::Error || IsOnPurpose(line.Text)) return;
        if (_trouble.empty()) _trouble = line.Text + " " + line.Context;
    }

    void Note(const std::string& step) {
        _trail.push_back(fmt::format("\n{:.1f} s: {}", _seconds, step));
        if (std::getenv("STUMBLE_ALOUD")) std::fputs(_trail.back().c_str(), stdout);
        if (_trail.size() > 25) _trail.pop_front();
    }
    std::string Trail() const {
        const std::string picture = testing::TempDir() + "stumbled.png";
        const bool isSaved = Engine::Drawing::Current().FinishedPicture().SavePng(picture);
        return fmt::format("{}\n{}", fmt::join(_trail, ""), isSaved ? "The picture of that moment is " + picture : "");
    }

    std::mt19937 _random;
    TemporaryFolder _data;
    std::string _trouble;
    std::string _choice;
    std::optional<ShippedGame> _game;
    std::deque<std::string> _trail;
    double _seconds = 0;
    double _lastChange = 0;
    int _latestDay = 0;
};

}  // namespace

TEST(StumblingPlayer, BreaksNothingAndIsNeverStuck) {
    const int day = Setting("STUMBLE_DAY", 1);
    StumblingPlayer player(Setting("STUMBLE_SEED", 1), day);
    const std::string trouble = player.Play(60. * Setting("STUMBLE_MINUTES", 10));
    EXPECT_TRUE(trouble.empty()) << trouble;
    printf("Reached day %d\n", player.LatestDay());
}
