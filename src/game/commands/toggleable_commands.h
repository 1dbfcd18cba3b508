#pragma once

#include <memory>
#include <string>

#include "framework/commands/abstract_command_handler.h"
#include "framework/rules/properties/game_property_condition.h"

namespace Engine {
class Button;
}

namespace Tovrik::Wrenfold {

/// Runs `_runCommand` while the global property `_name` passes its condition, and else `_falseRunCommand`. Without a
/// condition it runs neither.
class AbstractToggleableCommandHandler : public Vantor::Commands::AbstractCommandHandler {
  public:
    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;
    /// Built on first use.
    const Vantor::GamePropertyCondition* Conditional();

    template <class Type>
    static void Describe(Type& type) {
        using Self = AbstractToggleableCommandHandler;
        AbstractCommandHandler::Describe(type);
        type.Field("_falseRunCommand", &Self::_falseRunCommand)
            .Field("_name", &Self::_name)
            .Field("_condition", &Self::_condition)
            .Field("_is", &Self::_is);
    }

  private:
    Vantor::Commands::AbstractCommand* PrepareByCondition();

    std::string _falseRunCommand, _name;
    Vantor::ConditionalOperator _condition = Vantor::ConditionalOperator::None;
    Vantor::GamePropertyConditionalValue _is;
    std::shared_ptr<Vantor::GamePropertyCondition> _conditional;
};

namespace Model {

class ButtonInteractableCommand : public Vantor::Commands::AbstractTriggerableCommand {
  public:
    ButtonInteractableCommand(const Engine::Ref<Engine::Button>& target, bool value);

  private:
    void RunInternal() override;

    Engine::Ref<Engine::Button> _target;
    bool _value;
};

/// Locks and unlocks a button: that of its own object, unless it names one.
class ButtonCommand : public AbstractToggleableCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractToggleableCommandHandler::Describe(type);
        type.Field("_button", &ButtonCommand::_button);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::Button> _button;
};

/// The keys "GameObject/…", for its own object unless it names one.
class GameObjectExtendedCommand : public AbstractToggleableCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractToggleableCommandHandler::Describe(type);
        type.Field("_gameObject", &GameObjectExtendedCommand::_gameObject);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::SceneObject> _gameObject;
};

}  // namespace Model
}  // namespace Tovrik::Wrenfold
