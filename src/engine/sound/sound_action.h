#pragma once

namespace Engine {

/// What can be done with a sound event.
enum class SoundAction {
    /// An event that plays already in that place begins anew.
    Play,
    /// Wherever it plays.
    Stop,
    /// From silence if it was only just played, else from how loud it is.
    FadeIn,
    /// It goes on unheard until it ends or is stopped.
    FadeOut,
};

}  // namespace Engine
