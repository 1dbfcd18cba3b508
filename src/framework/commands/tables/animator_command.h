/*
 * Holds the commands that write one parameter or set one trigger on an Animator, and the handlers
 * whose settings feed them. The parameter commands keep the animator they were given, while the
 * trigger commands work from a scene object and find its animator at each run.
 * AbstractAnimatorHandler settles which animator is meant and relays animation ends;
 * AnimatorCommand adds the values and builds the table.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/motion/animator.h"
#include "framework/commands/abstract_command_handler.h"

namespace Vantor::Commands {

// The setter is a template argument, so one body serves each type of parameter: SetAnimatorBool
// built with the name "open" and the value true calls SetBool("open", true) on its animator.
template <class TValue, void (Engine::Animator::*Set)(std::string_view, TValue)>
class SetAnimatorParameter : public AbstractCommand {
  public:
    SetAnimatorParameter(Engine::Ref<Engine::Animator> animator, std::string name, TValue value)
        : _animator(animator), _name(std::move(name)), _value(value) {}

  private:
    void RunInternal() override { ((*_animator).*Set)(_name, _value); }

    Engine::Ref<Engine::Animator> _animator;
    std::string _name;
    // A copy made at construction, so a later change to the handler's setting does not reach a
    // command that is already built.
    TValue _value;
};

struct SetAnimatorBool : SetAnimatorParameter<bool, &Engine::Animator::SetBool> {
    using SetAnimatorParameter::SetAnimatorParameter;
};
struct SetAnimatorInt : SetAnimatorParameter<std::int32_t, &Engine::Animator::SetInt> {
    using SetAnimatorParameter::SetAnimatorParameter;
};
struct SetAnimatorFloat : SetAnimatorParameter<float, &Engine::Animator::SetFloat> {
    using SetAnimatorParameter::SetAnimatorParameter;
};

/// On the animator of that object; without one the command is reported.
void SetTriggerOn(const Engine::Ref<Engine::SceneObject>& object, std::string_view trigger,
                  const AbstractCommand& command);

class SetAnimatorTrigger : public AbstractTriggerableCommand {
  public:
    // The animator must not be null, because its object is read for the base class. Only that
    // object is kept, not the animator.
    SetAnimatorTrigger(const Engine::Ref<Engine::Animator>& animator, std::string name)
        : AbstractTriggerableCommand(animator->GameObject()), _name(std::move(name)) {}

  private:
    void RunInternal() override { SetTriggerOn(gameObject, _name, *this); }
    std::string _name;
};

/// On the player, or else on the triggering object.
class TriggerableSetAnimatorTrigger : public AbstractTriggerableCommand {
  public:
    explicit TriggerableSetAnimatorTrigger(std::string name, bool usePlayer = false)
        : _name(std::move(name)), _usePlayer(usePlayer) {}

  private:
    void RunInternal() override;
    std::string _name;
    bool _usePlayer;
};

/// The settings of a table for an animator. Passes the ends of animations on to its entry.
class AbstractAnimatorHandler : public AbstractCommandHandler, public virtual IAnimationCompleted {
  public:
    const std::string& AnimatorState() const { return _animatorState; }
    void AnimationCompleted(Engine::Ref<Engine::Animator> animator, const Engine::AnimatorStateInfo& state) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_animator", &AbstractAnimatorHandler::_animator)
            .Field("_variableName", &AbstractAnimatorHandler::_variableName)
            .Field("_animatorState", &AbstractAnimatorHandler::_animatorState)
            .Field("_usePlayer", &AbstractAnimatorHandler::_usePlayer);
    }

  protected:
    void OnStart() override;
    void OnReset() override;

    // Taken from the handler's own object on reset, and from the player on start if `_usePlayer`
    // is set.
    Engine::Ref<Engine::Animator> _animator;
    /// Of the parameter or trigger.
    std::string _variableName;
    std::string _animatorState;
    // Decides two things: which animator is taken on start, and whom
    // "Animator/Triggerable/Trigger" addresses.
    bool _usePlayer = false;
};

class AnimatorCommand : public AbstractAnimatorHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractAnimatorHandler::Describe(type);
        type.Field("_setBool", &AnimatorCommand::_setBool)
            .Field("_setInt", &AnimatorCommand::_setInt)
            .Field("_setFloat", &AnimatorCommand::_setFloat);
    }

  protected:
    CommandTable CreateCommandList() override;
    void OnReset() override;

  private:
    // One value for each of the three setters. They share `_variableName`, and the key that is run
    // decides which value is written.
    bool _setBool = false;
    std::int32_t _setInt = 0;
    float _setFloat = 0;
};

}  // namespace Vantor::Commands
