#include "port/achievements/pl_stats_manager_base.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/log_once.h"
#include "port/achievements/pl_achievements_manager.h"
#include "port/core/pl_file_utils.h"

namespace _PlenvoStudio::PLCoreUtils::Achievements {
namespace {

using FileUtils::PLFileUtils;

bool IsCounting() { return PLAchievementsManager::Instance()->IsAchievementsEnabled(); }
std::string CounterKey(Achievements name) { return Engine::NameOf(name) + "_STAT"; }

}  // namespace

void PLStatsManagerBase::SetStat(Achievements name, std::uint32_t value) {
    if (!IsCounting()) return;
    StatGoal* goal = GoalOf(name);
    if (!goal || goal->CurrentQuantity >= goal->GoalQuantity) return;
    goal->CurrentQuantity = std::min(value, goal->GoalQuantity);
    PLFileUtils::Instance()->SetValue(CounterKey(name), std::to_string(goal->CurrentQuantity));
    CheckAchievement(name, goal->CurrentQuantity);
}

void PLStatsManagerBase::UpdateStat(Achievements name, std::uint32_t incrValue) {
    if (IsCounting()) SetStat(name, StoredCounter(name) + incrValue);
}

void PLStatsManagerBase::OnInitialize() {
    if (!IsCounting()) return;
    PLAchievementsManager::Instance()->OnInitialize();
    for (int number = 0; number < AchievementCount; ++number)
        SetStat(Achievements{number}, StoredCounter(Achievements{number}));
}

std::string PLStatsManagerBase::GetStatsProgress() const {
    std::string text;
    for (int position = 0; const StatGoal& goal : m_statsGoals)
        text += fmt::format("[{}-{} {}/{}]     ", position++, Engine::NameOf(goal.Achievement), goal.CurrentQuantity,
                            goal.GoalQuantity);
    return text;
}

void PLStatsManagerBase::OnValidate() {
    m_statsGoals.resize(AchievementCount);
    for (int position = 0; StatGoal & goal : m_statsGoals) {
        goal.Achievement = Achievements{position++};
        goal.CurrentQuantity = 0;
        if (goal.GoalQuantity == 0)
            Engine::LogError("PLStatsManager, ACH: " + Engine::NameOf(goal.Achievement) +
                             " ,GOAL VALUE IS 0!!! MUST BE FIX");
    }
}

void PLStatsManagerBase::CheckAchievement(Achievements name, std::uint32_t value) {
    if (const StatGoal* goal = GoalOf(name); goal && value >= goal->GoalQuantity)
        PLAchievementsManager::Instance()->UnlockAchievement(static_cast<int>(name));
}

PLStatsManagerBase::StatGoal* PLStatsManagerBase::GoalOf(Achievements name) {
    if (const auto position = static_cast<std::size_t>(name); position < m_statsGoals.size())
        return &m_statsGoals[position];
    Engine::LogErrorOnce("The achievement " + Engine::NameOf(name) + " has no entry among the goals", this);
    return nullptr;
}

std::uint32_t PLStatsManagerBase::StoredCounter(Achievements name) const {
    const auto store = PLFileUtils::Instance();
    const std::string key = CounterKey(name);
    if (!store->HasKey(key)) return 0;
    if (const std::int64_t counter = store->GetLong(key, -1); std::in_range<std::uint32_t>(counter)) return counter;
    Engine::LogError(fmt::format("\"{}\" under {} is no counter: it begins anew", store->GetString(key), key), this);
    return 0;
}

}  // namespace _PlenvoStudio::PLCoreUtils::Achievements
