#pragma once

#include <cstdint>
#include <string>

#include "framework/commands/command_behaviour.h"

namespace Vantor {

/// Flags; `Either` is a bit of its own.
enum class HandlerRunMode { Unset = 0, ByCode = 1, ByTrigger = 2, Either = 4 };

enum class HandlerMessageType { Info, Warning, Error };

/// Runs the command behaviours that the scene lists in `Command`, in order. A derived class decides when: it calls
/// `Run` on whatever it listens for, or overrides `CanRun`. A command that fails is logged, and the next one runs.
class AbstractHandler : public Commands::TriggerCommandBehaviour {
  public:
    using CommandBehaviours = Vantor::Commands::CommandBehaviours;

    void Run() override { RunList(Command); }
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override { RunList(Command, triggeredBy); }
    bool HasPredefinedTarget() override { return false; }

    virtual bool CanRun() { return CanRunInMode(_runMode); }
    virtual bool CanRunInMode(HandlerRunMode mode) const;

    const CommandBehaviours& Commands() const { return Command; }
    using TriggerCommandBehaviour::Name;
    /// That of its first entry.
    const std::string& Name() const override;

    // A note for authors' tools.
    virtual HandlerMessageType GetHelpTextType() const { return HandlerMessageType::Info; }
    virtual std::string GetHelpText() const { return {}; }

    CommandBehaviours Command;

    template <class Type>
    static void Describe(Type& type) {
        TriggerCommandBehaviour::Describe(type);
        type.Field("_runMode", &AbstractHandler::_runMode).Field("Command", &AbstractHandler::Command);
    }

  protected:
    /// Any list, if `CanRun`: `RunList(FalseCommand)`.
    void RunList(const CommandBehaviours& commands, const Engine::Ref<Engine::SceneObject>& context = nullptr);
    /// Runs one entry.
    void InvokeCommand(const Engine::Ref<Vantor::Commands::CommandBehaviour>& command,
                       const Engine::Ref<Engine::SceneObject>& context);

    void OnAwake() override;

  private:
    /// An entry that is running, and the one that it was run from.
    struct RunningEntry {
        const Vantor::Commands::CommandBehaviour* Command;
        const RunningEntry* Outer;
    };
    bool IsRunning(const Vantor::Commands::CommandBehaviour* command) const;
    /// Not once it is found to go round in a circle.
    bool MayGoOn(const Vantor::Commands::CommandBehaviour* command);

    HandlerRunMode _runMode = HandlerRunMode::Unset;
    /// How many of its entries are running inside each other: handlers may list each other in a circle. Once they are
    /// found to, it is larger than any depth.
    int _depth = 0;
    const RunningEntry* _innermost = nullptr;
    int _circles = 0;
    std::uint64_t _frameOfCircles = 0;
    mutable bool _isAskedForName = false;
};

}  // namespace Vantor
