// How the presenter runs what stands between angle brackets.

#include <fmt/ranges.h>

#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/script/script_errors.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "engine/ui/label.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"

namespace Vantor {
namespace {

// Runs the commands of a dialogue script and changes game variables on their behalf. RunCommand
// splits a line into tokens and hands them to a macro from the settings, to Wait or to Tell, while
// RunCustomMacro takes a text with or without its brackets and accepts only macros from the
// settings. Both reach RunMacro, which awaits the executor and shows moving dots while a
// WaitForExecutor is busy. SetVar, AddToVar and SubtrackFromVar look at the type of a value before
// it reaches the properties. An unknown command is reported as a script error and its task ends.
const DialogueMacroSettings& KnownMacros() { return DialogueService::Instance()->Settings().MacroSettings; }

/// Only what scenes can wire too, with one text or with nothing.
void CallByName(Engine::Component& component, std::string_view method, std::string argument) {
    void* const arguments[] = {&argument};
    for (const Engine::NamedOperation& operation : component.Type().Operations()) {
        // The first operation that matches in name and parameters is called and ends the search.
        // Where none matches, the component is passed over without a report.
        const auto& parameters = operation.Parameters;
        const bool fits = parameters.empty() || (parameters.size() == 1 && *parameters[0].Type == typeid(std::string));
        if (operation.Name == method && fits) return operation.Call(dynamic_cast<void*>(&component), arguments);
    }
}

/// By its name, in which spaces and letter case do not count, or by its number.
void SetMember(GameProperty& property, const PropertyValue& value) {
    const std::string& typeName = value.Type()->Name();
    if (!value.Is(PropertyType::Text) && !value.Is(PropertyType::Integer)) {
        ScriptError("Dialogue", "Variable '{0}' of type: '{1}' can't be parsed from a '{1}'!", property.Name(),
                    typeName);
        return;
    }
    const Engine::TypeInfo& type = *property.Type();
    const std::optional<std::int32_t> number =
        type.ParseEnumerator(StringExtensions::RemoveWhitespace(value.ToString()));
    // A parsed number must also belong to a listed enumerator. For a type that lists 0 to 2, the
    // value 7 is reported and the property keeps what it had.
    if (number && std::ranges::count(type.Enumerators(), *number, &Engine::Enumerator::Number) > 0)
        property.Set(Engine::EnumValue{&type, *number});
    else
        ScriptError("Dialogue", "Variable '{}' of type: '{}' using value: '{}'. Exception was:{} has no such member",
                    property.Name(), typeName, value.ToString(), type.Name());
}

}  // namespace

bool DialogueImplementation::IsCustomMacro(std::string_view name) { return KnownMacros().Exists(name); }

// RunMacro dereferences the result at once, so its callers ask IsCustomMacro first.
std::shared_ptr<MacroExecutor> DialogueImplementation::GetMacroExecutor(std::string_view name) {
    return KnownMacros().GetMacroExecutor(name);
}

Engine::Task DialogueImplementation::RunCommand(std::string line) {
    const MacroTokens tokens = SplitMacroLine(line);
    const std::string& keyword = tokens.front();
    // Macros from the settings are tried first, so one that is named "wait" or "tell" takes the
    // place of the built-in command.
    if (IsCustomMacro(keyword)) {
        co_await RunMacro(tokens);
    } else if (IsString(keyword, "wait")) {
        const std::string seconds = tokens.size() > 1 ? tokens[1] : "";
        co_await Wait(seconds);
    } else if (IsString(keyword, "tell")) {
        Tell(tokens);
    } else {
        ScriptError("Dialogue", "Macro of type '{}' does not exist. Valid keys are: {}\nFound in line: '{}'", keyword,
                    fmt::join(KnownMacros().Keys(), ", "), line);
    }
}

Engine::Task DialogueImplementation::RunCustomMacro(std::string text) {
    // Outer spaces go first, as they would hide the brackets from the two tests below. The text
    // between the brackets is trimmed again before it is split, so " << fade 2 >> " yields "fade
    // 2".
    std::string_view line = Engine::Trimmed(text);
    if (line.starts_with("<<")) line.remove_prefix(2);
    if (line.ends_with(">>")) line.remove_suffix(2);
    const MacroTokens tokens = SplitMacroLine(Engine::Trimmed(line));
    if (IsCustomMacro(tokens.front())) co_await RunMacro(tokens);
    else ScriptError("Dialogue", "{}No Custom Macro exists '{}'", GetDialogueLogPrefix(), tokens.front());
}

Engine::Task DialogueImplementation::RunMacro(MacroTokens tokens) {
    // The shared pointer stays in the coroutine's frame and so keeps the executor alive until
    // Execute has finished.
    const std::shared_ptr<MacroExecutor> executor = GetMacroExecutor(tokens.front());
    // The name in front is left as it is. Each argument loses one leading '$', so "$gold" reaches
    // the executor as "gold".
    for (std::string& argument : std::span(tokens).subspan(1))
        if (argument.starts_with('$')) argument.erase(0, 1);
    if (!executor->IsVerified(tokens)) {
        ScriptError("Dialogue",
                    "Macro could not run because of tokens did not have the correct length '{} - {}'  has '{}",
                    executor->MinNumOfParams(), executor->MaxNumOfParams(), fmt::join(tokens, " "));
        co_return;
    }
    const bool waits = dynamic_cast<WaitForExecutor*>(executor.get());
    if (waits) StartDisplayWaitingDots();
    co_await executor->Execute(tokens);
    if (waits) StopDisplayWaitingDots();
}

Engine::Task DialogueImplementation::Wait(std::string seconds) {
    // The fallback of -1 lies outside the accepted range, so text that is no number fails the same
    // test as a negative one. The test is written as a negation because comparisons with NaN are
    // false, which makes it refuse NaN too.
    const double duration = Engine::ParseReal(seconds).value_or(-1);
    if (!(duration >= 0 && duration <= LongestWait)) {
        ScriptError("Dialogue:Experimental", "Failed to Wait, tokens format could not be parsed for: {}", seconds);
        co_return;
    }
    Log::Warn(Log::LogVerbosity::TRACE, "Dialogue:Experimental", fmt::format("Waiting for: {}", duration));
    co_await Engine::Seconds(duration);
}

void DialogueImplementation::Tell(MacroTokens tokens) {
    Log::Error("Dialogue:Experimental", "Sending Message to Object without verification, did it get there?");
    // The word "to" is optional: "tell Door to Open fast" and "tell Door Open fast" both become
    // tell, Door, Open, fast.
    if (tokens.size() > 2 && IsString(tokens[2], "to")) tokens.erase(tokens.begin() + 2);
    // Pads missing tokens with empty texts and cuts off extra ones, so that the indices 1 to 3
    // below exist.
    tokens.resize(4);
    const Engine::Ref<Engine::SceneObject> object = Engine::FindSceneObject(tokens[1]);
    if (!object) return;
    // Each component of the object is tried, so several can answer one command. CallByName takes
    // the argument by value, and no component sees what another did to it.
    for (const Engine::Ref<Engine::Component>& component : object->GetComponents<Engine::Component>())
        Engine::Guard(component.Get(), "a command", [&] { CallByName(*component, tokens[2], tokens[3]); });
}

void DialogueImplementation::StartDisplayWaitingDots() {
    // An earlier task is stopped first, otherwise two of them would write to the same label.
    _waitingDotsCoroutine.Stop();
    _waitingDotsCoroutine = StartTask(DisplayWaitingDots());
}

void DialogueImplementation::StopDisplayWaitingDots() {
    // The task has to stop before the label is emptied, or it could write its dots again
    // afterwards.
    _waitingDotsCoroutine.Stop();
    if (const auto label = WaitingText()) label->Text("");
}

Engine::Task DialogueImplementation::DisplayWaitingDots() {
    // Counts 1, 2, 3 and back to 1, since 3 % 3 + 1 is 1. The label is looked up again after each
    // pause, and the task ends once there is none.
    for (int dots = 1; WaitingText(); dots = dots % 3 + 1) {
        WaitingText()->Text(std::string(dots, '.'));
        co_await Engine::Seconds(0.25);
    }
}

void DialogueImplementation::SetVar(const std::string& name, const PropertyValue& value) {
    // A name without a value is fired as a game event. This must come first, because the code
    // below reads the type of the value.
    if (!value) return GameEventService::Fire(name, this);
    if (std::shared_ptr<GameProperty> property; GlobalProperties::TryGetGameProperty(name, property)) {
        // An enum property takes a text or an integer, which SetMember turns into one of its
        // members. Other properties get the value as it is.
        if (property->Value().Is(PropertyType::Enum)) SetMember(*property, value);
        else GlobalProperties::Set(name, value);
        return;
    }
    ScriptError(
        "Dialogue",
        "Variable '{}' of type: '{}' is not a known Property. Can't set the value! See the closest property name "
        "in the next error message",
        name, value.Type()->Name());
    GlobalProperties::Instance().LogMissingPropertyError(name, false);
}

void DialogueImplementation::AddToVar(const std::string& name, const PropertyValue& value) {
    if (value && !value.Is(PropertyType::Enum)) GlobalProperties::Add(name, value);
    else ScriptError("Dialogue", "Unsupported type: {}", value ? value.Type()->Name() : "");
}

void DialogueImplementation::SubtrackFromVar(const std::string& name, const PropertyValue& value) {
    // The smallest 32-bit integer has no positive counterpart, so it is raised by one before the
    // sign changes: -2147483648 is added as 2147483647. An ordinary 5 is added as -5. What is
    // neither integer nor float goes on unchanged, and AddToVar refuses enums.
    if (const auto* whole = value.As<std::int32_t>()) AddToVar(name, -std::max(*whole, -INT32_MAX));
    else if (const auto* real = value.As<float>()) AddToVar(name, -*real);
    else AddToVar(name, value);
}

}  // namespace Vantor
