#include "engine/ui/element_list.h"

#include "engine/core/guard.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/clip.h"
#include "engine/ui/graphic.h"

namespace Engine {
ElementList::Frame ElementList::Frame::Of(const Transform& transform) {
    const Ref<Transform> parent = transform.Parent();
    return (parent ? Of(*parent) : Frame()).Child(transform);
}

ElementList::Frame ElementList::Frame::Child(const Transform& transform) const {
    auto turned = [&](Vector3 local) { return Right * local.X + Up * local.Y + Forward * local.Z; };
    const Vector3 scale = transform.LocalScale();
    const Quaternion rotation = transform.LocalRotation();
    const Vector3 origin = Origin + turned(transform.LocalPosition());
    if (rotation.IsIdentity()) return {origin, Right * scale.X, Up * scale.Y, Forward * scale.Z};
    return {origin, turned(rotation.Rotate({scale.X, 0, 0})), turned(rotation.Rotate({0, scale.Y, 0})),
            turned(rotation.Rotate({0, 0, scale.Z}))};
}

Affine ElementList::Frame::ToPixels(const CameraView* view) const {
    if (view) return view->ToPixels({Origin, Right, Up});
    return {Right.XY(), Up.XY(), Origin.XY()};
}

void ElementList::Clear() {
    _elements.clear();
    _clips.clear();
}

void ElementList::Rebuild(const SceneObject& canvas) {
    Clear();
    if (!canvas.ActiveInHierarchy()) return;
    const Ref<Transform> parent = canvas.Transform()->Parent();
    const Frame above = parent ? Frame::Of(*parent) : Frame();
    const CanvasGroup::Effect effect = parent ? CanvasGroup::Around(*parent->GameObject()) : CanvasGroup::Effect();
    Add(canvas, above, effect, AddGroup(effect.Opacity, None));
}

int ElementList::AddGroup(float opacity, int clip) {
    if (opacity >= 1) return clip;
    _clips.push_back({.What = nullptr, .Outer = clip, .Opacity = opacity});
    return int(_clips.size()) - 1;
}

void ElementList::Add(const SceneObject& object, const Frame& above, CanvasGroup::Effect effect, int clip) {
    Graphic* graphic = nullptr;
    const IClip* limit = nullptr;
    const CanvasGroup* group = nullptr;
    for (Component* component : object.Components()) {
        if (!component->ActiveAndEnabled()) continue;
        const TypeInfo& type = component->Type();
        if (auto* found = type.Cast<Graphic>(component)) graphic = found;
        else if (auto* found = type.Cast<CanvasGroup>(component)) group = found;
        else if (auto* found = type.Cast<IClip>(component)) limit = found;
        else if (auto* layout = type.Cast<ILayout>(component)) Guard(component, "layout", [&] { layout->Arrange(); });
    }

    if (group) {
        effect = effect.Inside(*group);
        clip = AddGroup(group->Alpha(), clip);
    }

    const Transform& transform = *object.Transform();
    const Frame place = above.Child(transform);
    const Ref<RectTransform> rect = object.RectTransform();
    const Rect area = rect ? rect->Rect() : Rect();
    if (graphic && (!limit || limit->ShowsItself()))
        _elements.push_back(
            {graphic, place, area, effect.Opacity > 0, graphic->TakesPointer() && effect.BlocksPointer, clip});
    if (limit) {
        _clips.push_back({limit, place, area, clip});
        clip = int(_clips.size()) - 1;
    }
    for (const Transform* child : transform.Children())
        if (const SceneObject& below = *child->GameObject(); below.ActiveInHierarchy()) Add(below, place, effect, clip);
}

void ElementList::Paint(Renderer& renderer, const CameraView* view) const {
    int clip = None;
    for (const Element& element : _elements) {
        if (!element.IsSeen) continue;
        if (element.Clip != clip) clip = ChangeClip(clip, element.Clip, renderer, view);
        Guard(element.What, "drawing",
              [&] { element.What->Draw(renderer, element.Place.ToPixels(view), element.Area); });
    }
    ChangeClip(clip, None, renderer, view);
}

/// A clip always comes after the one around it in the list.
int ElementList::ChangeClip(int from, int to, Renderer& renderer, const CameraView* view) const {
    int shared = to;
    while (from != shared) {
        if (from < shared) {
            shared = _clips[shared].Outer;
        } else {
            renderer.Pop();
            from = _clips[from].Outer;
        }
    }
    PushClips(shared, to, renderer, view);
    return to;
}

void ElementList::PushClips(int from, int to, Renderer& renderer, const CameraView* view) const {
    if (to == from) return;
    const Clip& clip = _clips[to];
    PushClips(from, clip.Outer, renderer, view);
    if (clip.What) clip.What->Push(renderer, clip.Place.ToPixels(view), clip.Area);
    else renderer.PushGroup(clip.Opacity);
}

Graphic* ElementList::At(Vector2 pixels, const CameraView* view) const {
    for (std::size_t i = _elements.size(); i-- > 0;) {
        const Element& element = _elements[i];
        Vector2 point;
        if (element.TakesPointer && element.Place.ToPixels(view).Back(pixels, point) &&
            element.What->Covers(point, element.Area) && IsInside(element.Clip, pixels, view))
            return element.What;
    }
    return nullptr;
}

bool ElementList::IsInside(int index, Vector2 pixels, const CameraView* view) const {
    for (; index != None; index = _clips[index].Outer) {
        const Clip& clip = _clips[index];
        if (!clip.What) continue;
        Vector2 point;
        if (!clip.Place.ToPixels(view).Back(pixels, point) || !clip.What->Shows(point, clip.Area)) return false;
    }
    return true;
}

}  // namespace Engine
