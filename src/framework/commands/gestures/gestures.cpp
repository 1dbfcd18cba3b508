/*
 * Holds the frame-by-frame routines of the gestures. The hold and the drag-over test for a hit on
 * a timer; the drops wait for a touch to end or, with a gamepad, test in each frame; the click
 * waits for a tap; the slide keeps its object on a line. A hit or miss runs the scene's proc
 * commands, and the restrictions decide what is reported and whether the routine goes on. A
 * routine that returns without `Ended` leaves its gesture started, so the next toggle cancels it.
 */
#include "framework/commands/gestures/gestures.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/input/input.h"
#include "engine/motion/mix.h"
#include "framework/commands/gestures/goal_activity_command.h"
#include "port/gamepad/activities/crafting_controllers.h"
#include "port/gamepad/controller_selector.h"

namespace Tovrik::Wrenfold::Model {
namespace {

using Engine::Touch;

constexpr float HoldInterval = 0.1f;
constexpr float FirstPassCheck = 0.1f, PassInterval = 0.025f;

const Engine::Input& PlayerInput() { return Engine::RunState<Engine::Input>(); }

/// The last of this frame in that phase, or none.
const Touch* TouchThat(Touch::State phase) {
    const std::vector<Touch>& touches = PlayerInput().Touches();
    // Searched from the back, so the later of two touches in the same phase wins. The result
    // points into the list of touches, and callers read it before their next await.
    auto found =
        std::find_if(touches.rbegin(), touches.rend(), [=](const Touch& touch) { return touch.Phase == phase; });
    return found != touches.rend() ? &*found : nullptr;
}

/// Counts this frame off, and begins anew with `interval` when the time is up.
bool IsDue(float& time, float interval) {
    time -= Engine::Application::Current().Clock.DeltaTime();
    if (time > 0) return false;
    // The overshoot is dropped. With an interval of 0.025 and frames of 0.016, 0.009 is left after
    // the first frame and -0.007 after the second, so it is due in every second frame.
    time = interval;
    return true;
}

}  // namespace

Engine::Task DragAndHoldGoalCommand::ActivityCoroutine() {
    // Taken before `OnActivityStarted`, so that what this call sets off does not count as success
    // on start.
    _succeededOnStart = AreSuccessRestrictionsPassed();
    _behaviour->OnActivityStarted();
    for (float time = HoldInterval;; co_await Engine::EndOfFrame()) {
        FollowPointer();
        if (IsDue(time, HoldInterval) && !Check()) co_return;
    }
}

// Returns whether the routine goes on: after a miss it does, after a failure it stops without a
// message, and after a success it depends on `StopActivityOnSuccess`.
bool DragAndHoldGoalCommand::Check() {
    if (!Hits(HitPoint(), _target)) {
        ExecuteFailedProcCommands();
        return true;
    }
    ExecuteProcCommands();
    if (AreFailureRestrictionsPassed()) return false;
    if (!AreSuccessRestrictionsPassed()) return true;

    // Set first: whoever hears of the success may cancel, which makes room for the next one.
    const bool isNew = !std::exchange(_hasCompletedActivity, true);
    // One success is reported per hold, though the proc commands run at each check that hits. A
    // success ignored because it held from the start uses up the flag too, so later checks stay
    // silent.
    if (isNew && !(_behaviour->IgnoreSuccessOnStart && _succeededOnStart)) SendCompleted(Audience::OwnObject);
    return !_behaviour->StopActivityOnSuccess;
}

void DragAndHoldGoalCommand::Cancel() {
    // The routine does not reset this itself; without it the next hold could not report its
    // success.
    _hasCompletedActivity = false;
    AbstractGoalActivityCommand::Cancel();
    _behaviour->OnActivityCanceled();
}

Engine::Task DragOverGoalCommand::ActivityCoroutine() {
    bool hasEntered = false;
    // Has no exit of its own and runs until it is stopped from outside.
    for (float time = FirstPassCheck;; co_await Engine::EndOfFrame()) {
        FollowPointer();
        // `continue` still reaches the await in the loop header, so a pass that is not due waits
        // for the next frame as well.
        if (!IsDue(time, PassInterval)) continue;
        if (Hits(HitPoint(), _target)) {
            // Entering is only noted; success is leaving again. Checks that see outside, inside,
            // inside, outside give a failed proc, nothing, nothing, and then the proc with its
            // completion.
            hasEntered = true;
        } else if (std::exchange(hasEntered, false)) {
            ExecuteProcCommands();
            SendCompleted(Audience::OwnObject);
        } else {
            ExecuteFailedProcCommands();
        }
    }
}

Engine::Task DragAndDropGoalCommand::ActivityCoroutine() {
    _behaviour->OnActivityStarted();
    for (;;) {
        FollowPointer();
        // Waits before the first look at the touches, so one that ends in the starting frame is
        // not taken for the release.
        co_await Engine::NextFrame();
        // With a gamepad a refused drop ends the gesture, but an accepted one does so only if the
        // success restrictions pass; otherwise it drops again in the next frame over the target.
        if (ControllerSelector::InUse()) {
            // There is no letting go: it drops in each frame over the target.
            if (Hits(HitPoint(), _target) && (!Drop() || AreSuccessRestrictionsPassed())) break;
        } else if (const Touch* release = TouchThat(Touch::State::Ended)) {
            // A cancelled touch is a miss even over the target. A refused drop sends the failure
            // itself and does not call `OnActivityCanceled`.
            if (!release->IsCanceled && Hits(release->Position, _target)) Drop();
            else Miss();
            break;
        }
    }
    Ended();
}

bool DragAndDropGoalCommand::Drop() {
    if (AreFailureRestrictionsPassed()) {
        SendFailed();
        return false;
    }
    ExecuteProcCommands();
    SendCompleted(Audience::WithChildren);
    return true;
}

void DragAndDropGoalCommand::Miss() {
    _behaviour->OnActivityCanceled();
    SendFailed();
}

void DragAndDropGoalCommand::GiveUp() {
    // Cancelled first, so the gesture has already ended when `Miss` tells the scene, which may
    // then start it anew.
    Cancel();
    Miss();
}

Engine::Task MultiDragAndDropGoalCommand::ActivityCoroutine() {
    const Touch* release = nullptr;
    while (!release) {
        FollowPointer();
        co_await Engine::NextFrame();
        if (ControllerSelector::InUse()) {
            HitTargetsAt(HitPoint());
            ExecuteFailedProcCommands();
        } else {
            release = TouchThat(Touch::State::Ended);
        }
    }
    if (!release->IsCanceled) HitTargetsAt(release->Position);
    // Hit or not: scenes put the dragged object back with them.
    ExecuteFailedProcCommands();
    // Hits are not cleared while targets are missing: with three targets, a drag that hit two
    // leaves both in the list, and only the third is still needed.
    if (_targetsHit.size() == _behaviour->MultiTargetsAndCommands.size()) {
        SendCompleted(Audience::WithChildren);
        _targetsHit.clear();
    }
    Ended();
}

void MultiDragAndDropGoalCommand::HitTargetsAt(Engine::Vector2 point) {
    for (const auto& [target, command] : _behaviour->MultiTargetsAndCommands) {
        // Compared by id, so a target counts once however often it is hit. Repeats would make the
        // count match too early.
        const bool wasHit = std::ranges::find(_targetsHit, target.Id(), &Object::Id) != _targetsHit.end();
        if (wasHit || !Hits(point, target)) continue;
        _targetsHit.push_back(target);
        Vantor::Commands::RunAll({command});
        ExecuteProcCommands();
    }
}

Engine::Task ClickOnObjectGoalCommand::ActivityCoroutine() {
    for (;;) {
        co_await Engine::NextFrame();
        if (!IsTapped()) continue;
        ExecuteProcCommands();
        // A tap that passes neither kind of restriction has run its proc commands, and the routine
        // waits for the next one.
        if (AreFailureRestrictionsPassed() || CompleteOnSuccess()) co_return;
    }
}

bool ClickOnObjectGoalCommand::IsTapped() const {
    if (ControllerSelector::InUse()) return Port::TakeCraftingTap();
    // Any touch that begins in this frame will do; the place is that of the pointer.
    return TouchThat(Touch::State::Began) && Hits(PlayerInput().Pointer(), _target);
}

bool ClickOnObjectGoalCommand::CompleteOnSuccess() {
    if (!AreSuccessRestrictionsPassed()) return false;
    SendCompleted(Audience::WithChildren);
    Ended();
    return true;
}

// Has the effect of a tap without the hit test, and does not ask the failure restrictions.
void ClickOnObjectGoalCommand::DoExternalCommand() {
    ExecuteProcCommands();
    CompleteOnSuccess();
}

Engine::Task SlideAndDropGoalCommand::ActivityCoroutine() {
    const Engine::Ref<Engine::Transform> dragged = _dragObject->Transform();
    // The offset from object to pointer, without which the object would jump to the pointer at the
    // start.
    Engine::Vector2 grip = PlayerInput().Pointer() - dragged->Position().XY();
    do {
        const Engine::Vector2 pointer = PlayerInput().Pointer();
        const Engine::Vector3 place = dragged->Position();
        // When the pointer is not followed, the object's own place is put on the rail, so other
        // movement is held to the line too.
        dragged->Position(OnRail(FollowsPointer() ? Engine::Vector3(pointer - grip, place.Z) : place));
        // Measured again because the rail may not give the place asked for. With the pointer at
        // 130 and a grip of 10, 120 is asked for; if the rail gives 115, the grip becomes 15.
        grip = pointer - dragged->Position().XY();
        co_await Engine::NextFrame();
    } while (!TouchThat(Touch::State::Ended));
    Ended();
}

Engine::Vector3 SlideAndDropGoalCommand::OnRail(Engine::Vector3 place) const {
    const Engine::Vector3 start = _startObject->Transform()->Position(), end = _target->Transform()->Position();
    const float length = (end - start).Length();
    // Only the distance from the start counts, not the direction. On a rail of length 200, a place
    // 50 away lands a quarter of the way along, and one 300 away stops at the end. If start and
    // end coincide, the share is 0 and nothing is divided by zero.
    return Engine::Mix(start, end, length > 0 ? std::min((place - start).Length() / length, 1.f) : 0);
}

}  // namespace Tovrik::Wrenfold::Model
