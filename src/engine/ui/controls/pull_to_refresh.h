#pragma once

#include "engine/core/callback.h"
#include "engine/core/component.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

class ScrollView;

/// Beside a scroll view: asks for more when the player pulls the content beyond one of its ends and lets go. From then
/// on the view stands still and the indicator shows, until `EndRefreshing`.
class PullToRefresh : public Component, public IDragEnd {
  public:
    /// Pulled down past the top.
    CallbackList<void()> OnPull;
    /// Pushed up past the bottom; only a content that fills the view can be.
    CallbackList<void()> OnPush;

    /// How far beyond its end the content must be.
    float RequiredDistance() const { return _requiredDistance; }
    void RequiredDistance(float distance) { _requiredDistance = distance; }
    Ref<SceneObject> Indicator() const { return _indicator; }
    void Indicator(Ref<SceneObject> indicator);

    bool IsRefreshing() const { return _isRefreshing; }
    void EndRefreshing();

    void DragEnded(const PointerEvent& event) override;
    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("RequiredDistance", &PullToRefresh::_requiredDistance)
            .Field("Indicator", &PullToRefresh::_indicator)
            .Field("OnPull", &PullToRefresh::OnPull)
            .Field("OnPush", &PullToRefresh::OnPush)
            .Operation("EndRefreshing", &PullToRefresh::EndRefreshing);
    }

  private:
    Ref<ScrollView> View() const;
    void Refresh(CallbackList<void()>& listeners);

    float _requiredDistance = 60;
    Ref<SceneObject> _indicator;
    bool _isRefreshing = false;
};

}  // namespace Engine
