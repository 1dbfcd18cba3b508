#pragma once

#include <string>

#include "framework/commands/handlers/abstract_handler.h"

// Handlers that run when a message reaches their object. Names are compared ignoring case.

namespace Vantor {

class EventFiredHandler : public AbstractHandler, public virtual IEventFired {
  public:
    const std::string& GetEventName() const { return _eventName; }
    void EventFired(const std::string& eventName) override;

    Engine::CallbackList<void(const std::string&)> OnEventFiredMessage;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_eventName", &EventFiredHandler::_eventName);
    }

  private:
    std::string _eventName;
};

class GoalCompletedHandler : public AbstractHandler,
                             public virtual IGoalCompleted,
                             public virtual IGoalCompletedWithTarget {
  public:
    void GoalCompleted(const std::string& goalName) override;
    /// Runs with the target as the triggering object.
    void GoalCompletedWithTarget(const std::string& goalName, Engine::Ref<Engine::SceneObject> target) override;

    Engine::CallbackList<void(const std::string&)> OnGoalCompletedMessage;
    Engine::CallbackList<void(const std::string&, Engine::Ref<Engine::SceneObject>)> OnGoalCompletedMessageWithTarget;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_goalName", &GoalCompletedHandler::_goalName);
    }

  private:
    std::string _goalName;
};

/// Once for each game that is loaded.
class GameLoadedHandler : public AbstractHandler {
  public:
    Engine::CallbackList<void()> OnMessageReceived;

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;
};

}  // namespace Vantor
