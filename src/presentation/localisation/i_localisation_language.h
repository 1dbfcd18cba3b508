#pragma once

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor::Localisation {

/// A language that the player can choose.
class ILocalisationLanguage : public virtual Storage::IStorage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor::Localisation
