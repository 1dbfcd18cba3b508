#pragma once

namespace Tovrik::Wrenfold {

/// The faces that the child can make: the global property "Mood".
enum class Mood {
    // clang-format off
    Blank, Sad, Happy, Unhappy, Angry, Drowsy, Excited, Sleeping, Pouty, Grumpy, Filthy, MouthOpen,
    ExtremeSad, ExtremeAngry, ExtremeHappy, ExtremeAnxious, ExtremeTired, ExtremeShame,
    MidSad, MidAngry, MidHappy, MidAnxious, MidTired, MidShame,
    LowSad, LowAngry, LowHappy, LowAnxious, LowTired, LowShame,
    ExtremeTraumatized, MidTraumatized, LowTraumatized,
    Anxious, TiredButHappy, TiredButAngry, PostAbuse,
    // clang-format on
};

}  // namespace Tovrik::Wrenfold
