#pragma once

#include <string>
#include <vector>

#include "framework/events/game_events/event_condition.h"

namespace Vantor::Events {

enum class EventTriggerType { Conditional, RandomChance };

/// Conditions under which an event fires by itself.
class EventTrigger {
  public:
    std::vector<EventCondition> Conditions;
    EventTriggerType TriggerType = EventTriggerType::Conditional;
    float Chance = 0;

    void PreProcess();
    void Process();

    /// The name of the event. An empty one is refused.
    const std::string& Owner() const { return _owner; }
    void Owner(const std::string& owner);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Conditions", &EventTrigger::Conditions)
            .Field("TriggerType", &EventTrigger::TriggerType)
            .Field("Chance", &EventTrigger::Chance);
    }

  private:
    std::string _owner;
};

}  // namespace Vantor::Events
