#include "tools/proofreading/macro_proof.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <optional>
#include <span>

#include "dialogue/conditions/dialogue_conditions.h"
#include "dialogue/macros/assignment.h"
#include "dialogue/macros/macro.h"
#include "dialogue/script/script_syntax.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "framework/rules/properties/global_properties.h"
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
using Vantor::MacroTokens;
namespace Validator = Utils::MacroValidator;

bool IsKeyword(std::string_view word, std::initializer_list<std::string_view> keywords) {
    return std::ranges::any_of(keywords, [&](auto keyword) { return EqualsIgnoringCase(word, keyword); });
}

std::string ProblemOfWordCount(const Vantor::MacroExecutor& macro, const MacroTokens& tokens, bool isDialogue) {
    const int least = macro.MinNumOfParams(), most = macro.MaxNumOfParams();
    if (macro.IsVerified(tokens)) return "";
    // Scripts write it otherwise than all other lists.
    const std::string_view example = !IsKeyword(tokens[0], {"set"}) ? ""
                                     : isDialogue                   ? ", as \"set $Promised to true\""
                                                                    : ", as \"set Promised true\"";
    return least < most ? fmt::format("it has {} words in place of {} to {}{}", tokens.size(), least, most, example)
                        : fmt::format("it has {} words in place of {}{}", tokens.size(), least, example);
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

std::string ProblemOfAchievement(const std::string& name, const std::string& count) {
    const DevTool::Names names = DevTool::MemberNames(Engine::Described<Port::Achievement>());
    if (std::ranges::count(names, name) > 0)
        return Engine::ParseInteger(count).value_or(-1) < 0 ? "\"" + count + "\" is no whole number" : "";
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

/// What the second word of a macro may be, where it says what is meant.
constexpr std::pair<std::string_view, std::string_view> KindsOfMacros[] = {
    {"fade", "up down"},
    {"log", "error warn warning info"},
    {"play", "audio sfx music stinger motion"},
    {"remove", "activity buff item"},
    {"start", "activity"},
    {"stop", "audio music stinger"},
};

std::string ProblemOfKind(const MacroTokens& tokens) {
    for (const auto& [macro, words] : KindsOfMacros) {
        if (!EqualsIgnoringCase(macro, tokens[0])) continue;
        const auto known = Vantor::ScriptSyntax::Pieces(words, ' ');
        const auto isAsked = [&](std::string_view word) { return EqualsIgnoringCase(word, tokens[1]); };
        if (std::ranges::none_of(known, isAsked))
            return fmt::format("\"{}\" is none of {}", tokens[1], fmt::join(known, ", "));
    }
    return "";
}

/// The rest of what "add" and "silentAdd" take is a property.
constexpr std::initializer_list<std::string_view> ThingsToAdd = {"activity", "buff",       "dialogue",
                                                                 "dirt",     "historical", "item"};

/// None for a "set" of a script that fires an event.
std::optional<Macro::Assignment> AssignmentIn(const MacroTokens& tokens, bool isDialogue) {
    const bool isSet = IsKeyword(tokens[0], {"set"});
    if (isSet && isDialogue) return Macro::ReadAssignment(std::span(tokens).subspan(1));
    return Macro::Assignment{isSet ? Macro::Change::Set : Macro::Change::Add, tokens[1],
                             Vantor::DialogueUtils::ParseValue(tokens[2])};
}

bool CanChange(const Vantor::PropertyValue& held, const Macro::Assignment& change) {
    using enum Vantor::PropertyType;
    if (change.What != Macro::Change::Set && (held.Is(Boolean) || held.Is(Enum))) return false;
    return held.Is(Enum) ? change.Value.ConvertedTo(*held.Type()).has_value() : held.HasTypeOf(change.Value);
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
    } else problem = ProblemOfWordCount(*macros.GetMacroExecutor(tokens[0]), tokens, isDialogue);
    if (problem.empty()) problem = ProblemOfKind(tokens);
    if (problem.empty()) problem = ProblemOfNames(tokens, isDialogue);
    return problem.empty() ? "" : fmt::format("\"{}\": {}", line, problem);
}

std::string MacroProof::ProblemOfNames(const MacroTokens& tokens, bool isDialogue) const {
    const std::string& macro = tokens[0];
    if (IsKeyword(macro, {"show", "hide", "toggle"}))
        return _names.Problem(NameKind::Panel, tokens.size() > 2 ? tokens[2] + "_" + tokens[1] : tokens[1]);
    if (IsKeyword(macro, {"prompt"})) return _names.Problem(NameKind::Prompt, tokens[1]);
    if (IsKeyword(macro, {"start"})) return _names.Problem(NameKind::Activity, tokens[2]);
    if (IsKeyword(macro, {"queue"})) return ProblemOfNotification(tokens[1], tokens[2]);
    if (IsKeyword(macro, {"spawn"})) return ProblemOfSpawn(tokens[1], tokens[2]);
    if (IsKeyword(macro, {"despawn"})) return ProblemOfDespawn(tokens[1]);
    if (IsKeyword(macro, {"achievementUpdate", "achievementSet"})) return ProblemOfAchievement(tokens[1], tokens[2]);
    if (IsKeyword(macro, {"fade"}) && !IsKeyword(tokens[2], {"music"}))
        return fmt::format("only music can fade, not \"{}\"", tokens[2]);
    if (IsKeyword(macro, {"play", "stop"})) return ProblemOfSound(tokens);
    const bool adds = IsKeyword(macro, {"add", "silentAdd"});
    if (IsKeyword(macro, {"set"}) || (adds && !IsKeyword(tokens[1], ThingsToAdd)))
        return ProblemOfChange(tokens, isDialogue);

    std::string error;
    MacroTokens asked = tokens;
    if (adds) asked[0] = "add";
    if (Validator::IsMacroKeyword(asked[0]))
        Validator::IsValidMacro(fmt::format("{}", fmt::join(asked, " ")), error, isDialogue);
    return error;
}

std::string MacroProof::ProblemOfSound(const MacroTokens& tokens) const {
    if (tokens.size() < 3) return IsKeyword(tokens[1], {"music"}) ? "" : "the name of the sound is missing";
    if (tokens.size() > 3 && !IsKeyword(tokens[3], {"restart"}))
        return fmt::format("only \"restart\" can follow the name, not \"{}\"", tokens[3]);
    const std::string sound = SoundNamedBy(tokens);
    return sound.empty() ? "" : _names.Problem(NameKind::Sound, sound);
}

std::string MacroProof::ProblemOfChange(const MacroTokens& tokens, bool isDialogue) const {
    const std::optional<Macro::Assignment> change = AssignmentIn(tokens, isDialogue);
    if (!change) return _names.Problem(NameKind::Event, tokens[2].substr(tokens[2].starts_with('$')));
    // Only the "set" of a list takes the name as it stands.
    const bool isLiteral = !isDialogue && IsKeyword(tokens[0], {"set"});
    const std::string name(isLiteral ? change->Name : Vantor::DialogueUtils::ParseVariableName(change->Name));
    std::shared_ptr<Vantor::GameProperty> property;
    if (!Vantor::GlobalProperties::TryGetGameProperty(name, property))
        return _names.Problem(NameKind::Property, name) +
               (IsKeyword(tokens[0], {"set"})
                    ? ""
                    : fmt::format("; what else can be added is {}", fmt::join(ThingsToAdd, ", ")));
    const Vantor::PropertyValue& held = property->Value();
    if (CanChange(held, *change)) return "";
    const std::string value = change->Value.ToString();
    const bool lacksFraction = held.Is(Vantor::PropertyType::Decimal) && Engine::ParseInteger(value);
    const DevTool::Names members =
        held.Is(Vantor::PropertyType::Enum) ? DevTool::MemberNames(*held.Type()) : DevTool::Names();
    return fmt::format("{} is of type {}, which cannot take {}{}", name, property->TypeAliasName(),
                       Engine::WithClosest(value, Engine::ClosestName(value, members)),
                       lacksFraction ? ": write " + value + ".0" : "");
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

}  // namespace Tovrik::Wrenfold
