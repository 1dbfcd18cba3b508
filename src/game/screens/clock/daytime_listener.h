#pragma once

#include <string_view>

#include "engine/motion/animator.h"
#include "framework/core/managed_behaviour.h"
#include "game/day/time/time_of_day_period.h"

/// Tells the animator of a room's light the period of the day. When the room comes back, its light is as it was,
/// without the change being played again.
class DaytimeListener : public Vantor::ManagedBehaviour {
  public:
    /// A whole number: 0 in the morning, 1 at noon, 2 in the afternoon, 3 from the evening on.
    static constexpr std::string_view DayLightingAnimatorParam = "DayLighting";

    int PeriodOfDayToLighting(Vantor::GameTime::TimeOfDayPeriod period) const;
    /// A close view inside a room.
    static bool IsSubPlace(std::string_view place);
    void OnDayTimeChanged();
    void ChangedPlace() {}

    void EngineEnabled() override;
    void EngineDisabled() override;
    void EngineFrame() override;
    void EngineQuit() override { _applicationIsQuitting = true; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_animator", &DaytimeListener::_animator);
    }

  protected:
    void OnAwake() override;
    void OnGameLoaded() override;

  private:
    /// None is the one on its own object.
    Engine::Ref<Engine::Animator> _animator;
    bool _reEnableState = false, _applicationIsQuitting = false;
};
