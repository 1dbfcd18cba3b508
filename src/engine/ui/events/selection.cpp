#include "engine/ui/events/selection.h"

#include <algorithm>
#include <cmath>

#include "engine/input/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/events/key_event.h"
#include "engine/ui/events/receivers.h"
#include "engine/ui/events/screen_point.h"
#include "engine/ui/graphic.h"
#include "engine/ui/interface.h"

namespace Engine {
namespace {

/// Where the middle of an object is on the screen.
Vector2 CenterOf(const SceneObject& object) {
    const Ref<RectTransform> rect = object.RectTransform();
    const Vector3 center = rect ? Vector3(rect->Rect().Center()) : Vector3();
    return WorldToScreenPoint(CameraOf(object), object.Transform()->PointToWorld(center));
}

/// What is hidden behind something else cannot be used with the mouse either. What is scrolled out of a view can be,
/// as long as the view itself is there.
bool IsReachable(const SceneObject& object) {
    const Ref<ScrollView> view = object.GetComponentInParent<ScrollView>();
    const bool isScrolledOut =
        view && !RectContainsScreenPoint(*view->RectTransform(), CenterOf(object), CameraOf(object));
    const SceneObject& seen = isScrolledOut ? *view->GameObject() : object;
    const Ref<SceneObject> hit = Pointers::At(CenterOf(seen));
    return hit && hit->Transform()->IsChildOf(*seen.Transform());
}

/// Up to the rounding of places: nobody can aim at less than a unit.
bool Covers(Rect area, Rect other) {
    return std::max({area.X - other.X, area.Y - other.Y, other.Right() - area.Right(), other.Top() - area.Top()}) < 1;
}

/// A control of its own covers it, and takes every press for itself.
bool IsBelowItsOwn(const Ref<SceneObject>& object) {
    const Ref<SceneObject> hit = Pointers::At(CenterOf(*object));
    const Ref<Selectable> control = hit ? hit->GetComponentInParent<Selectable>() : nullptr;
    if (!control || control->GameObject() == object || !control->Transform()->IsChildOf(*object->Transform()))
        return false;
    const Ref<RectTransform> below = object->RectTransform(), above = control->GameObject()->RectTransform();
    return below && above && Covers(AreaIn(*below, *above), below->Rect());
}

/// What a gamepad does in the interface is what these keys do.
constexpr struct {
    const char* Action;
    Engine::Key Key;
    bool Shift = false;
} GamepadKeys[] = {
    {"Enter", Key::Return},
    {"Escape", Key::Escape},
    {"UpButton", Key::Up},
    {"DownButton", Key::Down},
    {"LeftButton", Key::Left},
    {"RightButton", Key::Right},
    {"LeftNavigation", Key::Tab, true},
    {"RightNavigation", Key::Tab},
};

}  // namespace

void Selection::Select(Ref<SceneObject> object) {
    const Ref<Selectable> control = object ? object->GetComponent<Selectable>() : nullptr;
    if (control && !control->IsInteractable()) object = nullptr;
    if (object == _selected) return;
    _beforeRest = nullptr;
    const Ref<SceneObject> before = std::exchange(_selected, object);
    Execute<IDeselect>(before, [](IDeselect& receiver) { receiver.WasDeselected(); });
    // Whoever was left may have chosen another one.
    if (_selected == object) Execute<ISelect>(object, [](ISelect& receiver) { receiver.WasSelected(); });
}

void Selection::Rest() {
    if (!_selected) return;
    const Ref<SceneObject> before = _selected;
    Select(nullptr);
    _beforeRest = before;
}

void Selection::LendTo(const Ref<SceneObject>& screen) {
    std::erase_if(_loans, [](const Loan& loan) { return !loan.Screen; });
    _loans.push_back({screen, _selected});
    const Ref<Selectable> first = screen->GetComponentInChildren<Selectable>();
    Select(first ? first->GameObject() : nullptr);
}

void Selection::GiveBack(const Ref<SceneObject>& screen) {
    const auto loan = std::ranges::find(_loans, screen, &Loan::Screen);
    if (loan == _loans.end()) return;
    const Ref<SceneObject> before = loan->Before;
    const auto above = _loans.erase(loan);
    // A screen that lies over that one keeps it.
    if (above != _loans.end()) above->Before = before;
    else Select(before);
}

void Selection::Remove(Selectable& selectable) {
    std::erase(_selectables, &selectable);
    if (_selected == selectable.GameObject()) _selected = nullptr;
}

void Selection::Step(const Input& input) {
    if (_selected && !_selected->ActiveInHierarchy()) _selected = nullptr;
    _struck = nullptr;
    for (const Stroke& stroke : input.Strokes()) {
        const bool isRepeated = stroke.Key != Key::None && !input.KeyDown(stroke.Key);
        Strike({stroke, input.Shift(), input.Control(), isRepeated});
    }
    if (FollowsGamepad) Follow(input.Gamepad());
    if (input.PointerDown()) _isLedByKeys = false;
    UpdateMark();

    // Canvas groups lock and free what is in them without telling it.
    if (_seenChanges == Running::Now->PictureChanges) return;
    const std::vector<Selectable*> selectables = _selectables;
    for (Selectable* selectable : selectables) selectable->UpdateState();
    _seenChanges = Running::Now->PictureChanges;
}

void Selection::Strike(KeyEvent event) {
    const Key key = event.Stroke.Key;
    const bool isPress = key == Key::Return || key == Key::KeypadEnter || key == Key::Space;
    if (isPress && _selected && !IsReachable(*_selected)) return;
    const Ref<SceneObject> selected = _selected;
    for (Ref<Transform> at = selected ? selected->Transform() : nullptr; at && !event.IsUsed; at = at->Parent())
        Execute<IKeyStroke>(at->GameObject(), [&](IKeyStroke& receiver) { receiver.KeyStruck(event); });
    if (event.IsUsed) _struck = selected;
    // One press leads one step back, however long it is held.
    if (event.IsUsed || (key == Key::Escape && event.IsRepeated)) return;
    Follow(key, event.Shift);
}

void Selection::UpdateMark() {
    const Ref<Selectable> control = _isLedByKeys && _selected ? _selected->GetComponent<Selectable>() : nullptr;
    const Ref<Graphic> graphic = control ? control->TargetGraphic() : nullptr;
    const Ref<SceneObject> marked = graphic ? graphic->GameObject() : nullptr;
    if (std::exchange(_marked, marked) != marked) PictureChanged();
}

void Selection::Follow(const Gamepad& gamepad) {
    for (const auto& known : GamepadKeys)
        if (gamepad.Down(known.Action)) Strike({{known.Key, {}}, known.Shift});
    // Pushing the stick most of the way out is one press of an arrow key.
    const Vector2 stick{std::round(gamepad.Axis("UIHorizontal")), std::round(gamepad.Axis("UIVertical"))};
    const Vector2 before = std::exchange(_stick, stick);
    if (stick.X != before.X && stick.X != 0) Strike({{stick.X > 0 ? Key::Right : Key::Left, {}}});
    if (stick.Y != before.Y && stick.Y != 0) Strike({{stick.Y > 0 ? Key::Up : Key::Down, {}}});
}

void Selection::Follow(Key key, bool shift) {
    switch (key) {
        case Key::Tab:
            return MoveOn(shift);
        case Key::Escape:
            return GoBack();
        case Key::Left:
            return MoveTowards({-1, 0});
        case Key::Right:
            return MoveTowards({1, 0});
        case Key::Up:
            return MoveTowards({0, 1});
        case Key::Down:
            return MoveTowards({0, -1});
        default:
            return;
    }
}

std::vector<Ref<SceneObject>> Selection::Reachable() {
    std::vector<Ref<SceneObject>> objects;
    for (const Ref<Canvas>& canvas : FindComponents<Canvas>()) {
        if (canvas->Around()) continue;
        for (const Ref<Selectable>& selectable : canvas->GameObject()->GetComponentsInChildren<Selectable>())
            if (selectable->IsInteractable()) objects.push_back(selectable->GameObject());
    }
    std::erase_if(objects, [](const Ref<SceneObject>& object) { return !IsReachable(*object); });
    return objects;
}

std::vector<Ref<SceneObject>> Selection::Stops() {
    std::vector<Ref<SceneObject>> objects = Reachable();
    std::erase_if(objects, IsBelowItsOwn);
    return objects;
}

void Selection::GoTo(const Ref<SceneObject>& object) {
    if (const Ref<ScrollView> view = object->GetComponentInParent<ScrollView>(); view && object->RectTransform())
        view->Show(*object->RectTransform());
    _isLedByKeys = true;
    Select(object);
}

void Selection::MoveOn(bool back) {
    const std::vector<Ref<SceneObject>> objects = Stops();
    if (objects.empty()) return;
    if (std::ranges::find(objects, _beforeRest) != objects.end()) return GoTo(_beforeRest);
    const std::size_t count = objects.size(), at = std::ranges::find(objects, _selected) - objects.begin();
    if (at == count) GoTo(back ? objects.back() : objects.front());
    else GoTo(objects[(at + (back ? count - 1 : 1)) % count]);
}

void Selection::GoBack() {
    const bool leavesText = _selected && _selected->GetComponent<TextInput>();
    Select(nullptr);
    if (leavesText) return;
    Ref<Button> nearest;
    int order = 0;
    for (const Ref<SceneObject>& object : Reachable()) {
        const Ref<Button> button = object->GetComponent<Button>();
        if (!button || !button->IsWayBack) continue;
        const int itsOrder = Canvas::Of(*object)->SortingOrder();
        if (!nearest || itsOrder >= order) nearest = button, order = itsOrder;
    }
    if (nearest) nearest->OnClick();
}

/// To the one that is near and straight ahead.
void Selection::MoveTowards(Vector2 direction) {
    if (!_selected) return MoveOn(false);
    const Vector2 from = CenterOf(*_selected);
    Ref<SceneObject> best;
    float bestScore = 0;
    for (const Ref<SceneObject>& object : Stops()) {
        const Vector2 way = CenterOf(*object) - from;
        const float ahead = way.X * direction.X + way.Y * direction.Y;
        const float score = ahead > 0 ? ahead / way.SquaredLength() : 0;
        if (score <= bestScore) continue;
        best = object;
        bestScore = score;
    }
    if (best) GoTo(best);
    // It went away with its room or below another screen: nobody sees where the way would begin.
    else if (!IsReachable(*_selected)) MoveOn(false);
}

}  // namespace Engine
