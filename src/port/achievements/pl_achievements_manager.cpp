#include "port/achievements/pl_achievements_manager.h"

#include <algorithm>

namespace _PlenvoStudio::PLCoreUtils::Achievements {

void PLDummyAchievementManager::OnInitialize() { Engine::LogInformation("Achievements Initialized"); }

void PLDummyAchievementManager::UnlockAchievement(int achId) {
    Engine::LogInformation("Achievement " + std::to_string(achId) + " unlocked");
}

void PLAchievementsManager::OnInitialize() {
    if (m_enableAchievements && m_achManager) m_achManager->OnInitialize();
}

void PLAchievementsManager::UnlockAchievement(int achId) {
    if (!m_enableAchievements) return;
    if (m_achManager && !std::ranges::count(m_unlockedAch, achId)) {
        m_achManager->UnlockAchievement(achId);
        m_unlockedAch.push_back(achId);
    }
    onUnlockAchievement(achId);
}

}  // namespace _PlenvoStudio::PLCoreUtils::Achievements
