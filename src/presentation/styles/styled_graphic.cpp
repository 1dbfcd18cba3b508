/*
 * Keeps labels and images in line with the style they share. On start a component joins the run's
 * list of callbacks and is styled at once; a later call of that list styles it again. Styling
 * first adds the effects that the style enables and the object lacks, then writes the style's
 * values.
 */
#include "presentation/styles/styled_graphic.h"

#include "engine/core/runtime.h"
#include "framework/core/refuse.h"

namespace Vantor::Style {
namespace {

struct StyledElements {
    Engine::CallbackList<void()> Restyle;
};

}  // namespace

Engine::CallbackList<void()>& StyleManager::StyleChanged() { return Engine::RunState<StyledElements>().Restyle; }

void StyleManager::AddOnStyleChangedEvent(IStyled& styled) {
    StyleChanged().Renew({&styled, &IStyled::OnStyleChanged});
    styled.OnStyleChanged();
}

void AbstractStyledGraphic::OnStart() {
    ManagedBehaviour::OnStart();
    StyleManager::AddOnStyleChangedEvent(*this);
}

void AbstractStyledGraphic::OnReset() {
    // Looked for before the shadow, since the loop below has to know the outline to pass over it.
    if (!_outline) _outline = GameObject()->GetComponent<Engine::Outline>();
    // An outline is a kind of shadow.
    for (const auto& effect : GameObject()->GetComponents<Engine::Shadow>())
        if (!_shadow && effect.Get() != _outline.Get()) _shadow = effect;
}

bool AbstractStyledGraphic::StyleEffects(const GraphicStyleSetting* setting) {
    if (!setting) return Refuse("GUI", "StyleSetting is null");
    if (!_shadow && setting->shadowSetting.enabled) _shadow = GameObject()->AddComponent<Engine::Shadow>();
    if (!_outline && setting->outlineSetting.enabled) _outline = GameObject()->AddComponent<Engine::Outline>();
    // Either reference may still be null here, which ApplyTo lets pass.
    setting->StyleShadow(_shadow);
    setting->StyleOutline(_outline);
    return true;
}

void StyledText::TextStyleSetting(std::shared_ptr<Style::TextStyleSetting> setting) {
    // The exchange stores the new style and returns the old one, so OnStyleChanged already reads
    // the new. Setting the same object again does nothing, even if its values were edited; that
    // takes InvokeOnStyleChanged.
    if (std::exchange(_textStyleSetting, setting) != setting) OnStyleChanged();
}

void StyledText::OnStyleChanged() {
    if (StyleEffects(_textStyleSetting.get())) _textStyleSetting->StyleText(*_graphic);
}

void StyledImage::ImageStyleSetting(std::shared_ptr<Style::ImageStyleSetting> setting) {
    if (std::exchange(_imageStyleSetting, setting) != setting) OnStyleChanged();
}

void StyledImage::OnStyleChanged() {
    if (StyleEffects(_imageStyleSetting.get())) _imageStyleSetting->StyleImage(*_graphic);
}

}  // namespace Vantor::Style
