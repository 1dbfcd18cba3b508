// What a writer can get wrong in content/Dialogue and its translations, found without playing every branch.

#include <fmt/format.h>

#include <map>

#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "engine/types/text.h"
#include "framework/core/game.h"
#include "framework/rules/collections/framework_rules.h"
#include "game/screens/visuals/dialogue_components.h"
#include "tests/dialogue/talk.h"
#include "tests/shipped_game.h"

namespace Vantor {
namespace {

using ScriptSyntax::LineKind;

struct ScriptLine {
    std::string File, Key;
    std::shared_ptr<DialogueNode> Node;
    std::string_view Written;
    LineKind Kind;
    /// What the player reads, or nothing.
    std::string Shown;

    std::string Place() const { return fmt::format("{}, {}: {}", File, Node->title, Written); }
};

std::string ShownText(std::string_view line, LineKind kind) {
    switch (kind) {
        case LineKind::Speech:
            return std::string(ScriptSyntax::SplitSpeaker(line).Text);
        case LineKind::Command:
            return ScriptSyntax::WithoutCommands(std::string(line));
        case LineKind::Option:
            return ScriptSyntax::WithoutCommands(std::string(Engine::Trimmed(line.substr(2))));
        case LineKind::Link:
            return ScriptSyntax::WithoutCommands(
                std::string(ScriptSyntax::FindLink(line).value_or(ScriptSyntax::Link()).Text));
        default:
            return {};
    }
}

struct ShippedScripts : testing::Test, ShippedGame {
    void SetUp() override {
        ASSERT_TRUE(NewQuietGame());
        for (const std::string& path : Engine::RunState<Engine::Resources>().List("Dialogue", ".json")) {
            const auto script = Engine::LoadResource<Engine::TextAsset>(path);
            Scripts[script->Name] = ReadScript(script->Text, script->Name);
            for (const auto& node : Scripts[script->Name]) AddLinesOf(script->Name, node);
        }
        ASSERT_FALSE(Lines.empty());
    }

    void AddLinesOf(const std::string& file, const std::shared_ptr<DialogueNode>& node) {
        for (const DialogueLine& line : ScriptSyntax::SplitLines(*node)) {
            const std::string_view written = Engine::Trimmed(line.text);
            const LineKind kind = written.starts_with("->") ? LineKind::Option : ScriptSyntax::KindOf(written);
            const std::string key = ScriptSyntax::TextKey(
                file, node->title, ScriptSyntax::LineNumberIn(node->text, written), kind == LineKind::Link);
            const bool isSpoken = !StringExtensions::EqualsAnyInvariant(
                DialogueCoroutineSettings::GetFirstTag(node->tag), {"MAIL", "SHOW"});
            Lines.push_back({file, key, node, written, kind, isSpoken ? ShownText(written, kind) : ""});
        }
    }

    bool HasNode(const std::string& file, std::string_view title) {
        return std::ranges::any_of(Scripts[file], [&](const auto& node) { return IgnoringCase()(node->title, title); });
    }

    /// By key, the text and those of its variants.
    static std::map<std::string, Texts> Table(const std::string& language) {
        const Engine::JsonDocument table(
            Engine::LoadResource<Engine::TextAsset>("Translations/" + language + "_full")->Text);
        std::map<std::string, Texts> texts;
        for (Engine::JsonValue entry : table.Root().List()) {
            Texts& variants = texts[std::string(entry["N"].Text())] = {std::string(entry["V"].Text())};
            for (Engine::JsonValue variant : entry["Vs"].List()) variants.emplace_back(variant["V"].Text());
        }
        return texts;
    }

    std::map<std::string, DialogueNodes> Scripts;
    std::vector<ScriptLine> Lines;
};

TEST_F(ShippedScripts, NameOnlyWhatExists) {
    const DialogueMacroSettings& macros = DialogueService::Instance()->Settings().MacroSettings;
    for (const ScriptLine& line : Lines) {
        SCOPED_TRACE(line.Place());
        if (line.Kind == LineKind::Link) {
            const auto link = ScriptSyntax::FindLink(line.Written);
            EXPECT_TRUE(link && HasNode(line.File, link->Node));
        }
        const auto command = ScriptSyntax::FindCommand(line.Written);
        if (!command) continue;
        EXPECT_TRUE(command->IsClosed);
        const MacroTokens tokens = SplitMacroLine(Engine::Trimmed(command->Command));
        for (const std::string& token : tokens)
            EXPECT_TRUE(!token.starts_with('$') || GlobalProperties::Has(token.substr(1))) << token;
        if (StringExtensions::EqualsAnyInvariant(tokens[0], {"if", "elseif", "else", "endif", "end", "wait", "tell"}))
            continue;
        EXPECT_TRUE(macros.Exists(tokens[0]) && macros.GetMacroExecutor(tokens[0])->IsVerified(tokens));
        if (ScriptSyntax::BeginsWith(tokens[0], "fire")) {
            EXPECT_TRUE(FrameworkRules::Contains<IGameEvent>(tokens.back()));
        }
    }
    EXPECT_THAT(Errors(), testing::Not(testing::Contains(testing::HasSubstr("DIALOGUE: "))));
}

TEST_F(ShippedScripts, EachEventIsNamedAfterANodeThatExists) {
    for (const auto& event : FrameworkRules::GetAs<IGameEvent, DialogueGameEvent>(true)) {
        ASSERT_TRUE(event->Text()) << event->Name();
        const std::string& file = event->Text()->Name;
        EXPECT_EQ(event->Name(), Dialogue::GetUniqueNodeName(file, event->Sequence()));
        EXPECT_TRUE(HasNode(file, event->Sequence()) || HasNode(file, event->Sequence() + ".1")) << event->Name();
    }
}

TEST_F(ShippedScripts, AreInAllLanguagesUnderTheKeysThatTheirLinesHaveNow) {
    for (const std::string language : {"English", "French", "Arabic"}) {
        const std::map<std::string, Texts> table = Table(language);
        std::string wanted, unused;
        for (const ScriptLine& line : Lines) {
            if (line.Shown.empty()) continue;
            const auto entry = table.find(line.Key);
            const bool isComparable = language == "English" && line.Shown.find_first_of("%&~") == line.Shown.npos;
            if (entry == table.end() || (isComparable && entry->second[0] != line.Shown && entry->second.size() == 1))
                wanted += fmt::format("{} | {}\n", line.Key, line.Shown);
        }
        for (const auto& [key, texts] : table) {
            const auto isOf = [&](const auto& script) { return key.starts_with(script.first + "_"); };
            const auto uses = [&](const ScriptLine& line) { return line.Key == key && !line.Shown.empty(); };
            if (std::ranges::any_of(Scripts, isOf) && std::ranges::none_of(Lines, uses)) unused += key + "\n";
        }
        EXPECT_TRUE(wanted.empty()) << language << " lacks these, or has another line under their key:\n" << wanted;
        EXPECT_TRUE(unused.empty()) << language << " has keys that no line has:\n" << unused;
    }
}

TEST_F(ShippedScripts, TheLongestLinesAndAnswersFit) {
    const auto labelOf = [](const std::string& panel) {
        return Game::Find<AbstractNamedPanel>(panel)->GameObject()->GetComponent<DialogueComponents>()->Text;
    };
    const auto answer = Engine::FindComponent<DialogueAnswer>(Engine::Search::WithInactive)->TextBox();
    for (const std::string language : {"English", "French", "Arabic"}) {
        std::map<std::string, Texts> table = Table(language);
        std::map<Engine::Label*, std::string> longest;
        for (const ScriptLine& line : Lines) {
            const bool isAnswer = line.Kind == LineKind::Link || line.Kind == LineKind::Option;
            const auto label =
                isAnswer ? answer : labelOf(line.Written.starts_with("Narrator:") ? "Narrator" : "SpeechBubble");
            for (const std::string& text : table[line.Key])
                if (text.size() > longest[label.Get()].size()) longest[label.Get()] = text;
        }
        for (const auto& [label, text] : longest) {
            label->Text(text);
            EXPECT_GT(label->ShownFontSize(), label->MinFontSize()) << text;
        }
    }
}

}  // namespace
}  // namespace Vantor
