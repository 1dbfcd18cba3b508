#include "engine/ui/controls/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/events/screen_point.h"

namespace Engine {
namespace {

/// Units for one notch of the wheel.
constexpr float WheelStep = 60;
/// What is left of the speed after a second without a finger.
constexpr float SpeedKept = 0.1f;
/// Below so many units a second it stands still.
constexpr float Standstill = 10;
/// How fast it comes back from beyond its end: that share is left after a second.
constexpr float OvershootKept = 1e-5f;
/// So little comes from rounding.
constexpr float Unseen = 0.01f;
/// Pulled beyond its end it follows the finger less and less.
constexpr float Stiffness = 0.55f;

float Stretched(float way, float size) {
    if (way == 0 || size <= 0) return 0;
    return std::copysign((1 - 1 / (std::abs(way) * Stiffness / size + 1)) * size, way);
}

/// Of one axis: what a content from `low` with that size has to move by to cover the view, or to begin at its upper end
/// where it is smaller.
float WayBackAlong(float low, float size, float viewLow, float viewSize, bool beginsHigh) {
    const float atHigh = viewLow + viewSize - (low + size), atLow = viewLow - low;
    float way = std::max(atHigh, 0.0f) + std::min(atLow, 0.0f);
    if (size <= viewSize) way = beginsHigh ? atHigh : atLow;
    return std::abs(way) < Unseen ? 0 : way;
}

float ShareAlong(float low, float size, float viewLow, float viewSize, float whenSmaller) {
    return size > viewSize ? (viewLow - low) / (size - viewSize) : whenSmaller;
}

}  // namespace

Vector2 ScrollView::NormalizedPosition() const {
    const Rect view = ViewArea(), content = ContentArea();
    return {ShareAlong(content.X, content.Width, view.X, view.Width, 0),
            ShareAlong(content.Y, content.Height, view.Y, view.Height, 1)};
}

void ScrollView::NormalizedPosition(Vector2 position) {
    const Rect view = ViewArea(), content = ContentArea();
    const Vector2 hidden = content.Size() - view.Size();
    Vector2 way = WayBack(content);
    if (hidden.X > 0) way.X = view.X - hidden.X * position.X - content.X;
    if (hidden.Y > 0) way.Y = view.Y - hidden.Y * position.Y - content.Y;
    Stop();
    MoveBy(way);
}

void ScrollView::Show(const Engine::RectTransform& element) {
    const Rect view = ViewArea(), area = AreaIn(*RectTransform(), element);
    auto along = [](float low, float high, float viewLow, float viewHigh) {
        if (low < viewLow) return viewLow - low;
        return std::min(viewHigh - high, 0.0f);
    };
    Stop();
    MoveBy(Allowed({along(area.X, area.Right(), view.X, view.Right()), along(area.Y, area.Top(), view.Y, view.Top())}));
}

Vector2 ScrollView::Overshoot() const { return -WayBack(ContentArea()); }

void ScrollView::Locked(bool locked) {
    _locked = locked;
    if (!locked) return;
    _isDragged = false;
    Stop();
}

void ScrollView::DragBegan(const PointerEvent& event) {
    if (_locked || !_content) return;
    if (!ScreenToLocalPoint(*RectTransform(), event.PressPosition, CameraOf(*GameObject()), _grip)) return;
    _gripped = ContentArea().Min();
    _isDragged = true;
    Stop();
}

void ScrollView::Dragged(const PointerEvent& event) {
    Vector2 point;
    if (!_isDragged || !_content) return;
    if (!ScreenToLocalPoint(*RectTransform(), event.Position, CameraOf(*GameObject()), point)) return;
    Rect content = ContentArea();
    const Vector2 before = content.Min(), size = ViewArea().Size();
    const Vector2 target = _gripped + Allowed(point - _grip);
    content.X = target.X;
    content.Y = target.Y;
    const Vector2 back = WayBack(content);
    MoveBy(target + back - Vector2{Stretched(back.X, size.X), Stretched(back.Y, size.Y)} - before);
}

void ScrollView::DragEnded(const PointerEvent&) { _isDragged = false; }

void ScrollView::Scrolled(const PointerEvent& event) {
    if (_locked || !_content) return;
    // A wheel turned away from the player shows what is further up.
    const Vector2 turned = _vertical ? Vector2{event.Scroll.X, event.Scroll.Y} : Vector2{event.Scroll.Y, 0};
    Rect content = ContentArea();
    const Vector2 way = Allowed(-turned * WheelStep);
    content.X += way.X;
    content.Y += way.Y;
    Stop();
    MoveBy(way + Allowed(WayBack(content)));
}

void ScrollView::EngineAfterFrame() {
    const double now = Application::Current().Clock.RealTime();
    const float seconds = float(now - std::exchange(_lastTime, now));
    if (!_content || _seenChanges == Running::Now->PictureChanges || !(seconds > 0)) return;
    // What was added to the content has its place.
    Canvas::ForceLayout();
    const Rect content = ContentArea();
    const Vector2 corner = content.Min();
    if (_isDragged) {
        const Vector2 speed = (corner - _lastCorner) / seconds;
        _velocity = _velocity + (speed - _velocity) * std::min(seconds * 10, 1.0f);
    } else {
        const Vector2 back = Allowed(WayBack(content));
        if (back.X != 0) _velocity.X = 0;
        if (back.Y != 0) _velocity.Y = 0;
        _velocity = _velocity * std::pow(SpeedKept, seconds);
        if (_velocity.SquaredLength() < Standstill * Standstill) Stop();
        // The last bit of the way back is made at once.
        const float share = back.SquaredLength() < 1 ? 1 : 1 - std::pow(OvershootKept, seconds);
        MoveBy(_velocity * seconds + back * share);
    }
    _lastCorner = ContentArea().Min();
    _seenChanges = Running::Now->PictureChanges;
    // As long as it moves by itself there is something to do in the next frame.
    if (_isDragged || _velocity != Vector2() || Allowed(WayBack(ContentArea())) != Vector2()) _seenChanges = 0;
}

void ScrollView::EngineDisabled() {
    _isDragged = false;
    Stop();
}

Rect ScrollView::ViewArea() const { return RectTransform()->Rect(); }

Rect ScrollView::ContentArea() const { return _content ? AreaIn(*RectTransform(), *_content) : ViewArea(); }

Vector2 ScrollView::WayBack(Rect content) const {
    const Rect view = ViewArea();
    return {WayBackAlong(content.X, content.Width, view.X, view.Width, false),
            WayBackAlong(content.Y, content.Height, view.Y, view.Height, true)};
}

void ScrollView::MoveBy(Vector2 way) {
    if (!_content || way == Vector2()) return;
    const Ref<Engine::RectTransform> view = RectTransform();
    _content->Position(_content->Position() + view->PointToWorld(Vector3(way)) - view->PointToWorld({}));
}

}  // namespace Engine
