#pragma once

#include <string>

#include "engine/types/type_info.h"
#include "framework/commands/handlers/abstract_handler.h"
#include "framework/commands/i_goal.h"

namespace Vantor {

enum class GoalAggregationMode { Append, Override, Replace };
enum class GoalSorting { None, HighestPriority };
enum class Execute { InSequence, InParallel };

/// Runs its list in sequence, waiting at each entry that is itself an `IGoal` until it hears that goal's name, or all
/// at once. It completes only when its list is empty: when it is run so, or when the last goal has been taken out.
class AbstractGoalHandler : public AbstractHandler,
                            public virtual Commands::IGoalCommandHandler,
                            public virtual IGoalCompleted {
  public:
    using Entry = Engine::Ref<Vantor::Commands::CommandBehaviour>;

    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;
    void GoalCompleted(const std::string& goalName) override;
    void Complete();

    bool HasFirst() const { return bool(First()); }
    Entry First() const { return Command.empty() ? nullptr : Command.front(); }
    /// Entries have no priority, so they stay as the author listed them.
    void SortGoals() {}
    void MoveToTop(const IGoal& goal);
    static void StartOnRun(IGoal& goal);

    /// On a new object below this one.
    template <class TGoal>
    Engine::Ref<TGoal> AddGoal(GoalAggregationMode mode) {
        return AddGoal(AppendChild(Engine::TypeOf<TGoal>().ShortName())->template AddComponent<TGoal>(), mode);
    }
    /// `Override` hands it to the goal of its name, where there is one. `Replace` cancels the entry of its class, and
    /// adds nothing without one.
    template <class TGoal>
    Engine::Ref<TGoal> AddGoal(const Engine::Ref<TGoal>& goal, GoalAggregationMode mode) {
        Engine::Ref<TGoal> known = mode == GoalAggregationMode::Override ? FindGoal<TGoal>() : nullptr;
        if (known) known->Override(*goal);
        else if (mode != GoalAggregationMode::Replace || CancelEntryOf(goal->Type())) Append(goal);
        return goal;
    }
    /// The entry that is named like the class, if it is one.
    template <class TGoal>
    Engine::Ref<TGoal> FindGoal() const {
        auto found = FindNamed(Engine::TypeOf<TGoal>().ShortName());
        return found != Command.end() ? dynamic_cast<TGoal*>(found->Get()) : nullptr;
    }
    template <class TGoal>
    Engine::Ref<TGoal> FindGoalOfType() const {
        for (const Entry& entry : Command)
            if (auto* goal = dynamic_cast<TGoal*>(entry.Get())) return goal;
        return nullptr;
    }
    /// From the list, else from an active child, else a new one.
    template <class TGoal>
    Engine::Ref<TGoal> FindOrAddGoal(GoalAggregationMode mode) {
        if (Engine::Ref<TGoal> goal = FindGoal<TGoal>()) return goal;
        for (const Engine::Transform* child : Transform()->Children())
            if (auto goal = child->GameObject()->GetComponent<TGoal>(); goal && child->GameObject()->Active())
                return AddGoal(goal, mode);
        return AddGoal<TGoal>(mode);
    }

    Events::DispatchMode ChildDispatchMode() const override { return Events::DispatchMode::Parent; }
    Events::DispatchTargetting ChildDispatchTargetting() const override { return Events::DispatchTargetting::This; }
    Engine::Ref<Engine::SceneObject> GetDispatchTarget() const override { return GameObject(); }
    Engine::Ref<Engine::Component> TargetComponent() const override { return const_cast<AbstractGoalHandler*>(this); }

    /// For code: what a scene wires to it is dropped. Scenes use `_onCompleted`.
    Engine::CallbackList<void()> OnComplete;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_onCompleted", &AbstractGoalHandler::_onCompleted)
            .Field("_executionMode", &AbstractGoalHandler::_executionMode)
            .Field("_sortMode", &AbstractGoalHandler::_sortMode)
            .Field("OnComplete", &AbstractGoalHandler::OnComplete);
    }

  protected:
    /// An entry is done.
    virtual void OnCompleted(const Entry&) {}
    virtual void OnAdded(const Entry&) {}
    /// The handler is done.
    virtual void OnCompleted() {}

    void OnAwake() override;

  private:
    void Start(const Engine::Ref<Engine::SceneObject>& context);
    /// Takes its own copy of the entries, for the hooks may take them out of the list.
    void Walk(CommandBehaviours entries, Engine::Ref<Engine::SceneObject> context);
    /// In a sequence: walks on from that entry.
    void WalkFrom(const Entry& command, const Engine::Ref<Engine::SceneObject>& context);
    void CompleteNextGoal(std::string_view goalName);
    CommandBehaviours::const_iterator FindNamed(std::string_view name) const;
    bool CancelEntryOf(const Engine::TypeInfo& type);
    void Append(const Entry& goal);
    Engine::Ref<Engine::SceneObject> AppendChild(std::string_view name);

    CommandBehaviours _onCompleted;
    Execute _executionMode = Execute::InSequence;
    GoalSorting _sortMode = GoalSorting::None;
    Engine::Ref<Engine::SceneObject> _lastTarget;
};

/// Keeps its entries when they are done, so it can be run again.
class GoalHandler : public AbstractGoalHandler {};

/// Takes its entries out as they are done, and completes with its last goal. It is a goal itself.
class GoalStack : public AbstractGoalHandler, public virtual IGoal {
  public:
    GoalState State() const override { return _state; }
    void State(GoalState state) { _state = state; }
    const std::string& Category() const override { return _category; }
    void Category(std::string category) { _category = std::move(category); }
    bool IsInCategory(std::string_view) const override { return false; }
    void Override(IGoal&) override {}

    template <class Type>
    static void Describe(Type& type) {
        AbstractGoalHandler::Describe(type);
        type.Field("Category", &GoalStack::_category);
    }

  protected:
    using AbstractGoalHandler::OnCompleted;
    void OnCompleted(const Entry& command) override;
    void OnRegister() override;

  private:
    GoalState _state = GoalState::Inactive;
    std::string _category;
};

}  // namespace Vantor
