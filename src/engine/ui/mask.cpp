/*
 * Narrows drawing to a rectangle or to the shape of an image. Mask looks its image up anew at each
 * Push, so a missing, inactive or disabled one falls back to the plain rectangle.
 */
#include "engine/ui/mask.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/image.h"

namespace Engine {

void RectMask::Push(Renderer& renderer, const Affine& place, Rect area) const { renderer.PushClip(place, area); }

void Mask::ShowsImage(bool shows) {
    _showsImage = shows;
    PictureChanged();
}

void Mask::Push(Renderer& renderer, const Affine& place, Rect area) const {
    const Ref<Image> image = GameObject()->GetComponent<Image>();
    if (image && image->ActiveAndEnabled()) image->PushAsMask(renderer, place, area);
    else renderer.PushClip(place, area);
}

}  // namespace Engine
