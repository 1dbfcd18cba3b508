#pragma once

#include <string>

#include "engine/core/component.h"

namespace Engine {

/// Holds a sound event, for whoever lets it be heard from the place of this object.
class SoundTrigger : public Component {
  public:
    const std::string& EventName() const { return _eventName; }
    void EventName(std::string name) { _eventName = std::move(name); }

    /// False when the sound manager cannot play it, or is not there yet.
    bool Post();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("EventName", &SoundTrigger::_eventName).Operation("Post", &SoundTrigger::Post);
    }

  private:
    std::string _eventName;
};

}  // namespace Engine
