#pragma once

#include <string>

#include "dialogue/interpreter/dialogue.h"
#include "engine/maths/color.h"
#include "engine/ui/events/pointer_event.h"
#include "engine/ui/label.h"

namespace Tovrik::Wrenfold {

/// The older way to answer: a thing with a collider that grows to its size and picks its option when it is touched.
/// Only the first touch on any of them counts, until another is made.
class OptionButton : public Vantor::ManagedBehaviour, public virtual Engine::IPointerDown {
  public:
    enum class AnimationType { Slide, Fade };

    int index = 0;
    Engine::Ref<Vantor::Dialogue> dialogue;
    Engine::Vector3 targetScale = {1, 1, 1};
    /// The share of the way to that size that it goes in a second.
    float adjustSpeed = 10;
    // For whatever animates it.
    float baseShowTime = 0.4f, addShowTime = 0.2f, baseHideTime = 0.2f, addHideTime = 0.1f, selectTime = 0.6f;
    Engine::Vector3 hideOffset = {7, 0, 0};
    Engine::Color targetTextColor, originalTextColor, targetColor, originalColor, fadeOutColor;

    void SetText(std::string text) { _uiText->Text(std::move(text)); }
    void Hide();

    void PointerWentDown(const Engine::PointerEvent& event) override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = OptionButton;
        ManagedBehaviour::Describe(type);
        type.Field("index", &Self::index)
            .Field("baseShowTime", &Self::baseShowTime)
            .Field("addShowTime", &Self::addShowTime)
            .Field("baseHideTime", &Self::baseHideTime)
            .Field("addHideTime", &Self::addHideTime)
            .Field("selectTime", &Self::selectTime)
            .Field("dialogue", &Self::dialogue)
            .Field("targetTextColor", &Self::targetTextColor)
            .Field("originalTextColor", &Self::originalTextColor)
            .Field("hideOffset", &Self::hideOffset)
            .Field("targetScale", &Self::targetScale)
            .Field("targetColor", &Self::targetColor)
            .Field("originalColor", &Self::originalColor)
            .Field("adjustSpeed", &Self::adjustSpeed)
            .Operation("SetText", &Self::SetText)
            .Operation("Hide", &Self::Hide);
    }

  protected:
    void OnAwake() override;

  private:
    Engine::Ref<Engine::Label> _uiText;
};

}  // namespace Tovrik::Wrenfold
