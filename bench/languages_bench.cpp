/*
 * Measures loading a language table and looking up its texts. `TableText` writes 20,000 entries as
 * JSON and `LoadTable` parses them and hands the result to the service. `Language` sets that
 * against simdjson reading the same text, and `Text` sets the service's lookup against a plain
 * hash map with the same keys.
 */
#include <simdjson.h>

#include <unordered_map>

#include "bench/game.h"
#include "presentation/localisation/localisation_language.h"
#include "presentation/localisation/localisation_service.h"

using Vantor::LocalisationService;
using Vantor::Localisation::LocalisationLanguage;

namespace {

constexpr int ManyTexts = 20'000;

std::string KeyOfLine(int line) { return "Day001_Breakfast_Line_" + std::to_string(line) + "_Text"; }
constexpr const char* SpokenLine = "There is a wren nesting in our wall! Can we leave her some crumbs?";

/// Every tenth text has a variant for each child.
std::string TableText() {
    std::string text = "[\n";
    for (int i = 0; i < ManyTexts; ++i)
        text += fmt::format(
            R"(  {{"N": "{}", "V": "{}", "Vs": [{}]}}{})", KeyOfLine(i), SpokenLine,
            i % 10 ? ""
                   : R"({"N": "ChildsName=Orvel", "V": "He waits."}, {"N": "ChildsName=Sanvi", "V": "She waits."})",
            i + 1 < ManyTexts ? ",\n" : "\n]");
    return text;
}

void LoadTable(const std::string& text) {
    LocalisationLanguage::ParseData(LocalisationLanguage("English"), text, [](auto texts) {
        LocalisationService::Instance()->OnTranslationLoaded(std::move(texts));
    });
}

}  // namespace

// Over a table of the same keys, as at each change of language.
BENCH(Language, 10) {
    Bench::Game game;
    const std::string text = TableText();
    const simdjson::padded_string padded(text);
    // The first load is not timed, so even the first measured one finds the keys present.
    LoadTable(text);
    simdjson::dom::parser parser;
    row.Compare([&] { LoadTable(text); }, [&] { Bench::Keep(parser.parse(padded).error()); });
}

BENCH(Text, 4) {
    Bench::Game game;
    LoadTable(TableText());
    std::vector<std::string> keys;
    std::unordered_map<std::string, std::string> bare;
    // 7919 shares no factor with 20,000, so each line comes up exactly once but in scattered
    // order: 0, 7919, 15838, 3757. The largest product, about 158 million, still fits an `int`.
    for (int i = 0; i < ManyTexts; ++i) bare[keys.emplace_back(KeyOfLine(i * 7919 % ManyTexts))] = SpokenLine;
    row.Compare(
        [&] {
            for (const std::string& key : keys) Bench::Keep(LocalisationService::GetText(key));
        },
        [&] {
            for (const std::string& key : keys) Bench::Keep(bare.find(key)->second);
        });
}
