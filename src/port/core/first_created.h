#pragma once

#include "port/core/singletons.h"

/// What the port's components in the global namespace share.
namespace Port {

/// For a component that others reach as `T::instance()`: the first one that was created, or none where no scene holds
/// one. The game plays on without it, so callers test, or go through `WithInstance`.
template <class T, class Base = Engine::Component>
class FirstCreated : public Base {
  public:
    static Engine::Ref<T> instance() { return _PlenvoStudio::PLCoreUtils::Core::SlotOf<T>(); }
    /// `Tracker::WithInstance(&Tracker::Add, name)`: nothing happens where there is none.
    template <class Operation, class... Arguments>
    static void WithInstance(Operation operation, Arguments&&... arguments) {
        if (T* found = instance().Get()) std::invoke(operation, found, std::forward<Arguments>(arguments)...);
    }

    void EngineCreated() override {
        Base::EngineCreated();
        if (!instance()) _PlenvoStudio::PLCoreUtils::Core::SlotOf<T>() = static_cast<T*>(this);
    }

  protected:
    template <class... Arguments>
    explicit FirstCreated(Arguments... arguments) : Base(arguments...) {}
    /// Only the first one stays.
    void KeepInstanceAcrossLoads() {
        if (instance().Get() == this) Engine::KeepAcrossLoads(this->GameObject());
    }
};

}  // namespace Port
