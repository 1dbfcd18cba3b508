#include "port/achievements/achievement_tools.h"

#include "engine/ui/label.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/core/pl_file_utils.h"

void AchievementTracker::ShowStats() {
    active = !active;
    statView->Active(active);
    if (active) GenerateStats();
}

void AchievementTracker::GenerateStats() {
    statText->Text(_PlenvoStudio::PLCoreUtils::Achievements::PLStatsManagerBase::Instance()->GetStatsProgress());
}

void AchievementTracker::EngineCreated() { GameObject()->Active(false); }

Engine::Task AchievementTest::CountOnceLoaded() {
    co_await _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::UntilLoaded();
    CountTowards(Port::Achievement::WorkingNineToFive);
}
