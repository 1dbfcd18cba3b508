/*
 * Derives the rule name of a choice's statistic, and reads its figure from the remote settings
 * under that name, with the shipped one as fallback.
 */
#include "game/day/summary/game_stat.h"

#include "engine/services/remote_settings.h"
#include "framework/core/refuse.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Model {

std::string GameStat::GetRuleName(const std::string& chapterRuleName, int index) {
    const auto chapter = WrenfoldRules::Get<Chapter>(chapterRuleName);
    // The positive texts set the range: with three of them, indexes 0 to 2 give the suffixes 1 to
    // 3, while 3 is reported.
    if (chapter && index >= 0 && index < std::ssize(chapter->PositiveUserChoices()))
        return fmt::format("{}_{}_GameStat", chapterRuleName, index + 1);
    if (!chapter) Vantor::Refuse("gamestat", "No such chapter: {}", chapterRuleName);
    else
        Vantor::Refuse("gamestat", "No such PositiveUserChoice exists in chapter: {} at index: {}", chapterRuleName,
                       index);
    return {};
}

float GameStat::RemotePercentage() const { return Engine::RemoteSettings::Current().GetFloat(Name(), _percentage); }

bool GameStat::IsTold() const { return Engine::RemoteSettings::Current().Has(Name()); }

}  // namespace Tovrik::Wrenfold::Model
