#pragma once

#include <string>
#include <vector>

#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// What keyframes of animation clips call by name. Each name fires the game event that is called so, if there is one,
/// and goes to its object and those below as the message `AnimationKeyframe`. Nothing happens while a game is loading.
class DispatchAnimationKeyframeEvents : public ManagedBehaviour {
  public:
    void FireEvent(const std::string& name) { FireEvents({name}); }
    void FireInternal(const std::string& name) { FireEvents({name}); }
    void FireMultiple(const std::string& first, const std::string& second) { FireEvents({first, second}); }
    void FireMany(const std::string& first, const std::string& second, const std::string& third) {
        FireEvents({first, second, third});
    }
    void FireAll(const std::string& first, const std::string& second, const std::string& third,
                 const std::string& fourth, const std::string& fifth) {
        FireEvents({first, second, third, fourth, fifth});
    }
    void FireEvents(const std::vector<std::string>& names);

    template <class Type>
    static void Describe(Type& type) {
        using Self = DispatchAnimationKeyframeEvents;
        type.Operation("FireEvent", &Self::FireEvent)
            .Operation("FireInternal", &Self::FireInternal)
            .Operation("FireMultiple", &Self::FireMultiple)
            .Operation("FireMany", &Self::FireMany)
            .Operation("FireAll", &Self::FireAll)
            .Operation("FireEvents", &Self::FireEvents);
    }
};

}  // namespace Vantor
