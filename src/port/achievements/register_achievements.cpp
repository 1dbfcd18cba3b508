/*
 * Passes the port's achievement, statistics and tracker components to `Engine::Register` from one
 * function, so a new component of this kind gets its entry here.
 */
#include "port/achievements/register_achievements.h"

#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "port/achievements/achievement_handler.h"
#include "port/achievements/achievement_tools.h"
#include "port/achievements/pl_achievement_display.h"
#include "port/achievements/pl_achievements_manager.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/achievements/trackers.h"

namespace Port {

void RegisterAchievements() {
    using namespace _PlenvoStudio::PLCoreUtils;
    Engine::Register<Achievements::PLAchievementsManager, Achievements::PLStatsManagerBase, UI::PLAchievementDisplay>();
    // These four are declared in the global namespace, so they need no qualifier even inside
    // `Port`.
    Engine::Register<PLStatsActivitiesAchievementManager, PLStatsHairStylistAchievement, PLStatsRecipeBookAchievement,
                     PLStatsTopOfTheClassAchievement>();
    Engine::Register<AchievementTracker, AchievementTest>();
    Engine::Register<AchievementHandler>();
}

}  // namespace Port
