// The validators over all days, macros and scripts of content/: docs/story.md tells authors how to run them alone.

#include "dialogue/macros/assignment.h"
#include "dialogue/macros/macro.h"
#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "engine/types/text.h"
#include "framework/core/game.h"
#include "game/day/time/day_config.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/panels/abstract_named_panel.h"
#include "tests/shipped_game.h"
#include "tools/console/day_config_validator.h"
#include "tools/console/macro_validator.h"

namespace {

using namespace Tovrik::Wrenfold;
namespace Validator = Tovrik::Wrenfold::Utils::MacroValidator;

/// The game runs more than the validator knows: further keywords and words, texts for properties that hold one, and
/// all kinds of notification.
bool IsBeyondTheValidator(const std::string& line, bool isDialogue, const std::string& error) {
    const Vantor::MacroTokens tokens = Vantor::SplitMacroLine(line);
    const auto macros = isDialogue ? Macro::DialogueTable() : Macro::ActivityTable();
    if (!macros.Exists(tokens[0]) || !macros.GetMacroExecutor(tokens[0])->IsVerified(tokens)) return false;
    if (!Validator::IsMacroKeyword(tokens[0]) || error.starts_with("Invalid macro param length")) return true;
    if (error.ends_with("to non-string value"))
        return Macro::TryGetStringFromPossibleProperty(
                   isDialogue ? Macro::ReadAssignment(std::span(tokens).subspan(1))->Name : tokens[1])
            .has_value();
    return error.find("doesn't exist as notification") != error.npos && !tokens[1].starts_with("Tutorial") &&
           !tokens[1].starts_with("Note");
}

void CheckMacro(const std::string& line, bool isDialogue, const std::string& place) {
    const Vantor::MacroTokens tokens = Vantor::SplitMacroLine(line);
    if (Engine::EqualsIgnoringCase(tokens[0], "silentAdd"))
        return CheckMacro("add" + line.substr(tokens[0].size()), isDialogue, place);
    if (tokens.size() > 1 && Vantor::StringExtensions::EqualsAnyInvariant(tokens[0], {"show", "hide", "toggle"}) &&
        !Vantor::Game::Find<Vantor::AbstractNamedPanel>(tokens[1]))
        ADD_FAILURE() << place << ": \"" << line << "\": no panel has that name";
    std::string error;
    if (!Validator::IsValidMacro(line, error, isDialogue) && !IsBeyondTheValidator(line, isDialogue, error))
        ADD_FAILURE() << place << ": \"" << line << "\": " << error;
}

/// Gives how many there were.
int CheckMacrosBelow(const Engine::JsonDocument& file, Engine::JsonValue value, bool holdsMacros) {
    if (value.IsText() && holdsMacros && !value.Text().empty()) {
        CheckMacro(std::string(value.Text()), false, file.PlaceOf(value));
        return 1;
    }
    int count = 0;
    for (Engine::JsonValue entry : value.List()) count += CheckMacrosBelow(file, entry, holdsMacros);
    for (const auto& [name, member] : value.Members())
        count += CheckMacrosBelow(file, member,
                                  holdsMacros || name.ends_with("Macros") || name.ends_with("Macro") ||
                                      name == "OnStart" || name == "OnFinish");
    return count;
}

std::string TextOf(const std::string& path) { return Engine::LoadResource<Engine::TextAsset>(path)->Text; }
std::vector<std::string> FilesBelow(std::string_view folder) {
    return Engine::RunState<Engine::Resources>().List(folder, ".json");
}

TEST(ShippedStory, EachDayIsValid) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    for (const auto& day : WrenfoldRules::Get<Tovrik::Wrenfold::Model::IDayConfig>()) {
        const DayConfigValidator validator(*day);
        for (const auto& finding : validator.Findings())
            if (finding.IsError && !IsBeyondTheValidator(finding.Entry, false, finding.Text))
                ADD_FAILURE() << day->Name() << ": " << finding.Text;
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(ShippedStory, EachMacroOfTheRulesIsValid) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    int count = 0;
    for (const std::string& path : FilesBelow("Tovrik")) {
        const Engine::JsonDocument file(TextOf(path), path);
        count += CheckMacrosBelow(file, file.Root(), false);
    }
    EXPECT_GT(count, 0);
}

TEST(ShippedStory, EachMacroOfTheScriptsIsValid) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const auto macros = Macro::DialogueTable();
    int count = 0;
    for (const std::string& path : FilesBelow("Dialogue"))
        for (const auto& node : Vantor::ReadScript(TextOf(path), path))
            for (std::string_view rest = node->text; auto command = Vantor::ScriptSyntax::FindCommand(rest);
                 rest = command->After) {
                // The script's own words, "if" and "wait" among them, are checked with the dialogues.
                const std::string line(Engine::Trimmed(command->Command));
                if (!macros.Exists(line.substr(0, line.find(' ')))) continue;
                CheckMacro(line, true, path + ", node " + node->title);
                ++count;
            }
    EXPECT_GT(count, 0);
}

}  // namespace
