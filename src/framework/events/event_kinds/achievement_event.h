#pragma once

#include <memory>
#include <string>

#include "framework/events/game_events/observeable_game_event.h"
#include "framework/rules/records/achievement.h"

namespace Vantor::Storage {

class IAchievementEvent : public virtual IObserveableGameEvent {
  public:
    virtual std::string UnlockedAchievementID() const = 0;
    virtual std::shared_ptr<IAchievement> UnlockedAchievement() const = 0;
};

/// Tells that an achievement was unlocked, always under the same name.
class AchievementEvent : public Events::ObserveableGameEvent<IAchievementEvent> {
  public:
    static constexpr const char* AchievementUnlockedKey = "AchievementUnlocked";

    std::string UnlockedAchievementID() const override { return {}; }
    std::shared_ptr<IAchievement> UnlockedAchievement() const override { return nullptr; }

  protected:
    void OnInitialise() override { Name(AchievementUnlockedKey); }
    /// The rules have named it by its key once more.
    void OnPostProcess() override { Name(AchievementUnlockedKey); }

  private:
    using ObserveableGameEvent::Name;
};

}  // namespace Vantor::Storage
