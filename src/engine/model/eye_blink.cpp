/*
 * Computes how open the eyes are from a single clock, which is below 0 while they wait open and
 * runs from 0 through closing, shut and opening.
 */
#include "engine/model/eye_blink.h"

#include "engine/core/runtime.h"
#include "engine/maths/random.h"
#include "engine/model/fade.h"

namespace Engine {
namespace {

// In seconds.
constexpr float BlinkClosing = 0.08f, BlinkClosed = 0.04f, BlinkOpening = 0.14f;
constexpr float ShortestGaze = 1.5f, LongestGaze = 5;

}  // namespace

float EyeBlink::Update(float seconds) {
    _seconds += seconds;
    // A blink takes 0.26 seconds. The clock then drops to between -5 and -1.5, where both fades
    // are 0 and the result is 1.
    if (_seconds >= BlinkClosing + BlinkClosed + BlinkOpening)
        _seconds = -RunState<Random>().Range(ShortestGaze, LongestGaze);
    return 1 - FadeShare(_seconds, BlinkClosing) + FadeShare(_seconds - BlinkClosing - BlinkClosed, BlinkOpening);
}

// Called again and again, it leaves at least 1.5 seconds of open eyes after the last call.
void EyeBlink::Postpone() { _seconds = -ShortestGaze; }

}  // namespace Engine
