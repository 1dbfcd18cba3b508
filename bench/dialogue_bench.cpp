/*
 * Measures the dialogue code twice. `Script` compares parsing a thousand nodes with simdjson
 * merely reading the same text, and `Condition` compares evaluating an expression with fetching
 * its three properties directly.
 */
#include <fmt/format.h>
#include <simdjson.h>

#include "bench/game.h"
#include "dialogue/interpreter/dialogue.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/register_rules.h"
#include "tests/temporary_folder.h"

using namespace Vantor;

BENCH(Script, 8) {
    std::string text = "[";
    for (int node = 0; node < 1000; ++node) {
        text += fmt::format(R"({}{{"title": "Node{}", "tags": "", "colorID": 2, "body": [)", node ? "," : "", node);
        for (int line = 0; line < 19; ++line)
            text += fmt::format(R"("Orvel: That is nest number {}, behind the pipe.",)", line);
        // Appended without `fmt`, so the closing brace stands single here, unlike the doubled ones
        // above. It completes a body of 19 lines and one choice.
        text += R"("[[Shall we find out?|Node0]]"]})";
    }
    text += "]";

    Bench::Game game;
    Engine::Ref<Dialogue> dialogue = game.Add<Dialogue>(1).front();
    simdjson::dom::parser parser;
    simdjson::padded_string padded(text);
    DialogueNodes nodes;
    row.Compare([&] { dialogue->ParseInto(text, nodes); }, [&] { Bench::Keep(parser.parse(padded).error()); },
                [&] {
                    // A fresh `Dialogue` and empty nodes for the next run, so no run parses over
                    // the results of an earlier one. The lambdas hold `dialogue` by reference and
                    // so see the new one.
                    nodes.clear();
                    Engine::Destroy(dialogue->GameObject());
                    game.Frame();
                    dialogue = game.Add<Dialogue>(1).front();
                });
}

BENCH(Condition, 20) {
    TemporaryFolder content;
    Bench::Game game(content.Path);
    RegisterRules();
    // 94 >= 2, 50 > 40 and true: all three terms hold, so none can settle the condition early and
    // spare the look at the others.
    GlobalProperties::Set("Day", 94);
    GlobalProperties::Set("Hopeful", 50.f);
    GlobalProperties::Set("Promised", true);
    row.Compare(
        [] {
            for (int i = 0; i < 1000; ++i)
                Bench::Keep(Dialogue::EvaluateIf("<<if $Day >= 2 && $Hopeful > 40.0 && $Promised>>"));
        },
        [] {
            for (int i = 0; i < 1000; ++i) {
                Bench::Keep(GlobalProperties::Get("Day", 0));
                Bench::Keep(GlobalProperties::Get("Hopeful", 0.f));
                Bench::Keep(GlobalProperties::Get("Promised", false));
            }
        });
}
