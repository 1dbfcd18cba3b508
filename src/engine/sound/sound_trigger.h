#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/sound/sound_action.h"

namespace Engine {

/// Holds a sound event, and what shall happen with it: for buttons, animations, and whoever else a scene lets post it.
/// It is heard from the place of this object.
class SoundTrigger : public Component {
  public:
    const std::string& EventName() const { return _eventName; }
    void EventName(std::string name) { _eventName = std::move(name); }

    SoundAction Action() const { return _action; }
    void Action(SoundAction action) { _action = action; }

    /// False when the sound manager cannot play it, or is not there yet.
    bool Post();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("EventName", &SoundTrigger::_eventName)
            .Field("Action", &SoundTrigger::_action)
            .Operation("Post", &SoundTrigger::Post);
    }

  private:
    std::string _eventName;
    SoundAction _action = SoundAction::Play;
};

}  // namespace Engine
