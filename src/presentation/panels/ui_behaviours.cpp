/*
 * Carries out the transitions: one kind switches the element at once, the others move the opacity
 * of its canvas group frame by frame. A fade sets its starting opacity, steps to the target,
 * switches input, and only then reports that it has ended. The fading kinds differ in the hooks
 * around that path, and a cancelled fade gets its final opacity and input directly.
 */
#include "presentation/panels/ui_behaviours.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/ui/canvas_group.h"
#include "framework/core/log.h"
#include "presentation/panels/abstract_ui_element.h"

namespace Vantor {

void ToggleUIBehaviour::OnEnableRequest() {
    Switch(true);
    Element()->OnEnabledCompleted();
}

void ToggleUIBehaviour::OnDisableRequest() {
    Switch(false);
    Element()->OnDisabledCompleted();
}

void ToggleUIBehaviour::Switch(bool shown) {
    Owner()->Active(shown);
    if (!CanvasGroup()) return;
    CanvasGroup()->Interactable(shown);
    CanvasGroup()->Alpha(shown ? 1 : 0);
}

FadingUIBehaviour::FadingUIBehaviour(Engine::Ref<AbstractUIElement> element, float fadeTime,
                                     Engine::Ref<Engine::CanvasGroup> canvasGroup)
    : AbstractUIBehaviour(element, canvasGroup), _fadeTime(std::max(0.f, fadeTime)) {
    if (!canvasGroup) Log::Error("UI", "Fade transitions must have a canvasGroup, value was null!", element);
}

// Only an active object can host the fade.
void FadingUIBehaviour::OnEnableRequest() { Owner()->Active(true); }

Engine::Task FadingUIBehaviour::Enabling(std::function<void()> onComplete) {
    BeforeFadeIn();
    co_await FadeTo(1);
    TakeInput(true);
    // Sets the state to Inactive before the element is told, so OnEnabledCompleted finds no
    // transition under way and can ask for the next one.
    onComplete();
    Element()->OnEnabledCompleted();
}

Engine::Task FadingUIBehaviour::Disabling(std::function<void()> onComplete) {
    BeforeFadeOut();
    co_await FadeTo(0);
    TakeInput(false);
    AfterFadeOut();
    onComplete();
    Element()->OnDisabledCompleted();
}

Engine::Task FadingUIBehaviour::FadeTo(float opacity) {
    Engine::Ref<Engine::CanvasGroup> group = CanvasGroup();
    // At a rate of 0 each step would be 0 and the loop below would not end, so the target is set
    // directly.
    if (_fadeTime == 0) group->Alpha(opacity);
    while (group->Alpha() != opacity) {
        float step = _fadeTime * Engine::Application::Current().Clock.SmoothDeltaTime() * FadeMultiplier;
        // Clamping the target to one step around the present value works in both directions and
        // lands exactly on the target, which the loop's comparison needs. At rate 2 and a frame of
        // 0.02 s the step is 2 * 0.02 * 1.5 = 0.06, so 0.96 is followed by 1, not 1.02.
        group->Alpha(std::clamp(opacity, group->Alpha() - step, group->Alpha() + step));
        co_await Engine::NextFrame();
    }
}

void FadingUIBehaviour::BeforeFadeIn() { CanvasGroup()->Alpha(0); }
void FadingUIBehaviour::BeforeFadeOut() { CanvasGroup()->Alpha(1); }

void FadingUIBehaviour::OnCancelledEnabling() {
    CanvasGroup()->Alpha(1);
    TakeInput(true);
}

void FadingUIBehaviour::OnCancelledDisabling() {
    CanvasGroup()->Alpha(0);
    TakeInput(false);
}

void FadingUIBehaviour::TakeInput(bool takes) {
    CanvasGroup()->Interactable(takes);
    // A group that let the pointer through when the transition was made goes on doing so after it
    // is shown.
    CanvasGroup()->BlocksPointer(takes && WasBlockingRaycasts());
}

void FadeOffUIBehaviour::BeforeFadeIn() {
    FadingUIBehaviour::BeforeFadeIn();
    // Blocks the pointer from the start of the fade, while TakeInput makes the group interactable
    // only after it.
    CanvasGroup()->BlocksPointer(WasBlockingRaycasts());
}

void FadeOffUIBehaviour::BeforeFadeOut() {
    FadingUIBehaviour::BeforeFadeOut();
    CanvasGroup()->BlocksPointer(false);
}

void FadeOffUIBehaviour::AfterFadeOut() { Owner()->Active(false); }

void HideInstantBlockUIBehaviour::BeforeFadeIn() {
    FadingUIBehaviour::BeforeFadeIn();
    TakeInput(true);
}

}  // namespace Vantor
