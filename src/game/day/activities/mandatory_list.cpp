#include "game/day/activities/mandatory_list.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <span>

#include "dialogue/settings/dialogue_macro_settings.h"
#include "engine/types/text.h"
#include "framework/core/refuse.h"
#include "framework/util/text/string_extensions.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/rooms/navigation.h"

namespace Vantor {
namespace {

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::Activity;
using Tovrik::Wrenfold::Model::StartableActivity;

void ReadParameters(std::span<const std::string> words, MandatoryActivity& entry) {
    for (const std::string& word : words) {
        if (WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>(word)) entry.gameItemParam = word;
        else if (Tovrik::Wrenfold::Navigation::Find(word)) entry.navigationParam = word;
        else entry.otherParams.push_back(word);
        if (!entry.gameItemParam.empty() || !entry.navigationParam.empty()) return;
    }
}

bool IsRelatedToAWait(std::string_view activityName) {
    return std::ranges::any_of(WrenfoldRules::Get<Tovrik::Wrenfold::IWaitForCondition>(),
                               [&](const auto& wait) { return wait->RelatedActivityName() == activityName; });
}

void Withdraw(const MandatoryActivity& entry) {
    if (const auto activity = Activity::Find<StartableActivity>(entry.noParamName)) activity->Withdraw();
}

}  // namespace

MandatoryList::Entries MandatoryList::Next(bool activitiesAndLabelsOnly) const {
    Entries next;
    for (const MandatoryActivity& entry : _entries)
        if (entry.priority == _entries.front().priority && (!activitiesAndLabelsOnly || entry.IsActivityOrLabel()))
            next.push_back(entry);
    return next;
}

std::string MandatoryList::Text() const {
    std::vector<std::string_view> texts;
    for (const MandatoryActivity& entry : _entries) texts.push_back(entry.fullName);
    return fmt::to_string(fmt::join(texts, " | "));
}

int MandatoryList::Cost() {
    if (_cost) return *_cost;
    int total = 0;
    for (const MandatoryActivity& entry : _entries)
        if (entry.IsActivityOrLabel() && entry.fullName != Tovrik::Wrenfold::Labels::AnyActivity)
            total += _labels.CostOf(entry.noParamName);
    return _cost.emplace(total);
}

std::string MandatoryList::NameOf(const Activity& activity) {
    auto [known, isNew] = _names.try_emplace(&activity);
    if (isNew) known->second = FindName(activity);
    return known->second;
}

std::string MandatoryList::FindName(const Activity& activity) const {
    for (const MandatoryActivity& entry : _entries) {
        if (entry.noParamName == activity.Name()) return activity.Name();
        for (const std::string& label : activity.Labels())
            if (Engine::EqualsIgnoringCase(label, entry.noParamName)) return label;
        if (entry.type == MandatoryType::Wait && IsRelatedToAWait(activity.Name())) return activity.Name();
    }
    return {};
}

bool MandatoryList::IsNext(std::string_view name) const {
    return std::ranges::any_of(_entries, [&](const MandatoryActivity& entry) {
        if (entry.priority != _entries.front().priority) return false;
        return entry.type == MandatoryType::Wait ? IsRelatedToAWait(name) : entry.noParamName == name;
    });
}

std::optional<MandatoryActivity> MandatoryList::Parse(const std::string& text, int priority) {
    MandatoryActivity entry{.fullName = text, .priority = priority};
    auto as = [&](MandatoryType type, std::string name) {
        entry.type = type;
        entry.noParamName = std::move(name);
        return entry;
    };
    if (text.starts_with('#'))
        return as(text.find('@') != text.npos ? MandatoryType::Dialogue : MandatoryType::Event, text.substr(1));
    if (text.starts_with('*')) {
        std::string name = text;
        std::erase(name, '*');
        return as(MandatoryType::Wait, name);
    }
    const std::vector<std::string> words = StringExtensions::SplitSafe(text, " ");
    if (words.size() > 1 && ActivityService::Instance()->MacroSettings().Exists(words[0]))
        return as(MandatoryType::Macro, {});
    if (!words.empty() && Activity::Find(words[0])) {
        ReadParameters(std::span(words).subspan(1), entry);
        entry.HandleGameItemParameterActivity(false);
        return as(MandatoryType::Activity, words[0]);
    }
    if (words.size() == 1 && !_labels.ActivitiesOf(text).empty()) return as(MandatoryType::Label, text);
    Refuse("Activity", "Problem with parsing mandatory activity, unseen setup with parsing \"{}\"", text);
    return std::nullopt;
}

bool MandatoryList::Add(const std::string& text) {
    auto entry = Parse(text, IsEmpty() ? 0 : _entries.front().priority);
    if (!entry) return false;
    _entries.insert(_entries.begin() + !IsEmpty(), std::move(*entry));
    ForgetAnswers();
    return true;
}

bool MandatoryList::Remove(std::string_view key) {
    const auto first = _entries.begin();
    const auto found = std::ranges::find_if(_entries, [&](const auto& entry) { return entry.IsCalled(key); });
    if (found != first) Log::Warn(fmt::format("Completed mandatory but it was not the next activity! {}", key));
    if (found == _entries.end()) return false;
    Log::WarnIf("Activity", found->priority != first->priority,
                "This activity is running out of order, since the first activity had a higher priority: '" +
                    found->fullName + "'");
    const MandatoryActivity done = std::move(*found);
    _entries.erase(found);
    ForgetAnswers();
    if (std::ranges::count(_entries, done.gameItemParam, &MandatoryActivity::gameItemParam) == 0)
        done.ReleaseGameItem();
    Withdraw(done);
    return true;
}

void MandatoryList::Clear() {
    for (const MandatoryActivity& entry : std::exchange(_entries, {})) {
        entry.ReleaseGameItem();
        Withdraw(entry);
    }
    ForgetAnswers();
}

void MandatoryList::Fill(Entries entries) {
    _entries = std::move(entries);
    ForgetAnswers();
}

void MandatoryList::ForgetAnswers() {
    _cost.reset();
    _names.clear();
}

}  // namespace Vantor
