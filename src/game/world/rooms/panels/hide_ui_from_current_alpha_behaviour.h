#pragma once

#include "presentation/panels/ui_behaviours.h"

namespace Tovrik::Wrenfold {

/// A transition that fades on from whatever the opacity is, by `FadeTime` a second.
class HideUIFromCurrentAlphaBehaviour : public Vantor::HideUIBehaviour {
  public:
    HideUIFromCurrentAlphaBehaviour(Engine::Ref<Vantor::AbstractUIElement> element, float fadeTime,
                                    Engine::Ref<Engine::CanvasGroup> canvasGroup)
        : HideUIBehaviour(element, fadeTime / FadeMultiplier, canvasGroup) {}

    float FadeTime() const { return HideUIBehaviour::FadeTime() * FadeMultiplier; }

  protected:
    void BeforeFadeIn() override {}
    void BeforeFadeOut() override {}
};

}  // namespace Tovrik::Wrenfold
