#include "game/day/activities/label_table.h"

#include <algorithm>

#include "game/day/activities/activity.h"
#include "game/day/wrenfold_rules.h"

namespace Vantor {

using Tovrik::Wrenfold::Model::Activity;

const LabelTable::Entries& LabelTable::CacheCostAndLabels() {
    if (_entries) return *_entries;
    Entries entries;
    for (const std::shared_ptr<Activity>& activity : Tovrik::Wrenfold::WrenfoldRules::Get<Activity>()) {
        entries.Costs.try_emplace(activity->Name(), activity->Cost());
        for (const std::string& label : activity->Labels()) {
            int& cost = entries.Costs.try_emplace(label, activity->Cost()).first->second;
            cost = std::min(cost, activity->Cost());
            Activities& labelled = entries.ActivitiesByLabel[label];
            if (labelled.empty() || labelled.back() != activity) labelled.push_back(activity);
        }
    }
    return _entries.emplace(std::move(entries));
}

LabelTable::Activities LabelTable::ActivitiesOf(std::string_view label) {
    const auto& byLabel = CacheCostAndLabels().ActivitiesByLabel;
    const auto found = byLabel.find(label);
    return found != byLabel.end() ? found->second : Activities();
}

int LabelTable::CostOf(std::string_view activityOrLabel) {
    const auto& costs = CacheCostAndLabels().Costs;
    const auto found = costs.find(activityOrLabel);
    return found != costs.end() ? found->second : 0;
}

}  // namespace Vantor
