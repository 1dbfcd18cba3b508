// What would stop a day: `DayConfigValidator` reads its lists, and here is what it does not ask.

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/events/global_event_macro.h"
#include "dialogue/macros/macro.h"
#include "engine/types/text.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/day/time/day_skipper.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/world/rooms/navigation.h"
#include "tools/console/day_config_validator.h"
#include "tools/dev_tool.h"
#include "tools/proofreading/day_walk.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Model::Activity;
using Period = Vantor::GameTime::TimeOfDayPeriod;

/// Whether an entry of that period's list could ever be done.
bool IsAllowedIn(Period period, const Activity& activity) {
    const auto asksFor = [&](std::string_view restriction) { return AsksFor(activity, restriction); };
    const bool isEvening = period == Period::Evening || period == Period::EveningOvertime;
    // Whoever walks to a room is elsewhere before.
    const bool leadsThere = dynamic_cast<const Model::NavigationActivity*>(&activity) ||
                            dynamic_cast<const Model::StartableJumpNavActivity*>(&activity);
    const auto room = leadsThere ? nullptr : Navigation::Find(activity.Navigation());
    return (period == Period::Morning || !asksFor("TimeIsMorning")) && (isEvening || !asksFor("TimeIsEvening")) &&
           (activity.Cost() == 0 || !asksFor("TimeNoMinorUnitsLeft")) && !asksFor("ActivityNoMandatories") &&
           (!room || room->Name() == "Livingroom" || !asksFor("NavigationIsInLivingroom"));
}

bool IsMacro(const std::string& entry) {
    const std::size_t blank = entry.find(' ');
    return blank != entry.npos && Macro::ActivityTable().Exists(entry.substr(0, blank));
}

/// Of a line with several words: the validator looks for its first only among the activities.
std::string ProblemOfFirstWord(const std::string& entry) {
    const std::size_t blank = entry.find(' ');
    const std::string word = entry.substr(0, blank);
    if (blank == entry.npos || entry.starts_with('#') || entry.starts_with('*') || Activity::Find(word)) return "";
    std::vector<std::string> known = Macro::ActivityTable().Keys();
    std::ranges::copy(WrenfoldRules::GetKeys<Activity>(), std::back_inserter(known));
    return "there is neither a macro nor an activity " + Engine::WithClosest(word, Engine::ClosestName(word, known));
}

/// The back button of a room leads there, and names no activity.
bool IsWayOutOfASubRoom(const Activity& activity) {
    const auto* way = dynamic_cast<const Model::NavigationActivity*>(&activity);
    return way && std::ranges::any_of(WrenfoldRules::GetAs<INavigation, Navigation>(true), [&](const auto& room) {
               return room->IsSubRoom && room->ParentNavigationName == way->Navigation();
           });
}

/// Of the period, once the day has begun.
int UnitsOf(const Model::IDayConfig& day, Period period) {
    for (const auto& rule : WrenfoldRules::Get<IMajorTimePeriod>())
        if (rule->MajorPeriod() == period)
            return rule->NumMinorPeriods() - (period == day.StartMajor() ? day.StartMinor() - 1 : 0);
    return 0;
}

/// The first entry for which no time is left, in the cheapest case.
std::vector<Model::MandatoryEntry>::const_iterator FindTooMuch(const std::vector<Model::MandatoryEntry>& entries,
                                                               int units) {
    std::vector<std::string> sharedCost;
    return std::ranges::find_if(entries, [&](const Model::MandatoryEntry& entry) {
        const Activities activities = ActivitiesFor(entry.Key);
        const auto cheapest = std::ranges::min_element(activities, {}, &Activity::Cost);
        if (cheapest == activities.end() || (*cheapest)->Cost() == 0) return false;
        const std::vector<std::string>& labels = (*cheapest)->SharedCostWithLabel();
        if (std::ranges::find_first_of(labels, sharedCost) != labels.end()) return false;
        sharedCost = labels;
        return (units -= (*cheapest)->Cost()) < 0;
    });
}

}  // namespace

void Proofs::CheckChapters() {
    const auto file = _files.find(WrenfoldRules::Instance().GetFullRulePath(Engine::TypeOf<Model::Chapter>()));
    if (file == _files.end()) return;
    for (const auto& chapter : WrenfoldRules::Get<Model::Chapter>())
        if (std::min(chapter->PositiveChoicesAlone().size(), chapter->NegativeChoicesAlone().size()) <
            chapter->UserChoices().size())
            Found.Note(file->second.PlaceOf(file->second.Root()[chapter->Name()]),
                       "each of its UserChoices needs a text in PositiveChoicesAlone and one in NegativeChoicesAlone: "
                       "the summary shows them until the share of all players is known");
}

void Proofs::CheckDays() {
    CheckChapters();
    const auto file = _files.find(Vantor::AbstractRules::RuleLocation() + "/WrenfoldRules/DayConfigRules");
    if (file == _files.end()) return;
    for (const auto& day : WrenfoldRules::Get<Model::IDayConfig>())
        CheckDay(*day, file->second, file->second.Root()[day->Name()]);
}

void Proofs::CheckDay(const Model::IDayConfig& day, const Engine::JsonDocument& file, Engine::JsonValue rule) {
    const Engine::JsonValue periods = rule["MandatoryActivites"];
    const auto placeOf = [&](const std::string& entry) {
        for (const auto& [name, entries] : periods.Members())
            for (Engine::JsonValue line : entries.List())
                if (line["Key"].Text() == entry) return file.PlaceOf(line["Key"] ? line["Key"] : line);
        return file.PlaceOf(rule);
    };

    // It logs what it finds in dialogues, where an answer may well lead back to its question.
    Found.IsListening = false;
    const DayConfigValidator validator(day);
    Found.IsListening = true;
    for (const DayConfigValidator::Finding& finding : validator.Findings())
        if (finding.IsError && !IsMacro(finding.Entry) && ProblemOfFirstWord(finding.Entry).empty())
            Found.Note(placeOf(finding.Entry), finding.Text);

    for (const auto& [period, entries] : day.MandatoryActivites()) {
        for (const Model::MandatoryEntry& entry : entries) CheckEntry(entry.Key, period, placeOf(entry.Key));
        const auto tooMuch = FindTooMuch(entries, UnitsOf(day, period));
        if (tooMuch != entries.end())
            Found.Note(placeOf(tooMuch->Key),
                       fmt::format("{} has {} time units, and what must be done up to here costs more",
                                   Engine::NameOf(period), UnitsOf(day, period)));
    }
    for (const bool isOvertime : {false, true}) CheckWaits(DayWalk(day, isOvertime, _scripts), placeOf);
    CheckMorning(day, file.PlaceOf(rule));
    CheckNight(day, file.PlaceOf(rule));
}

void Proofs::CheckMorning(const Model::IDayConfig& day, const std::string& place) {
    const auto first = day.MandatoryActivites().find(day.StartMajor());
    const bool showsARoom =
        first != day.MandatoryActivites().end() &&
        std::ranges::any_of(first->second, [&](const auto& entry) { return Runs(entry.Key, "goto "); });
    if (day.StartMajor() == Period::Undefined) Found.Note(place, "no \"StartMajor\" says with what period it begins");
    else if (!showsARoom)
        Found.Note(place,
                   fmt::format("no \"goto\" in its {} shows a room when it begins", Engine::NameOf(day.StartMajor())));
    if (const auto first = DevTool::FindDayConfig(day.Day()); first->Name() != day.Name())
        Found.Note(place,
                   fmt::format("day {} is that of {} too, and only the first is played", day.Day(), first->Name()));
    if (!Model::Chapter::OfDay(day.Day())) Found.Note(place, fmt::format("no chapter includes day {}", day.Day()));
    for (const auto& skipper : WrenfoldRules::Get<Model::IDaySkipper>())
        if (skipper->IsValid() && skipper->DaySkipFrom() <= day.Day() && day.Day() < skipper->DaySkipTo())
            Found.Note(place, fmt::format("it is never reached: the rule {} of DaySkipperRules.json leaves it out",
                                          skipper->Name()));
}

void Proofs::CheckNight(const Model::IDayConfig& day, const std::string& place) {
    // Whoever works on into the evening does not come to the other lists.
    const auto hasEntry = [&](bool inOvertime, const auto& condition) {
        return std::ranges::any_of(day.MandatoryActivites(), [&](const auto& period) {
            return (period.first == Period::EveningOvertime) == inOvertime &&
                   std::ranges::any_of(period.second, condition, &Model::MandatoryEntry::Key);
        });
    };
    const auto ends = [&](const std::string& entry) { return Runs(entry, Night); };
    if (!hasEntry(false, ends)) Found.Note(place, fmt::format("no #{} ends this day", Night));
    if (hasEntry(true, [](const auto&) { return true; }) && !hasEntry(true, ends))
        Found.Note(place, fmt::format("no #{} ends its EveningOvertime", Night));

    // The story is over where no chapter has that day.
    const int next = Vantor::GameTimeService::GetNextDay(day.Day());
    if (Model::Chapter::OfDay(next) && !DevTool::FindDayConfig(next))
        Found.Note(place, fmt::format("day {} comes next, and has no rule", next));
}

void Proofs::CheckEntry(const std::string& entry, Period period, const std::string& place) {
    if (entry.empty()) return Found.Note(place, "it needs a \"Key\", which says what must be done");
    if (IsMacro(entry)) return Found.Note(place, _macros.ProblemOf(entry, false));
    Found.Note(place, ProblemOfFirstWord(entry));
    const Activities activities = ActivitiesFor(entry);
    if (!activities.empty() &&
        std::ranges::none_of(activities, [&](const auto& activity) { return IsAllowedIn(period, *activity); }))
        Found.Note(place, "the restrictions of " + entry + " forbid it in the period " + Engine::NameOf(period));
    if (!activities.empty() &&
        std::ranges::none_of(activities, [&](const auto& activity) { return CanBeDone(*activity); }))
        Found.Note(place, "nothing in a room runs " + entry);
    if (activities.empty() || !std::dynamic_pointer_cast<Model::MailActivity>(activities[0])) return;
    for (const std::string& mail : Vantor::SplitMacroLine(entry)) {
        if (mail == activities[0]->Name()) continue;
        Found.Note(place, _names.Problem(NameKind::Mail, mail));
        const auto letter = WrenfoldRules::Get<Model::MailNotification>(mail);
        const std::string rule = PlaceOfRule(Engine::TypeOf<Model::MailNotification>(), mail);
        if (letter && letter->MailPanelName.empty())
            Found.Note(rule, "it needs a \"MailPanelName\", such as MailPanel: the letter never opens without one");
        if (letter && letter->Image.empty()) Hint(rule + ": without an \"Image\" it shows that of the letter before");
    }
}

bool Proofs::CanBeDone(const Activity& activity) const {
    // The code of the game runs these.
    constexpr std::string_view WithoutAThing[] = {"TapBoy", "OpenPhotoAlbum", "OvertimeWork"};
    return _usedInScenes.contains(activity.Name()) || std::ranges::count(WithoutAThing, activity.Name()) > 0 ||
           dynamic_cast<const Model::StartableActivity*>(&activity) || IsWayOutOfASubRoom(activity);
}

bool Proofs::Runs(const std::string& entry, std::string_view macro) const {
    if (Mentions(entry, macro)) return true;
    if (const auto event = WrenfoldRules::Get<GlobalEventMacro>(entry.substr(entry.starts_with('#'))))
        return std::ranges::any_of(event->Macros(), [&](const auto& line) { return Mentions(line, macro); });
    if (const auto activity = Activity::Find(entry))
        return std::ranges::any_of(activity->RunMacros(), [&](const auto& line) { return Mentions(line, macro); });
    const std::size_t at = entry.find('@');
    const auto script =
        entry.starts_with('#') && at != entry.npos ? _scripts.find(entry.substr(1, at - 1)) : _scripts.end();
    return script != _scripts.end() &&
           std::ranges::any_of(script->second, [&](const auto& node) { return Mentions(node->text, macro); });
}

}  // namespace Tovrik::Wrenfold
