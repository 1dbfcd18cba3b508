#include "game/screens/clock/daytime_listener.h"

#include <algorithm>
#include <optional>

#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "game/day/time/game_time_service.h"
#include "game/screens/clock/clock.h"

using Vantor::GameTimeService;

namespace {

/// One room's listener takes over from another's.
struct SharedLighting {
    std::optional<std::int32_t> LatestState, StateWhenDisabled;
    std::string Place;
};

}  // namespace

int DaytimeListener::PeriodOfDayToLighting(Vantor::GameTime::TimeOfDayPeriod period) const {
    const int lighting = Clock::IconIndexOf(period);
    if (lighting >= 0) return lighting;
    Vantor::Log::Error("TimeOfDay", "No daytime lighting implemented for period: " + Engine::NameOf(period),
                       GameObject());
    return 0;
}

bool DaytimeListener::IsSubPlace(std::string_view place) {
    constexpr std::string_view SubPlaces[] = {"KitchenTable", "KitchenCounter", "BedroomCloset", "BathroomTub",
                                              "BathroomSink"};
    return std::ranges::count(SubPlaces, place) > 0;
}

void DaytimeListener::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_animator) _animator = GameObject()->GetComponent<Engine::Animator>();
}

void DaytimeListener::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &DaytimeListener::OnDayTimeChanged});
    // A room that is loaded in the evening would wait in daylight for the next change.
    OnDayTimeChanged();
}

void DaytimeListener::OnDayTimeChanged() {
    _animator->SetInt(DayLightingAnimatorParam, PeriodOfDayToLighting(GameTimeService::Instance()->PeriodOfDay()));
    _reEnableState = true;
}

void DaytimeListener::EngineFrame() {
    Engine::RunState<SharedLighting>().LatestState = _animator->CurrentState().FullPathHash;
}

void DaytimeListener::EngineDisabled() {
    if (_applicationIsQuitting || !Vantor::ServiceManager::HasInstance()) return;
    if (!Vantor::ServiceManager::Instance()->IsLoaded()) return;
    auto& shared = Engine::RunState<SharedLighting>();
    shared.StateWhenDisabled = shared.LatestState;
    shared.Place = GameTimeService::Instance()->Place();
}

void DaytimeListener::EngineEnabled() {
    if (!_reEnableState) return;
    auto& shared = Engine::RunState<SharedLighting>();
    const std::string place = GameTimeService::Instance()->Place();
    if (place == "BedroomBed" || (IsSubPlace(shared.Place) && !IsSubPlace(place))) {
        if (shared.StateWhenDisabled) _animator->Play(*shared.StateWhenDisabled);
    } else if (shared.LatestState) {
        _animator->Play(*shared.LatestState, 0, 1.f);
    }
    shared.Place = place;
    OnDayTimeChanged();
}
