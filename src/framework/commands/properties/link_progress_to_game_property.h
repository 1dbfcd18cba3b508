#pragma once

#include <string>

#include "framework/commands/properties/abstract_progress_link.h"

namespace Vantor {

/// Shows a global property on a progress display, from the next pulse or change on. Whole numbers and truth values show
/// as empty or full.
class LinkProgressToGameProperty : public AbstractProgressLink {
  public:
    void PropertyUpdated(GameProperty& property);

    template <class Type>
    static void Describe(Type& type) {
        AbstractProgressLink::Describe(type);
        type.Field("_propertyName", &LinkProgressToGameProperty::_propertyName);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _propertyName;
};

}  // namespace Vantor
