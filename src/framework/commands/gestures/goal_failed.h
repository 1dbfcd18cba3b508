/*
 * Lets an object hear by name that a goal has failed, through a message bound to the interface's
 * method.
 */
#pragma once

#include <string>

#include "framework/events/messages/framework_messages.h"

class IGoalFailed {
  public:
    virtual ~IGoalFailed() = default;
    virtual void GoalFailed(const std::string& goalName) = 0;
};

namespace Messages {

/// With the goal's name.
class GoalFailed : public Vantor::Events::RoleMessage<&IGoalFailed::GoalFailed> {};

}  // namespace Messages
