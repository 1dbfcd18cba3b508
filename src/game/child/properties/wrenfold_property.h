#pragma once

#include "game/day/away_state.h"

namespace Tovrik::Wrenfold {

/// How the child is, as the global properties have it. Amounts go from 0 to 1.
struct WrenfoldProperty {
    static float Fullness();
    static float Comfort();
    /// The mean of body, face and clothes.
    static float Cleanliness();
    static float Dirtiness();
    /// 0 is all sad, 1 all happy.
    static float HappySadScale();

    static Model::AwayState ChildAwayState();
    static bool ChildIsSleeping();
};

}  // namespace Tovrik::Wrenfold
