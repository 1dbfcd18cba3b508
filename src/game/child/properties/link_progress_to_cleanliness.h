#pragma once

#include "framework/commands/properties/abstract_progress_link.h"

namespace Tovrik::Wrenfold {

/// Gives the child's cleanliness, or its dirt, to a progress controller whenever it changes.
class LinkProgressToCleanliness : public Vantor::AbstractProgressLink {
  protected:
    void OnGameLoaded() override;

  private:
    void Recalculate();
};

}  // namespace Tovrik::Wrenfold
