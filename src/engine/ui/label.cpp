#include "engine/ui/label.h"

#include <unordered_set>

#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/shadow.h"

namespace Engine {
namespace {

/// What was wrong with these was said once.
struct ReportedTexts {
    std::unordered_set<std::string> Texts;
};

}  // namespace

float Label::PreferredHeight() const { return PreferredSize(RectTransform()->Rect().Width).Y; }

void Label::Draw(Renderer& renderer, const Affine& place, Rect area) {
    const Engine::Color color = ShownColor();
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
    if (!_layout.Problem().empty() && RunState<ReportedTexts>().Texts.insert(_text).second)
        LogWarning("The text \"" + _text + "\" is damaged: " + _layout.Problem(), this);
    return _layout;
}

}  // namespace Engine
