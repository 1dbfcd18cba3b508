#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/day/activities/label_table.h"
#include "game/day/activities/mandatory_activity.h"

namespace Vantor {

/// What must happen in this period, in order, and what time it needs. The `ActivityService` works through it.
class MandatoryList {
  public:
    using Activity = Tovrik::Wrenfold::Model::Activity;
    using Entries = std::vector<MandatoryActivity>;

    const Entries& All() const { return _entries; }
    bool IsEmpty() const { return _entries.empty(); }
    /// Those of the first one's priority: they may be done in any order.
    Entries Next(bool activitiesAndLabelsOnly) const;
    /// "Bake Oats | #Story_Day_001@Nests"
    std::string Text() const;
    int Cost();
    LabelTable& Labels() { return _labels; }

    /// Its name, or that of its label, as the list has it; empty when it is not listed.
    std::string NameOf(const Activity& activity);
    /// Whether that name is among the next entries.
    bool IsNext(std::string_view name) const;

    /// None, and reported, for a text that is no entry.
    std::optional<MandatoryActivity> Parse(const std::string& text, int priority);
    /// Right behind the first entry. False for a text that is none.
    bool Add(const std::string& text);
    /// The first of that text or name; false without one.
    bool Remove(std::string_view key);
    void Clear();
    void Fill(Entries entries);

  private:
    std::string FindName(const Activity& activity) const;
    void ForgetAnswers();

    Entries _entries;
    LabelTable _labels;
    // Rooms ask for both in every frame.
    std::optional<int> _cost;
    std::unordered_map<const Activity*, std::string> _names;
};

}  // namespace Vantor
