#pragma once

#include "engine/types/type_builder.h"
#include "framework/core/log.h"
#include "framework/core/managed_behaviour.h"
#include "framework/core/states/simple_state.h"

namespace Vantor {

/// A state machine whose states are components on its own object and those below. They are gathered on the first frame,
/// or by the first transition; what is added later counts after `SetupStateMachine`.
template <Engine::Enumeration TStateID>
class SimpleHSM : public ManagedBehaviour {
  public:
    using StateRef = Engine::Ref<ISimpleState<TStateID>>;
    using StateTable = Engine::OrderedMap<TStateID, StateRef>;

    const std::vector<StateRef>& States() const { return _states; }
    const StateTable& StatesByID() const { return _statesByID; }

    TStateID CurrentStateID() const { return _currentStateID; }
    /// Changes nothing when that is the state already, `IsChangingState` refuses, or there is no such state, which is
    /// an error.
    void CurrentStateID(TStateID newState);
    /// None when nothing below the machine is in charge of the current id.
    StateRef Current() const { return StateOf(_currentStateID); }
    void Current(const StateRef& state) { CurrentStateID(state->StateID()); }
    virtual TStateID SetState(TStateID newState) {
        CurrentStateID(newState);
        return newState;
    }

    /// None, and an error, when the state of that id is missing or no TState.
    template <class TState>
    Engine::Ref<TState> GetState(TStateID id) const;

    bool Equals(TStateID state) const { return _currentStateID == state; }
    template <class TMachine>
        requires requires(const TMachine& machine) {
            { machine.State() } -> std::same_as<TStateID>;
        }
    bool Equals(const TMachine& otherStateMachine) const {
        return Equals(otherStateMachine.State());
    }
    virtual int GetHashCode() const { return GetInstanceID(); }
    /// The name of the current id.
    virtual std::string ToString() const { return Engine::NameOf(_currentStateID); }

    void SetupStateMachine();

    Engine::CallbackList<void(TStateID)> OnEntered;
    Engine::CallbackList<void(TStateID)> OnExited;

    void EngineFirstFrame() override {
        ManagedBehaviour::EngineFirstFrame();
        if (_statesByID.empty()) SetupStateMachine();
    }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_currentStateID", &SimpleHSM::_currentStateID);
    }

  protected:
    virtual bool IsChangingState(TStateID /*currentState*/, TStateID /*newState*/) { return true; }
    // Both run when the new id holds already.
    virtual void Exited(TStateID /*previous*/) {}
    virtual void Entered(TStateID /*newState*/) {}

  private:
    using Transition = ISimpleStateTransition<TStateID>;

    StateRef StateOf(TStateID id) const {
        auto found = _statesByID.find(id);
        return found != _statesByID.end() ? found->second : nullptr;
    }
    static Transition* TransitionOf(const StateRef& state) { return dynamic_cast<Transition*>(state.Get()); }

    std::vector<StateRef> _states;
    StateTable _statesByID;
    TStateID _currentStateID{};
};

template <Engine::Enumeration TStateID>
void SimpleHSM<TStateID>::CurrentStateID(TStateID newState) {
    if (newState == _currentStateID || !IsChangingState(_currentStateID, newState)) return;
    if (_statesByID.empty()) SetupStateMachine();
    const StateRef next = StateOf(newState);
    if (!next) {
        Log::Error("State",
                   "State machine on object '" + GameObjectName() +
                       "' did not have a child state for type: " + Engine::NameOf(newState),
                   GameObject());
        return;
    }
    const TStateID previous = _currentStateID;
    const StateRef last = StateOf(previous);

    if (Transition* left = TransitionOf(last)) left->Exit(next);
    _currentStateID = newState;
    Exited(previous);
    OnExited(previous);
    Entered(newState);
    if (Transition* entered = TransitionOf(next)) entered->Enter(last);
    if (last) last->Exited();
    next->Entered();
    OnEntered(newState);
}

template <Engine::Enumeration TStateID>
template <class TState>
Engine::Ref<TState> SimpleHSM<TStateID>::GetState(TStateID id) const {
    StateRef found = StateExtensions::FindState(_states, id);
    if (auto* state = dynamic_cast<TState*>(found.Get())) return Engine::Ref<TState>(state, found.Id());
    Log::Error("State", "State '" + Engine::NameOf(id) + "' is " + (found ? "not a " : "missing, no ") +
                            Engine::TypeOf<TState>().Name());
    return nullptr;
}

template <Engine::Enumeration TStateID>
void SimpleHSM<TStateID>::SetupStateMachine() {
    _states.clear();
    _statesByID.clear();
    for (const StateRef& state :
         GameObject()->template GetComponentsInChildren<ISimpleState<TStateID>>(Engine::Search::WithInactive)) {
        const TStateID id = state->StateID();
        if (_statesByID.try_emplace(id, state).second) {
            _states.push_back(state);
            continue;
        }
        Log::Error("Character",
                   "Multiple States are defined with the same ID: '" + Engine::NameOf(id) +
                       "' under the state machine: " + GameObjectName(),
                   dynamic_cast<const Engine::Object*>(_statesByID.at(id).Get()));
    }
}

}  // namespace Vantor
