/*
 * Prepares a game event from its record and carries out one firing of it. PreProcess and Process
 * ready its properties, triggers and restrictions, and PostProcess checks the names of other
 * events. Invoke then takes the invoker and finds a target if the targetting asks for one, asks
 * CanInvoke, runs goals, changes properties and animator variables, and lets the kind act through
 * InvokeInternal. Invoker, invoking behaviour and target are kept in the event, so the later steps
 * and the derived kinds read them from there.
 */
#include "framework/events/game_events/game_event.h"

#include <fmt/format.h>

#include "engine/motion/animator.h"
#include "framework/commands/i_goal.h"
#include "framework/commands/i_target_component.h"
#include "framework/core/actors/game_camera.h"
#include "framework/core/actors/player.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_lookup.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/named_utils.h"
#include "framework/util/objects/animation_extensions.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::Events {

bool GameEvent::IsInCategory(std::string_view category) const {
    return StringExtensions::EqualsInvariant(_category, category);
}
bool GameEvent::IsSpecificType(const Engine::TypeInfo& type) const {
    // Compares addresses, which relies on one TypeInfo for each type. The typeid is that of the
    // actual object, so an event of a derived kind does not match its base.
    return &Engine::Types().Of(typeid(*this)) == &type;
}
bool GameEvent::IsItself(std::string_view name) const { return StringExtensions::EqualsInvariant(name, Name()); }

std::string GameEvent::GetChild(int index) const {
    if (CollectionExtension::ExistsAt(_childEvents, index)) return _childEvents[index];
    Log::Error("Event", fmt::format("No child exists at index '{}' on the game event: '{}'", index, Name()));
    return {};
}

void GameEvent::PreProcess() {
    OnInitialise();
    // The two toggle lists are absent because they hold plain names, not properties.
    for (Properties* properties : {&_set, &_add, &_animSet, &_animAdd})
        for (GameProperty& property : *properties) property.PreProcess();
    for (EventTrigger& trigger : _triggers) trigger.PreProcess();
    for (EventCondition& restriction : _restrictions) restriction.PreProcess();
    OnPreProcess();
}

void GameEvent::Process() {
    // Runs a second time after PreProcess, so an override must give the same result when repeated,
    // as filling in an empty name does.
    OnInitialise();
    for (Properties* properties : {&_set, &_add, &_animSet, &_animAdd})
        for (GameProperty& property : *properties) property.Process();
    for (EventTrigger& trigger : _triggers) {
        trigger.Process();
        // Hands the event's name down to the conditions, which carry it as their owner.
        trigger.Owner(Name());
    }
    for (EventCondition& restriction : _restrictions) {
        restriction.Process();
        restriction.Owner(Name());
    }
    OnProcess();
}

// The events named here must already be known to GameEventLookup, or they are reported as missing.
// Bad names are only logged and stay in the lists.
void GameEvent::PostProcess() {
    CheckNames(_parentEvents, "hook");
    CheckNames(_childEvents, "child");
    CheckNames(NamedUtils::GetNames(_delayedChildEvents), "delayed child");
    OnPostProcess();
}

void GameEvent::CheckNames(const Names& names, std::string_view what) const {
    for (const std::string& name : names) {
        if (IsItself(name)) Log::Error("Event", fmt::format("Event '{}' names itself as {}", Name(), what));
        else if (!GameEventLookup::Find(name))
            Log::Error("Event", fmt::format("Event '{}' names a {} that does not exist: '{}'{}", Name(), what, name,
                                            GameEventLookup::ClosestTo(name)));
    }
}

bool GameEvent::Invoke(const Engine::Ref<Engine::Component>& invoker) {
    // With targetting None this is skipped: a null invoker is accepted, and the stored invoker and
    // target are left untouched.
    if (RequiresInvocationTarget() && !TakeInvoker(invoker)) return false;
    if (!CanInvoke()) {
        Log::Warn("Events", fmt::format("Invalid invocation for game event: '{}' of firing type: '{}'.", Name(),
                                        Engine::NameOf(_firing)));
        return false;
    }
    // Comes before InvokeInternal, so the kind already sees the changed properties and the effects
    // of the goals.
    OnPreFire();
    // A failure here does not take back what OnPreFire did, but the invocation count stays as it
    // was.
    if (!InvokeInternal())
        return Refuse("Events",
                      "Failed to invoke game event, please check the error log for the specific GameEvent error");
    OnPostFire();
    return true;
}

bool GameEvent::TakeInvoker(const Engine::Ref<Engine::Component>& invoker) {
    if (!invoker)
        return Refuse("Events",
                      "Could not invoke the game event '{}' since the invoker was null. Please tell us what is firing "
                      "this event!",
                      Name());
    // Both fields must be set before FindTarget, which reads the invoking behaviour.
    _invoker = invoker;
    _invokingBehaviour = invoker->Type().Cast<ManagedBehaviour>(invoker.Get());
    if (!_invokingBehaviour)
        return Refuse("Events",
                      "Could not invoke the game event '{}', since it required an invoker, but that invoker was a "
                      "ManagedBehaviour, got type: '{}'",
                      Name(), invoker->Type().Name());
    if (!FindTarget())
        return Refuse("Events",
                      "Failed invocation for game event: '{}' of firing type: '{}', since a target could not be set",
                      Name(), Engine::NameOf(_firing));
    return true;
}

// Only the Target case checks for null. Player and Camera succeed with whatever Game returns,
// which is why OnPreFire tests _target again.
bool GameEvent::FindTarget() {
    switch (_targetting) {
        case InvocationTarget::Invoker:
            _target = _invokingBehaviour;
            return true;
        case InvocationTarget::Player:
            _target = Game::Player();
            return true;
        case InvocationTarget::Camera:
            _target = Game::WorldCamera();
            return true;
        case InvocationTarget::Target:
            break;
        // None does not get here, since Invoke asks for a target only when the targetting is
        // something else.
        default:
            Log::Error("Event", "Invocation target is not implemented " + Engine::NameOf(_targetting));
            return false;
    }
    // The invoker itself is not the target here; it has to name one through ITargetComponent.
    auto* owner = _invokingBehaviour->Type().Cast<ITargetComponent>(_invokingBehaviour.Get());
    if (!owner) {
        Log::Error("Event",
                   "Target did not implement the interface '" + Engine::TypeOf<ITargetComponent>().Name() +
                       "', the event will not be able to invoke without a target!",
                   _invokingBehaviour);
        return false;
    }
    Engine::Ref<Engine::Component> target = owner->TargetComponent();
    Log::ErrorIf("Event", !target,
                 "Target component's target property was null, the event will not be able to invoke without a target!",
                 _invokingBehaviour);
    if (target) _target = target;
    return static_cast<bool>(target);
}

// The order matters: goals run while the properties still have their old values, and animators
// change last. Without a target the animator variables are left out and the firing goes on.
void GameEvent::OnPreFire() {
    if (!_goals.empty()) RunGoals();
    SetGameProperties();
    if (HasAnimatorVars() && _target) SetAnimatorVars();
}

// Problems with goals are logged but do not stop the firing, and a goal that is not found does not
// keep the next ones from running.
void GameEvent::RunGoals() {
    if (!_invokingBehaviour) {
        Log::Error("Event", fmt::format("Goals can only be run from the invoking behaviour, there was none for this "
                                        "event '{}'",
                                        Name()));
        return;
    }
    auto object = _invokingBehaviour->GameObject();
    auto goals = object->GetComponents<IGoal>();
    if (goals.empty())
        Log::Error("Event",
                   fmt::format("Could not find any goals on the invoking gameobject '{}'. Components that are "
                               "goals must implement the IGoal interface",
                               object->Name()),
                   object);
    for (const std::string& name : _goals) {
        auto goal = CollectionExtension::FindNamed(goals, name);
        if (goal) Engine::Guard(object.Get(), "a goal", [&] { goal->Run(); });
        else Refuse("Events", "Could not find goal '{}' on the invoking gameobject '{}'", name, object->Name());
    }
}

// Set comes before Add, so a property in both lists ends at the same value each time: with Set 5
// and Add 2 it is 7 after every firing.
void GameEvent::SetGameProperties() {
    for (const GameProperty& property : _set) GlobalProperties::Set(property.Name(), property.Value());
    for (const GameProperty& property : _add) GlobalProperties::Add(property.Name(), property.Value());
    for (const std::string& name : _toggle) GlobalProperties::Toggle(name);
}

// Needs a target, which OnPreFire has checked. A target without an Animator is reported, and the
// event still fires.
void GameEvent::SetAnimatorVars() {
    auto object = _target->GameObject();
    auto animator = object->GetComponent<Engine::Animator>();
    if (!animator) {
        Log::Error("Event",
                   fmt::format("Couldn't set animation variables in event: '{}', since the target did not "
                               "have an Animator",
                               Name()),
                   object);
        return;
    }
    for (const GameProperty& property : _animSet) AnimationExtensions::SetVar(animator, property);
    for (const GameProperty& property : _animAdd) AnimationExtensions::AddToVar(animator, property);
    for (const std::string& name : _animToggle) AnimationExtensions::ToggleVar(animator, name);
}

// The event's own name is refused with an error in any letter case, while a name already in the
// list is skipped silently.
void GameEvent::AddName(Names& names, const std::string& name) {
    if (IsItself(name)) return Log::Error("Event", "Recursion is forbidden '" + name + "'");
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}
void GameEvent::AddDelayedChild(const std::string& name, float delay) {
    if (IsItself(name)) return Log::Error("Event", "Recursion is forbidden '" + name + "'");
    // The first delay wins: adding a name with 2 seconds and again with 5 keeps 2.
    if (!CollectionExtension::ContainsNamed(_delayedChildEvents, name)) _delayedChildEvents.push_back({name, delay});
}
void GameEvent::RemoveName(Names& names, const std::string& name, std::string_view what) {
    // The erase returns how many entries went, so zero means that the name was not in the list.
    if (std::erase(names, name) > 0) return;
    Log::Error("Event", fmt::format("Couldn't remove {0} event, since the event '{1}' did not have {0} called '{2}'",
                                    what, Name(), name));
}

}  // namespace Vantor::Events
