/*
 * Plays an animation clip on an object and those below it. Construction finds each track's target
 * and field, reads the keys as values of the field's type and remembers the value found there; a
 * track that cannot be bound is logged and left out. Beginning and moving turn normalised times
 * into seconds, write the tracks' values first and make the timed calls after that, so a call sees
 * the object as the clip has it at the end of the step. Once the player is over, neither starts
 * any more.
 */
#include "engine/motion/clip_player.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <span>

#include "engine/core/log_once.h"
#include "engine/core/runtime.h"
#include "engine/core/scene_object.h"
#include "engine/motion/mix.h"
#include "engine/types/json.h"
#include "engine/types/reference_traits.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

/// A clip is bound again and again.
void TellOnce(const JsonReader& reader, const Object* context) {
    for (const std::string& error : reader.Errors()) LogErrorOnce(error, context);
}

/// Finds "Lid/Handle:SpriteRenderer" from an object downwards.
class PartFinder : public ReferenceFinder {
  public:
    explicit PartFinder(SceneObject& root) : _root(root) {}

    // The part before the colon leads to an object, the part after it to one of its components, by
    // full or short type name. Without a colon the object itself is meant, and ":SpriteRenderer"
    // is a component of the root.
    Object* Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo&) override {
        std::size_t colon = std::min(path.find(':'), path.size());
        SceneObject* object = FindObject(reader, place, path.substr(0, colon));
        if (!object || colon == path.size()) return object;

        std::string_view type = path.substr(colon + 1);
        for (Component* component : object->Components())
            if (component->Type().Name() == type || component->Type().ShortName() == type) return component;
        auto nameOf = [](const Component* component) { return component->Type().ShortName(); };
        reader.FailName(place, "\"" + object->Name() + "\" has no component", type,
                        ClosestName(type, object->Components(), nameOf));
        return nullptr;
    }

  private:
    SceneObject* FindObject(JsonReader& reader, JsonValue place, std::string_view path) const {
        SceneObject* object = &_root;
        // An empty path is the root. Of "Lid/Handle" the first round takes "Lid" and removes four
        // characters with the slash; no slash follows "Handle", so the minimum keeps the removal
        // within the text.
        while (!path.empty()) {
            std::string_view name = path.substr(0, path.find('/'));
            path.remove_prefix(std::min(name.size() + 1, path.size()));
            const std::vector<Transform*>& children = object->Transform()->Children();
            auto nameOf = [](const Transform* child) -> const std::string& { return child->Name(); };
            // Of several children with the same name, the first is taken.
            auto child = std::ranges::find(children, name, nameOf);
            if (child == children.end()) {
                reader.FailName(place, "\"" + object->Name() + "\" has no child", name,
                                ClosestName(name, children, nameOf));
                return nullptr;
            }
            object = (*child)->GameObject().Get();
        }
        return object;
    }

    SceneObject& _root;
};

}  // namespace

/// A type whose values have others in between.
struct ClipPlayer::Mixer {
    const std::type_info* Type;
    std::size_t Size;
    // The pointers must be to values of exactly `Type`, as nothing checks it here; `to` may be the
    // same place as `a` or `b`, which are read before it is written.
    void (*Mix)(const void* a, const void* b, float t, void* to);

    template <class T>
    static constexpr Mixer Of() {
        return {&typeid(T), sizeof(T), [](const void* a, const void* b, float t, void* to) {
                    *static_cast<T*>(to) = Engine::Mix(*static_cast<const T*>(a), *static_cast<const T*>(b), t);
                }};
    }
};

const ClipPlayer::Mixer* ClipPlayer::FindMixer(const ValueOps& value) {
    static constexpr Mixer Known[] = {Mixer::Of<float>(),      Mixer::Of<Vector2>(), Mixer::Of<Vector3>(),
                                      Mixer::Of<Quaternion>(), Mixer::Of<Color>(),   Mixer::Of<double>()};
    // Compares the type descriptions and not their addresses, since one type may have more than
    // one address.
    auto found = std::ranges::find_if(Known, [&](const Mixer& mixer) { return *mixer.Type == *value.Type; });
    return found != std::end(Known) ? found : nullptr;
}

ClipPlayer::ClipPlayer(std::shared_ptr<const AnimationClip> clip, SceneObject& root)
    : _clip(std::move(clip)), _root(root) {
    JsonReader reader(_clip->Document());
    PartFinder finder(root);
    reader.References = &finder;
    for (const AnimationClip::Track& track : _clip->Tracks())
        if (Track bound; Bind(reader, track, bound)) _tracks.push_back(std::move(bound));
    TellOnce(reader, &root);
}

// Fills `bound` step by step and returns false at the first failure, so a single unreadable key
// leaves out the whole track.
bool ClipPlayer::Bind(JsonReader& reader, const AnimationClip::Track& track, Track& bound) {
    Object* owner = _root.Get();
    if (track.Target) {
        void* part = nullptr;
        if (!reader.ReadReference(track.Target, StaticTypeOf<Object>, part)) return false;
        owner = static_cast<Object*>(part);
    }
    std::string_view field = track.Field.Text();
    // Starts as a switch: if the field is "Active" on an object or "Enabled" on a component,
    // `Field` stays null, and that is how `Show` tells a switch from a field.
    bound.Kind = &ValueOpsOf<bool>;
    auto object = dynamic_cast<SceneObject*>(owner);
    if (field != (object ? "Active" : "Enabled")) {
        // Other fields of an object are looked up in its transform, which becomes the owner.
        if (object) owner = object->Transform().Get();
        const TypeInfo& type = !object                   ? owner->Type()
                               : object->RectTransform() ? Described<RectTransform>()
                                                         : Described<Transform>();
        const Field* known = type.FindField(field);
        if (!known)
            return reader.FailName(track.Field ? track.Field : track.Keys.front().Value, type.Name() + " has no field",
                                   field, ClosestName(field, type.Fields(), &Field::Name));
        // The cast gives the address of the complete object, which may differ from that of its
        // `Object` base.
        bound.Field = known->In(dynamic_cast<void*>(owner));
        bound.Kind = known->Value;
    }
    bound.Owner = owner;
    bound.Part = dynamic_cast<Component*>(owner);
    bound.Keys = track.Keys;

    const ValueOps& value = *bound.Kind;
    for (const AnimationClip::Key& key : track.Keys) {
        bound.Values.push_back(value.Create());
        // A null key keeps the value as it was created.
        if (!key.Value.IsNull() && !value.Read(reader, key.Value, bound.Values.back().get())) return false;
    }
    bound.Between = FindMixer(value);
    if (bound.Between) {
        // Nothing has to be done while a value stays as it is.
        for (std::size_t i = 1; i < bound.Values.size(); ++i)
            if (std::memcmp(bound.Values[i].get(), bound.Values[i - 1].get(), bound.Between->Size) == 0)
                bound.Values[i] = bound.Values[i - 1];
        // Only values that can be mixed need their former state, for shares below 1.
        bound.Before = value.Create();
        value.Copy({}, bound.Field, bound.Before.get());
    }
    return true;
}

double ClipPlayer::After(const AnimationClip* clip, double time, float seconds) {
    constexpr float WithoutClip = 1, Shortest = 1e-4f;
    // Half a second of a clip of 2 seconds adds 0.25. The lower bound avoids a division by zero
    // for a clip without length, and no clip at all counts as one second.
    time += seconds / (clip ? std::max(clip->Length(), Shortest) : WithoutClip);
    return clip && clip->Loop() ? time : std::clamp(time, 0.0, 1.0);
}

float ClipPlayer::SecondsAt(double time) const {
    // In a loop only the fraction counts: 2.25 in a clip of 2 seconds is at 0.5 seconds. Without a
    // loop 1 remains the very end.
    return static_cast<float>(_clip->Loop() ? time - std::floor(time) : time) * _clip->Length();
}

void ClipPlayer::Begin(double time, float share, bool withCalls) {
    Show(SecondsAt(time), share);
    if (withCalls) Call(SecondsAt(time), SecondsAt(time), true);
}

void ClipPlayer::Move(double from, double to, float share) {
    float start = SecondsAt(from), end = SecondsAt(to);
    Show(end, share);
    // Within one round a single stretch is enough. Otherwise the way is split at the seam: from
    // 0.9 to 1.1 in a clip of 2 seconds, the first stretch goes from 1.8 to 2 and the second from
    // 0 to 0.2. The second includes its start, or a call at 0 would be missed.
    if (!_clip->Loop() || std::floor(from) == std::floor(to)) return Call(start, end, false);
    bool isForwards = to > from;
    Call(start, isForwards ? _clip->Length() : 0, false);
    Call(isForwards ? 0 : _clip->Length(), end, true);
}

void ClipPlayer::Show(float seconds, float share) {
    for (Track& track : _tracks)
        if (track.Owner && !_isOver) Show(track, seconds, share);
}

void ClipPlayer::Show(Track& track, float seconds, float share) {
    // `next` is the first key later than `seconds`, and `last` the one before it. With keys at 0,
    // 1 and 2, a time of 1.5 gives 2 and 1; before the first key both are 0 and the first value
    // holds.
    std::size_t next = std::ranges::upper_bound(track.Keys, seconds, {}, &AnimationClip::Key::At) - track.Keys.begin();
    std::size_t last = next > 0 ? next - 1 : 0;
    const void* value = track.Values[last].get();
    // Binding lets equal neighbours share one value, so comparing pointers is enough to see that
    // nothing changes between them.
    bool isBetween = next > 0 && next < track.Keys.size() && track.Between && track.Values[next] != track.Values[last];
    bool isMixed = isBetween || (share < 1 && track.Between);
    // A key's own value is written once and then left alone until another is due. The exchange
    // remembers it while comparing; a mixed value clears that memory, so that the next plain key
    // is written again.
    if (!isMixed && value == std::exchange(track.Written, value)) return;
    if (isMixed) track.Written = nullptr;

    if (!track.Field) {
        bool isOn = *static_cast<const bool*>(value);
        if (track.Part) track.Part->Enabled(isOn);
        else dynamic_cast<SceneObject&>(*track.Owner).Active(isOn);
        return;
    }
    if (isBetween) {
        const AnimationClip::Key &from = track.Keys[last], &to = track.Keys[next];
        // At 1.5 between keys at 1 and 2 the plain share is 0.5, which the later key's ease then
        // bends.
        float t = Evaluate(to.Ease, (seconds - from.At) / (to.At - from.At));
        track.Between->Mix(value, track.Values[next].get(), t, track.Field);
    } else {
        track.Kind->Copy({}, value, track.Field);
    }
    // The field already holds the clip's value and is now drawn back towards the former one: from
    // 0 before and 10 in the clip, a share of 0.25 leaves 2.5. Types without a mixer take the
    // clip's value at once.
    if (share < 1 && track.Between) track.Between->Mix(track.Before.get(), track.Field, share, track.Field);
    track.Part->EngineFieldsChanged();
}

void ClipPlayer::Call(float from, float to, bool beginsHere) {
    if (_isOver) return;
    std::vector<AnimationClip::TimedCall> due;
    for (const AnimationClip::TimedCall& timed : _clip->Calls()) {
        // The start is left out and the end included, in either direction, so that of two moves
        // that meet at a call's time only the first makes it.
        bool isOnTheWay = from <= to ? timed.At > from && timed.At <= to : timed.At < from && timed.At >= to;
        if (isOnTheWay || (beginsHere && timed.At == from)) due.push_back(timed);
    }
    // Going backwards, the later calls come first.
    if (to < from) std::ranges::reverse(due);

    for (const AnimationClip::TimedCall& timed : due) {
        // The call before may have destroyed the root.
        if (!_root) return;
        // The target is looked up at the time of each call, so it is whatever the path leads to
        // then.
        JsonReader reader(_clip->Document());
        PartFinder finder(*_root);
        reader.References = &finder;
        if (WiredCall wired; reader.ReadCall(timed.Call, {}, wired))
            Guard(wired.Target.Get(), "a call of an animation", [&] { wired(nullptr); });
        TellOnce(reader, _root.Get());
    }
}

}  // namespace Engine
