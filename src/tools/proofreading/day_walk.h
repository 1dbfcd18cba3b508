#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/script/dialogue_node.h"
#include "game/day/time/day_config.h"

namespace Tovrik::Wrenfold {

class Navigation;

namespace Model {
class Activity;
}

using Activities = std::vector<std::shared_ptr<Model::Activity>>;
/// Those that would do for the entry of a day: the one of that name, or all of that label.
Activities ActivitiesFor(const std::string& entry);

// Letter case does not count, as in the game.
bool AsksFor(const Model::Activity& activity, std::string_view restriction);
bool Mentions(std::string_view text, std::string_view words);

/// The lists of a day one after the other, and what the entries before one have made of the story. Where something else
/// may have changed that, such as a talk or the player's free time, nothing is sure.
class DayWalk {
  public:
    using Period = Vantor::GameTime::TimeOfDayPeriod;
    using Scripts = std::map<std::string, Vantor::DialogueNodes>;

    struct Step {
        Period In;
        Model::MandatoryEntry Entry;
    };

    /// Whoever works on into the evening does not come to the other lists. The scripts, by their names, outlive it.
    DayWalk(const Model::IDayConfig& day, bool isOvertime, const Scripts& scripts);

    int Day() const { return _day; }
    const std::vector<Step>& Steps() const { return _steps; }
    /// Whether an entry before that step runs a macro that begins so, or may do so.
    bool HasRun(std::size_t step, std::string_view macro) const;
    /// Whether an activity before it had that parameter: "HideAndSeek MossDrawing".
    bool HasDone(std::size_t step, const std::string& parameter) const;
    /// What the property holds then, if that is sure. It begins each day with `initial`.
    std::optional<std::string> ValueAt(std::size_t step, std::string_view property, std::string initial) const;
    /// Where the player is then; none where that is not sure.
    std::shared_ptr<Navigation> RoomAt(std::size_t step) const;

  private:
    /// Of the talk that the entry is, all nodes of the script; empty for another entry.
    std::string TextOfTalk(const std::string& entry) const;
    bool MayChange(const std::string& entry, std::string_view property) const;

    int _day;
    std::vector<Step> _steps;
    const Scripts& _scripts;
};

}  // namespace Tovrik::Wrenfold
