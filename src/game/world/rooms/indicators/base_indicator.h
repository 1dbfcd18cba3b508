#pragma once

#include <memory>
#include <vector>

#include "engine/motion/tweens/tween.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/rooms/indicators/indicator_settings.h"

namespace Vantor {
class GameProperty;
}

/// Makes a button or a thing pulse while the story wants the player to use it: its images flash, and its glow shows. A
/// kind of indicator tells when that is.
class BaseIndicator : public Vantor::ManagedBehaviour {
  public:
    /// It stays enabled only when all it needs is there.
    void Initialize() { Enabled(OnInitialize()); }
    virtual bool IsMandatory() = 0;
    virtual bool IsInteractable() = 0;
    virtual bool CanInteract() { return false; }
    bool IsPlaying() const { return _isPlaying; }
    bool IsGlowing() const { return _isGlowing; }

    void EnableGlow() { ShowGlow(true); }
    void DisableGlow() { ShowGlow(false); }
    /// A game is loaded, and the settings have indicators on.
    bool CanRun();
    bool TargetImagesHasCorrectMaterial() const;
    void OnPlaceUpdated(Vantor::GameProperty&) { Evaluate(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("images", &BaseIndicator::images)
            .Field("_indicatorSettings", &BaseIndicator::_indicatorSettings)
            .Field("Glow", &BaseIndicator::Glow)
            .Field("_onPulseStarted", &BaseIndicator::_onPulseStarted)
            .Field("_onPulseStopped", &BaseIndicator::_onPulseStopped)
            .Field("_mustBeMandatory", &BaseIndicator::_mustBeMandatory)
            .Operation("EnableGlow", &BaseIndicator::EnableGlow)
            .Operation("DisableGlow", &BaseIndicator::DisableGlow);
    }

  protected:
    void OnGameLoaded() override;
    /// False, and reported, when something is missing. An override calls its base last.
    virtual bool OnInitialize();
    /// Starts or stops the pulse, as things stand now.
    void Evaluate();
    /// "Indicator <name> <problem>. Disabling self"; gives false.
    bool GiveUp(const std::string& problem);

  private:
    void ShowGlow(bool isGlowing);
    void StartPulse();
    void StopPulse();
    void StartFlashing();
    void Restart();
    void UseMaterial(const std::shared_ptr<Engine::Material>& material);

    std::vector<Engine::Ref<Engine::Image>> images;
    std::shared_ptr<const Tovrik::Wrenfold::IndicatorSettings> _indicatorSettings;
    Engine::Ref<Engine::SceneObject> Glow;
    Engine::CallbackList<void()> _onPulseStarted, _onPulseStopped;
    /// Without it, it pulses whenever it can be used.
    bool _mustBeMandatory = true;
    std::shared_ptr<Engine::Material> _normalMaterial, _glowMaterial;
    bool _isGlowing = true, _isPlaying = false;
    Engine::Sequence _flashing;
};
