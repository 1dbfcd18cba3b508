#pragma once

#include "framework/commands/i_run.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor {

/// Something that is completed later than it was begun.
class IGoal : public virtual Storage::IStorage, public virtual Commands::IRun {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor
