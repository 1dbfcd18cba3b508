#pragma once

#include <string>
#include <vector>

#include "framework/commands/i_goal.h"
#include "framework/core/managed_behaviour.h"
#include "framework/events/messages/message.h"
#include "framework/rules/records/rule_attribute.h"

namespace Vantor {

/// The name and category of a goal without its behaviour, and the search for the goals of an object.
class Goal : public virtual IGoal {
  public:
    using Goals = std::vector<Engine::Ref<IGoal>>;

    /// On the behaviour's own object; names ignore case.
    static Engine::Ref<IGoal> FindGoal(const Engine::Component& behaviour, std::string_view name);
    static Goals FindAllGoals(const Engine::Component& behaviour);
    static Goals FindAllGoalsOfCategory(const Engine::Component& behaviour, std::string_view category);
    static bool IsInCategory(const IGoal& goal, std::string_view category) {
        return goal.IGoal::IsInCategory(category);
    }
    using IGoal::IsInCategory;

    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    const std::string& Category() const override { return _category; }
    void Category(std::string category) { _category = std::move(category); }
    GoalState State() const override { return GoalState::Inactive; }

    // All three throw.
    void Run() override;
    void Paused() override { ThrowNotImplemented("Paused"); }
    void Resumed() override { ThrowNotImplemented("Resumed"); }

    template <class Type>
    static void Describe(Type& type) {
        IGoal::Describe(type);
        type.Field("Name", &Goal::_name).Field("Category", &Goal::_category);
    }

  private:
    std::string _name, _category;
};

struct GoalFinished : IMessagePacketData {
    GoalFinished(IGoal& goal, Engine::Ref<ManagedBehaviour> owner)
        : Goal(&goal), Owner(owner), GoalName(goal.Name()), IsCompleted(goal.State() == GoalState::Complete) {}

    std::size_t GetHashCode() const { return std::hash<const IGoal*>()(Goal); }

    /// Good while the packet is being delivered.
    IGoal* Goal;
    Engine::Ref<ManagedBehaviour> Owner;
    std::string GoalName;
    bool IsCompleted;
};

class IGoalFinished : public virtual IMessagePacketReceiver<GoalFinished> {};

/// For authors' tools: the field names a goal.
struct GoalAttribute : RuleAttribute {
    GoalAttribute() = default;
    GoalAttribute(const Engine::TypeInfo& type, bool includeChildClasses) : RuleAttribute(type, includeChildClasses) {}
};

}  // namespace Vantor
