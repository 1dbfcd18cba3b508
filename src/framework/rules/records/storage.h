#pragma once

#include "framework/util/roles.h"

namespace Vantor::Storage {

/// What a rule collection does with each record. `PreProcess` is for tools that write rule files.
class IProcess {
  public:
    virtual ~IProcess() = default;
    virtual void PreProcess() = 0;
    /// Right after the record was read and named.
    virtual void Process() = 0;
    /// Once every type of the collection is there.
    virtual void PostProcess() = 0;
};

/// A record that a rule collection can hold.
class IStorage : public virtual INamed, public virtual IProcess {};

}  // namespace Vantor::Storage
