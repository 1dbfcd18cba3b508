#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "game/day/activities/mandatory_activity.h"

namespace Tovrik::Wrenfold::Model {
class StartableActivity;
}

namespace Vantor {

/// The activity that is under way, if there is one. Whatever ends it does so here, so that none is left half done. The
/// properties "IsOnGoingActivity" and "CurrentActivity" tell the rooms of it.
class StartedActivity {
  public:
    using StartableActivity = Tovrik::Wrenfold::Model::StartableActivity;

    /// `entry` is the mandatory one that asks for it, or none.
    void Start(const std::shared_ptr<StartableActivity>& activity, std::optional<MandatoryActivity> entry);
    /// Stops it, if there is one. It does not run.
    void End();
    /// For when its game is gone.
    void Forget();

    /// It does not count before its `Start` is over, which may walk to a room.
    bool IsUnderWay() const { return _activity && !_isStarting; }
    /// None between activities.
    const std::shared_ptr<StartableActivity>& Get() const { return _activity; }
    const std::optional<MandatoryActivity>& Entry() const { return _entry; }

  private:
    std::shared_ptr<StartableActivity> _activity;
    std::optional<MandatoryActivity> _entry;
    bool _isStarting = false;
};

}  // namespace Vantor
