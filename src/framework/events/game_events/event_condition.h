#pragma once

#include <string>

#include "framework/rules/properties/game_property_condition.h"

namespace Vantor::Events {

/// What a global game property must be like for an event.
class EventCondition : public GamePropertyCondition {
  public:
    using GamePropertyCondition::GamePropertyCondition;

    /// The name of the event.
    const std::string& Owner() const { return _owner; }
    void Owner(std::string owner) { _owner = std::move(owner); }

  private:
    std::string _owner;
};

}  // namespace Vantor::Events
