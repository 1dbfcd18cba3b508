/*
 * Counts achievements at the turning points of the story: a day, a chapter's end, a new chapter
 * and the end of the story. Progress between these calls is kept under string keys in the file
 * store.
 */
#include "game/day/session/night_statistics.h"

#include "port/achievements/pl_stats_manager_base.h"
#include "port/achievements/trackers.h"
#include "port/core/pl_file_utils.h"

namespace Tovrik::Wrenfold::NightStatistics {

using _PlenvoStudio::PLCoreUtils::Achievements::Achievements;
using _PlenvoStudio::PLCoreUtils::Achievements::CountTowards;
using _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils;

void CountDay() {
    constexpr int CatchesOfAnAngler = 6;
    const auto store = PLFileUtils::Instance();
    CountTowards(Achievements::TimeFlies);
    PLStatsHairStylistAchievement::WithInstance(&PLStatsHairStylistAchievement::AddDayToHair);
    // The count is set back below, so the six must come within one day: five today and one
    // tomorrow count for nothing.
    if (store->GetInt("PLFishingAchievement") >= CatchesOfAnAngler) CountTowards(Achievements::EveryoneNeedsAHobby);
    store->SetInt("PLFishingAchievement", 0);
}

void CountChapterEnd() {
    const auto store = PLFileUtils::Instance();
    // Counted if the flag was not raised during the chapter; it is then lowered for the next one.
    if (!store->GetBool("PLBadDiet")) CountTowards(Achievements::BadDiet);
    store->SetBool("PLBadDiet", false);
}

void CountNewChapter() {
    constexpr Achievements OfChapters[] = {Achievements::Change, Achievements::Loneliness, Achievements::Trust,
                                           Achievements::Solve, Achievements::Contact};
    const auto store = PLFileUtils::Instance();
    // The stored number starts at 1 and is one above the index: 1 counts Change and stores 2, 5
    // counts Contact and stores 6. From then on the range check skips it, which also keeps the
    // index inside the array.
    if (const int ended = store->GetInt("PLChapterAchievement", 1); ended >= 1 && ended <= std::ssize(OfChapters)) {
        CountTowards(OfChapters[ended - 1]);
        store->SetInt("PLChapterAchievement", ended + 1);
    }
    // Also writes out when no chapter was counted, as the other functions here set values without
    // saving.
    store->Save();
}

void CountStoryEnd() {
    CountTowards(Achievements::Hope);
    if (!PLFileUtils::Instance()->GetBool("PLWorkingNiveToFiveAchievement"))
        CountTowards(Achievements::WorkingNineToFive);
}

}  // namespace Tovrik::Wrenfold::NightStatistics
