// Whether the words of content/Dialogue fit on the screen. `wrenfold --check` finds all other mistakes in them.

#include <map>

#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "engine/types/text.h"
#include "framework/core/game.h"
#include "game/screens/visuals/dialogue_components.h"
#include "tests/dialogue/talk.h"
#include "tests/shipped_game.h"

namespace Vantor {
namespace {

using ScriptSyntax::LineKind;

/// By the key of each line, the label that shows it.
std::map<std::string, Engine::Ref<Engine::Label>> LabelsOfLines() {
    const auto labelOf = [](const std::string& panel) {
        return Game::Find<AbstractNamedPanel>(panel)->GameObject()->GetComponent<DialogueComponents>()->Text;
    };
    const auto answer = Engine::FindComponent<DialogueAnswer>(Engine::Search::WithInactive)->TextBox();
    const auto narrator = labelOf("Narrator"), bubble = labelOf("SpeechBubble");
    std::map<std::string, Engine::Ref<Engine::Label>> labels;
    for (const std::string& path : Engine::RunState<Engine::Resources>().List("Dialogue", ".json")) {
        const auto script = Engine::LoadResource<Engine::TextAsset>(path);
        for (const auto& node : ReadScript(script->Text, script->Name))
            for (const DialogueLine& line : ScriptSyntax::SplitLines(*node)) {
                const std::string_view written = Engine::Trimmed(line.text);
                const bool isLink = ScriptSyntax::KindOf(written) == LineKind::Link,
                           isOption = written.starts_with("->");
                const int number = ScriptSyntax::LineNumberIn(node->text, written);
                labels[ScriptSyntax::TextKey(script->Name, node->title, number, isLink)] =
                    isLink || isOption                 ? answer
                    : written.starts_with("Narrator:") ? narrator
                                                       : bubble;
            }
    }
    return labels;
}

TEST(ShippedScripts, TheLongestLinesAndAnswersFit) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const auto labels = LabelsOfLines();
    for (const std::string language : {"English", "French", "Arabic"}) {
        const Engine::JsonDocument table(
            Engine::LoadResource<Engine::TextAsset>("Translations/" + language + "_full")->Text);
        std::map<Engine::Label*, std::string> longest;
        const auto keepLonger = [&](Engine::Label* label, std::string_view text) {
            if (text.size() > longest[label].size()) longest[label] = text;
        };
        for (Engine::JsonValue entry : table.Root().List()) {
            const auto label = labels.find(std::string(entry["N"].Text()));
            if (label == labels.end()) continue;
            keepLonger(label->second.Get(), entry["V"].Text());
            for (Engine::JsonValue variant : entry["Vs"].List()) keepLonger(label->second.Get(), variant["V"].Text());
        }
        EXPECT_EQ(longest.size(), 3u);
        for (const auto& [label, text] : longest) {
            label->Text(text);
            EXPECT_GT(label->ShownFontSize(), label->MinFontSize()) << text;
        }
    }
}

}  // namespace
}  // namespace Vantor
