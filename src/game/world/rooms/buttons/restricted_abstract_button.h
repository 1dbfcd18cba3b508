#pragma once

#include "presentation/panels/abstract_button.h"

namespace Tovrik::Wrenfold::Model {

class RestrictionsHandler;

/// A button that the story can hold back, with a word on why.
class RestrictedAbstractButton : public Vantor::AbstractButton {
  public:
    /// Where a restriction applies, its event is fired.
    virtual bool CanRun();

    template <class Type>
    static void Describe(Type& type) {
        AbstractButton::Describe(type);
        // WAITS: type.Field("_restrictionsHandler", &RestrictedAbstractButton::_restrictionsHandler);
    }

  private:
    Engine::Ref<RestrictionsHandler> _restrictionsHandler;
};

}  // namespace Tovrik::Wrenfold::Model
