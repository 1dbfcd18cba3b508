#pragma once

#include <vector>

#include "framework/commands/command_roles.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor::Commands {

/// A component that can be run: by a handler's list, by a call that a scene wires, or by code.
class CommandBehaviour : public ManagedBehaviour, public virtual ICommand, public virtual Storage::INamed {
  public:
    void Run() override = 0;
    /// What goal handlers know it by, and not the name of its object.
    const std::string& Name() const override = 0;
    void Name(std::string name) override = 0;

    /// With the object where there is one and this is an `ITriggerCommand`, else plainly.
    void RunFor(const Engine::Ref<Engine::SceneObject>& context);
    /// None where it plays no such role. Asked for every entry of every run, so a "none" is kept.
    INestedCommand* AsNested() {
        if (!_mayBeNested) [[likely]]
            return nullptr;
        auto* nested = dynamic_cast<INestedCommand*>(this);
        _mayBeNested = nested != nullptr;
        return nested;
    }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("Run", &CommandBehaviour::Run);
    }

  private:
    bool _mayBeNested = true;
};

/// As scenes list them; entries may be empty.
using CommandBehaviours = std::vector<Engine::Ref<CommandBehaviour>>;

/// Runs those that are there, in order. One that fails is logged and harms no other.
void RunAll(const CommandBehaviours& commands, const Engine::Ref<Engine::SceneObject>& context = nullptr);

class TriggerCommandBehaviour : public CommandBehaviour, public virtual ITriggerCommand {
  public:
    void Run() override = 0;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override = 0;
    using CommandBehaviour::Name;
    /// Throws: the name comes from what it runs.
    void Name(std::string name) override;

    template <class Type>
    static void Describe(Type& type) {
        CommandBehaviour::Describe(type);
        type.template Operation<void(Engine::Ref<Engine::SceneObject>)>("Run", &TriggerCommandBehaviour::Run);
    }
};

/// A component whose work takes several frames; "Event/FireAfterCoroutine" runs it.
class CoroutineBehaviour : public ManagedBehaviour, public virtual ICoroutineCommand {
  public:
    bool IsPaused() const override { return _isPaused; }
    void IsPaused(bool isPaused) override { _isPaused = isPaused; }

  private:
    bool _isPaused = false;
};

}  // namespace Vantor::Commands
