/*
 * Adds a dependency to a scene root on awaking, and plays the sounds of a ball.
 */
#include "game/world/activities/home/small_helpers.h"

#include "game/world/items/displays/item_intake.h"

void AddNextLevelDependency::OnAwake() {
    ManagedBehaviour::OnAwake();
    // Needs `_uiSceneRoot` to be set before the object awakes.
    _uiSceneRoot->AddSceneDependency(_standardDependency);
}

namespace Tovrik::Wrenfold {

void BallAudio::AudioBallThrow() { ItemIntake::PlaySound(_audioBallThrow); }
void BallAudio::AudioBallBounce() { ItemIntake::PlaySound(_audioBallBounce); }
void BallAudio::AudioBallCatch() { ItemIntake::PlaySound(_audioBallCatch); }

}  // namespace Tovrik::Wrenfold
