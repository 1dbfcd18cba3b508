#include "engine/drawing/pixels.h"

#include <cstring>

// Eight pixels at a time, each taken apart in two: blue and red in one vector, green and alpha in the other, so that a
// product has 16 bits to itself. A processor with wide vectors takes each in one step, others take two.
#if defined(__x86_64__) && !defined(__SANITIZE_ADDRESS__)
#define FOR_EACH_PROCESSOR __attribute__((target_clones("avx2", "default")))
#else
#define FOR_EACH_PROCESSOR
#endif
// These must be part of their caller: the versions for different processors hand over vectors differently.
#define PART_OF_CALLER [[gnu::always_inline]] inline

namespace Engine {
namespace {

constexpr int Lanes = 8;
using Eight = Pixel __attribute__((vector_size(32)));
using Halves = std::uint16_t __attribute__((vector_size(32)));
using EightBytes = std::uint8_t __attribute__((vector_size(8)));

constexpr Pixel Odd = 0x00ff00ff;

template <class V = Eight>
PART_OF_CALLER V Load(const void* from) {
    V value;
    std::memcpy(&value, from, sizeof value);
    return value;
}
PART_OF_CALLER void Store(Pixel* to, Eight value) { std::memcpy(to, &value, sizeof value); }

PART_OF_CALLER Halves BlueRed(Eight v) { return (Halves)(v & Odd); }
PART_OF_CALLER Halves GreenAlpha(Eight v) { return (Halves)(v >> 8 & Odd); }
PART_OF_CALLER Eight Join(Halves blueRed, Halves greenAlpha) { return (Eight)blueRed | (Eight)greenAlpha << 8; }
/// The same number in both halves of each lane.
PART_OF_CALLER Halves Both(const Eight& v) { return (Halves)(v | v << 16); }

/// Products of two bytes divided by 255.
PART_OF_CALLER Halves Rounded(Halves v) {
    v += 128;
    return (v + (v >> 8)) >> 8;
}
PART_OF_CALLER Halves CutOff(Halves v) { return (v + 1 + (v >> 8)) >> 8; }

}  // namespace

FOR_EACH_PROCESSOR void Over(Pixel* to, const Pixel* from, int count) {
    for (; count >= Lanes; count -= Lanes, to += Lanes, from += Lanes) {
        Eight source = Load(from), behind = Load(to);
        Halves through = Both(255 - (source >> 24));
        Store(to, source + Join(Rounded(BlueRed(behind) * through), Rounded(GreenAlpha(behind) * through)));
    }
    if (count <= 0) return;
    Pixel restTo[Lanes] = {}, restFrom[Lanes] = {};
    std::memcpy(restTo, to, count * sizeof *to);
    std::memcpy(restFrom, from, count * sizeof *to);
    Over(restTo, restFrom, Lanes);
    std::memcpy(to, restTo, count * sizeof *to);
}

FOR_EACH_PROCESSOR void Change(Pixel* to, const Pixel* from, int count, ColorChange change) {
    const Eight times = Eight{} + change.Times, plus = Eight{} + change.Plus;
    for (; count >= Lanes; count -= Lanes, to += Lanes, from += Lanes) {
        Eight source = Load(from);
        Eight result = Join(Rounded(BlueRed(source) * BlueRed(times)), Rounded(GreenAlpha(source) * GreenAlpha(times)));
        if (change.Plus) {
            Halves alpha = Both(source >> 24);
            result += Join(CutOff(BlueRed(plus) * alpha), CutOff(GreenAlpha(plus) * alpha));
        }
        Store(to, result);
    }
    if (count <= 0) return;
    Pixel rest[Lanes] = {};
    std::memcpy(rest, from, count * sizeof *to);
    Change(rest, rest, Lanes, change);
    std::memcpy(to, rest, count * sizeof *to);
}

FOR_EACH_PROCESSOR void Fade(Pixel* pixels, const std::uint8_t* shares, int count) {
    for (; count >= Lanes; count -= Lanes, pixels += Lanes, shares += Lanes) {
        Eight source = Load(pixels);
        Halves share = Both(__builtin_convertvector(Load<EightBytes>(shares), Eight));
        Store(pixels, Join(Rounded(BlueRed(source) * share), Rounded(GreenAlpha(source) * share)));
    }
    if (count <= 0) return;
    Pixel rest[Lanes] = {};
    std::uint8_t restShares[Lanes] = {};
    std::memcpy(rest, pixels, count * sizeof *pixels);
    std::memcpy(restShares, shares, count);
    Fade(rest, restShares, Lanes);
    std::memcpy(pixels, rest, count * sizeof *pixels);
}

}  // namespace Engine
