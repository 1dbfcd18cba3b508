#pragma once

#include <string>

#include "framework/commands/handlers/abstract_handler.h"
#include "game/commands/toggleable_commands.h"

namespace Tovrik::Wrenfold {

/// "Lock" and "Unlock", for one room or group of rooms.
class NavigationCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("navigation", &NavigationCommand::navigation);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string navigation;
};

}  // namespace Tovrik::Wrenfold

/// "UI/EnableNavigationButtons" and "UI/DisableNavigationCommand".
class UIToggleableCommandHandler : public Tovrik::Wrenfold::AbstractToggleableCommandHandler {
  protected:
    CommandTable CreateCommandList() override;
};

/// "SetBoolProperty".
class GamePropertyCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_propertyName", &GamePropertyCommand::_propertyName)
            .Field("_boolValue", &GamePropertyCommand::_boolValue);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _propertyName;
    bool _boolValue = false;
};

/// "Run prompt".
class PromptCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_promptToRun", &PromptCommand::_promptToRun);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _promptToRun;
};

/// Lets a list of commands make any call that a scene can wire.
class EventRunCommand : public Vantor::AbstractHandler {
  public:
    Engine::CallbackList<void()> EventsOnRun;

    void Run() override {
        AbstractHandler::Run();
        EventsOnRun();
    }
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override {
        AbstractHandler::Run(triggeredBy);
        EventsOnRun();
    }

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("EventsOnRun", &EventRunCommand::EventsOnRun);
    }
};
