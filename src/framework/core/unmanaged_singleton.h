#pragma once

#include <memory>

#include "engine/core/runtime.h"
#include "framework/core/i_initialise.h"

namespace Vantor {

/// The one T of a run that is no component: made on first access.
template <class T>
class UnmanagedSingleton : public virtual IInitialise {
  public:
    static T& Instance() {
        std::unique_ptr<T>& instance = Engine::RunState<Slot>().Instance;
        if (!instance) {
            instance = std::make_unique<T>();
            instance->Initialised(true);
            instance->OnInitialise();
        }
        return *instance;
    }
    /// Whether there is one already.
    static bool ValidateInstance() { return Engine::RunState<Slot>().Instance != nullptr; }

    bool Initialised() const override { return _initialised; }
    void Initialised(bool initialised) override { _initialised = initialised; }
    void OnInitialise() override {}

  private:
    struct Slot {
        std::unique_ptr<T> Instance;
    };

    bool _initialised = false;
};

}  // namespace Vantor
