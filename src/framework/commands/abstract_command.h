#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/scene_object.h"
#include "framework/commands/command_roles.h"

namespace Vantor::Commands {

/// An entry of a command table: override `RunInternal`. What it throws is logged and ends only this run, so it need not
/// test its references. It lives as long as its handler, or a task that is one of its member functions.
class AbstractCommand : public virtual INestedCommand, public std::enable_shared_from_this<AbstractCommand> {
  public:
    /// Without a target it acts on the object of whoever runs it; but never in place of a target that is gone.
    explicit AbstractCommand(Engine::Ref<Engine::SceneObject> target = nullptr)
        : gameObject(target), _hasPredefinedTarget(target.Id() != 0) {}

    void PreRun(const Engine::Ref<Engine::Component>& owner) final {
        if (owner.Id() == parent.Id() && gameObject.Id() == _lastingTarget) [[likely]]
            return;
        TakeOwner(owner);
    }
    void Run() final {
        try {
            if (CanRun()) RunInternal();
        } catch (const std::exception& exception) {
            Report(exception);
        }
    }
    virtual bool CanRun() { return true; }

    const Engine::Ref<Engine::SceneObject>& Target() const { return gameObject; }
    const Engine::Ref<Engine::Component>& Parent() const { return parent; }
    /// "Vantor.Commands.NullObjectCommand"
    const std::string& TypeName() const;
    /// "NullObjectCommand"
    std::string_view ClassName() const;

  protected:
    virtual void RunInternal() = 0;

    Engine::Ref<Engine::SceneObject> gameObject;
    /// Who ran it last.
    Engine::Ref<Engine::Component> parent;
    const bool _hasPredefinedTarget;

  private:
    void TakeOwner(Engine::Ref<Engine::Component> owner);
    void Report(const std::exception& exception) const;

    /// The target that never needs a replacement: the predefined one, or the object that `parent` lives and dies with.
    Engine::InstanceId _lastingTarget = 0;
};

/// A command that can act on the object that triggered it, which stays its target for all later runs.
class AbstractTriggerableCommand : public AbstractCommand, public virtual ITriggerCommand {
  public:
    using AbstractCommand::AbstractCommand;

    using AbstractCommand::Run;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) final;
    bool HasPredefinedTarget() override { return _hasPredefinedTarget; }
    bool CanRun() override { return bool(gameObject); }
};

class NullObjectCommand : public AbstractCommand {
  public:
    explicit NullObjectCommand(const Engine::Object* /*ignored*/ = nullptr) {}

  protected:
    void RunInternal() override {}
};

}  // namespace Vantor::Commands
