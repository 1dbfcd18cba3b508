/*
 * Measures the game in long use: continuing from a save, idling with a story of full size, and
 * playing a whole story through. LargeStory takes some of the shipped files into a temporary
 * folder and adds hundreds or thousands of made-up entries that refer to one another. PlayedGame
 * starts a game on a content folder. Two such games may live at once, so each makes its own
 * application the current one before it idles or is destroyed.
 */
#include <fmt/format.h>
#include <simdjson.h>

#include <chrono>
#include <regex>

#include "bench/bench.h"
#include "bench/plays.h"
#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/ui/image.h"
#include "framework/rules/saves/save_manifest.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

namespace {

namespace fs = std::filesystem;
using Bench::TextOf;

const fs::path Shipped = PROJECT_FOLDER "/content";
const std::string RuleFolder = "Tovrik/Wrenfold/";

/// The sample story, grown to the size of a real one.
struct LargeStory : TemporaryFolder {
    LargeStory() {
        Grow(RuleFolder + "WrenfoldRules/DayConfigRules.json", 450, DayConfig);
        Grow(RuleFolder + "WrenfoldRules/ActivityRules.json", 500, [](int i) {
            return fmt::format(R"("Chore{0}": {{"Navigation": "Livingroom", "Cost": 1, "_labels": ["Label{1}"],
                "Restrictions": ["ChildAvailable"], "RunMacros": ["add Count{0} 1"]}})",
                               i, i % 30);
        });
        Grow(RuleFolder + "WrenfoldRules/GameItemRules.json", 1000, [](int i) {
            return fmt::format(R"("Dish{0}": {{"$type": "Tovrik.Wrenfold.Model.FoodItem", "Price": 3, "Usages": 2,
                "Nourishment": 0.25, "Resource": "Pictures/Dishes#dish{0}", "Labels": ["Food"]}})",
                               i);
        });
        Grow(RuleFolder + "FrameworkRules/GameEventRules.json", 5000, Event);
        // Count0 to Count999, so every property exists that the chores, days and events count in.
        Grow(RuleFolder + "GlobalProperties/GamePropertyRules.json", 1000,
             [](int i) { return fmt::format(R"("Count{0}": {{"Name": "Count{0}", "Value": 0, "Type": "int"}})", i); });
        Grow("Translations/English_full.json", 20'000, [](int i) {
            return fmt::format(R"({{"N": "Line_{0}", "V": "The wren has sung {0} times today.", "Vs": []}})", i);
        });
    }

    /// Every other one is a dialogue.
    static std::string Event(int i) {
        // Event 4 becomes the dialogue Story_Day_001@Talk4, event 5 a plain one for days after 5
        // that sets Count5. The talks thus have even numbers only.
        if (i % 2 == 0)
            return fmt::format(R"("Story_Day_001@Talk{}": {{"$type": "Vantor.DialogueGameEvent",
                "File": "Dialogue/Story_Day_001", "Sequence": "Nests"}})",
                               i);
        return fmt::format(R"("Story/Moment{0}": {{"$type": "Vantor.Events.GameEvent",
            "Restrictions": [{{"Name": "Day", "Operator": "MoreThan", "Value": {0}, "Type": "int"}}],
            "Set": [{{"Name": "Count{1}", "Value": 1, "Type": "int"}}]}})",
                           i, i % 1000);
    }
    static std::string DayConfig(int i) {
        // Names only what the other files hold: the last entry, 449, uses Chore449 of 500 and
        // Talk898. The number is doubled because there are no odd talks.
        const std::string list =
            fmt::format(R"([{{"Key": "goto Livingroom", "Value": 1}}, {{"Key": "Chore{0}", "Value": 2}},
            {{"Key": "#Story_Day_001@Talk{1}", "Value": 3}}, {{"Key": "add Count{0} 1", "Value": 4}}])",
                        i, 2 * i);
        return fmt::format(
            R"("More{0}": {{"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": {1}, "StartMajor": "Morning",
            "MandatoryActivites": {{"Morning": {2}, "Noon": {2}, "Afternoon": {2}, "Evening": {2}}}}})",
            i, 300 + i, list);
    }

    void Grow(const std::string& file, int count, const std::function<std::string(int)>& entry) const {
        // Each entry brings its comma along and goes in before the last closing bracket, so the
        // shipped file must already hold an entry. Adding "b": 2 to {"a": 1} gives {"a": 1, "b":
        // 2}, with a line break after the comma.
        std::string text = TextOf(Shipped / file), more;
        for (int i = 0; i < count; ++i) more += ",\n  " + entry(i);
        Write(file, text.insert(text.find_last_of("]}"), more));
    }
    /// The file that the game finds under that name.
    fs::path Find(const fs::path& name) const { return fs::exists(Path / name) ? Path / name : Shipped / name; }
};

struct PlayedGame : ShippedGame {
    explicit PlayedGame(const fs::path& content) : ShippedGame({content}) {
        if (!NewGame(2)) throw std::runtime_error("The game does not start");
        Run(10);
    }
    // Runs before the base class takes the game apart, so this game's application is the current
    // one then, even if another was made or stepped later.
    ~PlayedGame() { Enter(); }

    void Enter() { Engine::Running::Now = &App; }
    void Idle() {
        // The LargeStory row steps two games by turns; without this, one would run its frames
        // while Now points at the other.
        Enter();
        for (int i = 0; i < 100; ++i) Frame(1. / 30);
    }
};

/// While they are held, no game reads them again.
std::vector<std::shared_ptr<const void>> KeepPictures() {
    std::vector<std::shared_ptr<const void>> pictures;
    for (const std::string& path : Engine::RunState<Engine::Resources>().List("", ".svg")) {
        const std::string text = TextOf(Shipped / (path + ".svg"));
        const std::regex group("<g id=\"([^\"]+)");
        // Each group with an id is a sprite of its own: the group dish1 in Pictures/Dishes.svg is
        // loaded as Pictures/Dishes#dish1.
        for (std::sregex_iterator found(text.begin(), text.end(), group), end; found != end; ++found)
            pictures.push_back(Engine::LoadResource<Engine::Sprite>(path + "#" + found->str(1)));
    }
    for (const auto& image : Engine::FindComponents<Engine::Image>(Engine::Search::WithInactive))
        pictures.push_back(image->Sprite());
    return pictures;
}

}  // namespace

BENCH(Continue, 25) {
    const LargeStory story;
    PlayedGame game(story.Path);
    // The autosave runs as a task, hence the Run before its text is read below.
    game.Loader()->StartTask(game.Loader()->StartAutosave());
    game.Run(1);

    std::string save;
    Sodal::SaveManifest::LoadSave("AutoSave", Sodal::SaveEntryType::GameAutosave, save);
    std::vector<simdjson::padded_string> texts;
    texts.emplace_back(save);
    // For the save's own properties, which are read besides the shipped ones.
    texts.emplace_back(TextOf(story.Find(RuleFolder + "GlobalProperties/GamePropertyRules.json")));
    // Walks the shipped folder but reads through Find, so a grown file is taken in place of the
    // shipped one with its name.
    for (const auto& entry : fs::recursive_directory_iterator(Shipped / RuleFolder))
        if (entry.is_regular_file()) texts.emplace_back(TextOf(story.Find(entry.path().lexically_relative(Shipped))));
    for (const char* scene : {"Main", "Art", "Live2D", "Locations/BedroomBed", "Locations/LivingRoom"})
        texts.emplace_back(TextOf(Shipped / "Scenes" / (scene + std::string(".json"))));
    for (const char* model : {"Standing", "Figure", "Physics", "Pose"})
        texts.emplace_back(TextOf(Shipped / "Child" / (model + std::string(".json"))));
    // The dialogue of the day that was left stays loaded.
    for (const char* folder : {"Dialogue", "RuleCollections"})
        for (const auto& entry : fs::directory_iterator(Shipped / folder))
            if (entry.path().stem() != "Story_Day_002") texts.emplace_back(TextOf(entry.path()));

    const auto pictures = KeepPictures();
    simdjson::dom::parser parser;
    const Bench::Step close = [&] { Bench::Keep(game.BackToMenu()); };
    // The game is still open from its construction, and the first Continue has to start from the
    // menu like the later ones.
    close();
    // Compare calls close after the bare step as well, when the game is in the menu already.
    // Neither call is timed.
    row.Compare(
        [&] {
            if (!game.Continue()) throw std::runtime_error("The game does not continue");
        },
        [&] {
            for (const auto& text : texts) Bench::Keep(parser.parse(text).error());
        },
        close);
}

BENCH(LargeStory, 1.3) {
    const LargeStory story;
    PlayedGame sample({}), large(story.Path);
    // Both idle for 100 frames of the same length, so what differs is the size of the content.
    row.Compare([&] { large.Idle(); }, [&] { sample.Idle(); });
}

/// The time that the play of the whole story takes, without its pictures, against a fiftieth of its game time.
BENCH(WholeStory, 1) {
    Engine::ConsoleScript play = Bench::PlayWithoutPictures("whole-story");
    const TemporaryFolder data;
    const auto start = std::chrono::steady_clock::now();
    double gameSeconds = 0;
    // When the play asks for a restart, the next pass makes a new game on the same data folder,
    // and the play goes on from where it was. The game time adds up over all passes.
    do {
        ShippedGame game({.Data = data.Path});
        for (; !play.IsOver() && !game.App.IsQuitting(); play.Next()) game.Frame(1. / game.App.TargetFrameRate);
        gameSeconds += game.App.Clock.RealTime();
    } while (play.TakeRestart());
    play.End();
    if (!play.Failure().empty()) throw std::runtime_error(play.Failure());
    // An hour of game time, 3600 seconds, may take 72 seconds at the limit of 1, starting the
    // games included.
    row.Ratio(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() / (gameSeconds / 50));
}
