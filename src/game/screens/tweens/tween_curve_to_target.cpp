/*
 * Moves an object through an optional waypoint to a target while scaling it, with a fade of the
 * target before and after if asked for. Preparing settles whether the fade is possible, running
 * builds one sequence of fade, flight and fade, and the store and reset pair keeps the state that
 * this sequence changes.
 */
#include "game/screens/tweens/tween_curve_to_target.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "framework/core/refuse.h"

void TweenCurveToTarget::PrepareTween() {
    if (fadeInTargetBeforeAndAfter) {
        _endTargetCanvasGroup = endTarget ? endTarget->GameObject()->GetComponent<Engine::CanvasGroup>() : nullptr;
        // A target without a canvas group switches the fade off for later runs too, so `RunTween`
        // can use the group without asking again.
        fadeInTargetBeforeAndAfter = bool(_endTargetCanvasGroup);
    }
    if (movingObject) AbstractTween::PrepareTween();
    else
        Vantor::Refuse("Tween", "Unable to prepare TweenCurveToTarget {} since Moving Object is null",
                       GameObjectName());
}

void TweenCurveToTarget::StoreTweenObjectValues() {
    _start = Placement::Of(movingObject);
    _wasActive = movingObject->GameObject()->Active();
    if (_endTargetCanvasGroup) _targetAlpha = _endTargetCanvasGroup->Alpha();
}

void TweenCurveToTarget::ResetTweenObjectValues() {
    _start.Restore(movingObject);
    if (_endTargetCanvasGroup) _endTargetCanvasGroup->Alpha(_targetAlpha);
    if (movingObject) movingObject->GameObject()->Active(_wasActive);
}

void TweenCurveToTarget::RunTween(Finished onFinished) {
    if (!movingObject || !endTarget) {
        Vantor::Refuse("Tween", "Unable to Run TweenCurveToTarget {} since {} is null", GameObjectName(),
                       movingObject ? "End Target" : "Moving Object");
        // Calls back even though nothing moves, so that a caller waiting for the end can go on.
        return onFinished();
    }
    PrepareIfNeverPrepared();
    PlaySound(_audioEventOnStart);
    StartSequence(onFinished);
    if (_overrideEasing) _fullSequence.Ease(_easing);
    if (!fadeInTargetBeforeAndAfter) return AppendFlight();

    constexpr float FadeSeconds = 0.5f;
    _endTargetCanvasGroup->Alpha(0);
    _fullSequence.Append(Engine::FadeTo(_endTargetCanvasGroup, 1, FadeSeconds));
    AppendFlight();
    // Hidden on arrival, before the target fades out; the reset brings back the active state it
    // had. With the default duration the whole run lasts 0.5 + 2 + 0.5 = 3 seconds.
    _fullSequence.AppendCallback({movingObject.Get(), [object = movingObject] { object->GameObject()->Active(false); }})
        .Append(Engine::FadeTo(_endTargetCanvasGroup, 0, FadeSeconds));
}

void TweenCurveToTarget::AppendFlight() {
    std::vector<Engine::Vector3> waypoints;
    if (curveTowards) waypoints.push_back(curveTowards->Position());
    waypoints.push_back(endTarget->Position());
    _fullSequence.Append(Engine::MoveThrough(movingObject, std::move(waypoints), duration))
        .Join(Engine::ScaleTo(movingObject, endScale, duration));
}
