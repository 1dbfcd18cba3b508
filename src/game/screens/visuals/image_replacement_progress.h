#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/ui/image.h"
#include "framework/commands/i_progress.h"
#include "presentation/panels/abstract_panel.h"

namespace Tovrik::Wrenfold::Model {

/// Steps through pictures as a progress grows; the last shows only when it is complete. It takes only numbers.
class ImageReplacementProgress : public Vantor::AbstractPanel, public virtual Vantor::IProgressController {
  public:
    using Sprites = std::vector<std::shared_ptr<const Engine::Sprite>>;

    const Sprites& Images() const { return _images; }
    /// Releases the old ones at the resource handler, and shows the first.
    void UpdateImages(Sprites sprites);
    void ForceReset();

    float GetProgress() const override { return _currentPercentage; }
    void SetProgress(float value) override;
    void SetProgress(const Vantor::GameProperty&) override {}
    void SetProgress(const IProgressController&) override {}

    template <class Type>
    static void Describe(Type& type) {
        using Self = ImageReplacementProgress;
        AbstractPanel::Describe(type);
        type.Field("Image", &Self::_images)
            .Field("_fillImage", &Self::_fillImage)
            .Field("_targetPercentage", &Self::_targetPercentage)
            .template Operation<void(float)>("SetProgress", &Self::SetProgress)
            .Operation("ForceReset", &Self::ForceReset);
    }

  protected:
    void OnAwake() override;
    void OnReset() override;

  private:
    void Show(std::size_t index);

    Sprites _images;
    /// Without one, that of its own object.
    Engine::Ref<Engine::Image> _fillImage;
    /// What counts as complete, until the next reset.
    float _targetPercentage = 1;
    float _currentPercentage = 0;
};

}  // namespace Tovrik::Wrenfold::Model
