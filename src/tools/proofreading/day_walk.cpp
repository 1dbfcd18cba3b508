#include "tools/proofreading/day_walk.h"

#include <algorithm>

#include "dialogue/events/global_event_macro.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/settings/macro_executor.h"
#include "engine/types/text.h"
#include "framework/events/game_events/game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {
namespace {

using Lines = std::vector<std::string>;
using Vantor::MacroTokens;
using Vantor::ScriptSyntax::BeginsWith;

/// The macros that the entry is or runs, in order; those of talks and events are not among them.
Lines MacrosOf(const std::string& entry) {
    const auto activity = Model::Activity::Find(entry.substr(0, entry.find(' ')));
    if (!activity) return entry.starts_with('#') || entry.starts_with('*') ? Lines() : Lines{entry};
    Lines lines = activity->RunMacros();
    if (const auto* started = dynamic_cast<const Model::StartableActivity*>(activity.get()))
        for (const Lines& more : {started->OnStartMacros(), started->OnStopMacros()})
            lines.insert(lines.end(), more.begin(), more.end());
    return lines;
}

bool Is(std::string_view word, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](auto known) { return Engine::EqualsIgnoringCase(word, known); });
}

/// Whether the event leaves the property alone, and sets off nothing else.
bool LeavesAlone(const std::string& eventName, std::string_view property) {
    const auto event = std::dynamic_pointer_cast<Vantor::Events::GameEvent>(
        Vantor::FrameworkRules::Get<Vantor::IGameEvent>(eventName));
    return event && !event->HasChildren() && !WrenfoldRules::Get<GlobalEventMacro>(eventName) &&
           std::ranges::none_of(event->Set(), [&](const auto& set) { return set.Name() == property; });
}

}  // namespace

bool AsksFor(const Model::Activity& activity, std::string_view restriction) {
    return std::ranges::any_of(activity.Restrictions(),
                               [&](const auto& name) { return Engine::EqualsIgnoringCase(name, restriction); });
}

bool Mentions(std::string_view text, std::string_view words) {
    int index;
    return Vantor::StringExtensions::TryGetIndexOf(text, words, index, Vantor::StringComparison::OrdinalIgnoreCase);
}

Activities ActivitiesFor(const std::string& entry) {
    const std::string name = entry.substr(0, entry.find(' '));
    if (const auto activity = Model::Activity::Find(name)) return {activity};
    Activities labelled = WrenfoldRules::Get<Model::Activity>();
    std::erase_if(labelled, [&](const auto& activity) { return std::ranges::count(activity->Labels(), name) == 0; });
    return labelled;
}

DayWalk::DayWalk(const Model::IDayConfig& day, bool isOvertime, const Scripts& scripts)
    : _day(day.Day()), _scripts(scripts) {
    using enum Vantor::GameTime::TimeOfDayPeriod;
    const auto periods =
        isOvertime ? std::vector{Morning, Noon, EveningOvertime} : std::vector{Morning, Noon, Afternoon, Evening};
    for (const Period period : periods) {
        if (period == day.StartMajor()) _steps.clear();
        if (const auto list = day.MandatoryActivites().find(period); list != day.MandatoryActivites().end())
            for (const Model::MandatoryEntry& entry : list->second) _steps.push_back({period, entry});
    }
}

std::string DayWalk::TextOfTalk(const std::string& entry) const {
    const auto script = _scripts.find(entry.starts_with('#') ? entry.substr(1, entry.find('@') - 1) : "");
    std::string text;
    if (script != _scripts.end())
        for (const auto& node : script->second) text += node->text + "\n";
    return text;
}

bool DayWalk::HasRun(std::size_t step, std::string_view macro) const {
    return std::ranges::any_of(_steps.begin(), _steps.begin() + step, [&](const Step& before) {
        const std::string& entry = before.Entry.Key;
        return std::ranges::any_of(MacrosOf(entry), [&](const auto& line) { return BeginsWith(line, macro); }) ||
               Mentions(TextOfTalk(entry), macro);
    });
}

bool DayWalk::HasDone(std::size_t step, const std::string& parameter) const {
    return std::ranges::any_of(_steps.begin(), _steps.begin() + step, [&](const Step& before) {
        const std::string& entry = before.Entry.Key;
        return entry.ends_with(" " + parameter) && Model::Activity::Find(entry.substr(0, entry.find(' ')));
    });
}

bool DayWalk::MayChange(const std::string& entry, std::string_view property) const {
    if (!entry.starts_with('#')) return false;
    return entry.find('@') != entry.npos ? Mentions(TextOfTalk(entry), property)
                                         : !LeavesAlone(entry.substr(1), property);
}

std::optional<std::string> DayWalk::ValueAt(std::size_t step, std::string_view property, std::string initial) const {
    const Step& now = _steps[step];
    while (step-- > 0) {
        const Step& before = _steps[step];
        // Activities that share a priority may be done in any order; all else comes in its turn.
        const bool mayComeLater =
            before.In == now.In && before.Entry.Value == now.Entry.Value && !ActivitiesFor(before.Entry.Key).empty();
        if (MayChange(before.Entry.Key, property)) return std::nullopt;
        const Lines macros = MacrosOf(before.Entry.Key);
        for (auto line = macros.rbegin(); line != macros.rend(); ++line) {
            const MacroTokens words = Vantor::SplitMacroLine(*line);
            if (words.size() == 3 && Is(words[0], {"set"}) && words[1] == property)
                return mayComeLater ? std::nullopt : std::optional(words[2]);
            if (Is(words[0], {"prompt"})) return std::nullopt;
            if (words.size() == 2 && Is(words[0], {"fire", "fireASAP"}) && !LeavesAlone(words[1], property))
                return std::nullopt;
        }
    }
    return initial;
}

std::shared_ptr<Navigation> DayWalk::RoomAt(std::size_t step) const {
    const Period now = _steps[step].In;
    while (step-- > 0 && _steps[step].In == now) {
        const std::string& entry = _steps[step].Entry.Key;
        if (entry.starts_with('*')) {
            const auto wait = WrenfoldRules::Get<IWaitForCondition>(entry.substr(1));
            return wait ? Navigation::FindByScene(wait->RelatedSceneName()) : nullptr;
        }
        if (MayChange(entry, "goto ")) return nullptr;
        for (const std::string& line : MacrosOf(entry))
            if (const MacroTokens words = Vantor::SplitMacroLine(line); words.size() == 2 && Is(words[0], {"goto"}))
                return Navigation::Find(words[1]);
        // What else there is to do may lie in several rooms.
        if (const auto activity = Model::Activity::Find(entry.substr(0, entry.find(' '))))
            return dynamic_cast<const Model::NavigationActivity*>(activity.get())
                       ? Navigation::Find(activity->Navigation())
                       : nullptr;
    }
    return nullptr;
}

}  // namespace Tovrik::Wrenfold
