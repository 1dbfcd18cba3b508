/*
 * Fires a game event and then sends a keyframe message for each name of a list, in the order
 * given.
 */
#include "framework/events/animation/dispatch_animation_keyframe_events.h"

#include "framework/events/game_events/game_event_service.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/events/messages/messenger_extensions.h"

namespace Vantor {

void DispatchAnimationKeyframeEvents::FireEvents(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        // Asked anew for each name, so a load that begins midway silences the rest. An empty name
        // skips only itself.
        if (name.empty() || !IsGameLoaded()) continue;
        GameEventService::Fire(name, this);
        MessengerExtensions::Dispatch<Events::AnimationKeyframe>(GameObject(), Events::DispatchMode::SelfAndChildren,
                                                                 name);
    }
}

}  // namespace Vantor
