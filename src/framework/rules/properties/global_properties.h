#pragma once

#include "framework/rules/properties/property_store.h"

namespace Vantor {

/// The state of the story, saved and loaded with each game.
class GlobalProperties : public AbstractGameProperties<GlobalProperties> {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Vantor
