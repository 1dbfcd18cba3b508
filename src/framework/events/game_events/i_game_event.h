#pragma once

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor {

/// A moment of the story that is fired by name.
class IGameEvent : public virtual Storage::IStorage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor
