#include "game/screens/tweens/tween_boat.h"

#include "engine/motion/tweens/transform_tweens.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"

void TweenBoat::RunTween(Finished onFinished) {
    // One that is still on its way would take the middle of the water for its start.
    if (_fullSequence.IsPlaying()) ForceKill();
    else PrepareTween();
    _fullSequence = Engine::Sequence::Create();
    _fullSequence.Append(Engine::MoveTo(target, animationTarget->Position(), duration));
    _fullSequence.OnComplete({this, [this, onFinished] {
                                  OnArrived();
                                  onFinished();
                              }});
}

void TweenBoatInForest::RunTween(Finished onFinished) {
    TweenBoat::RunTween(onFinished);
    if (auto manager = Tovrik::Wrenfold::GameManager::Instance()) manager->TryRunPrompt("WoodenBoatForest", true);
}

void TweenBoatInForest::OnArrived() { Vantor::GlobalProperties::Set("IsBoatInForest", false); }
