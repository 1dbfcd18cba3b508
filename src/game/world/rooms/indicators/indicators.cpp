#include "game/world/rooms/indicators/indicators.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/world/rooms/navigation.h"
#include "game/world/rooms/navigation_service.h"

bool AbstractActivityIndicator::OnInitialize() {
    if (_activityType.empty()) return GiveUp("has null or empty activity");
    _activity = Tovrik::Wrenfold::Model::Activity::Find(_activityType);
    if (!_activity) return GiveUp("has invalid activity named " + _activityType);
    return BaseIndicator::OnInitialize();
}

bool InteractableIndicator::IsMandatory() {
    const auto activities = Vantor::ActivityService::Instance();
    if (activities->GetCurrentMandatoryActivity().starts_with(_activityType)) return true;
    const std::string listedAs = activities->GetMandatoryNameIfListedInCurrentMandatories(*_activity);
    return !listedAs.empty() && listedAs != "AnyActivity" && activities->CheckIfActivityIsHighestPriority(listedAs);
}

bool InteractableIndicator::IsInteractable() {
    return Vantor::ActivityService::Instance()->CanRunActivity(*_activity, false, false);
}

std::shared_ptr<Tovrik::Wrenfold::Navigation> NavigationIndicator::Room() const {
    return _activity ? Tovrik::Wrenfold::Navigation::Find(_activity->Navigation()) : nullptr;
}

bool NavigationIndicator::IsMandatory() {
    const auto ways = Tovrik::Wrenfold::NavigationService::Instance();
    const auto room = Room();
    if (!room || !ways->HasAnyPath()) return false;
    if (_partOfWay == Part::Any) return ways->CurrentPathContainsNavigation(*room);
    return room == (_partOfWay == Part::End ? ways->LastNavigationInPath() : ways->NextNavigationInPath());
}

bool NavigationIndicator::IsInteractable() {
    const auto room = Room();
    return room && room->IsUnlocked();
}

bool PropertyIndicator::IsInteractable() { return Vantor::GlobalProperties::Get<bool>(_propertyName); }

bool PropertyIndicator::OnInitialize() {
    if (_propertyName.empty() || !Vantor::GlobalProperties::Has(_propertyName)) {
        Vantor::Log::Error("Indicator",
                           _propertyName.empty() ? "PropertyIndicator has null or empty property name"
                                                 : "PropertyIndicator has invalid property name " + _propertyName,
                           GameObject());
        return false;
    }
    Vantor::GlobalProperties::Register(_propertyName, {this, &PropertyIndicator::OnPlaceUpdated});
    return BaseIndicator::OnInitialize();
}
