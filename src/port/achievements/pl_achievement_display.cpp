#include "port/achievements/pl_achievement_display.h"

#include <fmt/format.h>

#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "port/achievements/achievements.h"
#include "port/achievements/pl_achievements_manager.h"

namespace _PlenvoStudio::PLCoreUtils::UI {

using Achievements::PLAchievementsManager;

void PLAchievementDisplay::DisplayAchivementInfo(int achievementInfo) {
    _queued.push_back(achievementInfo);
    if (!_showing.Running()) _showing = StartTask(ShowQueued());
}

void PLAchievementDisplay::EngineEnabled() {
    PLAchievementsManager::Instance()->onUnlockAchievement.Renew({this, &PLAchievementDisplay::DisplayAchivementInfo});
    displayCanvas->Enabled(false);
}

void PLAchievementDisplay::EngineDisabled() {
    _showing.Stop();
    _queued.clear();
    if (displayCanvas) displayCanvas->Enabled(false);
    if (PLAchievementsManager::IsNull()) return;
    PLAchievementsManager::Instance()->onUnlockAchievement.Remove({this, &PLAchievementDisplay::DisplayAchivementInfo});
}

Engine::Task PLAchievementDisplay::ShowQueued() {
    while (!_queued.empty()) {
        const Achievements::Achievements achievement{_queued.front()};
        _queued.pop_front();
        displayCanvas->Enabled(true);
        displayText->Text(fmt::format("Achievement ID: {} unlocked", Engine::NameOf(achievement)));
        co_await Engine::Seconds(disableTimeOnShowed);
        displayCanvas->Enabled(false);
        displayText->Text("");
    }
}

}  // namespace _PlenvoStudio::PLCoreUtils::UI
