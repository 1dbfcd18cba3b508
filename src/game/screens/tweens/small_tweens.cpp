#include "game/screens/tweens/small_tweens.h"

#include "engine/motion/tweens/transform_tweens.h"

void TweenDialogue::RunTween(Finished onFinished) {
    PrepareIfNeverPrepared();
    Engine::Ref<Engine::Transform> highlight = _backgroundSelection->Transform();
    StartSequence(onFinished)
        .Append(Engine::ScaleTo(highlight, {_scale, _scale, 0}, _duration))
        .Append(Engine::ScaleTo(highlight, {1, 1, 0}, _duration));
}

void TweenDialogue::ResetTweenObjectValues() {
    if (_backgroundSelection) _backgroundSelection->Transform()->LocalScale(_startScale);
}

void TweenFinishBake::RunTween(Finished onFinished) {
    PrepareIfNeverPrepared();
    PlaySound(_audioEventOnStart);
    StartSequence(onFinished)
        .Append(Engine::ScaleTo(bakeTarget, bakeTarget->LocalScale() * 0.5f, Duration))
        .Join(Engine::MoveTo(bakeTarget, animationTargetMiddle->Position(), Duration))
        .Append(Engine::ScaleTo(bakeTarget, {0, 0, 0}, Duration))
        .Join(Engine::MoveTo(bakeTarget, animationTargetButton->Position(), Duration));
}

void TweenDocument::RunTween(Finished onFinished) {
    constexpr float Seconds = 2;
    PrepareIfNeverPrepared();
    StartSequence(onFinished)
        .Append(Engine::ScaleTo(letter, {0, 0, 0}, Seconds))
        .Join(Engine::MoveTo(letter, target->Position(), Seconds));
}
