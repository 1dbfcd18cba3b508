/*
 * Keeps track of the one object that receives key strokes and moves that role between controls.
 * Each frame Step offers every stroke to the selected object first, and what it leaves unused goes
 * to Follow, which steps through the reachable controls or picks one by direction. All of these
 * moves end in Select, which tells the old and the new object. Step then refreshes the registered
 * controls if the picture has changed since the last time.
 */
#include "engine/ui/selection.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/interface.h"
#include "engine/ui/key_event.h"
#include "engine/ui/receivers.h"
#include "engine/ui/screen_point.h"
#include "engine/ui/selectable.h"

namespace Engine {
namespace {

Vector2 CenterOf(const Ref<SceneObject>& object) {
    const Ref<RectTransform> rect = object->RectTransform();
    // Without a rectangle the object's own origin stands in for the centre.
    const Vector3 center = rect ? Vector3(rect->Rect().Center()) : Vector3();
    return WorldToScreenPoint(CameraOf(*object), object->Transform()->PointToWorld(center));
}

}  // namespace

void Selection::Select(Ref<SceneObject> object) {
    const Ref<Selectable> control = object ? object->GetComponent<Selectable>() : nullptr;
    // Choosing a locked control clears the selection instead of leaving it as it was.
    if (control && !control->IsInteractable()) object = nullptr;
    if (object == _selected) return;
    // Replaced before anyone is told, so that a receiver calling Select or Selected already meets
    // the new state.
    const Ref<SceneObject> before = std::exchange(_selected, object);
    Execute<IDeselect>(before, [](IDeselect& receiver) { receiver.WasDeselected(); });
    // Whoever was left may have chosen another one.
    if (_selected == object) Execute<ISelect>(object, [](ISelect& receiver) { receiver.WasSelected(); });
}

void Selection::Remove(Selectable& selectable) {
    std::erase(_selectables, &selectable);
    // Cleared directly, so no WasDeselected is sent from here.
    if (_selected == selectable.GameObject()) _selected = nullptr;
}

void Selection::Step(const Input& input) {
    if (_selected && !_selected->ActiveInHierarchy()) _selected = nullptr;
    for (const Stroke& stroke : input.Strokes()) {
        KeyEvent event{stroke, input.Shift(), input.Control()};
        // Looked up for each stroke, since an earlier one in the same frame may have moved the
        // selection.
        Execute<IKeyStroke>(_selected, [&](IKeyStroke& receiver) { receiver.KeyStruck(event); });
        if (!event.IsUsed) Follow(stroke.Key, event.Shift);
    }

    // Canvas groups lock and free what is in them without telling it.
    if (_seenChanges == Running::Now->PictureChanges) return;
    const std::vector<Selectable*> selectables = _selectables;
    for (Selectable* selectable : selectables) selectable->UpdateState();
    // Read after the loop, so changes counted while the states were updated do not cause another
    // pass in the next frame.
    _seenChanges = Running::Now->PictureChanges;
}

void Selection::Follow(Key key, bool shift) {
    switch (key) {
        case Key::Tab:
            return MoveOn(shift);
        case Key::Escape:
            return Select(nullptr);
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
        // An inner canvas is covered by the search below its outermost one; taking it again would
        // list its controls twice.
        if (canvas->Around()) continue;
        for (const Ref<Selectable>& selectable : canvas->GameObject()->GetComponentsInChildren<Selectable>())
            if (selectable->IsInteractable()) objects.push_back(selectable->GameObject());
    }
    // What is hidden behind something else cannot be used with the mouse either.
    std::erase_if(objects, [](const Ref<SceneObject>& object) {
        // Only the centre is probed: a control with nothing hit there, or something from outside
        // its own subtree, is dropped.
        const Ref<SceneObject> hit = Pointers::At(CenterOf(object));
        return !hit || !hit->Transform()->IsChildOf(*object->Transform());
    });
    return objects;
}

void Selection::MoveOn(bool back) {
    const std::vector<Ref<SceneObject>> objects = Reachable();
    if (objects.empty()) return;
    const std::size_t count = objects.size(), at = std::ranges::find(objects, _selected) - objects.begin();
    // The selected object is not in the list, or there is none: start at the first, or at the last
    // when going back. Otherwise the step wraps around; going back adds count - 1, as the index is
    // unsigned: with 4 objects, 0 becomes (0 + 3) % 4 = 3.
    if (at == count) Select(back ? objects.back() : objects.front());
    else Select(objects[(at + (back ? count - 1 : 1)) % count]);
}

/// To the one that is near and straight ahead.
void Selection::MoveTowards(Vector2 direction) {
    if (!_selected) return;
    const Vector2 from = CenterOf(_selected);
    Ref<SceneObject> best;
    float bestScore = 0;
    for (const Ref<SceneObject>& object : Reachable()) {
        const Vector2 way = CenterOf(object) - from;
        const float ahead = way.X * direction.X + way.Y * direction.Y;
        // Distance ahead over squared distance. Going right, (100, 0) scores 100 / 10000 = 0.01
        // and (100, 100) only 100 / 20000 = 0.005. The selected object itself has nothing ahead
        // and gets 0, which also avoids dividing by zero.
        const float score = ahead > 0 ? ahead / way.SquaredLength() : 0;
        // On a tie the earlier one in the tree stays, and a score of 0 is never chosen.
        if (score <= bestScore) continue;
        best = object;
        bestScore = score;
    }
    if (best) Select(best);
}

}  // namespace Engine
