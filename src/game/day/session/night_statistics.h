#pragma once

/// What the night counts towards achievements.
namespace Tovrik::Wrenfold::NightStatistics {

void CountDay();
void CountChapterEnd();
void CountNewChapter();
void CountStoryEnd();

}  // namespace Tovrik::Wrenfold::NightStatistics
