#pragma once

#include "game/commands/logic_handlers.h"
#include "presentation/panels/abstract_button.h"

namespace Tovrik::Wrenfold::Model {

/// A button that the story can hold back, with a word on why.
class RestrictedAbstractButton : public Vantor::AbstractButton {
  public:
    /// Where a restriction applies, its event is fired.
    virtual bool CanRun() { return !_restrictionsHandler || _restrictionsHandler->PassesRestrictions(); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractButton::Describe(type);
        type.Field("_restrictionsHandler", &RestrictedAbstractButton::_restrictionsHandler);
    }

  private:
    Engine::Ref<RestrictionsHandler> _restrictionsHandler;
};

}  // namespace Tovrik::Wrenfold::Model
