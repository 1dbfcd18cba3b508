#pragma once

#include "framework/commands/abstract_command_handler.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/away_state.h"

/// Says whether the child sleeps. It has no entries of its own: its `_runCommand` is "None".
class InteractionStateCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_state", &InteractionStateCommand::_state);
    }

  protected:
    void RunInternal() override { Vantor::GlobalProperties::Set("ChildInteractionState", _state); }

  private:
    Tovrik::Wrenfold::Model::InteractionState _state = Tovrik::Wrenfold::Model::InteractionState::Normal;
};
