#pragma once

#include "framework/commands/triggers/trigger_handler.h"

namespace Vantor {

/// A volume that knows who is inside, and that `Game::Area` finds by its name: that of its object, unless it has one.
class AreaTrigger : public TriggerHandler, public virtual Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    /// An empty one is refused.
    void Name(std::string name) override;
    void Initialise();

    template <class Type>
    static void Describe(Type& type) {
        TriggerHandler::Describe(type);
        type.Field("_name", &AreaTrigger::_name);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnReset() override { Initialise(); }

  private:
    std::string _name;
};

}  // namespace Vantor
