#pragma once

#include "engine/types/type_info.h"

namespace Engine {

const TypeInfo& DescriptionOf(const StaticType& type);

/// The description of T in the running application.
template <class T>
const TypeInfo& TypeOf() {
    return DescriptionOf(StaticTypeOf<T>);
}

}  // namespace Engine
