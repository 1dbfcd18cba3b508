#include "dialogue/panels/option_button.h"

#include <algorithm>

#include "engine/core/application.h"

namespace Tovrik::Wrenfold {
namespace {

struct AllOptionButtons {
    bool optionSelected = false;
};

}  // namespace

void OptionButton::OnAwake() {
    ManagedBehaviour::OnAwake();
    Engine::RunState<AllOptionButtons>().optionSelected = false;
    _uiText = GameObject()->GetComponentInChildren<Engine::Label>();
    fadeOutColor = originalColor.WithAlpha(0);
}

void OptionButton::Hide() {
    adjustSpeed = 8;
    targetColor = originalColor.WithAlpha(0);
    targetTextColor = originalTextColor.WithAlpha(0);
}

void OptionButton::PointerWentDown(const Engine::PointerEvent&) {
    if (std::exchange(Engine::RunState<AllOptionButtons>().optionSelected, true)) return;
    dialogue->SetCurrentOptionImmediate(index);
    Hide();
}

void OptionButton::EngineFrame() {
    const float share = std::clamp(Engine::Application::Current().Clock.DeltaTime() * adjustSpeed, 0.f, 1.f);
    const Engine::Vector3 scale = Transform()->LocalScale();
    Transform()->LocalScale(scale + (targetScale - scale) * share);
}

}  // namespace Tovrik::Wrenfold
