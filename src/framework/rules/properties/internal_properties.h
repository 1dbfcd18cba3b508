#pragma once

#include "framework/rules/properties/property_store.h"

namespace Vantor {

/// Flags of the framework's own, which no game saves.
class InternalProperties : public AbstractGameProperties<InternalProperties> {
  public:
    static void AddInternal(const std::string& name, const PropertyValue& value) {
        Add(std::make_shared<GameProperty>(name, value, PropertyAccess::Internal));
    }
};

}  // namespace Vantor
