#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/core/ref.h"
#include "engine/motion/animation_clip.h"

namespace Engine {

class Component;
class JsonReader;
class SceneObject;
struct ValueOps;

/// A clip at work on an object and those below it. Times are normalised: 1 is the end, 2 that of the second round of a
/// clip that loops. What it changes and calls may drop its player: hold it meanwhile.
class ClipPlayer {
  public:
    /// Remembers how everything that the clip changes is now: a `share` below 1 is on the way from there to the clip.
    ClipPlayer(std::shared_ptr<const AnimationClip> clip, SceneObject& root);

    void Begin(double time, float share, bool withCalls);
    /// Also backwards.
    void Move(double from, double to, float share);
    /// Nothing comes any more.
    void End() { _isOver = true; }

    /// So much later, at that speed; a clip that does not loop stays at its end.
    static double After(const AnimationClip* clip, double time, float seconds);

  private:
    struct Mixer;
    struct Track {
        std::span<const AnimationClip::Key> Keys;
        /// Of the keys, as the type of what they change.
        std::vector<std::shared_ptr<void>> Values;
        /// None where there is nothing in between two values.
        const Mixer* Between = nullptr;
        std::shared_ptr<void> Before;
        /// What changes: a field of a component, or else the switch of a component or object.
        Ref<Object> Owner;
        Component* Part = nullptr;
        void* Field = nullptr;
        const ValueOps* Kind;
        /// The value that was written last, if it was a key's own.
        const void* Written = nullptr;
    };

    static const Mixer* FindMixer(const ValueOps& value);
    bool Bind(JsonReader& reader, const AnimationClip::Track& track, Track& bound);
    float SecondsAt(double time) const;
    void Show(float seconds, float share);
    static void Show(Track& track, float seconds, float share);
    /// Those of the start itself were made on the way there, unless it begins here.
    void Call(float from, float to, bool beginsHere);

    std::shared_ptr<const AnimationClip> _clip;
    Ref<SceneObject> _root;
    std::vector<Track> _tracks;
    bool _isOver = false;
};

}  // namespace Engine
