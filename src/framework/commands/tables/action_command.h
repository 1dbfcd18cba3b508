#pragma once

#include "framework/commands/abstract_command.h"

namespace Vantor::Commands {

/// One of a family of commands that differ only in what they do to a component. The family is an enumeration and a
/// function `Apply(action, component)` beside it.
template <auto Action, class TComponent>
class ActionCommand : public AbstractCommand {
  public:
    explicit ActionCommand(Engine::Ref<TComponent> component) : _component(component) {}

  private:
    void RunInternal() override { Apply(Action, _component); }

    Engine::Ref<TComponent> _component;
};

}  // namespace Vantor::Commands
