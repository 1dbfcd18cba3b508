#include "game/world/rooms/indicators/base_indicator.h"

#include <algorithm>

#include "engine/drawing/material.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/world/rooms/navigation_service.h"

namespace {

constexpr const char* FlashShader = "Sprites/DefaultColorFlash";

}  // namespace

bool BaseIndicator::CanRun() {
    if (!Vantor::ServiceManager::Instance()->IsLoaded()) return false;
    if (_indicatorSettings && _indicatorSettings->isActive) return true;
    DisableGlow();
    return false;
}

bool BaseIndicator::TargetImagesHasCorrectMaterial() const {
    return std::ranges::all_of(images, [](const auto& image) {
        return !image || (image->Material() && image->Material()->Shader() == FlashShader);
    });
}

void BaseIndicator::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    // All that pulse do so together after the warning.
    Vantor::GameEventService::AddListener("Utility/OutOfTimeWarning",
                                          Vantor::GameEventService::Listener(this, &BaseIndicator::Restart));
    Initialize();
    // One that is switched on late has missed the news.
    Evaluate();
}

bool BaseIndicator::GiveUp(const std::string& problem) {
    Vantor::Log::Error("Indicator", "Indicator " + GameObjectName() + " " + problem + ". Disabling self", GameObject());
    return false;
}

bool BaseIndicator::OnInitialize() {
    if (!_indicatorSettings) return GiveUp("doesn't have a IndicatorSettings object assigned");
    if (images.empty() && !Glow) return GiveUp("does not have any images to affect or glowing objects to manipulate");
    if (!images.empty() && !images.front()) {
        Vantor::Log::Error("I have an issue with base indicator", GameObject());
        return false;
    }
    if (!images.empty() && !_isPlaying) _normalMaterial = images.front()->Material();
    _glowMaterial = std::make_shared<Engine::Material>(FlashShader);
    StopPulse();

    _indicatorSettings->OnValuesChanged.Renew({this, &BaseIndicator::Restart});
    const Engine::Callback<void()> evaluate(this, &BaseIndicator::Evaluate);
    Vantor::ActivityService::Instance()->OnMandatoryActivitiesUpdated.Renew(evaluate);
    Vantor::GameTimeService::Instance()->OnGameTimeChanged.Renew(evaluate);
    Tovrik::Wrenfold::NavigationService::Instance()->OnPathUpdated.Renew(evaluate);
    // A drawing that ends with no time left spends none, and yet the child is there again.
    Vantor::GlobalProperties::Register("IsOnGoingActivity", {this, &BaseIndicator::OnPlaceUpdated});
    return true;
}

void BaseIndicator::Evaluate() {
    if (!_glowMaterial || !Vantor::ServiceManager::Instance()->IsLoaded()) return;
    const bool isWanted = CanRun() && (!_mustBeMandatory || IsMandatory()) && IsInteractable();
    if (isWanted == _isPlaying) return;
    isWanted ? StartPulse() : StopPulse();
}

void BaseIndicator::ShowGlow(bool isGlowing) {
    if (Glow) Glow->Active(isGlowing);
    _isGlowing = isGlowing;
}

void BaseIndicator::StartPulse() {
    _isPlaying = true;
    EnableGlow();
    StartFlashing();
    UseMaterial(_glowMaterial);
    _onPulseStarted();
}

void BaseIndicator::StopPulse() {
    _isPlaying = false;
    DisableGlow();
    _flashing.Kill();
    UseMaterial(_normalMaterial);
    _onPulseStopped();
}

void BaseIndicator::StartFlashing() {
    _flashing.Kill();
    if (images.empty()) return;
    const Tovrik::Wrenfold::IndicatorSettings& settings = *_indicatorSettings;
    _glowMaterial->SetColor("_FlashColor", settings.flashColor);
    _glowMaterial->SetFloat("_FlashAmount", 0);
    const auto amount = Engine::PropertyOf(
        Engine::Ref<BaseIndicator>(this),
        [](BaseIndicator& self) { return self._glowMaterial->GetFloat("_FlashAmount"); },
        [](BaseIndicator& self, float value) { self._glowMaterial->SetFloat("_FlashAmount", value); });
    _flashing = Engine::Sequence::Create();
    _flashing.Append(Engine::Animate(amount, settings.flashAmount, settings.speed))
        .Append(Engine::Animate(amount, 0.f, settings.speed))
        .AppendInterval(settings.delayBetweenFlash)
        .Loops(Engine::Tween::Endless);
}

void BaseIndicator::Restart() {
    if (_isPlaying) StartFlashing();
}

void BaseIndicator::UseMaterial(const std::shared_ptr<Engine::Material>& material) {
    for (const auto& image : images)
        if (image) image->Material(material);
}
