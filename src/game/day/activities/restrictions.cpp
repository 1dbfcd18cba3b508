#include "game/day/activities/restrictions.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/away_state.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/item_roles.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold::Restrictions {
namespace {

using Model::AwayState;
using Vantor::ActivityService;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;
using Vantor::GameTime::TimeOfDayPeriod;

constexpr int SeventeenthOfMay = 304;

bool IsChild(std::initializer_list<AwayState> states) {
    return std::ranges::count(states, GlobalProperties::Get("ChildAwayState", AwayState::Available)) > 0;
}

bool IsWorn(std::string_view name) {
    auto belongings = Model::GameInventory::OfPlayer();
    std::shared_ptr<Model::GameItem> item = belongings ? belongings->GetItem(name) : nullptr;
    if (!item) item = WrenfoldRules::Get<Model::GameItem>(name);
    const auto* equippable = dynamic_cast<const Model::IEquippableItem*>(item.get());
    return equippable && equippable->IsEquipped();
}

bool IsSceneOf(const Wrenfold::Navigation& room, std::string_view place) {
    return place.empty() ? room.SceneName == GlobalProperties::Get<std::string>("Place") : room.SceneName == place;
}

}  // namespace

bool Child::Available() { return IsChild({AwayState::Available}); }
bool Child::AvailableForOutfit() {
    return IsChild({AwayState::Available, AwayState::PlayingWithFriends, AwayState::TiedToTree});
}
bool Child::InBed() { return IsChild({AwayState::Ill, AwayState::InBed}); }
bool Child::Hungry() { return GlobalProperties::Get("StomachFull", 0.f) < 0.99f; }
bool Child::Sleeping() {
    using Model::InteractionState;
    return GlobalProperties::Get("ChildInteractionState", InteractionState::Normal) == InteractionState::Sleeping;
}
bool Child::WearingFlag() { return IsWorn("Flag"); }
bool Child::TraumatizedForBath() { return !GlobalProperties::Get("TraumatizedForBath", false); }
bool Child::TraumatizedForEat() { return !GlobalProperties::Get("TraumatizedForEat", false); }
bool Child::TraumatizedForBall() { return !GlobalProperties::Get("TraumatizedForPlayBall", false); }
bool Child::WearingBannedSchoolItem() { return IsWorn("HairVariety4") || IsWorn("HairVariety5"); }

bool Navigation::IsInsideNavigation(std::string_view room, std::string_view place) {
    const auto rule = Wrenfold::Navigation::Find(room);
    return rule && IsSceneOf(*rule, place);
}

bool Navigation::IsInsideGroupedNavigation(std::string_view group, std::string_view place) {
    const auto rule = std::dynamic_pointer_cast<GroupedNavigation>(WrenfoldRules::Get<INavigation>(group));
    return rule && std::ranges::any_of(rule->Navigations, [&](const auto& room) { return IsSceneOf(*room, place); });
}

bool Navigation::IsInsideAnyNavigation(std::initializer_list<std::string_view> rooms) {
    return std::ranges::any_of(rooms, [](std::string_view room) { return IsInsideNavigation(room); });
}

bool Navigation::IsInside() {
    return (IsInsideGroupedNavigation("Inside") && !IsInsideNavigation("Workroom")) ||
           IsInsideAnyNavigation({"SchoolRoad", "Train", "GrandparentsInside", "GrandparentsOutside"});
}

bool Time::Is17thOfMay() { return GameTimeService::Instance()->Day() == SeventeenthOfMay; }
bool Time::IsMorning() { return GameTimeService::Instance()->PeriodOfDay() == TimeOfDayPeriod::Morning; }
bool Time::IsEvening() {
    const TimeOfDayPeriod period = GameTimeService::Instance()->PeriodOfDay();
    return period == TimeOfDayPeriod::Evening || period == TimeOfDayPeriod::EveningOvertime;
}
bool Time::NoMinorUnitsLeft() { return GameTimeService::Instance()->MinorPeriodsLeft() <= 0; }

bool Activity::NoDueDocuments() {
    return ActivityService::FirstDueDocument().empty() &&
           ActivityService::Instance()->GetNextMandatoryActivity() != "WriteLetter";
}
bool Activity::NoMandatories() { return !ActivityService::Instance()->AnyMandatoryActivities(); }
bool Activity::GetInBedNotQueuedLater() {
    return NoMandatories() || ActivityService::Instance()->CheckIfActivityIsHighestPriority("GetInBed");
}
bool Activity::SchoolIsNextMandatory() {
    return ActivityService::Instance()->GetCurrentMandatoryActivity().starts_with("School");
}

}  // namespace Tovrik::Wrenfold::Restrictions
