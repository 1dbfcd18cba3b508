#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/image.h"
#include "framework/commands/i_progress.h"
#include "presentation/panels/abstract_panel.h"

namespace Vantor {

/// A panel that shows a share from 0 to 1, from the frame after it was given on. It follows the global property that
/// `_progressProperty` names, if any.
class AbstractProgressPanel : public AbstractPanel, public virtual IProgressController {
  public:
    /// Raised when it comes to show exactly 1.
    Engine::CallbackList<void()> OnFilled;

    float GetProgress() const override { return _targetPercentage; }
    /// A value outside of 0 to 1 is reported and ignored.
    void SetProgress(float value) override;
    void SetProgress(const GameProperty& property) override;
    void SetProgress(const GameProperty* property);
    void SetProgress(const IProgressController& other) override { SetProgress(other.GetProgress()); }
    /// Takes any value.
    void SetFill(float percentage) { _targetPercentage = percentage; }
    void SetFillImmediate(float percentage, bool force = false);

    void EngineFrame() override { SetFillImmediate(_targetPercentage); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("OnFilled", &AbstractProgressPanel::OnFilled)
            .Field("_fillImage", &AbstractProgressPanel::_fillImage)
            .Field("_targetPercentage", &AbstractProgressPanel::_targetPercentage)
            .Field("_currentPercentage", &AbstractProgressPanel::_currentPercentage)
            .Field("_speed", &AbstractProgressPanel::_speed)
            .Field("_progressProperty", &AbstractProgressPanel::_progressProperty)
            .template Operation<void(float)>("SetProgress", &AbstractProgressPanel::SetProgress)
            .Operation("SetFill", &AbstractProgressPanel::SetFill);
    }

  protected:
    /// Of `_currentPercentage`.
    virtual void Show() = 0;
    virtual void OnEmptied() {}
    void OnAwake() override;
    void OnGameLoaded() override;
    void OnReset() override;

    Engine::Ref<Engine::Image> _fillImage;
    float _targetPercentage = 0, _currentPercentage = 0;
    /// Scenes may carry it; the change is immediate.
    float _speed = 1;

  private:
    void Follow(GameProperty& property) { SetProgress(property); }

    std::string _progressProperty;
};

enum class ProgressBarType { Image, Slider };

/// As a filled image or a slider.
class ProgressBar : public AbstractProgressPanel {
  public:
    Engine::CallbackList<void()> OnEmpty;

    template <class Type>
    static void Describe(Type& type) {
        AbstractProgressPanel::Describe(type);
        type.Field("OnEmpty", &ProgressBar::OnEmpty)
            .Field("_type", &ProgressBar::_type)
            .Field("_slider", &ProgressBar::_slider);
    }

  protected:
    void Show() override;
    void OnEmptied() override { OnEmpty(); }
    void OnAwake() override;
    void OnRegister() override;

  private:
    ProgressBarType _type = ProgressBarType::Image;
    Engine::Ref<Engine::Slider> _slider;
};

/// A filled image whose colour changes in steps, together with the picture of a meter. It begins full unless it is
/// given another share.
class LoadingBar : public AbstractProgressPanel {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractProgressPanel::Describe(type);
        type.Field("_backgroundFillImage", &LoadingBar::_backgroundFillImage)
            .Field("_meterMax", &LoadingBar::_meterMax)
            .Field("_meterMaxImages", &LoadingBar::_meterMaxImages)
            .Field("_meterColors", &LoadingBar::_meterColors);
    }

  protected:
    void Show() override;
    void OnAwake() override;
    void OnRegister() override;

  private:
    Engine::Ref<Engine::Image> _backgroundFillImage, _meterMax;
    // One of each for every step.
    std::vector<std::shared_ptr<const Engine::Sprite>> _meterMaxImages;
    std::vector<Engine::Color> _meterColors;
};

}  // namespace Vantor
