// The macros that write global properties.

#include <fmt/ranges.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/macros/assignment.h"
#include "dialogue/macros/macro_arguments.h"
#include "engine/types/number_text.h"
#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using Vantor::GlobalProperties;
using Vantor::PropertyValue;

struct SetOperator {
    std::string_view Word, InLine;
    Change What;
};
constexpr SetOperator SetOperators[] = {
    {"add", "add", Change::Add},    {"+=", "+=", Change::Add},
    {"+", "+", Change::Add},        {"subtract", "subtract", Change::Subtract},
    {"-=", "-=", Change::Subtract}, {"-", "-", Change::Subtract},
    {"=", "=", Change::Set},        {"==", "==", Change::Set},
    {"to", " to ", Change::Set},
};

void SetOrReport(const Tokens& tokens, bool force) {
    if (!MultiPurpose::ParsePropertySet(Argument(tokens, 1), Argument(tokens, 2), force))
        ScriptError("Macro", "Misspelling or trying to set a type that is still not confgured for macro setting - {}",
                    tokens[1]);
}

}  // namespace

/// The word after the name is asked first: in "Trust to -5" the "-" belongs to the value.
std::optional<Assignment> ReadAssignment(std::span<const std::string> words) {
    for (const SetOperator& op : SetOperators)
        if (words.size() > 2 && words[1] == op.Word)
            return Assignment{op.What, std::string(Vantor::DialogueUtils::ParseVariableName(words[0])),
                              Vantor::DialogueUtils::ParseValue(fmt::format("{}", fmt::join(words.subspan(2), " ")))};

    const std::string line = fmt::format("{}", fmt::join(words, " "));
    for (const SetOperator& op : SetOperators)
        if (Assignment read{op.What}; Vantor::Dialogue::ParseOpVal(line, op.InLine, read.Name, read.Value)) return read;
    return std::nullopt;
}

std::optional<std::string> TryGetStringFromPossibleProperty(const std::string& name) {
    std::shared_ptr<Vantor::GameProperty> property;
    const std::string* text =
        GlobalProperties::TryGetGameProperty(name, property) ? property->Value().As<std::string>() : nullptr;
    return text ? std::optional(*text) : std::nullopt;
}

void Dialogue::Set(const Tokens& tokens) {
    const auto presenter = Vantor::Game::Find<Vantor::DialogueImplementation>();
    if (!presenter) return Vantor::LogScriptError("Macro", "No dialogue implementation");
    const bool hasKeyword = Vantor::StringExtensions::EqualsInvariant(ArgumentOr(tokens, 0, ""), "set");
    const std::span<const std::string> words = std::span(tokens).subspan(hasKeyword ? 1 : 0);

    if (const std::optional<Assignment> assignment = ReadAssignment(words)) {
        if (assignment->What == Change::Add) presenter->AddToVar(assignment->Name, assignment->Value);
        else if (assignment->What == Change::Subtract) presenter->SubtrackFromVar(assignment->Name, assignment->Value);
        else presenter->SetVar(assignment->Name, assignment->Value);
    } else if (words.size() > 1) {
        std::string eventName = words[1];
        std::erase(eventName, '$');
        Vantor::GameEventService::Fire(eventName, presenter->Dialogue());
    } else {
        ScriptError("Macro", "Unsupported operation in line: {}. {}", fmt::join(words, " "),
                    Vantor::Dialogue::TokensToString(tokens));
    }
}

void MultiPurpose::Set(const Tokens& tokens) { SetOrReport(tokens, false); }
void MultiPurpose::ForceSet(const Tokens& tokens) { SetOrReport(tokens, true); }

bool MultiPurpose::ParsePropertySet(const std::string& name, const std::string& value, bool force) {
    if (!GlobalProperties::Contains(name))
        return ScriptError("Macro", "Variable '{}' is not a known Property. Can't set the value {}!", name, value);
    try {
        GlobalProperties::Set(name, Vantor::DialogueUtils::ParseValue(value), force);
        return true;
    } catch (const std::exception& failure) {
        return ScriptError("Macro", "Exception caught trying to set property {} with value {}. Exception: {}", name,
                           value, failure.what());
    }
}

bool MultiPurpose::ParsePropertyAdd(std::string name, const std::string& value) {
    if (name.starts_with('$')) name.erase(0, 1);
    const PropertyValue number = Vantor::DialogueUtils::ParseValue(value);
    const bool isNumber = number.Is(Vantor::PropertyType::Integer) || number.Is(Vantor::PropertyType::Decimal);
    if (!isNumber || !GlobalProperties::Contains(name)) return false;
    GlobalProperties::Add(name, number);
    return true;
}

void MultiPurpose::UpdateCleanlinessValues(float body, float face, float clothes) {
    const auto rounded = [](float value) { return std::nearbyint(value * 10) / 10; };
    GlobalProperties::Set("CleanlinessBody", rounded(body));
    GlobalProperties::Set("CleanlinessFace", rounded(face));
    GlobalProperties::Set("CleanlinessClothes", rounded(clothes));
}

}  // namespace Tovrik::Wrenfold::Macro
