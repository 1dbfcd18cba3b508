#pragma once

#include <string>

#include "engine/core/component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Tovrik::Wrenfold {

/// The bar, the counter and the cancel button of the downloading screen.
class DownloadDisplay : public Engine::Component {
  public:
    void FetchData();
    void UpdateSlider(float value);
    void UpdateSliderNumbers(int current, int maximum);
    void CancelDownload();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("slider", &DownloadDisplay::slider)
            .Field("numSliders", &DownloadDisplay::numSliders)
            .Operation("FetchData", &DownloadDisplay::FetchData)
            .Operation("CancelDownload", &DownloadDisplay::CancelDownload);
    }

  private:
    Engine::Ref<Engine::Slider> slider;
    Engine::Ref<Engine::Label> numSliders;
};

/// The small print of an error screen.
class ModalErrorDisplay : public Engine::Component {
  public:
    /// An empty one hides it, with its heading.
    void SetErrorCodeText(const std::string& text);
    void ShowErrorCode() { Show(true); }
    void HideErrorCode() { Show(false); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_errorCodeHeading", &ModalErrorDisplay::_errorCodeHeading)
            .Field("_errorCodeText", &ModalErrorDisplay::_errorCodeText);
    }

  private:
    void Show(bool isShown);

    Engine::Ref<Engine::SceneObject> _errorCodeHeading;
    Engine::Ref<Engine::Label> _errorCodeText;
};

}  // namespace Tovrik::Wrenfold
