#include "game/screens/visuals/image_replacement_progress.h"

#include <algorithm>

#include "framework/core/log.h"
#include "game/screens/visuals/simple_resource_handler.h"

namespace Tovrik::Wrenfold::Model {

void ImageReplacementProgress::OnAwake() {
    AbstractPanel::OnAwake();
    if (!_images.empty()) return;
    Vantor::Log::Error("Game", "Unable to run ImageReplacementProgress due to empty sprite list", this);
    Enabled(false);
}

void ImageReplacementProgress::OnReset() {
    AbstractPanel::OnReset();
    _targetPercentage = 1;
    _currentPercentage = 0;
}

void ImageReplacementProgress::ForceReset() {
    _targetPercentage = 1;
    SetProgress(0);
}

void ImageReplacementProgress::UpdateImages(Sprites sprites) {
    for (const auto& old : std::exchange(_images, std::move(sprites)))
        SimpleResourceHandler::MarkAssetForUnload(old, GameObject());
    Show(0);
}

void ImageReplacementProgress::SetProgress(float value) {
    _currentPercentage = value;
    const std::size_t last = _images.size() - 1;
    if (value >= _targetPercentage) Show(last);
    else Show(value > 0 ? static_cast<std::size_t>(std::min(value, 1.f) / _targetPercentage * last) : 0);
}

void ImageReplacementProgress::Show(std::size_t index) {
    if (!_fillImage) _fillImage = GameObject()->GetComponent<Engine::Image>();
    if (index < _images.size()) _fillImage->Sprite(_images[index]);
}

}  // namespace Tovrik::Wrenfold::Model
