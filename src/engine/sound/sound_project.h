#pragma once

#include <string>
#include <vector>

namespace Engine {

/// What the game can let be heard, as a file of the content: events by name, and the groups that they are mixed in.
struct SoundProject {
    struct Group {
        std::string Name;
        float Volume = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Name", &Group::Name).Field("Volume", &Group::Volume);
        }
    };
    struct Event {
        std::string Name;
        /// Sounds by their resource paths; of several one is picked at random.
        std::vector<std::string> Files;
        float Volume = 1;
        bool Loop = false;
        std::string Group;
        /// Seconds in which it comes up from silence, however it is played.
        float Rise = 0;
        /// Seconds of the fades that are asked for.
        float FadeIn = 1, FadeOut = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Name", &Event::Name)
                .Field("Files", &Event::Files)
                .Field("Volume", &Event::Volume)
                .Field("Loop", &Event::Loop)
                .Field("Group", &Event::Group)
                .Field("Rise", &Event::Rise)
                .Field("FadeIn", &Event::FadeIn)
                .Field("FadeOut", &Event::FadeOut);
        }
    };

    std::vector<Group> Groups;
    std::vector<Event> Events;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Groups", &SoundProject::Groups).Field("Events", &SoundProject::Events);
    }
};

}  // namespace Engine
