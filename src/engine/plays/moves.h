#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/plays/targets.h"

/// What a player's hands do over several frames, by real pointer events.
namespace Engine::Plays {

/// Called after each frame until it gives true. Throws, with the reason, when it fails.
using Move = std::function<bool()>;
/// Asked anew in each frame.
using SpotFinder = std::function<Spot()>;

/// How long anything is waited for, in seconds.
inline constexpr double Patience = 30;

Move Once(std::function<void()> action);
/// Each begins in the frame after the one before it has ended.
Move InTurn(std::vector<Move> moves);
Move Pause(double seconds);
/// Until `obstacle` gives an empty text; fails with the last one that it gave.
Move Await(std::function<std::string()> obstacle);

// Each waits until its spot is there and has come to rest.
Move PointerDown(SpotFinder where);
Move PointerMove(SpotFinder where, double seconds = 0);
Move PointerUp();
Move Tap(SpotFinder where);
Move Drag(SpotFinder from, SpotFinder to, double seconds);

}  // namespace Engine::Plays
