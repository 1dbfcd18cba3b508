#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "port/achievements/achievements.h"
#include "port/core/singletons.h"

namespace _PlenvoStudio::PLCoreUtils::Achievements {

/// Counts towards each achievement, keeps the counters in the port's store, and unlocks at the goal:
///
///     PLStatsManagerBase::Instance()->UpdateStat(Achievements::Bookworm, 1);
///
/// While achievements are switched off nothing is counted.
class PLStatsManagerBase : public Core::PersistentSingleton<PLStatsManagerBase> {
  public:
    struct StatGoal {
        Achievements Achievement = {};
        std::uint32_t CurrentQuantity = 0, GoalQuantity = 0;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Achievement", &StatGoal::Achievement)
                .Field("CurrentQuantity", &StatGoal::CurrentQuantity)
                .Field("GoalQuantity", &StatGoal::GoalQuantity);
        }
    };

    /// Never beyond the goal; a counter that has reached it stays there.
    void SetStat(Achievements name, std::uint32_t value);
    /// Adds to the stored counter.
    void UpdateStat(Achievements name, std::uint32_t incrValue);
    /// Takes up the stored counters, and unlocks what they have reached.
    void OnInitialize();
    std::string GetStatsProgress() const;
    /// For authors: one entry for each achievement, in order, and an error for each that has no goal.
    void OnValidate();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_statsGoals", &PLStatsManagerBase::m_statsGoals);
    }

  protected:
    void CheckAchievement(Achievements name, std::uint32_t value);

  private:
    /// None, reported once, where the table is too short.
    StatGoal* GoalOf(Achievements name);
    std::uint32_t StoredCounter(Achievements name) const;

    std::vector<StatGoal> m_statsGoals;
};

/// The usual call of the game: `CountTowards(Achievements::Bookworm)`.
inline void CountTowards(Achievements achievement) { PLStatsManagerBase::Instance()->UpdateStat(achievement, 1); }

}  // namespace _PlenvoStudio::PLCoreUtils::Achievements
