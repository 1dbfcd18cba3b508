#include "game/world/rooms/buttons/activity_button.h"

#include <algorithm>

#include "framework/core/log.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/i_navigation.h"
#include "game/world/rooms/multi_scene_panel.h"

bool ActivityButton::Choice::IsOpen() const { return Room && Room->IsUnlocked(); }

void ActivityButton::Run() {
    if (_choices.empty()) CacheActivities();
    const auto service = Vantor::ActivityService::Instance();
    const auto allowed = std::ranges::find_if(_choices, [&](const Choice& choice) {
        return choice.IsOpen() && service->CanRunActivity(*choice.Activity, false, true);
    });
    if (allowed == _choices.end()) return OnInvalidPress();
    service->RunActivity(allowed->Activity->Name());
    OnValidPress();
}

void ActivityButton::CacheActivities() {
    using namespace Tovrik::Wrenfold;
    _choices.clear();
    for (const std::string& name : activities) {
        const auto activity = Tovrik::Wrenfold::Model::Activity::Find(name);
        if (activity) _choices.push_back({activity, WrenfoldRules::Get<INavigation>(activity->Navigation())});
        else
            Vantor::Log::Error("ActivityButton", "ActivityButton unable to load activity with name " + name,
                               GameObject());
    }
}

void ActivityButton::EngineFrame() {
    if (!_button || !canUpdate) return;
    if (!_rootSceneName.empty() && Vantor::GameTimeService::Instance()->Place() != _rootSceneName) return;
    _button->Interactable(std::ranges::any_of(_choices, &Choice::IsOpen));
}

void ActivityButton::OnGameLoaded() {
    AbstractButton::OnGameLoaded();
    CacheActivities();
    _rootSceneName = Tovrik::Wrenfold::MultiScenePanel::SceneNameAround(*this);
    canUpdate = true;
}
