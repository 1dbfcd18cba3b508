#include "engine/core/runtime.h"

namespace Engine {

Runtime::Runtime() : _previous(_current) { _current = this; }

Runtime::~Runtime() {
    DropStates();
    _current = _previous;
}

void Runtime::DropStates() {
    while (!_inOrder.empty()) {
        auto last = std::move(_inOrder.back());
        _inOrder.pop_back();
        std::erase_if(_states, [&](const auto& entry) { return entry.second == last.get(); });
    }
}

}  // namespace Engine
