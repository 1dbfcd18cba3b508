/*
 * Turns a target share into what a bar shows. Setters only store the target; the next frame makes
 * it the current value, redraws through the concrete bar if it changed, and raises an event on
 * reaching exactly 1 or 0. A bar may also name a global property, whose value it takes once the
 * game has loaded and which it then follows.
 */
#include "presentation/loading/progress_bar.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {

void AbstractProgressPanel::OnAwake() {
    AbstractPanel::OnAwake();
    if (!_fillImage) _fillImage = GameObject()->GetComponent<Engine::Image>();
    // Forced, so the first picture is drawn even if the value is unchanged, and no event is raised
    // for it.
    SetFillImmediate(_targetPercentage, true);
}

void AbstractProgressPanel::OnGameLoaded() {
    AbstractPanel::OnGameLoaded();
    if (_progressProperty.empty()) return;
    const std::shared_ptr<GameProperty> property = GlobalProperties::Instance().GetGameProperty(_progressProperty, true);
    // A property that was not found is logged by this overload, and nothing is registered for it.
    SetProgress(property.get());
    if (property) GlobalProperties::Register(_progressProperty, {this, &AbstractProgressPanel::Follow});
}

void AbstractProgressPanel::OnReset() {
    AbstractPanel::OnReset();
    _targetPercentage = _currentPercentage = _speed = 1;
}

void AbstractProgressPanel::SetProgress(float value) {
    // NaN fails both comparisons and is refused as well.
    if (value >= 0 && value <= 1) return SetFill(value);
    Refuse("Util", "Loading bar SetProgress expects a float value as a percentage between 0 and 1, but got: {}", value);
}

void AbstractProgressPanel::SetProgress(const GameProperty* property) {
    if (property) SetProgress(*property);
    else Log::Error("Util", "GameProperty was null");
}

void AbstractProgressPanel::SetProgress(const GameProperty& property) { SetProgress(property.Get<float>()); }

void AbstractProgressPanel::SetFillImmediate(float percentage, bool force) {
    _targetPercentage = percentage;
    // The new value is stored before the comparison because Show reads it. Returning on an equal
    // value keeps the events from being raised again every frame.
    if (std::exchange(_currentPercentage, percentage) == percentage && !force) return;
    Show();
    if (percentage == 1 && !force) OnFilled();
    if (percentage == 0 && !force) OnEmptied();
}

void ProgressBar::OnAwake() {
    // The slider must be found before the base class wakes, since that already calls Show.
    if (!_slider) _slider = GameObject()->GetComponent<Engine::Slider>();
    AbstractProgressPanel::OnAwake();
}

void ProgressBar::OnRegister() {
    AbstractProgressPanel::OnRegister();
    Game::Register<ProgressBar>(*this);
}

void ProgressBar::Show() {
    if (_type == ProgressBarType::Slider) _slider->Value(_currentPercentage);
    else if (_type == ProgressBarType::Image) _fillImage->FillAmount(_currentPercentage);
    else Refuse("Loading", "Loading type not supported: {}", static_cast<int>(_type));
}

void LoadingBar::OnAwake() {
    // A target of 0 counts as not given and becomes full. This must come before the base call,
    // which draws it.
    if (_targetPercentage == 0) _targetPercentage = 1;
    AbstractProgressPanel::OnAwake();
    if (_meterMaxImages.empty())
        Log::Error("Util", "Loading bar meter Max Images array is empty, at least one image have to be added", this);
}

void LoadingBar::OnRegister() {
    AbstractProgressPanel::OnRegister();
    Game::Register<LoadingBar>(*this);
}

void LoadingBar::Show() {
    _fillImage->FillAmount(_currentPercentage);
    if (_meterMaxImages.empty()) return;
    // With 4 images, 0.5 gives step 2; 1 gives step 4, which is limited to the last index, 3.
    const auto step = static_cast<std::size_t>(_fillImage->FillAmount() * _meterMaxImages.size());
    if (_meterMax) _meterMax->Sprite(_meterMaxImages[std::min(step, _meterMaxImages.size() - 1)]);
    if (_meterColors.empty()) return;
    // Colours use the step of the images, limited to their own number: with 4 images and 3
    // colours, steps 2 and 3 share the last colour. A full bar takes the last colour even if there
    // are more colours than images.
    _fillImage->Color(_currentPercentage >= 1 ? _meterColors.back()
                                              : _meterColors[std::min(step, _meterColors.size() - 1)]);
}

}  // namespace Vantor
