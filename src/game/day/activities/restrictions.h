#pragma once

#include <initializer_list>
#include <string_view>

/// What the names in an activity's `Restrictions` stand for. Each is true when it passes, and only reads.
namespace Tovrik::Wrenfold::Restrictions {

struct Child {
    static bool Available();
    static bool AvailableForOutfit();
    static bool InBed();
    static bool Hungry();
    static bool Sleeping();
    static bool WearingFlag();
    static bool NotWearingFlag() { return !WearingFlag(); }
    // These three pass when the child is not.
    static bool TraumatizedForBath();
    static bool TraumatizedForEat();
    static bool TraumatizedForBall();
    static bool WearingBannedSchoolItem();
};

/// Rooms and groups go by their rule names, a place by its scene name; an empty place is the player's.
struct Navigation {
    static bool IsInsideNavigation(std::string_view room, std::string_view place = {});
    static bool IsInsideGroupedNavigation(std::string_view group, std::string_view place = {});
    static bool IsInsideAnyNavigation(std::initializer_list<std::string_view> rooms);
    /// The work room is not.
    static bool IsInside();
    static bool IsOutside() { return !IsInside(); }
    static bool ChildOutfitterOutside() { return IsInsideAnyNavigation({"Forest", "Lake", "SchoolRoad", "Forest2"}); }
    static bool IsOutsideOrSchoolYard() { return IsInsideAnyNavigation({"SchoolYard", "Outside"}); }
    static bool IsInsideBuilding() { return IsInsideGroupedNavigation("InsideBuilding"); }
    static bool IsInLivingroom() { return IsInsideNavigation("Livingroom"); }
};

struct Time {
    static bool Is17thOfMay();
    static bool IsMorning();
    static bool IsEvening();
    static bool NoMinorUnitsLeft();
};

struct Activity {
    static bool NoDueDocuments();
    static bool NoMandatories();
    static bool GetInBedNotQueuedLater();
    static bool SchoolIsNextMandatory();
};

}  // namespace Tovrik::Wrenfold::Restrictions
