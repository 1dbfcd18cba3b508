#pragma once

#include "game/day/away_state.h"

namespace Tovrik::Wrenfold {

/// The child, while a pastime has it somewhere. What ends the pastime asks here before it gives the child back, for the
/// story may have sent the child elsewhere meanwhile.
class TakenChild {
  public:
    static constexpr const char* Property = "ChildAwayState";

    /// Remembers where the pastime has just put the child.
    void Take();
    bool IsStillThere() const;

  private:
    Model::AwayState _place = Model::AwayState::Available;
};

}  // namespace Tovrik::Wrenfold
