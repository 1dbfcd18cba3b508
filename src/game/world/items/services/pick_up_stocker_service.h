#pragma once

#include <memory>
#include <string>

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

class PickUpStocker;

/// Lets forage grow in the forest: afresh with each season and each game that is loaded, and one more every few days.
/// On some days there are flowers too.
class PickUpStockerService : public Vantor::Service<PickUpStockerService> {
  public:
    void PreGameReset() override;

  protected:
    void OnGameLoaded() override;

  private:
    void Grow();
    void RenewStock(std::string season);
    void AddPickUp() const;

    /// Empty until the first stock of a game.
    std::string _currentSeason;
    std::shared_ptr<PickUpStocker> _currentStocker;
    int _previousUpdateDay = 0, _previousFlowerUpdateDay = 0;
};

}  // namespace Tovrik::Wrenfold
