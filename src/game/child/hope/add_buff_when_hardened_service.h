#pragma once

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

/// Gives the child the trait "Hardened" whenever the global property of that name rises.
class AddBuffWhenHardenedService : public Vantor::Service<AddBuffWhenHardenedService> {
  protected:
    void OnGameLoaded() override;

  private:
    void OnHardenedChanged();

    int _previousValue = 0;
};

}  // namespace Tovrik::Wrenfold
