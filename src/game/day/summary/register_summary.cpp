/*
 * Registers the chapter summary's types with the engine in one call: the statistic rule, the
 * panels and the rows they show.
 */
#include "game/day/summary/register_summary.h"

#include "engine/types/type_builder.h"
#include "game/day/summary/chapter_summary_panel.h"
#include "game/day/summary/game_stat.h"

namespace Tovrik::Wrenfold {

void RegisterSummary() {
    Engine::Register<Model::GameStat, ChapterSummaryPanel, StatisticsPanel, UserChoice>();
    Engine::Register<FeedbackPanel, FeedbackQuestion, UserInputFeedbackPanel>();
}

}  // namespace Tovrik::Wrenfold
