#pragma once

#include <memory>
#include <optional>

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

class GameSeason;

/// Watches the clock, and runs the macros of each season that begins.
class GameSeasonService : public Vantor::Service<GameSeasonService> {
  public:
    /// The last of the rules that has begun, else the first; none without any.
    std::shared_ptr<GameSeason> GetCurrentSeason() const;
    void GameTimeChanged();

    void PostGameReset() override;

  protected:
    void OnGameLoaded() override;

  private:
    std::optional<int> _previousDay;
    std::shared_ptr<GameSeason> _currentSeason;
};

}  // namespace Tovrik::Wrenfold
