/*
 * Moves singleton components into and out of a slot that each type has for the run. The first to
 * start takes the slot, a later one is hidden, and disabling, destroying or quitting can empty it
 * again.
 */
#include "framework/core/singleton.h"

#include <fmt/format.h>

#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

struct Slots {
    std::unordered_map<const Engine::StaticType*, SingletonSlot> ByType;
};

}  // namespace

SingletonSlot& SingletonSlot::Of(const Engine::StaticType& type) { return Engine::RunState<Slots>().ByType[&type]; }

bool SingletonSlot::CanCreate(const Engine::TypeInfo& type) const {
    if (!ApplicationIsQuitting && !Engine::Application::Current().IsQuitting()) return true;
    Engine::LogWarning(fmt::format(
        "[Singleton] Instance ({}) was already destroyed on application quit, returning null.", type.Name()));
    return false;
}

void AbstractSingleton::OnStartInternal() {
    if (IsDuplicate()) {
        Log::Error("Singleton",
                   fmt::format("A singleton ({} ({})) was a duplicate in the scene, hiding before registration",
                               GameObjectName(), TypeName()),
                   _slot.Instance);
        GameObject()->Active(false);
    } else {
        _slot.Instance = this;
        // Only an object without a parent is kept; a child is left to the fate of its parent.
        if (_isPersistent && !Transform()->Parent()) Engine::KeepAcrossLoads(GameObject());
    }
    Register();
    ManagedBehaviour::OnStartInternal();
}

void AbstractSingleton::EngineDisabled() {
    if (!_destroyOnDisable) return;
    LeaveSlot();
    Engine::Destroy(Engine::Ref<Engine::Component>(this));
}

void AbstractSingleton::EngineDestroyed() { LeaveSlot(); }

void AbstractSingleton::EngineQuit() {
    if (_slot.Instance.Get() != this) return;
    // Raised before the slot is emptied, so that an Instance() call from OnShutdown gets none and
    // doesn't make a new component.
    _slot.ApplicationIsQuitting = true;
    LeaveSlot();
}

// Acts only for the component in the slot: a duplicate can't empty it, and a destroy after a quit
// doesn't run OnShutdown twice.
void AbstractSingleton::LeaveSlot() {
    if (_slot.Instance.Get() != this) return;
    _slot.Instance = nullptr;
    OnShutdown();
}

}  // namespace Vantor
