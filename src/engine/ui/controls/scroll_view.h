#pragma once

#include "engine/core/callback.h"
#include "engine/core/component.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

/// Shows a part of a larger content, which the player drags, flicks or turns by the wheel. Put a `RectMask` beside it.
class ScrollView : public Component, public IDragBegin, public IDrag, public IDragEnd, public IScroll {
  public:
    Ref<Engine::RectTransform> Content() const { return _content; }
    void Content(Ref<Engine::RectTransform> content) { _content = content; }
    bool Horizontal() const { return _horizontal; }
    void Horizontal(bool horizontal) { _horizontal = horizontal; }
    bool Vertical() const { return _vertical; }
    void Vertical(bool vertical) { _vertical = vertical; }

    /// 0 to 1 from the left to the right, and from the bottom to the top.
    Vector2 NormalizedPosition() const;
    void NormalizedPosition(Vector2 position);
    /// Moves on by itself no more.
    void Stop() { _velocity = {}; }
    /// As far as needed to see this element of the content.
    void Show(const Engine::RectTransform& element);

    bool IsDragged() const { return _isDragged; }
    /// How far the content was pulled beyond its ends: right and up are positive.
    Vector2 Overshoot() const;
    /// The player cannot move it for now; code can.
    bool Locked() const { return _locked; }
    void Locked(bool locked);

    void DragBegan(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    void DragEnded(const PointerEvent& event) override;
    void Scrolled(const PointerEvent& event) override;
    void EngineAfterFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Content", &ScrollView::_content)
            .Field("Horizontal", &ScrollView::_horizontal)
            .Field("Vertical", &ScrollView::_vertical);
    }

  private:
    /// The content as seen from the view, in its units.
    Rect ContentArea() const;
    Rect ViewArea() const;
    /// What the content has to be moved by so that no end is inside the view.
    Vector2 WayBack(Rect content) const;
    void MoveBy(Vector2 way);
    Vector2 Allowed(Vector2 way) const { return {_horizontal ? way.X : 0, _vertical ? way.Y : 0}; }

    Ref<Engine::RectTransform> _content;
    bool _horizontal = false, _vertical = true;
    bool _locked = false, _isDragged = false;
    /// Where the pointer took hold, in the view's units, and where the content was then.
    Vector2 _grip, _gripped;
    /// In units a second.
    Vector2 _velocity, _lastCorner;
    double _lastTime = 0;
    std::uint64_t _seenChanges = 0;
};

}  // namespace Engine
