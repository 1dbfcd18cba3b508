#pragma once

#include <string>

#include "framework/commands/abstract_command_handler.h"

namespace Vantor::Commands {

class RaiseEventCommand : public AbstractCommand {
  public:
    /// A missing invoker is reported, and whoever runs the command stands in.
    RaiseEventCommand(std::string eventName, Engine::Ref<ManagedBehaviour> invoker);

  protected:
    void RunInternal() override;
    Engine::Ref<Engine::Component> Invoker() const;

    std::string _eventName;

  private:
    Engine::Ref<ManagedBehaviour> _invoker;
};

/// The event service frowns on it, with an error each time.
class RaiseDelayedEventCommand : public RaiseEventCommand {
  public:
    RaiseDelayedEventCommand(std::string eventName, Engine::Ref<ManagedBehaviour> invoker, float delay)
        : RaiseEventCommand(std::move(eventName), invoker), _delay(delay) {}

  private:
    void RunInternal() override;
    float _delay;
};

/// Starts a component's work as a task of the `Game`, and fires the event whenever that work calls back.
class RaiseEventCoroutine : public RaiseEventCommand, public virtual ICoroutineCommand {
  public:
    RaiseEventCoroutine(std::string eventName, Engine::Ref<ManagedBehaviour> invoker,
                        Engine::Ref<ICoroutineCommand> coroutine)
        : RaiseEventCommand(std::move(eventName), invoker), _coroutine(coroutine) {}

    using RaiseEventCommand::Run;
    Engine::Task Run(Engine::Callback<void()> callback) override;
    bool IsPaused() const override { return _coroutine->IsPaused(); }
    void IsPaused(bool isPaused) override { _coroutine->IsPaused(isPaused); }
    void Pause() override;
    void Resume() override;
    /// Also stops all tasks of the invoker.
    void Cancel() override;

  private:
    void RunInternal() override;
    void RunAfterCoroutine() { RaiseEventCommand::RunInternal(); }

    Engine::Ref<ICoroutineCommand> _coroutine;
};

/// Fires a game event: at once, after a delay, or after the work of `_coroutineBehaviour`.
class EventCommand : public AbstractCommandHandler {
  public:
    void ClearEvent() { _event.clear(); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_event", &EventCommand::_event)
            .Field("_useTextFieldValue", &EventCommand::_useTextFieldValue)
            .Field("_eventName", &EventCommand::_eventName)
            .Field("_delay", &EventCommand::_delay)
            .Field("_otherBehaviour", &EventCommand::_otherBehaviour)
            .Field("_coroutineBehaviour", &EventCommand::_coroutineBehaviour);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _event;
    /// `_eventName` goes before `_event`.
    bool _useTextFieldValue = false;
    std::string _eventName;
    float _delay = 0;
    /// The invoker, in place of this.
    Engine::Ref<Engine::Component> _otherBehaviour;
    Engine::Ref<CoroutineBehaviour> _coroutineBehaviour;
};

/// `named`, or else the handler; none where the named one is no managed behaviour.
Engine::Ref<ManagedBehaviour> InvokerOf(ManagedBehaviour& handler, const Engine::Ref<Engine::Component>& named);

}  // namespace Vantor::Commands
