/*
 * Writes a named animator parameter when a state is entered or left. Both calls reach the
 * behaviour, and its mode decides which one acts.
 */
#include "framework/events/animation/animator_setters.h"

#include "engine/motion/animator.h"

namespace Vantor::Anim {

void SetBool::EngineStateEntered(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) {
    // Acts on one side only: true inside a state and false after it takes two behaviours, one
    // OnEnter and one OnExit.
    if (_mode == SetDuring::OnEnter) animator->SetBool(_name, _value);
}
void SetBool::EngineStateExited(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) {
    if (_mode == SetDuring::OnExit) animator->SetBool(_name, _value);
}

void SetTrigger::EngineStateEntered(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) {
    if (_mode == SetDuring::OnEnter) animator->SetTrigger(_name);
}
void SetTrigger::EngineStateExited(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo&, int) {
    if (_mode == SetDuring::OnExit) animator->SetTrigger(_name);
}

}  // namespace Vantor::Anim
