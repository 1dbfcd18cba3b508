#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "game/world/rooms/i_navigation.h"

namespace Tovrik::Wrenfold {

class Navigation;

/// Rooms that are locked, unlocked and asked about together.
class GroupedNavigation : public Vantor::Storage::AbstractRule, public virtual INavigation {
  public:
    std::vector<std::string> NavigationNames;
    /// The rooms of those names; a name that is no room's is reported and left out.
    std::vector<std::shared_ptr<Navigation>> Navigations;

    static std::shared_ptr<GroupedNavigation> Create(std::string name, std::vector<std::string> navigationNames);

    void Unlock() override;
    /// All of them, whatever their parents are.
    bool IsUnlocked() const override;
    void Lock() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("NavigationNames", &GroupedNavigation::NavigationNames);
    }

  protected:
    void OnPostProcess() override;
};

}  // namespace Tovrik::Wrenfold
