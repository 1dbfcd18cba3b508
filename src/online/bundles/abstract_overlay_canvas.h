/*
 * Raises a canvas while its overlay is shown and puts it back when the overlay is hidden. OnAwake
 * has to run first, as it notes the order that HideOverlay restores. A derived class can supply
 * another canvas or another order by overriding the two getters, which the code here goes through.
 */
#pragma once

#include "engine/ui/canvas.h"
#include "framework/core/singleton.h"

/// A canvas that is raised above all others while it is shown.
template <class T>
class AbstractOverlayCanvas : public Singleton<T> {
  public:
    virtual Engine::Ref<Engine::Canvas> TargetCanvas() const { return _targetCanvas; }
    virtual int GetOverlaySortOrder() const { return _overlaySortOrder; }
    virtual void ShowOverlay() {
        // Set before the event, so that listeners find the canvas already raised. Without a canvas
        // the event is still sent.
        if (TargetCanvas()) TargetCanvas()->SortingOrder(GetOverlaySortOrder());
        OnShowEvent();
    }
    virtual void HideOverlay() {
        if (TargetCanvas()) TargetCanvas()->SortingOrder(_startingCanvasSortOrder);
        OnHideEvent();
    }

    Engine::CallbackList<void()> OnShowEvent, OnHideEvent;

    template <class Type>
    static void Describe(Type& type) {
        Singleton<T>::Describe(type);
        type.Field("_targetCanvas", &AbstractOverlayCanvas::_targetCanvas)
            .Field("_overlaySortOrder", &AbstractOverlayCanvas::_overlaySortOrder)
            .Field("OnShowEvent", &AbstractOverlayCanvas::OnShowEvent)
            .Field("OnHideEvent", &AbstractOverlayCanvas::OnHideEvent)
            .Operation("ShowOverlay", &AbstractOverlayCanvas::ShowOverlay)
            .Operation("HideOverlay", &AbstractOverlayCanvas::HideOverlay);
    }

  protected:
    void OnAwake() override {
        Singleton<T>::OnAwake();
        // Read once, so hiding returns to the order at awakening, whatever was set since.
        if (TargetCanvas()) _startingCanvasSortOrder = TargetCanvas()->SortingOrder();
    }

  private:
    Engine::Ref<Engine::Canvas> _targetCanvas;
    int _overlaySortOrder = 5;
    int _startingCanvasSortOrder = 0;
};
