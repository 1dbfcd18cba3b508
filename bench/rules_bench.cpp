#include <simdjson.h>

#include <functional>
#include <unordered_map>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "framework/core/log.h"
#include "framework/rules/abstract_rule.h"
#include "framework/rules/game_rules.h"
#include "framework/rules/global_properties.h"
#include "framework/rules/register_rules.h"
#include "framework/rules/rule_kinds.h"
#include "tests/temporary_folder.h"

using namespace Vantor;

namespace {

constexpr int ManyRules = 20'000, ManyProperties = 1'000;

class Item : public Storage::AbstractRule {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Category", &Item::_category)
            .Field("Price", &Item::_price)
            .Field("Weight", &Item::_weight)
            .Field("IsEatable", &Item::_isEatable)
            .Field("Labels", &Item::_labels)
            .Field("Text", &Item::_text);
    }

  private:
    std::string _category, _text;
    int _price = 0;
    float _weight = 0;
    bool _isEatable = false;
    std::vector<std::string> _labels;
};

class ItemRules : public GameRules<ItemRules> {
  public:
    ItemRules() : GameRules(RuleKinds<Item>()) {}

    template <class Type>
    static void Describe(Type&) {}
};

/// 200 bytes each.
std::string RuleText() {
    std::string text = "{\n";
    for (int i = 0; i < ManyRules; ++i) {
        std::string name = "Item" + std::to_string(100'000 + i);
        std::string rule = "\"" + name + "\": {\"Category\": \"Kitchen\", \"Price\": " + std::to_string(i % 90 + 10) +
                           ", \"Weight\": 0.25, \"IsEatable\": true, \"Labels\": [\"Food\", \"Baked\"], \"Text\": \"";
        rule.resize(195, 'x');
        text += rule + (i + 1 < ManyRules ? "\"},\n" : "\"}\n");
    }
    return text + "}\n";
}

struct Game {
    explicit Game(const std::string& content = {}) : App({.ContentRoots = {content}, .SteppedByHand = true}) {
        App.Log.Echo = false;
        RegisterRules();
        Engine::Register<Item, ItemRules>();
    }

    Engine::Application App;
};

const std::string TypeAliases = R"({"int": "int", "float": "float", "string": "string", "bool": "bool"})";

std::vector<std::string> PropertyNames() {
    std::vector<std::string> names;
    for (int i = 0; i < ManyProperties; ++i) names.push_back("Navigation/Room" + std::to_string(i) + "/IsAccessible");
    return names;
}

}  // namespace

BENCH(Rules, 8) {
    TemporaryFolder content;
    std::string text = RuleText();
    content.Write("Tovrik/Wrenfold/ItemRules/ItemRules.json", text);
    Game game(content.Path);
    simdjson::dom::parser parser;
    simdjson::padded_string padded(text);
    row.Compare(
        [&] {
            ItemRules::Instance().Clear();
            Bench::Keep(ItemRules::GetDefaultRule<Item>());
        },
        [&] { Bench::Keep(parser.parse(padded).error()); });
}

BENCH(PropertyRead, 3) {
    TemporaryFolder content;
    content.Write("TypeAliasList.json", TypeAliases);
    Game game(content.Path);
    std::vector<std::string> names = PropertyNames();
    std::unordered_map<std::string, int> bare;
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
        GlobalProperties::Register(name, PropertyObserver([&](GameProperty& property) { seen += property.Get<int>(); }));
        bare[name].Observer = [&](Watched& watched) { seen += watched.Value; };
    }
    row.Compare(
        [&] {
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
