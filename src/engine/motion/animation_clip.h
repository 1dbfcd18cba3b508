#pragma once

#include <string>
#include <vector>

#include "engine/motion/tweens/ease.h"
#include "engine/types/json_document.h"
#include "engine/types/type_info.h"

namespace Engine {

/// What changes over time on an object and those below it, as a file of the content:
///
///     {"Loop": true,
///      "Tracks": [{"Target": "Lid", "Field": "Rotation",
///                  "Keys": [{"At": 0, "Value": [0, 0, 0]}, {"At": 0.4, "Value": [0, 0, 90], "Ease": "OutSine"}]}],
///      "Calls": [{"At": 0.4, "Target": ":RockAnimationEventHandler", "Call": "PlayRipple", "With": [2]}]}
class AnimationClip {
  public:
    struct Key {
        float At = 0;
        /// As a scene would write it.
        JsonValue Value;
        /// How it gets here from the key before.
        Engine::Ease Ease = Engine::Ease::Linear;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("At", &Key::At, FieldUse::Required).Field("Value", &Key::Value).Field("Ease", &Key::Ease);
        }
    };
    struct Track {
        /// "Lid/Handle:SpriteRenderer", from the animated object downwards, which is meant itself without one.
        JsonValue Target;
        /// A described field of the component, or "Enabled". Of an object "Active", or a field of its transform.
        JsonValue Field;
        std::vector<Key> Keys;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Target", &Track::Target)
                .Field("Field", &Track::Field, FieldUse::Required)
                .Field("Keys", &Track::Keys, FieldUse::Required);
        }
    };
    struct TimedCall {
        float At = 0;
        /// As a scene wires one, with the target of a track.
        JsonValue Call;
    };

    /// Throws `JsonError` for a text that is no JSON. Whatever else is wrong in it is logged and left out.
    explicit AnimationClip(std::string text, std::string file = {});

    /// In seconds. If the file does not tell, it ends with its last key or call.
    float Length() const { return _length; }
    bool Loop() const { return _loop; }
    const std::vector<Track>& Tracks() const { return _tracks; }
    /// In the order of their times.
    const std::vector<TimedCall>& Calls() const { return _calls; }
    /// The values of the keys and calls are read from it when it is known what they are for.
    const JsonDocument& Document() const { return _document; }

  private:
    JsonDocument _document;
    float _length = 0;
    bool _loop = false;
    std::vector<Track> _tracks;
    std::vector<TimedCall> _calls;
};

}  // namespace Engine
