#pragma once

#include <string>

#include "framework/commands/abstract_command_handler.h"

namespace Tovrik::Wrenfold::Model {

/// Runs an activity or ticks it off; one that takes a while it can also start and stop.
class ActivityCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    /// The name of the activity's rule.
    std::string activityType;

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("activityType", &ActivityCommand::activityType);
    }

  protected:
    CommandTable CreateCommandList() override;
};

}  // namespace Tovrik::Wrenfold::Model
