#include "engine/ui/label.h"

#include "engine/core/scene_object.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/shadow.h"

namespace Engine {

float Label::PreferredHeight() const { return PreferredSize(RectTransform()->Rect().Width).Y; }

void Label::Draw(Renderer& renderer, const Affine& place, Rect area, float opacity) {
    const Engine::Color color = ShownColor(opacity);
    _style.Color = color.WithAlpha(1);
    _style.Effects = Shadow::EffectsOn(*GameObject());
    TextLayout& layout = Layout(area.Size());
    layout.VisibleCharacters(_visibleCharacters);
    layout.VisibleLines(_visibleLines);
    renderer.Draw(place, area, layout, color.A);
}

TextLayout& Label::Layout() const { return Layout(RectTransform()->Rect().Size()); }

TextLayout& Label::Layout(Vector2 size) const {
    _layout.Set(_text, _style, size);
    return _layout;
}

}  // namespace Engine
