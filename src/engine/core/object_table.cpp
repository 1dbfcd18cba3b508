#include "engine/core/object_table.h"

#include <limits>
#include <stdexcept>

namespace Engine {

InstanceId ObjectTable::Add() {
    if (_last == std::numeric_limits<InstanceId>::max()) throw std::length_error("No instance id is left in this run");
    ++_last;
    if (Word(_last) >= _alive.size()) _alive.resize(Word(_last) + 1);
    _alive[Word(_last)] |= Bit(_last);
    ++_count;
    return _last;
}

}  // namespace Engine
