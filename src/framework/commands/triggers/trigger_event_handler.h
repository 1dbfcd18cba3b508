#pragma once

#include "framework/commands/triggers/trigger_handler.h"

namespace Vantor {

/// Fires a game event when a body enters. While that event cannot fire, the entrance does not count at all.
class TriggerEventHandler : public TriggerHandler {
  public:
    void VolumeEntered(const Collider& body) override;

    template <class Type>
    static void Describe(Type& type) {
        TriggerHandler::Describe(type);
        type.Field("_event", &TriggerEventHandler::_event);
    }

  private:
    std::string _event;
};

}  // namespace Vantor
