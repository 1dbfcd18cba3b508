#pragma once

#include <memory>
#include <vector>

#include "port/core/singletons.h"

namespace _PlenvoStudio::PLCoreUtils::Achievements {

/// A platform's achievement service. An id is the number of one of `Achievements`.
class PLAchievementBase {
  public:
    virtual ~PLAchievementBase() = default;
    virtual void OnInitialize() = 0;
    virtual void UnlockAchievement(int achId) = 0;
};

/// Only writes to the log.
class PLDummyAchievementManager : public PLAchievementBase {
  public:
    void OnInitialize() override;
    void UnlockAchievement(int achId) override;
};

/// Hands unlocks to the platform and announces them. In this edition it switches itself off when it is created.
class PLAchievementsManager : public Core::PersistentSingleton<PLAchievementsManager> {
  public:
    bool IsAchievementsEnabled() const { return m_enableAchievements; }
    void IsAchievementsEnabled(bool enabled) { m_enableAchievements = enabled; }
    const std::shared_ptr<PLAchievementBase>& GetACHController() const { return m_achManager; }
    void SetACHController(std::shared_ptr<PLAchievementBase> backEnd) { m_achManager = std::move(backEnd); }

    void OnInitialize();
    /// The platform hears of each once in a run, the listeners every time.
    void UnlockAchievement(int achId);
    void ClearUnlockedList() { m_unlockedAch.clear(); }

    Engine::CallbackList<void(int)> onUnlockAchievement;

    void EngineCreated() override { m_enableAchievements = false; }

  private:
    bool m_enableAchievements = true;
    std::shared_ptr<PLAchievementBase> m_achManager;
    std::vector<int> m_unlockedAch;
};

}  // namespace _PlenvoStudio::PLCoreUtils::Achievements
