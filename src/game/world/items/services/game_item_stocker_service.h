#pragma once

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

class GameItemStocker;

/// Brings and takes away the items of each `GameItemStocker` as the days pass. "PreviousStockingDate" remembers how far
/// it has come.
class GameItemStockerService : public Vantor::Service<GameItemStockerService> {
  public:
    void PreGameReset() override;

  protected:
    void OnGameLoaded() override;

  private:
    void CatchUp();
    static void Stock(const GameItemStocker& stocker, int firstDay);
    static void Unstock(const GameItemStocker& stocker);

    int _previousDay = 0;
};

}  // namespace Tovrik::Wrenfold
