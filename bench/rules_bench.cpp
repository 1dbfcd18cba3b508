/*
 * Measures the loading of rules, the reading and writing of properties and the saving and loading
 * of a long game, each against a bare equivalent: simdjson parsing the same text, an unordered_map
 * with the same names, or text put together by hand. RuleText and LongGame make the data, in sizes
 * that come from the constants at the top. Content files are written before a Game is made on
 * their folder. In the rows that load, a third step drops what was loaded, untimed, so that each
 * run starts afresh.
 */
#include <fcntl.h>
#include <simdjson.h>
#include <unistd.h>

#include <functional>
#include <unordered_map>

#include "bench/game.h"
#include "engine/types/json.h"
#include "framework/core/log.h"
#include "framework/rules/collections/game_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/rule_kinds.h"
#include "framework/rules/register_rules.h"
#include "framework/rules/saves/save_manager.h"
#include "framework/rules/saves/save_manifest.h"
#include "tests/temporary_folder.h"

using namespace Vantor;

namespace {

constexpr int ManyRules = 20'000, ManyProperties = 1'000, ManyItems = 25'000;

class Thing : public Storage::AbstractRule {
  public:
    template <class Type>
    static void Describe(Type& type) {
        // The base class adds its own fields first; then come those that RuleText writes.
        AbstractRule::Describe(type);
        type.Field("Category", &Thing::_category)
            .Field("Price", &Thing::_price)
            .Field("Weight", &Thing::_weight)
            .Field("IsEatable", &Thing::_isEatable)
            .Field("Labels", &Thing::_labels)
            .Field("Text", &Thing::_text);
    }

  private:
    std::string _category, _text;
    int _price = 0;
    float _weight = 0;
    bool _isEatable = false;
    std::vector<std::string> _labels;
};

class ThingRules : public GameRules<ThingRules> {
  public:
    ThingRules() : GameRules(RuleKinds<Thing>()) {}

    template <class Type>
    static void Describe(Type&) {}
};

/// 200 bytes each.
std::string RuleText() {
    std::string text = "{\n";
    for (int i = 0; i < ManyRules; ++i) {
        // Starting at 100'000 gives every name six digits, from Thing100000 to Thing119999, and i
        // % 90 + 10 keeps the price at two.
        std::string name = "Thing" + std::to_string(100'000 + i);
        std::string rule = "\"" + name + "\": {\"Category\": \"Kitchen\", \"Price\": " + std::to_string(i % 90 + 10) +
                           ", \"Weight\": 0.25, \"IsEatable\": true, \"Labels\": [\"Food\", \"Baked\"], \"Text\": \"";
        // The rule so far is shorter than 195 characters and ends inside the open Text string, so
        // this pads that string with x. The ending below closes it. 20,000 of them come to about 4
        // MB.
        rule.resize(195, 'x');
        text += rule + (i + 1 < ManyRules ? "\"},\n" : "\"}\n");
    }
    return text + "}\n";
}

struct Game : Bench::Game {
    explicit Game(const std::string& content, const std::string& data = {}) : Bench::Game(content, data) {
        RegisterRules();
        Engine::Register<Thing, ThingRules>();
    }
};

struct StoredItem {
    std::string Name, Text;
    int Count = 0;
    bool IsNew = false;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &StoredItem::Name)
            .Field("Text", &StoredItem::Text)
            .Field("Count", &StoredItem::Count)
            .Field("IsNew", &StoredItem::IsNew);
    }
};

/// 5 MB.
struct LongGame : Sodal::SaveFile {
    std::vector<StoredItem> Items;

    // Appends to Items, so it may be called only once on an object: after a second call there
    // would be 50,000, and Load accepts exactly 25,000.
    bool Save(const std::string&, const std::string&) override {
        for (int i = 0; i < ManyItems; ++i)
            Items.push_back({"Drawing" + std::to_string(i), std::string(90, 'x'), i % 9 + 1, true});
        return true;
    }
    bool Load(Engine::Component&, const Engine::Callback<void()>&) override { return Items.size() == ManyItems; }

    template <class Type>
    static void Describe(Type& type) {
        SaveFile::Describe(type);
        type.Field("Items", &LongGame::Items);
    }
};

/// What a save costs whatever the disk is like.
std::string TextByHand(const std::vector<StoredItem>& items) {
    std::string text = "{\n  \"Items\": [\n";
    for (const StoredItem& item : items) {
        text += "    {\n      \"Name\": \"" + item.Name + "\",\n      \"Text\": \"" + item.Text;
        text += "\",\n      \"Count\": " + std::to_string(item.Count) + ",\n      \"IsNew\": true\n    },\n";
    }
    return text + "  ]\n}";
}

constexpr auto SaveType = Sodal::SaveEntryType::GameSave;

void WriteAndSync(const std::string& path, const std::string& text) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    for (std::size_t at = 0; at < text.size();) at += write(file, text.data() + at, text.size() - at);
    // Waits for the disk, so that the bare step carries its cost too.
    fsync(file);
    close(file);
}

const std::string TypeAliases = R"({"int": "int", "float": "float", "string": "string", "bool": "bool"})";

std::vector<std::string> PropertyNames() {
    std::vector<std::string> names;
    for (int i = 0; i < ManyProperties; ++i) names.push_back("Navigation/Room" + std::to_string(i) + "/IsAccessible");
    return names;
}

}  // namespace

BENCH(Records, 6) {
    Bench::Game game;
    std::string text = RuleText();
    // Kept over all runs, so that it can use its buffers again and the bare side is little more
    // than parsing.
    simdjson::dom::parser parser;
    // simdjson may read a little past the end of its input, hence a copy with padding, made once
    // before the timing.
    simdjson::padded_string padded(text);
    Engine::OrderedMap<std::string, Thing> things;
    // The document is made inside the timed step, so this side too begins with plain text.
    // Clearing the map afterwards makes each run insert all 20,000 things anew.
    row.Compare([&] { Engine::FromJson(Engine::JsonDocument(text), things); },
                [&] { Bench::Keep(parser.parse(padded).error()); }, [&] { things.clear(); });
}

BENCH(Rules, 8) {
    TemporaryFolder content;
    std::string text = RuleText();
    content.Write("Tovrik/Wrenfold/ThingRules/ThingRules.json", text);
    Game game(content.Path);
    simdjson::dom::parser parser;
    simdjson::padded_string padded(text);
    // The rules are cleared after each step, outside of the time, so that no run finds those of
    // the one before.
    row.Compare([&] { Bench::Keep(ThingRules::GetDefaultRule<Thing>()); },
                [&] { Bench::Keep(parser.parse(padded).error()); }, [&] { ThingRules::Instance().Clear(); });
}

BENCH(PropertyRead, 3) {
    TemporaryFolder content;
    content.Write("TypeAliasList.json", TypeAliases);
    Game game(content.Path);
    std::vector<std::string> names = PropertyNames();
    std::unordered_map<std::string, int> bare;
    // Every name that the bare step looks up gets in here, so find never returns end there.
    for (const std::string& name : names) bare[name] = GlobalProperties::Get(name, 1);
    row.Compare(
        [&] {
            for (const std::string& name : names) Bench::Keep(GlobalProperties::Get(name, 0));
        },
        [&] {
            for (const std::string& name : names) Bench::Keep(bare.find(name)->second);
        });
}

BENCH(PropertyWrite, 5) {
    TemporaryFolder content;
    content.Write("TypeAliasList.json", TypeAliases);
    Game game(content.Path);
    Log::VerbosityFilter(Log::LogVerbosity::NONE);
    struct Watched {
        int Value = 0;
        std::function<void(Watched&)> Observer;
    };
    int seen = 0, value = 0;
    std::vector<std::string> names = PropertyNames();
    std::unordered_map<std::string, Watched> bare;
    for (const std::string& name : names) {
        GlobalProperties::Set(name, 0);
        GlobalProperties::Register(name,
                                   PropertyObserver([&](GameProperty& property) { seen += property.Get<int>(); }));
        // The bare counterpart of the observer above: a write costs one lookup, one assignment and
        // one call.
        bare[name].Observer = [&](Watched& watched) { seen += watched.Value; };
    }
    row.Compare(
        [&] {
            // Both steps raise the same counter, so each pass writes a value that the properties
            // do not hold yet, and no write is one that changes nothing.
            ++value;
            for (const std::string& name : names) GlobalProperties::Set(name, value);
        },
        [&] {
            ++value;
            for (const std::string& name : names) {
                Watched& watched = bare.find(name)->second;
                watched.Value = value;
                watched.Observer(watched);
            }
        });
    Bench::Keep(seen);
}

BENCH(Save, 2) {
    TemporaryFolder content, data(TemporaryFolder::OnDisk()), bare(TemporaryFolder::OnDisk());
    Game game(content.Path, data.Path);
    row.Compare([&] { Bench::Keep(Sodal::SaveManager::TrySave<LongGame>("Long", SaveType)); },
                [&] {
                    // Made anew in each run because Save appends; a kept one would grow by 25,000
                    // items every time.
                    LongGame save;
                    save.Save("", "");
                    WriteAndSync(bare.Path + "/save.json", TextByHand(save.Items));
                });
}

BENCH(Load, 8) {
    TemporaryFolder content, data;
    Game game(content.Path, data.Path);
    // Saved once, untimed. The bare step then parses the text of this save, so both sides read the
    // same data.
    Sodal::SaveManager::TrySave<LongGame>("Long", SaveType);
    std::string text;
    Sodal::SaveManifest::LoadSave("Long", SaveType, text);
    Engine::Ref<Engine::Component> invoker = Engine::SceneObject::Create("Loader")->AddComponent<Engine::Component>();
    simdjson::dom::parser parser;
    simdjson::padded_string padded(text);
    std::shared_ptr<LongGame> save;
    // Letting go of save in the third step keeps the freeing of its 25,000 items out of the time.
    row.Compare([&] { Bench::Keep(Sodal::SaveManager::TryLoad("Long", SaveType, *invoker, save)); },
                [&] { Bench::Keep(parser.parse(padded).error()); }, [&] { save = nullptr; });
}
