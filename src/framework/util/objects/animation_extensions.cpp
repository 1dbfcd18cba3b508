/*
 * Passes game properties on to the parameters of an animator, and finds the states of an Animation
 * by index. SetVar and AddToVar first sort out triggers with IsTrigger, then pick the animator
 * call by the type the value holds. What fits no call ends in Refuse, whose result goes back to
 * the caller.
 */
#include "framework/util/objects/animation_extensions.h"

#include "framework/core/refuse.h"
#include "framework/rules/properties/game_property.h"

namespace AnimationExtensions {
namespace {

using Vantor::IGameProperty;
using Vantor::PropertyType;
using Vantor::Refuse;

// Needs a property that has a type. Both callers get here only after IsTrigger was false, which
// rules out a null Type().
bool RefuseType(const IGameProperty& property, std::string_view allowed) {
    return Refuse("Events", "Animation Variable '{}' had an invalid type: <{}> Animator can only {}", property.Name(),
                  property.Type()->Name(), allowed);
}
/// Its value only says what a trigger is for.
bool IsTrigger(const IGameProperty& property) { return !property.Type() || property.Value().Is(PropertyType::Text); }

}  // namespace

bool SetVar(const Ref<Animator>& animator, const IGameProperty& property) {
    const Vantor::PropertyValue& value = property.Value();
    // The trigger test has to stay first: it also catches properties without a type, which
    // RefuseType could not name.
    if (IsTrigger(property)) animator->SetTrigger(property.Name());
    else if (auto* number = value.As<std::int32_t>()) animator->SetInt(property.Name(), *number);
    else if (auto* share = value.As<float>()) animator->SetFloat(property.Name(), *share);
    else if (auto* truth = value.As<bool>()) animator->SetBool(property.Name(), *truth);
    else return RefuseType(property, "take 'Bools, Integers, Floats and Strings(Triggers)'");
    return true;
}

bool AddToVar(const Ref<Animator>& animator, const IGameProperty& property) {
    const std::string& name = property.Name();
    const Vantor::PropertyValue& value = property.Value();
    if (IsTrigger(property))
        return Refuse("Events", "Animation Trigger, can't be added to. It can only be Set/Invoked");
    if (value.Is(PropertyType::Boolean))
        return Refuse("Events", "Animation Variable of type Boolean, can't be added to");
    if (auto* number = value.As<std::int32_t>()) {
        // Wraps around.
        auto sum = static_cast<std::uint32_t>(animator->GetInt(name)) + static_cast<std::uint32_t>(*number);
        // The sum is made unsigned because signed overflow is undefined: 2147483647 plus 1 is
        // stored as -2147483648.
        animator->SetInt(name, static_cast<std::int32_t>(sum));
    } else if (auto* share = value.As<float>()) {
        animator->SetFloat(name, animator->GetFloat(name) + *share);
    } else {
        return RefuseType(property, "add to 'Integers and Floats'");
    }
    return true;
}

bool ToggleVar(const Ref<Animator>& animator, std::string_view name) {
    // A name that is missing or belongs to another type of parameter is refused before anything is
    // read or written.
    if (!animator->HasParameter(name, Engine::AnimatorParameter::Type::Bool))
        return Refuse("Events", "Animation Variable of type Boolean does not exist");
    animator->SetBool(name, !animator->GetBool(name));
    return true;
}

bool IsNameHash(const Ref<Animation>&, std::string_view name, int hash) { return Engine::AnimatorHash(name) == hash; }

Animation::State* GetClipAt(const Ref<Animation>& animation, int index) {
    // The animation is tested before its states are counted. With 3 states, 0 to 2 are valid; -1
    // and 3 give nullptr.
    bool isThere = animation && index >= 0 && index < std::ssize(animation->States());
    return isThere ? &animation->States()[index] : nullptr;
}
std::shared_ptr<const Engine::AnimationClip> GetClipClipAt(const Ref<Animation>& animation, int index) {
    const Animation::State* state = GetClipAt(animation, index);
    // Null can mean that there is no such state or that the state has no clip.
    return state ? state->Clip : nullptr;
}
int GetClipList(const Ref<Animation>& animation, std::vector<std::string>& names) {
    // Names from an earlier call are dropped. Unlike GetClipAt, this needs an animation that is
    // not null.
    names.clear();
    for (const Animation::State& state : animation->States()) names.push_back(state.Name);
    return static_cast<int>(names.size());
}

}  // namespace AnimationExtensions
