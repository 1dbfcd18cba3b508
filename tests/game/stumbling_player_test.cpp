// A player who presses and drags whatever can be pressed, and follows the story now and then. For a long run:
//   STUMBLE_SEED=7 STUMBLE_MINUTES=240 build/sanitize/game_tests --gtest_filter='Stumbling*'
// STUMBLE_DAY=158 begins on that day. With STUMBLE_ALOUD=1 each step is printed.
// STUMBLE_CONTENT=tests/content/Leisure gives the story long days and many things, for the games that it seldom meets.

#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include <deque>
#include <fstream>
#include <optional>
#include <random>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/input/input.h"
#include "engine/plays/moves.h"
#include "engine/ui/events/pointers.h"
#include "engine/ui/events/receivers.h"
#include "game/day/time/game_time_service.h"
#include "tests/game/ledger.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

namespace {

namespace Plays = Engine::Plays;
using Engine::Vector2;
using Pointer = Engine::InputEvent::Kind;
using Object = Engine::Ref<Engine::SceneObject>;

// A variable that is set goes through atoi, which gives 0 for text that does not begin with a
// number, and not the default.
int Setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

// Each line of the list that is neither empty nor begins with # excuses any error that contains
// it, so a short line there would hide much. The file is read anew for each error.
bool IsOnPurpose(const std::string& error) {
    std::ifstream list(PROJECT_FOLDER "/tests/plays/errors-on-purpose.txt");
    for (std::string line; std::getline(list, line);)
        if (!line.empty() && line[0] != '#' && error.find(line) != error.npos) return true;
    return false;
}

// Compares the whole name of the object itself, not its path.
bool IsCalled(const Object& object, std::initializer_list<std::string_view> names) {
    return std::ranges::count(names, object->Name()) > 0;
}

/// All that listens to the pointer, and the things of the games that watch it instead.
std::vector<Object> Playthings() {
    using namespace Engine;
    std::vector<Object> found;
    VisitOpenScenes(Search::ActiveOnly, [&](const SceneObject& each) {
        const auto object = each.Transform()->GameObject();
        if (Receives<IPointerClick, IPointerDown, IDragBegin, IDrag>(each) || IsCalled(object, {"Piece", "Outline"}))
            found.push_back(object);
        return true;
    });
    return found;
}

// An object named Glow decides for itself and its children are not asked; any other object
// sparkles when something below it does. Whatever lies under an inactive object is ruled out at
// once.
bool Sparkles(const Object& object) {
    if (!object->ActiveInHierarchy()) return false;
    if (object->Name() == "Glow") return Plays::ShownSpot(object).Obstacle.empty();
    return std::ranges::any_of(object->Transform()->Children(),
                               [](auto child) { return Sparkles(child->GameObject()); });
}

/// A ring that must stay bright in the evening lies beside its thing, above the lamplight.
bool HasBrightRing(const Object& object) {
    // For a thing named Spoon this looks for a sibling named SpoonRing. An object at the root has
    // no parent and so no ring.
    const auto parent = object->Transform()->Parent();
    return parent && std::ranges::any_of(parent->Children(), [&](auto sibling) {
               return sibling->GameObject()->Name() == object->Name() + "Ring" && Sparkles(sibling->GameObject());
           });
}

/// What the screen asks for: what pulses, and what a strip or a sheet tells the player to press. The clock's acorns
/// pulse only below the pointer, as a warning.
bool Beckons(const Object& object) {
    return (Sparkles(object) && !IsCalled(object, {"ClockContainer"})) || HasBrightRing(object) ||
           IsCalled(object, {"Piece", "Outline", "Done", "Enough", "Continue", "Resume", "Answer", "Sheet", "Send",
                             "TurnPage", "CloseBook"});
}

// Obstacle tells why a thing cannot be seen; an empty one means that it is shown.
bool IsShown(const char* path) { return Plays::ShownSpot(path).Obstacle.empty(); }

// Drives one game from a seeded generator until the time is up or something goes wrong. Step
// chooses a thing and feeds input; each input event and each wait passes through Frame, which
// advances the game and then watches the story and the belongings. The watchers and the listener
// on the log report through Complain, and the first complaint ends the loop in Play. Restart
// replaces the game but keeps the data folder, the counters and the trail.
class StumblingPlayer {
  public:
    // Day 1 is left to the player, who starts at the title like anyone else; a later day is begun
    // directly.
    StumblingPlayer(int seed, int day) : _random(seed) {
        Start();
        if (day > 1 && !_game->NewGame(day)) throw std::runtime_error("The game does not start");
    }

    /// Gives what went wrong and the last steps that led there, or an empty text.
    std::string Play(double seconds) {
        while (_seconds < seconds && _trouble.empty()) Step();
        return _trouble.empty() ? "" : _trouble + Trail();
    }
    std::string Summary() const {
        return fmt::format("\n{:.0f} minutes, {} times to the credits, {} restarts\nDays begun: {}\nDone: {}",
                           _seconds / 60, _endings, _restarts, _daysBegun, _done);
    }

  private:
    /// Seconds without a step of the story after which the player tries in earnest, and after which it is a dead end.
    static constexpr double LongestDawdling = 120, LongestStandstill = 900;
    // Seconds that the ledger may disagree with the belongings before it counts as a fault, since
    // the two may differ for a while.
    static constexpr double LongestImbalance = 20;
    /// Each time the day begins anew.
    static constexpr int MostLeavingsInADay = 2;

    // Earnest goes after what the screen asks for, Curious presses the shelf less, and Hasty plays
    // in shorter frames and does not pause between steps.
    enum class Mood { Earnest, Curious, Hasty };

    // Each call takes a number from _random, so adding, dropping or reordering one changes the
    // whole run that a seed stands for. OneIn(1) is always true.
    bool OneIn(int count) { return _random() % count == 0; }
    // Goes in thousandths from 0 to just below most: UpTo(600) gives at most 599.4.
    double UpTo(double most) { return most * (_random() % 1000) / 1000; }
    Vector2 Anywhere() {
        const Engine::Screen& screen = Engine::Drawing::Current().Screen();
        return {float(UpTo(screen.Width())), float(UpTo(screen.Height()))};
    }

    void Start() {
        const char* content = std::getenv("STUMBLE_CONTENT");
        // The ledger goes before the game whose belongings it follows, and the old game is closed
        // before the next is built on the same data folder.
        _ledger.reset();
        _game.reset();
        _game.emplace(ShippedGame::Folders{.Content = content ? content : "", .Data = _data.Path});
        // The chance within the game is seeded from the player's own, so one seed repeats both.
        Engine::RunState<Engine::Random>().Seed(_random());
        _game->App.Log.MessageReceived.Add([this](const Engine::LogEntry& line) { Read(line); });
    }

    // What the player does.

    void Step() {
        // A planned leaving by closing drops the game on the spot. The other kind goes on to
        // Choose, which then looks for the buttons that lead out.
        if (_game->App.IsQuitting() || (WantsToLeave() && _leavesByClosing)) return Restart();
        if (OneIn(30)) _mood = Mood(_random() % 3);
        // Overrules the draw above in each step until the story moves again.
        if (_seconds - _lastProgress > LongestDawdling) _mood = Mood::Earnest;
        _frameSeconds = _mood == Mood::Hasty ? 1. / 30 : 0.1;

        // The branches below are tried in order. When Enough is chosen, an outdoor game is on, and
        // three times in four it is played instead of being ended by that button.
        const std::optional<Plays::Target> target = Choose();
        // Lines of dialogue take a press anywhere.
        if (!target || OneIn(12)) Tap(Anywhere());
        else if (IsCalled(target->Object, {"Enough"}) && !OneIn(4)) PlayOutdoors();
        else if (OneIn(100)) PressEscape();
        else Use(*target);
        // Usually up to 0.6 seconds, but once in eight up to 3, so that things which need time get
        // it.
        if (_mood != Mood::Hasty) Wait(UpTo(OneIn(8) ? 3 : 0.6));
    }

    bool WantsToLeave() const { return _leavesAt && _seconds > *_leavesAt; }
    void Restart() {
        Note("restart");
        ++_restarts;
        // Without this the new game would be left at once. _leavings stays, so the limit for a day
        // holds across restarts.
        _leavesAt.reset();
        Start();
    }

    /// Of so many that fit and can be reached, the one that was used least.
    std::optional<Plays::Target> Pick(int count, const std::function<bool(const Object&)>& fits) {
        std::vector<Object> objects = Playthings();
        // The shuffle settles both ties and which things are looked at: a count of 1 gives simply
        // a random thing that fits, a count of 2 the less used of two random ones.
        std::ranges::shuffle(objects, _random);
        // Uses are counted by path, not by object, so they outlast a restart. A path not met
        // before starts at 0.
        const auto uses = [&](const Object& object) { return _uses[Engine::PathOf(object.Get())]; };
        std::optional<Plays::Target> best;
        for (const Object& object : objects) {
            if (!fits(object)) continue;
            // Asked after fits, and a thing that is covered does not use up the count.
            const Plays::Spot spot = Plays::TouchSpot(object);
            if (!spot.Obstacle.empty()) continue;
            if (!best || uses(object) < uses(best->Object)) best = {object, spot.Place};
            if (--count == 0) break;
        }
        return best;
    }

    // A leaving that is due comes first, then what beckons, then anything that can be pressed. A
    // stage that finds nothing hands on to the next.
    std::optional<Plays::Target> Choose() {
        const auto leaves = [](const Object& object) { return IsCalled(object, {"Cog", "ToTitle", "Quit"}); };
        if (const auto way = WantsToLeave() ? Pick(1, leaves) : std::nullopt) return way;
        // In earnest OneIn(1) always holds, so 7 steps in 8 look for what beckons; otherwise it is
        // 7 in 96. The rest keep the player from being stuck when the thing that beckons leads
        // nowhere.
        if (const auto next = OneIn(_mood == Mood::Earnest ? 1 : 12) && !OneIn(8) ? Pick(1, Beckons) : std::nullopt)
            return next;
        // At the title, with a story that can be continued, a new one is begun in only one of 30
        // choices. Otherwise the run would keep starting over and seldom get far. Once the credits
        // have been seen, this no longer applies.
        const bool keepsStory = !ShippedGame::IsPlaying() && !_hasEnded && IsShown("Title/Continue") && !OneIn(30);
        return Pick(_mood == Mood::Earnest ? 1 : 2, [&](const Object& object) {
            // ToTitle and Quit are never picked here, and the cog in one case of 20. The draw is
            // made for each object as it comes up, so one refused now may be taken in the next
            // step.
            if (leaves(object)) return IsCalled(object, {"Cog"}) && OneIn(20);
            if (IsCalled(object, {"ClockContainer"})) return OneIn(_mood == Mood::Earnest ? 2 : 8);
            // Else the shelf, which is always there, would get most of the presses.
            if (_mood == Mood::Curious && Engine::PathOf(object.Get()).find("/Shelf/") != std::string::npos)
                return OneIn(4);
            return !keepsStory || !IsCalled(object, {"NewStory", "Chapters"});
        });
    }
    // Leaves out the buttons that end the game, so that a stray press does not leave it, and falls
    // back on a random place.
    Vector2 AnyThing() {
        const auto thing = Pick(1, [](const Object& object) { return !IsCalled(object, {"ToTitle", "Quit"}); });
        return thing ? thing->Place : Anywhere();
    }

    void Use(const Plays::Target& target) {
        // The first four numbers are the odd ways and the rest a plain use, so odd ways make up 4
        // of 12 uses, but 4 of 30 in earnest.
        const int way = _random() % (_mood == Mood::Earnest ? 30 : 12);
        const char* names[] = {"drag", "swipe", "tap twice", "hold and tap"};
        const std::string path = Engine::PathOf(target.Object.Get());
        Note(fmt::format("{} {}", way < std::ssize(names) ? names[way] : "use", path));
        ++_uses[path];
        // Read before the press, which may do away with the object.
        const bool isPaper = IsCalled(target.Object, {"Outline"});
        const bool isTool = IsCalled(target.Object, {"Hand", "Tool", "Plaster", "Comb"});
        const Vector2 place = target.Place;
        // What the press is about to take away may still be there for a moment.
        const std::optional<Vector2> stray = OneIn(5) ? std::optional(AnyThing()) : std::nullopt;
        // Together with the down and up below this makes two taps.
        if (way == 2) Tap(place);
        Feed(Pointer::PointerDown, place);
        // An odd way goes before the treatment of papers and tools, so these are also dragged,
        // swiped and let go at the wrong place at times.
        if (way == 0) MoveTo(OneIn(2) ? Anywhere() : AnyThing(), 0.3);
        else if (way == 1) Swipe();
        else if (way == 3) TapMeanwhile(AnyThing());
        else if (isPaper) Scribble(place);
        else if (isTool) CarryToAim();
        // Lifts the finger wherever the movement has brought it.
        Feed(Pointer::PointerUp, Hand());
        if (!stray) return;
        Note(fmt::format("and at once {:.0f} {:.0f}", stray->X, stray->Y));
        Tap(*stray);
    }

    /// A press on a tool shows where it belongs.
    void CarryToAim() {
        const Plays::Spot aim = Plays::ShownSpot("Aim");
        // Without an aim in sight the tool is simply let go again by the caller.
        if (!aim.Obstacle.empty()) return;
        MoveTo(aim.Place, 0.3);
        if (OneIn(2)) Wait(UpTo(6));
        if (OneIn(6)) MoveTo(Anywhere(), 0.3);
        if (OneIn(10)) TapMeanwhile(AnyThing());
    }
    // Starts from where the pointer is, so the caller must have put it down and must lift it
    // afterwards.
    void Swipe() { MoveTo(Hand() + (OneIn(2) ? Vector2{0, float(UpTo(650))} : Vector2{220, 0}), 0.3); }
    /// Stones and the swing take swipes; the float is steered as with a stick.
    void PlayOutdoors() {
        Note("play outdoors");
        const Vector2 start{200, 260};
        Feed(Pointer::PointerDown, start);
        if (!IsShown("Float")) Swipe();
        // The distance from Float to Fish is added to the starting point: with the fish 30 to the
        // right, the pointer goes to 230, 260. This is worked out anew for each move and ends when
        // either is out of sight or the time is over.
        for (const double end = _seconds + UpTo(15); _seconds < end && IsShown("Float") && IsShown("Fish");)
            MoveTo(start + (Plays::ShownSpot("Fish").Place - Plays::ShownSpot("Float").Place), 0.1);
        Feed(Pointer::PointerUp, Hand());
    }
    void Scribble(Vector2 middle) {
        // Makes from 0 to 19 strokes, each to a point at most 220 across and 170 up or down from
        // the middle.
        for (int strokes = _random() % 20; strokes > 0; --strokes)
            MoveTo(middle + Vector2{float(UpTo(440) - 220), float(UpTo(340) - 170)}, 0.2);
    }
    /// With a second finger, or the keyboard.
    void TapMeanwhile(Vector2 place) {
        if (OneIn(3)) return PressEscape();
        // Finger 1 taps while finger 0 is still down from Use.
        Tap(place, 1);
        Wait(UpTo(2));
    }
    void PressEscape() {
        Note("escape");
        for (auto kind : {Pointer::KeyDown, Pointer::KeyUp})
            Engine::RunState<Engine::Input>().Feed({.What = kind, .Key = Engine::Key::Escape});
        Wait(0.3);
    }

    static Vector2 Hand() { return Engine::RunState<Engine::Input>().Pointer(); }
    // Each event gets a frame of its own, so a down and its up never reach the game in the same
    // frame.
    void Feed(Pointer kind, Vector2 place, int finger = 0) {
        Engine::RunState<Engine::Input>().Feed({kind, place, finger});
        Frame();
    }
    void Tap(Vector2 place, int finger = 0) {
        Feed(Pointer::PointerDown, place, finger);
        Feed(Pointer::PointerUp, place, finger);
    }
    void MoveTo(Vector2 place, double seconds) {
        // Each move covers 1/left of what remains, which makes equal steps and ends exactly at the
        // place. For 0.3 seconds in frames of 0.1 these are a third, then half of the rest, then
        // all of it.
        for (int left = std::lround(seconds / _frameSeconds); left > 0; --left)
            Feed(Pointer::PointerMoved, Hand() + (place - Hand()) / left);
    }
    void Wait(double seconds) {
        for (const double end = _seconds + seconds; _seconds < end;) Frame();
    }

    // What is watched meanwhile.

    void Frame() {
        // Time passes here and nowhere else, so whatever the player does is also watched.
        _game->Frame(_frameSeconds);
        _seconds += _frameSeconds;
        WatchStory();
        WatchBelongings();
    }

    static int Day() { return Vantor::GameTimeService::Instance()->Day(); }
    // Any change in this text counts as progress, be it the day, the time of day or the first
    // activity that is still due.
    static std::string StoryStep() {
        if (!ShippedGame::IsPlaying()) return "the title";
        const auto& left = Vantor::ActivityService::Instance()->CurrentMandatoryActivities();
        const auto clock = Vantor::GameTimeService::Instance();
        return fmt::format("day {}, {} {}, before {}", Day(), Engine::NameOf(clock->PeriodOfDay()),
                           clock->MinorPeriod(), left.empty() ? "nothing" : left.front().fullName);
    }

    void WatchStory() {
        if (_seconds - _lastProgress > LongestStandstill) Complain("The story does not go on from " + _storyStep);
        // _hasEnded keeps one showing of the credits from being counted in each frame; it is
        // cleared when another day begins.
        if (!_hasEnded && ShippedGame::IsPlaying() && Day() == LastDay && IsShown("EndCredits")) {
            _hasEnded = true;
            ++_endings;
        }
        const std::string step = StoryStep();
        // Stores the new step and compares the old one, so what follows runs once for each change.
        if (std::exchange(_storyStep, step) == step) return;
        Note("-- " + step);
        _lastProgress = _seconds;
        // At the title the planned leaving has taken place, or no longer matters.
        if (!ShippedGame::IsPlaying()) return _leavesAt.reset();
        // One change of the story in 30 plans a leaving, either almost at once or within half a
        // minute, so that games are also left in the middle of things.
        if (_leavesAt || _leavings >= MostLeavingsInADay || !OneIn(30)) return;
        ++_leavings;
        _leavesAt = _seconds + UpTo(OneIn(2) ? 3 : 30);
        _leavesByClosing = OneIn(2);
    }

    void WatchBelongings() {
        // Without a ledger the next frame of play goes to BeginDay, just as a change of day does.
        if (!ShippedGame::IsPlaying()) return _ledger.reset();
        if (!_ledger || Day() != _day) return BeginDay();
        _ledger->Update();
        // While all is well this compares about once a second. After a fault _lastBalance stands
        // still, so the check runs in each frame and measures how long the fault has lasted.
        if (_seconds - _lastBalance < 1) return;
        const std::string fault = _ledger->Fault();
        if (fault.empty()) _lastBalance = _seconds;
        else if (_seconds - _lastBalance > LongestImbalance) Complain(fault);
    }

    /// However often a day is begun, it begins with the same belongings.
    void BeginDay() {
        // Until the day has its activities nothing is recorded, and the next frame tries again.
        if (!Vantor::ActivityService::Instance()->AnyMandatoryActivities()) return;
        const bool isAfterNight = _ledger.has_value();
        // After a night the game still has the listener from before; a second one would count each
        // activity twice. A missing ledger means that play has just begun from the title or a
        // restart.
        if (!isAfterNight)
            Vantor::ActivityService::Instance()->Register([this](auto& activity) {
                if (_ledger) _ledger->NoteActivity(activity.Name());
                ++_done[activity.Name()];
            });
        const std::string belongings = Ledger::Belongings();
        // Stores today and compares the day recorded before. A different day clears the count of
        // leavings; the same day begun again must find the belongings of _morning.
        if (std::exchange(_day, Day()) != Day()) _leavings = 0, _hasEnded = false;
        else if (belongings != _morning)
            Complain("The day began with\n" + _morning + "\nand again with\n" + belongings);
        _morning = belongings;
        ++_daysBegun[_day];
        _ledger.emplace();
        _lastBalance = _seconds;
    }

    void Read(const Engine::LogEntry& line) {
        if (line.Level == Engine::LogLevel::Error && !IsOnPurpose(line.Text)) Complain(line.Text + " " + line.Context);
    }
    void Complain(const std::string& trouble) {
        // Keeps the first trouble, since later ones may merely follow from it.
        if (_trouble.empty()) _trouble = trouble;
    }

    void Note(const std::string& step) {
        _trail.push_back(fmt::format("\n{:.1f} s: {}", _seconds, step));
        if (_isAloud) std::fputs(_trail.back().c_str(), stdout);
        // Keeps the last 25 steps, enough to tell what led to the trouble.
        if (_trail.size() > 25) _trail.pop_front();
    }
    std::string Trail() const {
        const std::string picture = testing::TempDir() + "stumbled.png";
        // Saves the picture as the trail is put together, which happens right after the loop in
        // Play has stopped on a trouble.
        const bool isSaved = Engine::Drawing::Current().FinishedPicture().SavePng(picture);
        return fmt::format("{}\n{}", fmt::join(_trail, ""), isSaved ? "The picture of that moment is " + picture : "");
    }

    static constexpr int LastDay = 298;
    const bool _isAloud = std::getenv("STUMBLE_ALOUD");
    std::mt19937 _random;
    // Outlasts each restart, so the next game finds what the last one saved. It stands before
    // _game and is therefore removed after it.
    TemporaryFolder _data;
    std::string _trouble;
    std::deque<std::string> _trail;
    // Played time, summed from the lengths of the frames, not the time on the wall.
    double _seconds = 0, _frameSeconds = 0.1;
    Mood _mood = Mood::Earnest;
    std::map<std::string, int> _uses;

    std::string _storyStep;
    double _lastProgress = 0;
    // Empty while no leaving is planned.
    std::optional<double> _leavesAt;
    bool _leavesByClosing = false, _hasEnded = false;
    int _day = 0, _leavings = 0;

    std::optional<Ledger> _ledger;
    std::string _morning;
    double _lastBalance = 0;

    int _endings = 0, _restarts = 0;
    std::map<int, int> _daysBegun;
    Ledger::Counts _done;
    /// Last, since it reports to the others while it closes.
    std::optional<ShippedGame> _game;
};

}  // namespace

TEST(StumblingPlayer, BreaksNothingAndIsNeverStuck) {
    StumblingPlayer player(Setting("STUMBLE_SEED", 1), Setting("STUMBLE_DAY", 1));
    // The minutes are minutes of play, which may pass faster or slower than real ones.
    const std::string trouble = player.Play(60. * Setting("STUMBLE_MINUTES", 8));
    EXPECT_TRUE(trouble.empty()) << trouble;
    std::puts(player.Summary().c_str());
}
