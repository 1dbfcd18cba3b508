#include "game/day/calendar/game_season_service.h"

#include "game/day/activities/activity_service.h"
#include "game/day/calendar/game_season.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

using Vantor::GameTimeService;

std::shared_ptr<GameSeason> GameSeasonService::GetCurrentSeason() const {
    const int day = GameTimeService::Instance()->Day();
    std::shared_ptr<GameSeason> current;
    for (const std::shared_ptr<GameSeason>& season : WrenfoldRules::Get<GameSeason>())
        if (!current || season->StartDay() <= day) current = season;
    return current;
}

void GameSeasonService::GameTimeChanged() {
    const int day = GameTimeService::Instance()->Day();
    if (std::exchange(_previousDay, day) == day) return;
    const std::shared_ptr<GameSeason> season = GetCurrentSeason();
    if (season && std::exchange(_currentSeason, season) != season)
        Vantor::ActivityService::Instance()->FoundAndRunMacros(season->Macros());
}

void GameSeasonService::OnGameLoaded() {
    Service::OnGameLoaded();
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &GameSeasonService::GameTimeChanged});
    GameTimeChanged();
}

void GameSeasonService::PostGameReset() {
    Service::PostGameReset();
    _previousDay.reset();
    _currentSeason = nullptr;
}

}  // namespace Tovrik::Wrenfold
