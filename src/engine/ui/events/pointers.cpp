#include "engine/ui/events/pointers.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/physics/colliders.h"
#include "engine/ui/events/receivers.h"
#include "engine/ui/interface.h"

namespace Engine {
namespace {

/// Pixels that a press may move and still be a click. On a dense screen a finger slips over more of them.
float DragDistance() { return std::max(10.0f, float(Drawing::Current().Screen().Height()) / 100); }

bool Listens(const Ref<SceneObject>& object) {
    return ReceiverOf<IPointerEnter, IPointerDown, IPointerClick, IDragBegin, IDrag, IScroll>(object) != nullptr;
}

/// What one camera sees there.
Ref<SceneObject> InWorld(Vector2 pixels, const Camera& camera) {
    Ref<SceneObject> found;
    auto take = [&](SceneObject& object) {
        if (!object.RectTransform() && !Listens(object)) return false;
        found = object;
        return true;
    };
    if (Drawing::Current().Touch(pixels, &camera, take)) return found;

    const Vector3 eye = camera.ScreenToWorldPoint(Vector3(pixels));
    for (const Ref<Collider>& collider :
         Application::Current().Get<Colliders>().Ahead(eye, camera.Transform()->Rotation())) {
        const Ref<SceneObject> object = collider->GameObject();
        if (camera.CullingMask() >> object->Layer() & 1 && Listens(object)) return object;
    }
    return {};
}

}  // namespace

Ref<SceneObject> Pointers::At(Vector2 pixels) {
    Drawing& drawing = Drawing::Current();
    Ref<SceneObject> found;
    auto take = [&](SceneObject& object) {
        found = object;
        return true;
    };
    if (drawing.Touch(pixels, nullptr, take)) return found;
    const std::vector<Camera*>& cameras = drawing.Cameras();
    for (auto camera = cameras.rbegin(); camera != cameras.rend() && !found; ++camera)
        if (!(*camera)->TargetTexture() && (*camera)->PixelRect().Contains(pixels)) found = InWorld(pixels, **camera);
    return found;
}

bool Pointers::IsOverInterface() const {
    return !_pointers.empty() && _pointers.front().Hit && _pointers.front().Hit->RectTransform();
}

void Pointers::Rest(double seconds) {
    _restsUntil = Application::Current().Clock.RealTime() + seconds;
    _restsAt = _lastPress;
    for (Pointer& pointer : _pointers) pointer.Clicked = nullptr;
}

bool Pointers::IsRestingAt(Vector2 pixels) const {
    // A finger that presses twice does not quite meet the same place.
    const float samePlace = float(Drawing::Current().Screen().Height()) / 20;
    return Application::Current().Clock.RealTime() < _restsUntil && (pixels - _restsAt).Length() < samePlace;
}

void Pointers::Step(const Input& input) {
    // A mouse that was never moved is nowhere.
    if (input.Touches().empty() && input.Pointer() != _mouse) Move(Of(0), input.Pointer());
    _mouse = input.Pointer();

    for (const Touch& touch : input.Touches()) {
        Pointer& pointer = Of(touch.Finger);
        const Vector2 delta = touch.Position - pointer.Position;
        Move(pointer, touch.Position);
        const bool isNew = touch.Phase == Touch::State::Began;
        if (isNew) _lastPress = touch.Position;
        if (isNew && !IsRestingAt(touch.Position)) Press(pointer);
        else if (delta != Vector2()) Drag(pointer, delta);
        if (touch.IsCanceled) pointer.Clicked = nullptr;
        if (touch.Phase == Touch::State::Ended) Release(pointer);
    }
    // The picture may have moved below a pointer that rests.
    for (Pointer& pointer : _pointers) Move(pointer, pointer.Position);

    if (input.Scroll() != Vector2() && !_pointers.empty()) {
        const Pointer& pointer = _pointers.front();
        PointerEvent event = EventOf(pointer, pointer.Hit);
        event.Scroll = input.Scroll();
        Execute<IScroll>(ReceiverOf<IScroll>(pointer.Hit), [&](IScroll& receiver) { receiver.Scrolled(event); });
    }
    // A lifted finger is nowhere.
    auto isGone = [&](const Pointer& pointer) {
        return pointer.Finger != 0 && std::ranges::none_of(input.Touches(), [&](const Touch& touch) {
                   return touch.Finger == pointer.Finger && touch.Phase != Touch::State::Ended;
               });
    };
    for (Pointer& pointer : _pointers)
        if (isGone(pointer)) Leave(pointer);
    std::erase_if(_pointers, isGone);
}

Pointers::Pointer& Pointers::Of(int finger) {
    auto known = std::ranges::find(_pointers, finger, &Pointer::Finger);
    return known != _pointers.end() ? *known : _pointers.emplace_back(Pointer{finger});
}

PointerEvent Pointers::EventOf(const Pointer& pointer, Ref<SceneObject> hit) {
    PointerEvent event;
    event.Position = pointer.Position;
    event.PressPosition = pointer.PressPosition;
    event.Finger = pointer.Finger;
    event.Hit = hit;
    return event;
}

void Pointers::Move(Pointer& pointer, Vector2 position) {
    if (pointer.Position == position && pointer.SeenChanges == Running::Now->PictureChanges) return;
    pointer.Position = position;
    pointer.Hit = At(position);
    pointer.SeenChanges = Running::Now->PictureChanges;
    Enter(pointer);
}

void Pointers::Enter(Pointer& pointer) {
    std::vector<Ref<SceneObject>> over;
    if (pointer.Hit)
        for (Ref<Transform> above = pointer.Hit->Transform(); above; above = above->Parent())
            over.push_back(above->GameObject());
    if (over == pointer.Over) return;

    const std::vector<Ref<SceneObject>> before = std::exchange(pointer.Over, over);
    const PointerEvent event = EventOf(pointer, pointer.Hit);
    for (const Ref<SceneObject>& object : before)
        if (std::ranges::find(over, object) == over.end())
            Execute<IPointerExit>(object, [&](IPointerExit& receiver) { receiver.PointerExited(event); });
    for (const Ref<SceneObject>& object : over)
        if (std::ranges::find(before, object) == before.end())
            Execute<IPointerEnter>(object, [&](IPointerEnter& receiver) { receiver.PointerEntered(event); });
}

void Pointers::Press(Pointer& pointer) {
    pointer.PressPosition = pointer.Position;
    pointer.PressHit = pointer.Hit;
    pointer.Pressed = ReceiverOf<IPointerDown, IPointerUp>(pointer.Hit);
    pointer.Clicked = ReceiverOf<IPointerClick>(pointer.Hit);
    pointer.Dragged = ReceiverOf<IDragBegin, IDrag>(pointer.Hit);
    pointer.IsDragging = pointer.FollowsAtOnce = false;
    Execute<IDrag>(pointer.Dragged, [&](IDrag& receiver) { pointer.FollowsAtOnce |= receiver.FollowsAtOnce(); });
    const PointerEvent event = EventOf(pointer, pointer.Hit);
    Execute<IPointerDown>(pointer.Pressed, [&](IPointerDown& receiver) { receiver.PointerWentDown(event); });
    Interface::Current().Selection.Select(ReceiverOf<ISelect>(pointer.PressHit));
}

void Pointers::Drag(Pointer& pointer, Vector2 delta) {
    if (!pointer.Dragged) return;
    PointerEvent event = EventOf(pointer, pointer.PressHit);
    if (!pointer.IsDragging) {
        event.Delta = pointer.Position - pointer.PressPosition;
        if (!pointer.FollowsAtOnce && event.Delta.Length() < DragDistance()) return;
        pointer.IsDragging = true;
        pointer.Clicked = nullptr;
        // What is dragged along with something else is not pressed any more.
        if (pointer.Pressed != pointer.Dragged) LetUp(pointer);
        Execute<IDragBegin>(pointer.Dragged, [&](IDragBegin& receiver) { receiver.DragBegan(event); });
    } else {
        event.Delta = delta;
    }
    Execute<IDrag>(pointer.Dragged, [&](IDrag& receiver) { receiver.Dragged(event); });
}

void Pointers::Release(Pointer& pointer) {
    LetUp(pointer);
    const PointerEvent event = EventOf(pointer, pointer.Hit);
    if (pointer.Clicked && pointer.Clicked == ReceiverOf<IPointerClick>(pointer.Hit))
        Execute<IPointerClick>(pointer.Clicked, [&](IPointerClick& receiver) { receiver.PointerClicked(event); });
    if (pointer.IsDragging) Execute<IDragEnd>(pointer.Dragged, [&](IDragEnd& receiver) { receiver.DragEnded(event); });
    pointer.Clicked = pointer.Dragged = pointer.PressHit = nullptr;
    pointer.IsDragging = false;
}

void Pointers::Leave(Pointer& pointer) {
    pointer.Hit = nullptr;
    Enter(pointer);
}

void Pointers::LetUp(Pointer& pointer) {
    const PointerEvent event = EventOf(pointer, pointer.Hit);
    Execute<IPointerUp>(std::exchange(pointer.Pressed, nullptr),
                        [&](IPointerUp& receiver) { receiver.PointerWentUp(event); });
}

}  // namespace Engine
