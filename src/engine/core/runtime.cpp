#include "engine/core/runtime.h"

namespace Engine {

const TypeInfo& DescriptionOf(const StaticType& type) { return Runtime::Current().Types.Of(type); }

Runtime::Runtime() : _previous(Now) { Now = this; }

Runtime::~Runtime() {
    DropStates();
    Now = _previous;
}

void Runtime::DropStates() {
    while (!_inOrder.empty()) {
        auto last = std::move(_inOrder.back());
        _inOrder.pop_back();
        _states.erase(last.first);
    }
}

}  // namespace Engine
