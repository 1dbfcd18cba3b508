/*
 * Places a layered model in its element and carries points the other way, from screen or element
 * to model. Drawing and hit tests both go through FittedInto, so the pointer meets the model where
 * it is seen.
 */
#include "engine/model/model_view.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/renderer.h"
#include "engine/model/layered_model.h"
#include "engine/ui/events/screen_point.h"

namespace Engine {

void ModelView::Show(std::shared_ptr<const LayeredModel> model) {
    if (!model && !_model) return;
    _model = std::move(model);
    // A hidden view only keeps the model and spares the redraw.
    if (ActiveAndEnabled() && InheritedOpacity() > 0) PictureChanged();
}

// Needs a model. Read from right to left: its centre goes to the origin, is scaled, then moves to
// the area's centre. A model 2 high in an area 400 high is scaled by 200, whatever the widths.
Affine ModelView::FittedInto(Rect area) const {
    const float scale = area.Height / _model->Area().Height;
    return Affine::Move(area.Center()) * Affine::Scale({scale, scale}) * Affine::Move(-_model->Area().Center());
}

std::optional<Vector2> ModelView::ToModel(Vector2 local) const {
    Vector2 point;
    if (!_model || !FittedInto(RectTransform()->Rect()).Back(local, point)) return std::nullopt;
    return point;
}

std::optional<Vector2> ModelView::ScreenToModel(Vector2 pixels) const {
    Vector2 local;
    if (!ScreenToLocalPoint(*RectTransform(), pixels, CameraOf(*GameObject()), local)) return std::nullopt;
    return ToModel(local);
}

void ModelView::Draw(Renderer& renderer, const Affine& place, Rect area) {
    if (!_model) return;
    const Affine toPixels = place * FittedInto(area);
    // The opacity belongs to the group and the model is drawn with an alpha of 1, or it would
    // count twice.
    renderer.PushGroup(ShownColor().A);
    _model->Draw(renderer, toPixels, ShownColor().WithAlpha(1));
    renderer.Pop();
    if (_showsHitAreas) _model->DrawHitAreas(renderer, toPixels);
}

bool ModelHitArea::Covers(Vector2 point, Rect area) const {
    const Ref<ModelView> view = GameObject()->GetComponentInParent<ModelView>();
    if (!view || !area.Contains(point)) return false;
    // The point goes through world space, because this element may have moved apart from the view.
    const std::optional<Vector2> onModel =
        view->ToModel(view->Transform()->PointToLocal(Transform()->PointToWorld(Vector3(point))).XY());
    return onModel && view->Model()->HitTest(_area, *onModel);
}

}  // namespace Engine
