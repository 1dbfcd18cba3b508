#include "tools/proofreading/macro_proof.h"

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/conditions/dialogue_conditions.h"
#include "dialogue/conditions/dialogue_evaluator.h"
#include "dialogue/macros/assignment.h"
#include "dialogue/macros/macro.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/settings/dialogue_settings.h"
#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/spawning/spawn_service.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/rooms/grouped_navigation.h"
#include "port/achievements/achievements.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "presentation/notifications/notification.h"
#include "tools/console/macro_validator.h"
#include "tools/dev_tool.h"
#include "tools/proofreading/story_names.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::EqualsIgnoringCase;
using Engine::Trimmed;
using Vantor::MacroTokens;
namespace Validator = Utils::MacroValidator;

bool IsKeyword(std::string_view word, std::initializer_list<std::string_view> keywords) {
    return std::ranges::any_of(keywords, [&](auto keyword) { return EqualsIgnoringCase(word, keyword); });
}

std::string ProblemOfWordCount(const Vantor::MacroExecutor& macro, const MacroTokens& tokens) {
    const int least = macro.MinNumOfParams(), most = macro.MaxNumOfParams();
    if (macro.IsVerified(tokens)) return "";
    return least < most ? fmt::format("it has {} words in place of {} to {}", tokens.size(), least, most)
                        : fmt::format("it has {} words in place of {}", tokens.size(), least);
}

std::string ProblemOfNotification(const std::string& kind, const std::string& name) {
    const std::string typeName = Vantor::Notifications::Notification::GetRuleTypeName(kind);
    for (const Engine::TypeInfo* type : WrenfoldRules::Instance().GetLoadedTypes()) {
        if (type->ShortName() != typeName) continue;
        const DevTool::Names& names = WrenfoldRules::Instance().LoadDictionary(*type).GetNames();
        if (std::ranges::count(names, name) > 0) return "";
        return fmt::format("there is no {} {}", typeName, Engine::WithClosest(name, Engine::ClosestName(name, names)));
    }
    return "there is no kind of notification \"" + kind + "\"";
}

std::string ProblemOfAchievement(const std::string& name) {
    const DevTool::Names names = DevTool::MemberNames(Engine::Described<Port::Achievement>());
    if (std::ranges::count(names, name) > 0) return "";
    return "there is no achievement " + Engine::WithClosest(name, Engine::ClosestName(name, names));
}

/// What "play" and "stop" name in their third word, with its kind; empty for a motion, which need not have a sound.
std::string SoundNamedBy(const MacroTokens& tokens) {
    using Controller = Middleware::MiddlewareAudioController;
    if (tokens.size() < 3 || EqualsIgnoringCase(tokens[1], "motion")) return "";
    if (EqualsIgnoringCase(tokens[1], "music"))
        return Controller::GetFullEventName(Controller::AudioType::Music, tokens[2]);
    if (EqualsIgnoringCase(tokens[1], "stinger"))
        return Controller::GetFullEventName(Controller::AudioType::Stinger, tokens[2]);
    return tokens[2];
}

/// The validator takes numbers, truth values and members of enumerations only.
bool IsTextForAProperty(const MacroTokens& tokens, bool isDialogue) {
    if (!IsKeyword(tokens[0], {"set"})) return false;
    const auto assignment = isDialogue ? Macro::ReadAssignment(std::span(tokens).subspan(1)) : std::nullopt;
    return Macro::TryGetStringFromPossibleProperty(assignment ? assignment->Name : tokens[1]).has_value();
}

}  // namespace

std::string MacroProof::ProblemOf(const std::string& line, bool isDialogue) const {
    const MacroTokens tokens = Vantor::SplitMacroLine(line);
    const auto macros = isDialogue ? Macro::DialogueTable() : Macro::ActivityTable();
    std::string problem;
    if (!macros.Exists(tokens[0])) {
        std::vector<std::string> known = macros.Keys();
        if (isDialogue) known.insert(known.end(), {"if", "elseif", "else", "endif", "wait", "tell", "end"});
        problem = "there is no macro " + Engine::WithClosest(tokens[0], Engine::ClosestName(tokens[0], known));
    } else problem = ProblemOfWordCount(*macros.GetMacroExecutor(tokens[0]), tokens);
    if (problem.empty()) problem = ProblemOfNames(tokens, line, isDialogue);
    return problem.empty() ? "" : fmt::format("\"{}\": {}", line, problem);
}

std::string MacroProof::ProblemOfNames(const MacroTokens& tokens, const std::string& line, bool isDialogue) const {
    const std::string& macro = tokens[0];
    if (IsKeyword(macro, {"show", "hide", "toggle"}))
        return _names.Problem(NameKind::Panel, tokens.size() > 2 ? tokens[2] + "_" + tokens[1] : tokens[1]);
    if (IsKeyword(macro, {"prompt"})) return _names.Problem(NameKind::Prompt, tokens[1]);
    if (IsKeyword(macro, {"start"})) return _names.Problem(NameKind::Activity, tokens[2]);
    if (IsKeyword(macro, {"queue"})) return ProblemOfNotification(tokens[1], tokens[2]);
    if (IsKeyword(macro, {"spawn"})) return ProblemOfSpawn(tokens[1], tokens[2]);
    if (IsKeyword(macro, {"despawn"})) return ProblemOfDespawn(tokens[1]);
    if (IsKeyword(macro, {"achievementUpdate", "achievementSet"})) return ProblemOfAchievement(tokens[1]);

    std::string error;
    const std::string& asked = IsKeyword(macro, {"silentAdd"}) ? "add" + line.substr(macro.size()) : line;
    const bool isKnown = Validator::IsMacroKeyword(asked.substr(0, asked.find(' ')));
    // It counts the words of "play" otherwise than the game does.
    const bool isValid = !isKnown || Validator::IsValidMacro(asked, error, isDialogue) ||
                         error.starts_with("Invalid macro param length");
    if (!isValid) return IsTextForAProperty(tokens, isDialogue) ? "" : error;
    const std::string sound = IsKeyword(macro, {"play", "stop"}) ? SoundNamedBy(tokens) : "";
    return sound.empty() ? "" : _names.Problem(NameKind::Sound, sound);
}

std::string MacroProof::ProblemOfSpawn(const std::string& itemName, const std::string& target) const {
    const auto item = WrenfoldRules::Get<Model::GameItem>(itemName);
    if (!item) return _names.Problem(NameKind::Item, itemName);
    if (SpawnService::KnowsSpawnLocation(target)) return "";
    if (!_names.Has(NameKind::Room, target))
        return _names.Has(NameKind::Placement, target)
                   ? "the placement " + target + " cannot be named: name its room"
                   : "there is neither a room nor a placement " +
                         Engine::WithClosest(target, Engine::ClosestName(target, _names.Of(NameKind::Room)));

    const auto group = std::dynamic_pointer_cast<GroupedNavigation>(WrenfoldRules::Get<INavigation>(target));
    const std::vector<std::string> rooms = group ? group->NavigationNames : std::vector{target};
    const auto takesIt = [&](const Engine::Ref<SpawnablePlacement>& placement) {
        return std::ranges::count(rooms, placement->Navigation()) > 0 &&
               placement->CanSpawnItem(item->ItemType(), item.get());
    };
    if (_names.Placements.empty() || std::ranges::any_of(_names.Placements, takesIt)) return "";
    return fmt::format("no SpawnablePlacement in {} takes a {}", target, Engine::NameOf(item->ItemType()));
}

std::string MacroProof::ProblemOfDespawn(const std::string& name) const {
    const bool isThere =
        _names.Has(NameKind::Item, name) || _names.Has(NameKind::Room, name) || SpawnService::KnowsSpawnLocation(name);
    return isThere ? "" : _names.Problem(NameKind::Placement, name);
}

std::string MacroProof::ProblemOfCondition(std::string_view condition, const Vantor::DialogueNodes& nodes) const {
    while (!condition.empty()) {
        const std::size_t joint = std::min({condition.find("&&"), condition.find("||"), condition.size()});
        std::string problem = ProblemOfComparison(Trimmed(condition.substr(0, joint)), nodes);
        if (!problem.empty()) return problem;
        condition.remove_prefix(std::min(condition.size(), joint + 2));
    }
    return "";
}

std::string MacroProof::ProblemOfComparison(std::string_view chunk, const Vantor::DialogueNodes& nodes) const {
    using Vantor::DialogueConditions;
    if (int end = 0; DialogueConditions::HasInversion(chunk, end)) chunk.remove_prefix(end);
    const std::size_t open = chunk.find('(');
    if (open == chunk.npos) {
        const auto words = Vantor::ScriptSyntax::Pieces(chunk, ' ');
        if (words.size() > 3) return fmt::format("\"{}\" has {} words in place of one to three", chunk, words.size());
        return _names.Problem(NameKind::Property, std::string(Vantor::DialogueUtils::ParseVariableName(words[0])));
    }

    if (chunk.find(')', open) == chunk.npos) return fmt::format("the '(' in \"{}\" is never closed", chunk);
    std::string_view function = Vantor::ScriptSyntax::Pieces(chunk.substr(0, open), ' ').back();
    if (function.starts_with('!')) function.remove_prefix(1);
    const std::vector<std::string> words = DialogueConditions::GetFunctionParameters(chunk);
    if (EqualsIgnoringCase(function, "HasVisited")) {
        const bool isThere = words.size() == 1 && std::ranges::any_of(nodes, [&](const auto& node) {
                                 return EqualsIgnoringCase(node->title, words[0]);
                             });
        return isThere ? "" : fmt::format("\"{}\" names no node of this script", chunk);
    }

    const Vantor::DialogueEvaluatorSettings functions = GameDialogueSettings::Settings().EvaluatorSettings;
    if (!functions.Exists(function))
        return "there is no condition " +
               Engine::WithClosest(function, Engine::ClosestName(function, functions.Keys()));
    if (!functions.GetEvaluator(function)->IsParamNumInRange(words))
        return fmt::format("\"{}\" has too few or too many names", chunk);
    const bool asksForItems = function.find("Item") != function.npos;
    if (!asksForItems && function.find("Buff") == function.npos) return "";
    for (const std::string& word : words) {
        std::string problem = _names.Problem(asksForItems ? NameKind::Item : NameKind::Trait, word);
        if (!problem.empty()) return problem;
    }
    return "";
}

}  // namespace Tovrik::Wrenfold
