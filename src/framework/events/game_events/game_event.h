#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/component.h"
#include "framework/events/game_events/event_trigger.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/records/abstract_rule.h"

namespace Vantor {

class IObserveableGameEvent;
class ManagedBehaviour;

enum class EventFiring {
    /// Any number of times.
    Stateless,
    /// Once in each game session.
    OneShot
};

enum class ChildEventHandling { All, Random, Prioritised };

/// On what an event acts. All but `None` need an invoker.
enum class InvocationTarget {
    None,
    Invoker,
    Player,
    Camera,
    /// What the invoker names as an `ITargetComponent`.
    Target
};

struct DelayedEvent {
    std::string Name;
    /// In seconds.
    float Delay = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &DelayedEvent::Name).Field("Delay", &DelayedEvent::Delay);
    }
};

namespace Events {

/// A moment of the story, as a record of a rule file. It is fired by name: `GameEventService::Fire("Utility/Tickle",
/// this)`. Then it runs goals, changes game properties and animators, and does what its kind adds to that; the
/// controller fires its children.
class GameEvent : public Storage::AbstractRule,
                  public virtual IGameEvent,
                  public virtual IPriority,
                  public virtual ICategory {
  public:
    using Names = std::vector<std::string>;
    using Properties = std::vector<GameProperty>;

    static constexpr std::string_view Undefined = "Undefined";
    static constexpr std::string_view PropertyPrefixForNiceName = "Event/";

    const std::string& Category() const override { return _category; }
    /// Letter case does not count.
    bool IsInCategory(std::string_view category) const;
    /// Exactly of that kind.
    bool IsSpecificType(const Engine::TypeInfo& type) const;
    int Priority() const override { return _priority; }
    float Delay() const { return _delay; }
    /// How long the controller holds it back.
    virtual float FiringDelay() const { return _delay; }
    float ChildDelay() const { return _childDelay; }
    EventFiring Firing() const { return _firing; }
    Vantor::ChildEventHandling ChildHandling() const { return _childHandling; }
    InvocationTarget Targetting() const { return _targetting; }
    bool RequiresInvocationTarget() const { return _targetting != InvocationTarget::None; }

    /// How often it has fired since the rules were loaded.
    int InvocationCount() const { return _invocationCount; }
    bool HasFired() const { return _invocationCount != 0; }
    std::string FiredPropertyName() const { return "Fired" + Name(); }
    std::string HasFiredPropertyName() const { return "HasFired" + Name(); }

    const Names& ParentEvents() const { return _parentEvents; }
    const Names& ChildEvents() const { return _childEvents; }
    const std::vector<DelayedEvent>& DelayedChildEvents() const { return _delayedChildEvents; }
    const Names& Goals() const { return _goals; }
    const Properties& Set() const { return _set; }
    const Properties& Add() const { return _add; }
    const Names& Toggle() const { return _toggle; }
    const Properties& AnimVarSet() const { return _animSet; }
    const Properties& AnimVarAdd() const { return _animAdd; }
    const Names& AnimVarToggle() const { return _animToggle; }
    const std::vector<EventTrigger>& Triggers() const { return _triggers; }
    const std::vector<EventCondition>& Restrictions() const { return _restrictions; }
    int ParentCount() const { return static_cast<int>(_parentEvents.size()); }
    int ChildCount() const { return static_cast<int>(_childEvents.size()); }
    int DelayedChildCount() const { return static_cast<int>(_delayedChildEvents.size()); }
    int GoalCount() const { return static_cast<int>(_goals.size()); }
    bool HasParent() const { return !_parentEvents.empty(); }
    bool HasChildren() const { return !_childEvents.empty() || !_delayedChildEvents.empty(); }
    bool HasGameProperties() const { return !_set.empty() || !_add.empty() || !_toggle.empty(); }
    bool HasAnimatorVars() const { return !_animSet.empty() || !_animAdd.empty() || !_animToggle.empty(); }
    /// Empty, and reported, for a place without a child.
    std::string GetChild(int index) const;

    /// Whether its kind is ready for it. The controller asks this and checks the restrictions.
    virtual bool CanInvoke() const { return true; }
    /// Fires it without its children and without regard to its restrictions; tells whether it fired.
    bool Invoke(const Engine::Ref<Engine::Component>& invoker);

    // Of the last firing that needed an invoker.
    const Engine::Ref<Engine::Component>& Invoker() const { return _invoker; }
    const Engine::Ref<ManagedBehaviour>& InvokingBehaviour() const { return _invokingBehaviour; }
    const Engine::Ref<Engine::Component>& Target() const { return _target; }

    // For tools that write rule files. An event does not take its own name, nor the same name twice.
    void AddChild(const std::string& name) { AddName(_childEvents, name); }
    void AddParent(const std::string& name) { AddName(_parentEvents, name); }
    void AddDelayedChild(const std::string& name, float delay);
    void RemoveChild(const std::string& name) { RemoveName(_childEvents, name, "child"); }
    void RemoveParent(const std::string& name) { RemoveName(_parentEvents, name, "parent"); }

    void PreProcess() override;
    void Process() override;
    void PostProcess() override;

    static bool IsNullOrUndefined(std::string_view text) { return text.empty() || text == Undefined; }
    /// Whether T is the role of one kind of observable event.
    template <class T>
    static bool IsObserveableGameEventInterface() {
        return Engine::TypeOf<T>().IsRole() && !std::is_same_v<T, IObserveableGameEvent> &&
               !std::is_same_v<T, IGameEvent>;
    }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Category", &GameEvent::_category)
            .Field("Priority", &GameEvent::_priority)
            .Field("Delay", &GameEvent::_delay)
            .Field("ChildDelay", &GameEvent::_childDelay)
            .Field("InvocationCount", &GameEvent::_invocationCount, Engine::FieldUse::WrittenOnly)
            .Field("Firing", &GameEvent::_firing)
            .Field("ChildHandling", &GameEvent::_childHandling)
            .Field("Targetting", &GameEvent::_targetting)
            .Field("Hooks", &GameEvent::_parentEvents)
            .Field("Children", &GameEvent::_childEvents)
            .Field("DelayedChildren", &GameEvent::_delayedChildEvents)
            .Field("Goals", &GameEvent::_goals)
            .Field("Set", &GameEvent::_set)
            .Field("Add", &GameEvent::_add)
            .Field("Toggle", &GameEvent::_toggle)
            .Field("AnimVarSet", &GameEvent::_animSet)
            .Field("AnimVarAdd", &GameEvent::_animAdd)
            .Field("AnimVarToggle", &GameEvent::_animToggle)
            .Field("Triggers", &GameEvent::_triggers)
            .Field("Restrictions", &GameEvent::_restrictions);
    }

  protected:
    /// What the kind does when it fires; false for a failure, after saying why.
    virtual bool InvokeInternal() { return true; }
    virtual void OnPreFire();
    virtual void OnPostFire() { ++_invocationCount; }

    void Targetting(InvocationTarget targetting) { _targetting = targetting; }
    /// Reports names that no event has, with the closest one.
    void CheckNames(const Names& names, std::string_view what) const;

  private:
    bool TakeInvoker(const Engine::Ref<Engine::Component>& invoker);
    bool FindTarget();
    void RunGoals();
    void SetGameProperties();
    void SetAnimatorVars();
    void AddName(Names& names, const std::string& name);
    void RemoveName(Names& names, const std::string& name, std::string_view what);
    bool IsItself(std::string_view name) const;

    std::string _category;
    int _priority = 0;
    float _delay = 0, _childDelay = 0;
    int _invocationCount = 0;
    EventFiring _firing = EventFiring::Stateless;
    ChildEventHandling _childHandling = ChildEventHandling::All;
    InvocationTarget _targetting = InvocationTarget::None;
    Names _parentEvents, _childEvents;
    std::vector<DelayedEvent> _delayedChildEvents;
    Names _goals;
    Properties _set, _add;
    Names _toggle;
    Properties _animSet, _animAdd;
    Names _animToggle;
    std::vector<EventTrigger> _triggers;
    std::vector<EventCondition> _restrictions;

    Engine::Ref<Engine::Component> _invoker;
    Engine::Ref<ManagedBehaviour> _invokingBehaviour;
    Engine::Ref<Engine::Component> _target;
};

}  // namespace Events
}  // namespace Vantor
