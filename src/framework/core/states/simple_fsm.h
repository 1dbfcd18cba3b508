#pragma once

#include <concepts>

#include "engine/types/type_builder.h"
#include "framework/core/singleton.h"

namespace Vantor {

/// A component whose whole state is one member of an enumeration. TBase is the component that it is besides.
template <class TBase, Engine::Enumeration TState>
class StateMachineOn : public TBase {
  public:
    TState State() const { return _state; }
    /// Changes nothing when that is the state already, or `IsChangingState` refuses.
    void State(TState newState) {
        if (newState == _state || !IsChangingState(_state, newState)) return;
        const TState previous = std::exchange(_state, newState);
        Entered(newState);
        Exited(previous);
        OnExited(previous);
        OnEntered(_state);
    }
    virtual TState SetState(TState newState) {
        State(newState);
        return newState;
    }

    bool Equals(TState state) const { return _state == state; }
    template <class TMachine>
        requires requires(const TMachine& machine) {
            { machine.State() } -> std::same_as<TState>;
        }
    bool Equals(const TMachine& otherStateMachine) const {
        return Equals(otherStateMachine.State());
    }
    virtual int GetHashCode() const { return static_cast<int>(_state); }
    /// The state's name.
    virtual std::string ToString() const { return Engine::NameOf(_state); }

    /// Hears the state that was entered, after `OnExited` heard the one that was left.
    Engine::CallbackList<void(TState)> OnEntered;
    Engine::CallbackList<void(TState)> OnExited;

    template <class Type>
    static void Describe(Type& type) {
        TBase::Describe(type);
        type.Field("_state", &StateMachineOn::_state);
    }

  protected:
    virtual bool IsChangingState(TState /*currentState*/, TState /*newState*/) { return true; }
    // Both run when the new state holds already.
    virtual void Entered(TState /*newState*/) {}
    virtual void Exited(TState /*previous*/) {}

  private:
    TState _state{};
};

template <class TState>
class SimpleFSM : public StateMachineOn<ManagedBehaviour, TState> {};

/// The same, found by its type: TSingleton is the derived class itself.
template <class TSingleton, class TState>
class SimpleFSMSingleton : public StateMachineOn<Singleton<TSingleton>, TState> {};

}  // namespace Vantor
