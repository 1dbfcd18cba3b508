#include "engine/plays/targets.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/text/markup.h"
#include "engine/types/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/selectable.h"
#include "engine/ui/events/pointers.h"
#include "engine/ui/events/receivers.h"
#include "engine/ui/events/screen_point.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"

namespace Engine::Plays {
namespace {

using Objects = std::vector<Ref<SceneObject>>;

Objects AllWhere(Search search, const std::function<bool(const SceneObject&)>& fits) {
    Objects found;
    VisitOpenScenes(search, [&](const SceneObject& object) {
        if (fits(object)) found.push_back(object.Transform()->GameObject());
        return true;
    });
    return found;
}

bool PathEndsWith(const SceneObject& object, std::string_view path) {
    if (!path.ends_with(object.Name())) return false;
    path.remove_suffix(object.Name().size());
    if (path.empty()) return true;
    const Ref<Transform> parent = object.Transform()->Parent();
    return path.ends_with('/') && parent && PathEndsWith(*parent->GameObject(), path.substr(0, path.size() - 1));
}

std::string Missing(std::string_view path) {
    const Objects all = AllWhere(Search::WithInactive, [](const SceneObject&) { return true; });
    const std::string_view name = path.substr(path.rfind('/') + 1);
    const auto nameOf = [](const Ref<SceneObject>& object) -> const std::string& { return object->Name(); };
    const auto closest = std::ranges::find(all, ClosestName(name, all, nameOf), nameOf);
    return "there is no " + WithClosest(path, closest != all.end() ? PathOf(closest->Get()) : "");
}

/// A point of the object on the screen; `share` goes from 0 to 1 over its rectangle, if it has one.
Vector2 PlaceOn(const SceneObject& object, Vector2 share) {
    const Ref<RectTransform> rect = object.RectTransform();
    if (!rect) return WorldToScreenPoint(Camera::Main(), object.Transform()->Position());
    const Rect area = rect->Rect();
    return WorldToScreenPoint(CameraOf(object), rect->PointToWorld(Vector3(area.Min() + area.Size() * share)));
}

/// Spread over the object, the nearest to its middle first; only those on the screen.
std::vector<Vector2> PlacesOn(const SceneObject& object) {
    constexpr float Shares[] = {0.5f, 0.35f, 0.65f, 0.2f, 0.8f, 0.05f, 0.95f};
    const Screen& screen = Drawing::Current().Screen();
    const Rect whole{0, 0, float(screen.Width()), float(screen.Height())};
    std::vector<Vector2> places;
    for (float y : Shares)
        for (float x : Shares)
            if (const Vector2 place = PlaceOn(object, {x, y}); whole.Contains(place)) places.push_back(place);
    const Vector2 middle = PlaceOn(object, {0.5f, 0.5f});
    std::ranges::stable_sort(places, {}, [&](Vector2 place) { return (place - middle).SquaredLength(); });
    return places;
}

std::string WhyHidden(const SceneObject& object) {
    if (!object.ActiveInHierarchy()) return "is switched off";
    if (const Ref<Canvas> canvas = Canvas::Of(object); canvas && !canvas->Enabled())
        return "is on a canvas that is off";
    if (CanvasGroup::Around(object).Opacity < 0.25f) return "is faded out";
    return PlacesOn(object).empty() ? "is beside the screen" : "";
}

Ref<SceneObject> ListenerOf(const Ref<SceneObject>& object) {
    return ReceiverOf<IPointerClick, IPointerDown, IDragBegin, IDrag>(object);
}

/// A button that lies on the object takes the press for itself.
bool Meets(const Ref<SceneObject>& hit, const Ref<SceneObject>& object) {
    if (hit == object) return true;
    if (!hit || !hit->Transform()->IsChildOf(*object->Transform())) return false;
    return ListenerOf(object) != object || ListenerOf(hit) == object;
}

/// That of the first object of the path which has one, else what keeps each from it.
Spot FirstSpot(std::string_view path, Spot (*spotOf)(const Ref<SceneObject>&)) {
    std::string obstacles;
    for (const Ref<SceneObject>& object :
         AllWhere(Search::WithInactive, [&](const SceneObject& object) { return PathEndsWith(object, path); })) {
        const Spot spot = spotOf(object);
        if (spot.Obstacle.empty()) return spot;
        obstacles += (obstacles.empty() ? "" : "; ") + PathOf(object.Get()) + " " + spot.Obstacle;
    }
    return {{}, obstacles.empty() ? Missing(path) : obstacles};
}

}  // namespace

Spot TouchSpot(const Ref<SceneObject>& object) {
    Canvas::ForceLayout();
    if (std::string why = WhyHidden(*object); !why.empty()) return {{}, why};
    const std::vector<Vector2> places = PlacesOn(*object);
    const auto met = std::ranges::find_if(places, [&](Vector2 place) { return Meets(Pointers::At(place), object); });
    if (met == places.end()) {
        const Ref<SceneObject> cover = Pointers::At(places.front());
        return {{}, cover ? "cannot be reached: a finger meets " + PathOf(cover.Get()) : "does not take the pointer"};
    }
    if (Interface::Current().Pointers.IsRestingAt(*met)) return {{}, "has only just come to light"};
    const Ref<SceneObject> listener = ListenerOf(Pointers::At(*met));
    const Ref<Selectable> control = listener ? listener->GetComponent<Selectable>() : nullptr;
    return {*met, control && !control->IsInteractable() ? "is locked" : ""};
}

Spot ShownSpot(const Ref<SceneObject>& object) {
    Canvas::ForceLayout();
    const std::string why = WhyHidden(*object);
    return {why.empty() ? PlacesOn(*object).front() : Vector2(), why};
}

Spot TouchSpot(std::string_view path) { return FirstSpot(path, TouchSpot); }
Spot ShownSpot(std::string_view path) { return FirstSpot(path, ShownSpot); }

bool IsTextShown(std::string_view words) {
    Canvas::ForceLayout();
    return std::ranges::any_of(FindComponents<Label>(), [&](const Ref<Label>& label) {
        const std::string text = label->RichText() ? Markup::Read(label->Text()).Text : label->Text();
        return label->Enabled() && text.find(words) != text.npos && WhyHidden(*label->GameObject()).empty();
    });
}

std::vector<Target> Targets() {
    std::vector<Target> targets;
    for (const auto& object : AllWhere(Search::ActiveOnly, Receives<IPointerClick, IPointerDown, IDragBegin, IDrag>))
        if (const Spot spot = TouchSpot(object); spot.Obstacle.empty()) targets.push_back({object, spot.Place});
    return targets;
}

}  // namespace Engine::Plays
