#pragma once

#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/task.h"
#include "framework/commands/i_run.h"
#include "framework/commands/i_target_component.h"
#include "framework/core/settings/inspector_attributes.h"
#include "framework/events/messages/dispatch_mode.h"

namespace Vantor::Commands {

class IRunWithObject {
  public:
    virtual ~IRunWithObject() = default;
    /// On behalf of the object that triggered it.
    virtual void Run(Engine::Ref<Engine::SceneObject> triggeredBy) = 0;
};

/// What a table or a handler's list can hold.
class ICommand : public virtual IRun {};

class INestedCommand : public virtual ICommand {
  public:
    /// Its owner calls it just before each run.
    virtual void PreRun(const Engine::Ref<Engine::Component>& parent) = 0;
};

class ITriggerCommand : public virtual IRunWithObject {
  public:
    /// Whether it has something to act on without a triggering object.
    virtual bool HasPredefinedTarget() = 0;
};

class IHandler {
  public:
    virtual ~IHandler() = default;
};

class ICommandHandler : public virtual IHandler {
  public:
    /// The key of the entry that it runs.
    virtual const std::string& RunCommand() const = 0;
    /// All keys of its table.
    virtual const std::vector<std::string>& Commands() = 0;
};

/// Tells the goals that it runs where to report that they are complete.
class IGoalCommandHandler : public virtual Events::IDispatchTarget,
                            public virtual ITargetComponent,
                            public virtual IHandler {
  public:
    virtual Events::DispatchMode ChildDispatchMode() const = 0;
    virtual Events::DispatchTargetting ChildDispatchTargetting() const = 0;
};

/// Work that takes several frames, and calls back when it is done.
class ICoroutineCommand {
  public:
    virtual ~ICoroutineCommand() = default;
    virtual bool IsPaused() const = 0;
    virtual void IsPaused(bool isPaused) = 0;
    virtual Engine::Task Run(Engine::Callback<void()> callback) = 0;
    virtual void Resume() = 0;
    virtual void Pause() = 0;
    virtual void Cancel() = 0;
};

/// For authors' tools: the field names an entry of a handler's table.
struct CommandAttribute : BaseAttribute {
    static constexpr const char* DefaultCommandName = "None";
};

}  // namespace Vantor::Commands
