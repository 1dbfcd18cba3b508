#pragma once

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Tovrik::Wrenfold {

/// A room, or a group of rooms, that the story locks and unlocks.
class INavigation : public virtual Vantor::Storage::IStorage {
  public:
    virtual void Unlock() = 0;
    virtual bool IsUnlocked() const = 0;
    virtual void Lock() = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

}  // namespace Tovrik::Wrenfold
