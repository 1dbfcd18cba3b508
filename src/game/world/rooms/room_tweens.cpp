/*
 * Plays the small animations of rooms: objects that are struck and swing, and objects that fly to
 * the middle of the screen and vanish. The flying ones look up their points by name among the
 * TweenTargets, which must have started before. Each tween kills a sequence that still runs before
 * it starts the next.
 */
#include "game/world/rooms/room_tweens.h"

#include <stdexcept>

#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold {

void TweenTarget::Name(std::string) { throw std::logic_error("Cant rename this name through code"); }

void TweenTarget::OnStart() {
    ManagedBehaviour::OnStart();
    Vantor::Game::RegisterByName<TweenTarget>(*this);
}

// Does not prepare the tween: a caller that needs the present place remembered calls PrepareTween
// first, as the duck does.
void AbstractPunchTween::Punch(Finished onFinished) {
    ForceKill();
    StartSequence(std::move(onFinished))
        .Append(PunchPosition(target, direction, duration, {vibrato, elasticity, snapping}));
}

void AbstractPunchTween::ResetTweenObjectValues() {
    if (target && _start) _start->Restore(*target);
}

void TweenDuckBobbing::RunTween(Finished onFinished) {
    // A duck that is still bobbing would take that for its place.
    ForceKill();
    PrepareTween();
    Punch(std::move(onFinished));
    OnTweenStarted();
}

void TweenPiggyBank::OnStart() {
    AbstractPunchTween::OnStart();
    // RunTween of this class does not prepare. With the flag off and no other call of
    // PrepareTween, `_start` stays empty and a reset uses `cachedStartPos`.
    if (_storeCachedStartPosOnStart) PrepareTween();
}

void TweenPiggyBank::ResetTweenObjectValues() {
    AbstractPunchTween::ResetTweenObjectValues();
    if (target && !_start) target->Position(cachedStartPos);
}

void AbstractPutAwayTween::PutAway(Engine::Vector3 middle, Engine::Vector3 end, Finished onFinished) {
    ForceKill();
    PrepareTween();
    // The move to the middle takes 1, then shrinking and the second move run side by side for 1,
    // which makes 2 in all.
    StartSequence(std::move(onFinished))
        .Append(MoveTo(_object, middle, 1))
        .Append(ScaleTo(_object, {}, 1))
        .Join(MoveTo(_object, end, 1));
}

void TweenGetGarbage::RunTween(Finished onFinished) {
    if (const auto middle = Vantor::Game::Find<TweenTarget>("AnimationTargetMiddle"))
        return PutAway(middle->Transform()->Position(), _animationTarget->Position(), std::move(onFinished));
    Vantor::Log::Warn("Tween", R"(TweenGetGarbage was unable to find "AnimationTargetMiddle", bailing out gracefully)");
    // Called although nothing was shown, since whoever waits for the end would otherwise wait
    // forever.
    onFinished();
}

void TweenPickUpItem::RunTween(Finished onFinished) {
    const auto middle = Vantor::Game::Find<TweenTarget>("AnimationTargetMiddle");
    const auto button = Vantor::Game::Find<TweenTarget>("AnimationTargetButton");
    if (!middle || !button) {
        Vantor::Log::Warn("Tween", R"(TweenPickUpItem was unable to find "AnimationTargetMiddle" or )"
                                   R"("AnimationTargetButton", bailing out gracefully)");
        return onFinished();
    }
    PlaySound(_audioEventOnStart);
    PutAway(middle->Transform()->Position(), button->Transform()->Position(), std::move(onFinished));
}

}  // namespace Tovrik::Wrenfold
