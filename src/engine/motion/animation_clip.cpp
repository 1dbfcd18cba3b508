/*
 * Turns a clip's JSON text into sorted tracks and timed calls and works out how long the clip
 * lasts. FromJson fills a ClipFile through the two ValueTraits below, and the constructor moves
 * the results into the clip. Keys and calls keep JsonValues taken from the document, so the clip
 * owns that document for as long as it holds them.
 */
#include "engine/motion/animation_clip.h"

#include <algorithm>
#include <optional>

#include "engine/types/json.h"

namespace Engine {

template <>
struct ValueTraits<AnimationClip::Key> {
    static bool Read(JsonReader& reader, JsonValue value, AnimationClip::Key& to) {
        // Null is one too: no picture, say.
        to.Value = value["Value"];
        if (!to.Value) return reader.Fail(value, "\"Value\" is missing");
        return reader.ReadRecord(value, Described<AnimationClip::Key>(), &to);
    }
    static void Write(JsonWriter& writer, const AnimationClip::Key&) { writer.Null(); }
    static bool IsZero(const AnimationClip::Key&) { return false; }
};

template <>
struct ValueTraits<AnimationClip::TimedCall> {
    static bool Read(JsonReader& reader, JsonValue value, AnimationClip::TimedCall& to) {
        to.Call = value;
        JsonValue at = value["At"];
        return at ? ValueTraits<float>::Read(reader, at, to.At) : reader.Fail(value, "\"At\" is missing");
    }
    static void Write(JsonWriter& writer, const AnimationClip::TimedCall&) { writer.Null(); }
    static bool IsZero(const AnimationClip::TimedCall&) { return false; }
};

namespace {

struct ClipFile {
    // Optional, to tell a missing length from one of 0, which is kept as it is.
    std::optional<float> Length;
    bool Loop = false;
    std::vector<AnimationClip::Track> Tracks;
    std::vector<AnimationClip::TimedCall> Calls;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Length", &ClipFile::Length)
            .Field("Loop", &ClipFile::Loop)
            .Field("Tracks", &ClipFile::Tracks)
            .Field("Calls", &ClipFile::Calls);
    }
};

}  // namespace

AnimationClip::AnimationClip(std::string text, std::string file) : _document(std::move(text), std::move(file)) {
    ClipFile content;
    FromJson(_document, content, UnknownMembers::Errors);
    _loop = content.Loop;
    _tracks = std::move(content.Tracks);
    _calls = std::move(content.Calls);

    // Must come first: the loop below takes the last key of each track, which an empty one does
    // not have.
    std::erase_if(_tracks, [](const Track& track) { return track.Keys.empty(); });
    for (Track& track : _tracks) {
        // Keys with equal times keep the file's order.
        std::ranges::stable_sort(track.Keys, {}, &Key::At);
        _length = std::max(_length, track.Keys.back().At);
    }
    std::ranges::stable_sort(_calls, {}, &TimedCall::At);
    if (!_calls.empty()) _length = std::max(_length, _calls.back().At);
    // A length in the file wins even over later keys: with the last key at 0.4, a Length of 0.25
    // gives 0.25 and one of -1 gives 0.
    if (content.Length) _length = std::max(*content.Length, 0.f);
}

}  // namespace Engine
