#include "game/world/rooms/buttons/navigation_quit_subroom.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {

void NavigationQuitSubroom::GoToParentRoom() {
    if (!CanGoBack()) return;
    const std::string& parent = _currentNavigation->ParentNavigationName;
    for (const auto& activity : WrenfoldRules::GetAs<Model::Activity, Model::NavigationActivity>(true)) {
        if (activity->Navigation() != parent) continue;
        const auto activities = Vantor::ActivityService::Instance();
        if (activities->CanRunActivity(*activity, true, true)) activities->RunActivity(activity->Name());
        return;
    }
    Vantor::Log::Error("Navigation", "Unable to find NavigationActivity that corresponds with " + parent);
}

void NavigationQuitSubroom::EngineFrame() {
    if (IsLoaded()) Show(CanGoBack());
}

void NavigationQuitSubroom::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Vantor::GlobalProperties::Register("Place", {this, &NavigationQuitSubroom::OnPlaceChanged});
    OnPlaceChanged();
}

void NavigationQuitSubroom::OnPlaceChanged() {
    const auto place = Vantor::GlobalProperties::Get<std::string>("Place");
    _currentNavigation = Navigation::FindByScene(place);
    if (!_currentNavigation)
        Vantor::Log::Error("Navigation", "Unable to find Navigation rule that corresponds with place " + place);
    // The next frame shows or hides the button: hidden here, it would miss the message that the game is loaded.
}

void NavigationQuitSubroom::Show(bool isShown) {
    if (std::exchange(_isShown, isShown) != isShown) targetObject->Active(isShown);
}

bool NavigationQuitSubroom::CanGoBack() const {
    if (!_currentNavigation || !_currentNavigation->IsSubRoom) return false;
    const auto parent = _currentNavigation->ParentNavigation();
    return parent && parent->IsUnlocked();
}

}  // namespace Tovrik::Wrenfold
