/*
 * When a drag ends, reads the overshoot of the scroll view on the same object; if that is far
 * enough it locks the view and tells one list of listeners, and EndRefreshing unlocks it again.
 */
#include "engine/ui/controls/pull_to_refresh.h"

#include "engine/core/scene_object.h"
#include "engine/ui/controls/scroll_view.h"

namespace Engine {

void PullToRefresh::Indicator(Ref<SceneObject> indicator) {
    _indicator = indicator;
    if (_indicator) _indicator->Active(_isRefreshing);
}

void PullToRefresh::EndRefreshing() {
    _isRefreshing = false;
    if (_indicator) _indicator->Active(false);
    if (const Ref<ScrollView> view = View()) view->Locked(false);
}

void PullToRefresh::DragEnded(const PointerEvent&) {
    const Ref<ScrollView> view = View();
    if (!view || _isRefreshing) return;
    const float past = view->Overshoot().Y;
    const bool canPush = view->Content() && view->Content()->Rect().Height >= RectTransform()->Rect().Height;
    // Down is negative: with a distance of 60, -70 refreshes by OnPull and 70 by OnPush.
    if (past <= -_requiredDistance) Refresh(OnPull);
    else if (canPush && past >= _requiredDistance) Refresh(OnPush);
}

void PullToRefresh::EngineEnabled() { Indicator(_indicator); }

Ref<ScrollView> PullToRefresh::View() const { return GameObject()->GetComponent<ScrollView>(); }

void PullToRefresh::Refresh(CallbackList<void()>& listeners) {
    _isRefreshing = true;
    if (_indicator) _indicator->Active(true);
    View()->Locked(true);
    // The listeners come last so that one may call EndRefreshing at once; locking after them would
    // leave the view locked.
    listeners();
}

}  // namespace Engine
