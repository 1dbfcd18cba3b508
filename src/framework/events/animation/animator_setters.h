/*
 * Declares two behaviours for animator states, one that writes a bool parameter and one that
 * raises a trigger. Both take the parameter's name and the moment to act from their described
 * fields, and compare that moment in the entry and exit calls.
 */
#pragma once

#include <string>

#include "engine/motion/animator_state_behaviour.h"

namespace Vantor::Anim {

// None is the default of both behaviours, so they do nothing until a moment is chosen.
enum class SetDuring { None, OnEnter, OnExit };

/// Sets a parameter of the animator when it enters or leaves the state.
class SetBool : public Engine::AnimatorStateBehaviour {
  public:
    void EngineStateEntered(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) override;
    void EngineStateExited(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_name", &SetBool::_name).Field("_value", &SetBool::_value).Field("_mode", &SetBool::_mode);
    }

  private:
    std::string _name;
    // Written as it stands: false clears the parameter, it doesn't switch the behaviour off.
    bool _value = false;
    SetDuring _mode = SetDuring::None;
};

// Has no value field, since a trigger is only ever raised here.
class SetTrigger : public Engine::AnimatorStateBehaviour {
  public:
    void EngineStateEntered(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) override;
    void EngineStateExited(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_name", &SetTrigger::_name).Field("_mode", &SetTrigger::_mode);
    }

  private:
    std::string _name;
    SetDuring _mode = SetDuring::None;
};

}  // namespace Vantor::Anim
