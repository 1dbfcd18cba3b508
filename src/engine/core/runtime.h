#pragma once

#include <memory>
#include <vector>

#include "engine/core/object_table.h"
#include "engine/core/ordered_map.h"
#include "engine/core/type_of.h"

namespace Engine {

/// What everything needs of the application that runs now.
class Runtime : public Running {
  public:
    Runtime();
    virtual ~Runtime();
    Runtime(const Runtime&) = delete;
    Runtime& operator=(const Runtime&) = delete;

    static Runtime& Current() { return static_cast<Runtime&>(*Now); }

    TypeTable Types;

    /// The one T of this run, made on first use and gone with the application.
    template <class T>
    T& State() {
        if (auto found = _states.find(&StaticTypeOf<T>); found != _states.end()) return *static_cast<T*>(found->second);
        auto state = std::make_shared<T>();
        _states.emplace(&StaticTypeOf<T>, state.get());
        _inOrder.emplace_back(&StaticTypeOf<T>, state);
        return *state;
    }

  protected:
    /// Newest first; derived classes call it while their own members still stand.
    void DropStates();

  private:
    Running* _previous;
    OrderedMap<const StaticType*, void*> _states;
    std::vector<std::pair<const StaticType*, std::shared_ptr<void>>> _inOrder;
};

/// Mutable state that lives as long as the run: a test, a benchmark or a restart gets a fresh one.
template <class T>
T& RunState() {
    return Runtime::Current().State<T>();
}

}  // namespace Engine
