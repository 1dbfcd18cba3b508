#pragma once

#include "engine/types/type_info.h"

namespace Engine {

/// What a type's own `Describe` is given to tell what data may do with it.
template <class T>
class TypeBuilder {
  public:
    explicit TypeBuilder(TypeInfo& info) : _info(info) {}

  private:
    TypeInfo& _info;
};

template <class T>
void StaticTypeMaker<T>::Describe(TypeInfo& info) {
    TypeBuilder<T> builder(info);
    if constexpr (requires { T::Describe(builder); }) T::Describe(builder);
}

}  // namespace Engine
