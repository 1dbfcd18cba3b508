#include "game/commands/toggleable_commands.h"

#include "engine/ui/controls/button.h"
#include "framework/commands/tables/game_object_command.h"
#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold {

const Vantor::GamePropertyCondition* AbstractToggleableCommandHandler::Conditional() {
    if (!_conditional && _condition != Vantor::ConditionalOperator::None)
        _conditional = Vantor::GamePropertyConditionalValue::CreateConditional(_name, _condition, _is);
    return _conditional.get();
}

Vantor::Commands::AbstractCommand* AbstractToggleableCommandHandler::PrepareByCondition() {
    return Prepare(Vantor::GlobalProperties::Evaluate(_name, Conditional()) ? RunCommand() : _falseRunCommand);
}

void AbstractToggleableCommandHandler::Run() {
    if (!Conditional()) return RunInternal();
    Vantor::Commands::AbstractCommand* command = PrepareByCondition();
    if (!command) return;
    command->Run();
    RunInternal();
}

void AbstractToggleableCommandHandler::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    if (!Conditional()) return RunInternal();
    Vantor::Commands::AbstractCommand* command = PrepareByCondition();
    if (!command) return;
    InvokeCommand(*command, triggeredBy);
    RunInternal();
}

namespace Model {

ButtonInteractableCommand::ButtonInteractableCommand(const Engine::Ref<Engine::Button>& target, bool value)
    : AbstractTriggerableCommand(target->GameObject()), _target(target), _value(value) {}

void ButtonInteractableCommand::RunInternal() { _target->Interactable(_value); }

Vantor::Commands::CommandTable ButtonCommand::CreateCommandList() {
    CommandTable table = AbstractToggleableCommandHandler::CreateCommandList();
    const Engine::Ref<Engine::Button> button = _button ? _button : GameObject()->GetComponent<Engine::Button>();
    if (!button) return table;
    table.Add<ButtonInteractableCommand>("Button/Interactable", button, true);
    table.Add<ButtonInteractableCommand>("Button/NonInteractable", button, false);
    return table;
}

Vantor::Commands::CommandTable GameObjectExtendedCommand::CreateCommandList() {
    CommandTable table = AbstractToggleableCommandHandler::CreateCommandList();
    AddGameObjectCommands(table, NamedOrOwn(_gameObject));
    return table;
}

}  // namespace Model
}  // namespace Tovrik::Wrenfold
