#pragma once

#include "engine/core/ref.h"

namespace Vantor {

/// A state of a `SimpleHSM`: a component on the machine's object or below it.
template <class TState>
class ISimpleState {
  public:
    virtual ~ISimpleState() = default;
    /// Never changes.
    virtual TState StateID() const = 0;
    virtual void Entered() = 0;
    virtual void UpdateState() = 0;
    virtual void Exited() = 0;
};

/// For a state that wants to know where a transition comes from or leads to. Either may be none.
template <class TState>
class ISimpleStateTransition {
  public:
    virtual ~ISimpleStateTransition() = default;
    virtual void Enter(Engine::Ref<ISimpleState<TState>> last) = 0;
    virtual void Exit(Engine::Ref<ISimpleState<TState>> next) = 0;
};

/// A state that does nothing yet.
template <class TState>
class SimpleState : public virtual ISimpleState<TState>, public virtual ISimpleStateTransition<TState> {
  public:
    void Entered() override {}
    void UpdateState() override {}
    void Exited() override {}
    virtual bool Equals(TState other) const { return this->StateID() == other; }
    void Enter(Engine::Ref<ISimpleState<TState>>) override {}
    void Exit(Engine::Ref<ISimpleState<TState>>) override {}
};

struct StateExtensions {
    /// The first state with that id, or none.
    template <class TStates, class TStateID>
    static auto FindState(const TStates& states, TStateID id) {
        for (const auto& state : states)
            if (state && state->StateID() == id) return state;
        return std::decay_t<decltype(*std::begin(states))>();
    }
};

}  // namespace Vantor
