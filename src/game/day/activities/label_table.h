#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"

namespace Tovrik::Wrenfold::Model {
class Activity;
}

namespace Vantor {

/// Which activities carry a label, and what each name costs. It is read from the rules when it is first asked.
class LabelTable {
  public:
    using Activities = std::vector<std::shared_ptr<Tovrik::Wrenfold::Model::Activity>>;

    /// Empty for what is no label.
    Activities ActivitiesOf(std::string_view label);
    /// Of an activity, or the lowest of a label's; 0 for all else.
    int CostOf(std::string_view activityOrLabel);
    /// The rules change with the game.
    void Forget() { _entries.reset(); }

  private:
    struct Entries {
        Engine::OrderedMap<std::string, int> Costs;
        Engine::OrderedMap<std::string, Activities> ActivitiesByLabel;
    };

    const Entries& CacheCostAndLabels();

    std::optional<Entries> _entries;
};

}  // namespace Vantor
