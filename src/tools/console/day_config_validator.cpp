/*
 * Proofreads the mandatory entries of one day against the loaded rules. The constructor goes
 * through the day's periods and checks overtime, then cost, then the wording of each entry, and
 * collects what it finds in _validateMessages; ValidateDay logs the collection afterwards.
 * _entryValidating holds the entry being checked and is copied into each finding. For the cost of
 * a dialogue, the script's nodes are linked to each other, the ways through them are listed, and
 * the dearest one counts.
 */
#include "tools/console/day_config_validator.h"

#include <fmt/core.h>

#include "dialogue/events/dialogue_game_event.h"
#include "dialogue/script/script_reader.h"
#include "dialogue/settings/macro_executor.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/time/day_config.h"
#include "game/day/time/major_time_period.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/document_item.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/rooms/i_navigation.h"
#include "tools/console/macro_validator.h"
#include "tools/dev_tool.h"

namespace Tovrik::Wrenfold {
namespace {

using Model::Activity;
using Vantor::FrameworkRules;
using Vantor::IGameEvent;
using Vantor::Log;
using Vantor::GameTime::TimeOfDayPeriod;
using Vantor::RuleUtil::FindClosestMatch;
using ScriptNode = DayConfigValidator::DayConfigScriptNode;

constexpr std::string_view ProofingCategory = "AlphaProofing";
// File and starting node must both match. A loop on a way that begins there is cut off like any
// other, but not reported.
constexpr DayConfigValidator::LoopDialogueException LoopDialogueExceptions[] = {{"Dialogue/Story_Day_036", "Bastard"},
                                                                                {"Dialogue/Story_Day_035", "Bastard"}};

// Null if no rule covers the period; the constructor turns that into an error.
std::shared_ptr<IMajorTimePeriod> FindPeriodRule(TimeOfDayPeriod period) {
    for (const auto& rule : WrenfoldRules::Get<IMajorTimePeriod>())
        if (rule->MajorPeriod() == period) return rule;
    return nullptr;
}

/// Of a label, that of its cheapest activity; 0 for any other word.
int CostOfActivityOrLabel(std::string_view name) {
    // A name that is both an activity and a label counts as the activity.
    if (const auto activity = WrenfoldRules::Get<Activity>(name)) return activity->Cost();
    // Empty until an activity with the label turns up, so that "none found" is not confused with a
    // cost of 0. With costs of 3, 1 and 2 it goes from 3 to 1 and stays there.
    std::optional<int> cheapest;
    for (const auto& activity : WrenfoldRules::Get<Activity>())
        if (std::ranges::count(activity->Labels(), name) > 0)
            cheapest = std::min(activity->Cost(), cheapest.value_or(activity->Cost()));
    return cheapest.value_or(0);
}

bool IsDocumentDue(int day) {
    return std::ranges::any_of(WrenfoldRules::GetAs<Model::GameItem, Model::DocumentItem>(true),
                               [&](const auto& document) { return document->DueDate == day; });
}

/// Of the first "add activity" in it.
int CostAddedBy(const ScriptNode& node) {
    int start = 0;
    // On success, start is the position just behind the searched words, where the name begins.
    if (!Vantor::StringExtensions::TryGetEndOfIndex(node.body, "add activity ", start,
                                                    Vantor::StringComparison::OrdinalIgnoreCase))
        return 0;
    const std::string_view rest = std::string_view(node.body).substr(start);
    // The name ends at a space or at the macro's closing bracket: "<<add activity Work>>" leaves
    // "Work>>", which is cut to "Work". With neither, the rest of the body is taken.
    return CostOfActivityOrLabel(rest.substr(0, rest.find_first_of(" >")));
}

/// The "Work" of each "[[Off to work|Work]]".
std::vector<std::string_view> LinkTargets(std::string_view body) {
    // The results are views into the body, so they are valid only as long as the body's text is.
    std::vector<std::string_view> targets;
    for (std::size_t open = 0; (open = body.find("[[", open)) != body.npos;) {
        // With no bar left, the second search starts at npos and finds nothing, which ends the
        // loop. A link without a text, such as "[[Work]]", yields no target itself: the bar found
        // belongs to a later link, whose target is then read.
        const std::size_t bar = body.find('|', open), close = body.find(']', bar);
        if (close == body.npos) break;
        // The target must be closed by two brackets; a single one is no link.
        if (body.substr(close, 2) == "]]") targets.push_back(body.substr(bar + 1, close - bar - 1));
        // Goes on behind the bar, so each round moves forward and the loop ends.
        open = bar + 1;
    }
    return targets;
}

// Leaves an arrow behind the last title, so the loop message can append the node that closes the
// circle.
std::string TitlesOf(const DayConfigValidator::Nodes& path) {
    std::string titles;
    for (const ScriptNode* node : path) titles += node->title + " -> ";
    return titles;
}

}  // namespace

void DayConfigValidator::ValidateDay(const Model::IDayConfig& day) {
    DayConfigValidator(day).LogErrorsAndWarningsIfAny();
}

// Only a reference to the day is kept, so the day must outlive the validator.
DayConfigValidator::DayConfigValidator(const Model::IDayConfig& day) : _dayConfigValidating(day) {
    for (const auto& [period, entries] : day.MandatoryActivites()) {
        const auto rule = FindPeriodRule(period);
        // Without a rule there is no length to measure against, so the period's entries are not
        // checked further.
        if (!rule) {
            Validate_AddError("Invalid period " + Engine::NameOf(period) + " found in dayconfig " + day.Name());
            continue;
        }
        // Comes before the test for emptiness, because here an empty list can itself be the
        // mistake.
        if (period == TimeOfDayPeriod::EveningOvertime) ValidateOvertime(entries);
        if (!entries.empty()) ValidateCost(*rule, entries);
        // The entry is stored before it is checked, so that every finding made during the check
        // carries it.
        for (const Model::MandatoryEntry& entry : entries) ValidateMandatoryName(_entryValidating = entry.Key);
        // Cleared so that findings about the next period as a whole do not carry the last entry of
        // this one.
        _entryValidating.clear();
    }
}

// Enabled overtime without entries is an error, while entries in disabled overtime only earn a
// warning.
void DayConfigValidator::ValidateOvertime(const Entries& entries) {
    const Model::IDayConfig& day = _dayConfigValidating;
    if (day.OvertimeEnabled() && entries.empty())
        Validate_AddError("Dayconfig " + day.Name() +
                          " has overtime enabled with no entries in EveningOvertime period");
    if (!day.OvertimeEnabled() && !entries.empty())
        Validate_AddWarning(fmt::format("DayConfig {} has overtime disabled with {} entries in EveningOvertime",
                                        day.Name(), entries.size()));
}

void DayConfigValidator::ValidateCost(const IMajorTimePeriod& period, const Entries& entries) {
    const Model::IDayConfig& day = _dayConfigValidating;
    const TimeOfDayPeriod major = period.MajorPeriod();
    const bool isEvening = major == TimeOfDayPeriod::Evening || major == TimeOfDayPeriod::EveningOvertime;
    // Units that are gone before the first entry. A day that starts in the evening at minor period
    // 2, with a document due that day, begins with 1 + 1 = 2.
    int cost = (major == day.StartMajor() ? day.StartMinor() - 1 : 0) + (isEvening && IsDocumentDue(day.Day()));
    int dialogueCost = 0;
    for (const Model::MandatoryEntry& entry : entries) {
        cost += CostOfActivityOrLabel(entry.Key);
        // Only an entry such as "#Name" that names a known event can bring in costs from a
        // dialogue.
        if (!entry.Key.starts_with('#') || !FrameworkRules::Get<IGameEvent>(entry.Key.substr(1))) continue;
        dialogueCost = GetPossibleAddActivityCostFromEvent(entry.Key.substr(1));
        cost += dialogueCost;
    }
    if (cost <= period.NumMinorPeriods() || dialogueCost <= 0) return;
    Validate_AddError(
        fmt::format("DayConfig {} is invalid due to period {} has cost of {} while mandatory cost is calculated at {} "
                    "({} which comes from dialogue)",
                    day.Name(), Engine::NameOf(major), period.NumMinorPeriods(), cost, dialogueCost));
}

// The first character decides: '#' marks an event and '*' a condition to wait for. Anything else
// is split into words and taken as a lone activity or label, a macro, or an activity with
// parameters.
void DayConfigValidator::ValidateMandatoryName(const std::string& entry) {
    // Drops the marker before comparing. The comparison is exact, and a name that fails is
    // reported with its closest match.
    const auto mustBeAmong = [&](const std::vector<std::string>& names) {
        if (const std::string name = entry.substr(1); std::ranges::count(names, name) == 0)
            Validate_AddError("Event or dialogue " + name + " doesn't exist in DayConfig, closest match is " +
                              FindClosestMatch(name, names));
    };
    if (entry.starts_with('#')) return mustBeAmong(FrameworkRules::GetKeys<IGameEvent>());
    if (entry.starts_with('*')) return mustBeAmong(WrenfoldRules::GetKeys<IWaitForCondition>());

    const std::vector<std::string> words = Vantor::SplitMacroLine(entry);
    if (words.size() == 1) {
        if (!WrenfoldRules::Get<Activity>(entry) && !Utils::MacroValidator::IsLabel(entry))
            return Validate_AddError("Mandatory " + entry + " is not a valid activity or label. Closest match is " +
                                     FindClosestMatch(entry, DevTool::ActivitiesAndLabels()));
        // A known name can still be wrong on its own: FindDrawing without a parameter is an error.
        return Validate_FindDrawing(words);
    }
    // Keywords are tested before activities, so a first word that is both is checked as a macro.
    if (!Utils::MacroValidator::IsMacroKeyword(words[0])) return ValidateActivityWithParameters(words);
    if (std::string error; !Utils::MacroValidator::IsValidMacro(entry, error, false)) Validate_AddError(error);
}

// The first word must be an activity; labels are not accepted once parameters follow.
void DayConfigValidator::ValidateActivityWithParameters(const std::vector<std::string>& words) {
    const auto activity = WrenfoldRules::Get<Activity>(words[0]);
    if (!activity)
        return Validate_AddError("Mandatory " + words[0] + " is not a valid activity. Closest match is " +
                                 FindClosestMatch(words[0], WrenfoldRules::GetKeys<Activity>()));
    Validate_FindDrawing(words);
    // The parameters of a mail activity are not looked up as items or rooms.
    if (std::dynamic_pointer_cast<Model::MailActivity>(activity)) return;
    // Each word is judged separately, so one entry can lead to several errors.
    for (const std::string& word : std::span(words).subspan(1))
        if (!WrenfoldRules::Get<Model::GameItem>(word) && !WrenfoldRules::Get<INavigation>(word))
            Validate_AddError("Unable to parse param " + word + " for activity " + activity->Name());
}

/// The one activity that asks more of its parameters than that they exist.
void DayConfigValidator::Validate_FindDrawing(const std::vector<std::string>& words) {
    if (words[0] != "FindDrawing") return;
    if (words.size() == 1)
        return Validate_AddError("FindDrawing activity requires GameItem parameter of type FindableDrawing");
    // The activity's name is left out, so the spawn check sees the item first.
    if (std::string error; !SpawnGameItemUtility::Validate_SpawnItem(std::span(words).subspan(1), error))
        Validate_AddError(error);
}

void DayConfigValidator::Validate_AddError(std::string text) {
    _validateMessages.push_back({true, std::move(text), _entryValidating});
}

void DayConfigValidator::Validate_AddWarning(std::string text) {
    _validateMessages.push_back({false, std::move(text), _entryValidating});
}

// The heading appears only if there is an error. Errors are listed before warnings, each group in
// the order in which it was found.
void DayConfigValidator::LogErrorsAndWarningsIfAny() const {
    if (std::ranges::any_of(_validateMessages, &Finding::IsError))
        Log::Error(ProofingCategory, "DayConfig " + _dayConfigValidating.Name() + " has the following errors");
    for (const Finding& finding : _validateMessages)
        if (finding.IsError) Log::Error(ProofingCategory, "--> " + finding.Text);
    for (const Finding& finding : _validateMessages)
        if (!finding.IsError) Log::Warn(Log::LogVerbosity::INFO, ProofingCategory, finding.Text);
}

// Reads the event's script and gives the cost of its dearest way, or 0 for an event that is not a
// dialogue.
int DayConfigValidator::GetPossibleAddActivityCostFromEvent(const std::string& eventName) {
    const auto event = std::dynamic_pointer_cast<Vantor::DialogueGameEvent>(FrameworkRules::Get<IGameEvent>(eventName));
    if (!event) return 0;
    std::vector<ScriptNode> nodes;
    // If the file can't be loaded, the list stays empty and the search for the starting node below
    // reports it.
    if (const auto script = Engine::LoadResource<Engine::TextAsset>(event->File())) {
        for (const auto& node : Vantor::ReadScript(script->Text, event->File()))
            nodes.push_back({.title = node->title, .tags = node->tag, .body = node->text});
        // The reader has said why.
        if (nodes.empty()) return 0;
    }
    // The starting title must match exactly, while links between nodes ignore letter case.
    const auto start = std::ranges::find(nodes, event->Sequence(), &ScriptNode::title);
    if (start == nodes.end()) {
        Log::Error("Was unable to find node " + event->Sequence() + " at file " + event->File());
        return 0;
    }
    // Children are pointers into this vector, so they are linked only after the last node has been
    // added. Growing the vector later would leave them dangling.
    for (ScriptNode& node : nodes) node.Children = GetNodesRelated(node.body, nodes);

    Nodes walked;
    std::vector<Nodes> paths;
    SearchForPaths(&*start, walked, paths, event->File());
    int most = 0;
    // Costs add up along a way and compete between ways: with 2 on one and 1 + 2 on another, the
    // result is 3.
    for (const Nodes& path : paths) {
        int cost = 0;
        for (const ScriptNode* node : path) cost += CostAddedBy(*node);
        most = std::max(most, cost);
    }
    return most;
}

// Takes the nodes by mutable reference because the result points into them. Targets without a node
// are passed over.
DayConfigValidator::Nodes DayConfigValidator::GetNodesRelated(std::string_view body, std::vector<ScriptNode>& nodes) {
    Nodes related;
    for (std::string_view target : LinkTargets(body)) {
        const auto found = std::ranges::find_if(nodes, [&](const ScriptNode& node) {
            return Vantor::StringExtensions::EqualsInvariant(node.title, target);
        });
        // Two links to the same node count once; otherwise each way through it would be walked and
        // listed twice.
        if (found != nodes.end() && std::ranges::count(related, &*found) == 0) related.push_back(&*found);
    }
    return related;
}

// Starts the count for the recursion below and gives the warning once, after the whole search.
void DayConfigValidator::SearchForPaths(ScriptNode* node, Nodes& path, std::vector<Nodes>& paths,
                                        const std::string& fileName) {
    int count = 0;
    SearchForPaths(node, path, paths, fileName, count);
    // The count passes the limit only when one more way was met than is kept, so exactly 10000
    // ways give no warning.
    if (count > MostPaths)
        Log::Warn(Log::LogVerbosity::INFO, ProofingCategory,
                  fmt::format("{} has more than {} ways from {}: the others are not checked", fileName, MostPaths,
                              node->title));
}

// Walks depth first. The path holds the nodes from the start to the current one and is shared by
// all levels, so each call must leave it as it found it.
void DayConfigValidator::SearchForPaths(ScriptNode* node, Nodes& path, std::vector<Nodes>& paths,
                                        const std::string& fileName, int& count) {
    // Once the limit is passed, the open calls return without going deeper.
    if (count > MostPaths) return;
    if (!node) return Log::Error("Found empty node at patch " + TitlesOf(path));
    path.push_back(node);
    // Read after the push, so path[0] exists even for the starting node.
    const bool mayLoop =
        std::ranges::count(LoopDialogueExceptions, LoopDialogueException{fileName, path[0]->title}) > 0;
    for (ScriptNode* child : node->Children) {
        // Only nodes on the current path count as a loop. A node reached by two separate forks is
        // walked for each of them.
        if (std::ranges::count(path, child) == 0) SearchForPaths(child, path, paths, fileName, count);
        else if (++count <= MostPaths && !mayLoop)
            Log::Error("Found infinite loop in dialogue file " + fileName + " following path: " + TitlesOf(path) +
                       child->title);
    }
    // The way is copied, because the shared path goes on changing.
    if (node->Children.empty() && ++count <= MostPaths) paths.push_back(path);
    // Undoes the push above. The early returns happen before that push, so the path stays
    // balanced.
    path.pop_back();
}

}  // namespace Tovrik::Wrenfold
