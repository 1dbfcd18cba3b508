#include "game/world/rooms/grouped_navigation.h"

#include <algorithm>

#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {

std::shared_ptr<GroupedNavigation> GroupedNavigation::Create(std::string name,
                                                             std::vector<std::string> navigationNames) {
    auto group = std::make_shared<GroupedNavigation>();
    group->Name(std::move(name));
    group->NavigationNames = std::move(navigationNames);
    return group;
}

void GroupedNavigation::Unlock() {
    for (const auto& room : Navigations) room->Unlock();
}

bool GroupedNavigation::IsUnlocked() const { return std::ranges::all_of(Navigations, &Navigation::IsUnlockedItself); }

void GroupedNavigation::Lock() {
    for (const auto& room : Navigations) room->Lock();
}

void GroupedNavigation::OnPostProcess() {
    Navigations.clear();
    for (const std::string& name : NavigationNames)
        if (auto room = Navigation::FindListed(name, Name())) Navigations.push_back(std::move(room));
}

}  // namespace Tovrik::Wrenfold
