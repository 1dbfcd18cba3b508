#pragma once

#include <optional>

#include "framework/commands/command_behaviour.h"
#include "framework/commands/command_table.h"

namespace Vantor::Commands {

/// Owns a table of commands, and runs the one that the scene names in `_runCommand`:
///
///     CommandTable DoorCommand::CreateCommandList() {
///         CommandTable table = AbstractCommandHandler::CreateCommandList();
///         table.Add<OpenDoorCommand>("Door/Open", _door);
///         return table;
///     }
///
/// The table is built on first use, from the settings as they are then.
class AbstractCommandHandler : public TriggerCommandBehaviour,
                               public virtual IGoalCommandHandler,
                               public virtual ICommandHandler {
  public:
    using CommandTable = Vantor::Commands::CommandTable;

    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;
    bool HasPredefinedTarget() override;

    const std::string& RunCommand() const override { return _runCommand; }
    void RunCommand(std::string key);
    bool IsCommandNullOrEmpty() const;
    bool IsCommandValid(std::string_view commandName, bool reportErrors);

    const CommandTable& CommandList();
    const std::vector<std::string>& Commands() override { return CommandList().Keys(); }
    // These three do not build the table, and give nothing before it is built.
    std::vector<std::string> GetCommandListKeys() const;
    AbstractCommand* GetCommand(std::string_view key) const { return _commandList ? _commandList->Find(key) : nullptr; }
    AbstractCommand* Command() const { return GetCommand(_runCommand); }

    using TriggerCommandBehaviour::Name;
    /// That of the entry, or of the entry's class. Empty, and reported, without an entry.
    const std::string& Name() const override;

    // Goals of the table report to the object above this one.
    Events::DispatchMode ChildDispatchMode() const override { return Events::DispatchMode::Parent; }
    Events::DispatchTargetting ChildDispatchTargetting() const override { return Events::DispatchTargetting::This; }
    Engine::Ref<Engine::SceneObject> GetDispatchTarget() const override { return GameObject(); }
    Engine::Ref<Engine::Component> TargetComponent() const override {
        return const_cast<AbstractCommandHandler*>(this);
    }

    template <class Type>
    static void Describe(Type& type) {
        TriggerCommandBehaviour::Describe(type);
        type.Field("_runCommand", &AbstractCommandHandler::_runCommand);
    }

  protected:
    /// Holds "None"; an override adds to it.
    virtual CommandTable CreateCommandList();
    /// After the entry, in each run that found one.
    virtual void RunInternal() {}
    /// The entry of that key, told that this runs it. None, and reported, without one.
    AbstractCommand* Prepare(std::string_view key);
    void InvokeCommand(AbstractCommand& command, const Engine::Ref<Engine::SceneObject>& context);

    /// For a setting that may be left out. An object that was named and is gone stays the one that is meant.
    Engine::Ref<Engine::SceneObject> NamedOrOwn(const Engine::Ref<Engine::SceneObject>& named) const {
        return named.Id() != 0 ? named : GameObject();
    }

    void OnGameLoaded() override;

  private:
    std::string _runCommand;
    std::optional<CommandTable> _commandList;
    /// The entry of `_runCommand`, from its first run on.
    AbstractCommand* _chosen = nullptr;
    mutable std::string _entryName;
};

}  // namespace Vantor::Commands
