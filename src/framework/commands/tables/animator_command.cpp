/*
 * Sets animator parameters and triggers for a command table, and passes the end of an animation on
 * to the handler's command. The table is built from the handler's settings, among them the
 * animator, which may be the object's own or the player's. Both trigger commands end in
 * SetTriggerOn, which looks the animator up at each run.
 */
#include "framework/commands/tables/animator_command.h"

#include "framework/core/actors/player.h"
#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor::Commands {
namespace {

// Shared by the two alternatives in CreateCommandList and by the run in OnReset, so the key exists
// with or without an animator.
constexpr const char* ActivateTrigger = "Animator/ActivateTrigger";

}  // namespace

void SetTriggerOn(const Engine::Ref<Engine::SceneObject>& object, std::string_view trigger,
                  const AbstractCommand& command) {
    // A null object skips the lookup and ends in the same error as an object without an Animator.
    if (auto animator = object ? object->GetComponent<Engine::Animator>() : nullptr)
        return animator->SetTrigger(trigger);
    Log::Error("Command",
               fmt::format("Command '{}' ({}) could not find the Animator on gameobject: {}",
                           command.Parent()->GameObject()->Name(), command.TypeName(), command.Target()->Name()),
               command.Target());
}

void TriggerableSetAnimatorTrigger::RunInternal() {
    SetTriggerOn(_usePlayer ? Game::PlayerObject() : gameObject, _name, *this);
}

void AbstractAnimatorHandler::AnimationCompleted(Engine::Ref<Engine::Animator> animator,
                                                 const Engine::AnimatorStateInfo& state) {
    // The cast gives null for a command that does not implement IAnimationCompleted, and the call
    // is then dropped.
    if (auto* listener = dynamic_cast<IAnimationCompleted*>(Command())) listener->AnimationCompleted(animator, state);
}

void AbstractAnimatorHandler::OnStart() {
    AbstractCommandHandler::OnStart();
    if (!_usePlayer) return;
    // Replaces an animator chosen in the scene.
    if (const auto player = Game::Player()) _animator = player->GameObject()->GetComponent<Engine::Animator>();
    else Log::Error("Command", "_usePlayer is set, but the scene has no Player", this);
}

void AbstractAnimatorHandler::OnReset() {
    // Keeps the present animator where the object has none of its own.
    if (auto own = GameObject()->GetComponent<Engine::Animator>()) _animator = own;
}

CommandTable AnimatorCommand::CreateCommandList() {
    CommandTable table = AbstractAnimatorHandler::CreateCommandList();
    table.Add<SetAnimatorBool>("Animator/SetBool", _animator, _variableName, _setBool);
    table.Add<SetAnimatorInt>("Animator/SetInt", _animator, _variableName, _setInt);
    table.Add<SetAnimatorFloat>("Animator/SetFloat", _animator, _variableName, _setFloat);
    // SetAnimatorTrigger reads the animator's object while it is being constructed, so it can be
    // added only when there is an animator.
    if (_animator) table.Add<SetAnimatorTrigger>(ActivateTrigger, _animator, _variableName);
    else table.Add<NullObjectCommand>(ActivateTrigger);
    table.Add<TriggerableSetAnimatorTrigger>("Animator/Triggerable/Trigger", _variableName, _usePlayer);
    return table;
}

void AnimatorCommand::OnReset() {
    AbstractAnimatorHandler::OnReset();
    RunCommand(ActivateTrigger);
}

}  // namespace Vantor::Commands
