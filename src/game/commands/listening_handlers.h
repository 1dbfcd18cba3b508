#pragma once

#include <string>

#include "framework/commands/gestures/goal_failed.h"
#include "framework/commands/handlers/abstract_handler.h"

namespace Tovrik::Wrenfold {

/// Runs when the goal of that name fails, ignoring case.
class GoalFailedHandler : public Vantor::AbstractHandler, public virtual IGoalFailed {
  public:
    void GoalFailed(const std::string& goalName) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_goalName", &GoalFailedHandler::_goalName);
    }

  private:
    std::string _goalName;
};

namespace Model {

/// Runs when a game event fires that code can listen to. Unlike an `EventFiredHandler` it goes on hearing when its
/// object is no longer active.
class ObserableEventFiredHandler : public Vantor::AbstractHandler {
  public:
    const std::string& GetEventName() const { return _eventName; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_eventName", &ObserableEventFiredHandler::_eventName);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _eventName;
};

}  // namespace Model
}  // namespace Tovrik::Wrenfold
