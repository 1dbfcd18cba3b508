/*
 * Gives a command its owner and target, and logs what a run throws. `PreRun` in the header returns
 * early while both are unchanged and calls `TakeOwner` otherwise. A triggered run first makes the
 * triggering object the target and then goes through the ordinary `Run`.
 */
#include "framework/commands/abstract_command.h"

#include "engine/types/type_info.h"
#include "framework/core/log.h"

namespace Vantor::Commands {

const std::string& AbstractCommand::TypeName() const { return Engine::Types().Of(typeid(*this)).Name(); }

std::string_view AbstractCommand::ClassName() const { return Engine::Types().Of(typeid(*this)).ShortName(); }

void AbstractCommand::TakeOwner(Engine::Ref<Engine::Component> owner) {
    parent = owner;
    if (_hasPredefinedTarget) {
        _lastingTarget = gameObject.Id();
    } else if (owner) {
        _lastingTarget = owner->GameObject().Id();
        // Fills in a missing target only. While an object from an earlier trigger is the target,
        // its id differs from `_lastingTarget`, so `PreRun` comes here again and can fall back to
        // the owner's object once the other is gone.
        if (!gameObject) gameObject = owner->GameObject();
    }
}

void AbstractCommand::Report(const std::exception& exception) const {
    Log::Error("Command", std::string("Caught exception in command: ") + exception.what(), parent);
}

void AbstractTriggerableCommand::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    // A null trigger replaces the target too, so the inherited `CanRun` turns the run away after
    // the error below.
    gameObject = triggeredBy;
    if (!triggeredBy) {
        Engine::Ref<Engine::SceneObject> owner = parent ? parent->GameObject() : nullptr;
        Log::Error("Triggerable",
                   "Triggered command '" + (owner ? owner->Name() : "") +
                       "' but the gameobject that triggered the command was NULL!",
                   owner);
    }
    Run();
}

}  // namespace Vantor::Commands
