#include "engine/drawing/painting/pixels.h"

#include <algorithm>
#include <cstring>

// Eight pixels at a time, each taken apart in two: blue and red in one vector, green and alpha in the other, so that a
// product has 16 bits to itself. A processor with wide vectors takes each in one step, others take two.
#if defined(__x86_64__) && !defined(WRENFOLD_SANITIZE)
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

/// Textures come from main memory, and the processor does not look beyond the end of a page by itself. An address
/// outside the texture does no harm.
PART_OF_CALLER void AskAhead(const Pixel* from) {
    constexpr std::uintptr_t Bytes = 4096;
    constexpr int ForReading = 0, IntoSecondCache = 2;
    __builtin_prefetch(reinterpret_cast<const void*>(reinterpret_cast<std::uintptr_t>(from) + Bytes), ForReading,
                       IntoSecondCache);
}

/// Fewer than eight, in steps whose sizes the compiler knows: a copy of any other size costs more than all the rest.
template <class T>
PART_OF_CALLER void CopyFew(T* to, const T* from, int count) {
    if (count & 4) std::memcpy(to, from, 4 * sizeof(T)), to += 4, from += 4;
    if (count & 2) std::memcpy(to, from, 2 * sizeof(T)), to += 2, from += 2;
    if (count & 1) *to = *from;
}
PART_OF_CALLER Eight LoadFew(const Pixel* from, int count) {
    Pixel values[Lanes] = {};
    CopyFew(values, from, count);
    return Load(values);
}
PART_OF_CALLER void StoreFew(Pixel* to, Eight value, int count) {
    Pixel values[Lanes];
    Store(values, value);
    CopyFew(to, values, count);
}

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

PART_OF_CALLER Eight Over(Eight behind, Eight source) {
    const Halves through = Both(255 - (source >> 24));
    return source + Join(Rounded(BlueRed(behind) * through), Rounded(GreenAlpha(behind) * through));
}

PART_OF_CALLER Eight Change(Eight source, ColorChange change) {
    const Eight times = Eight{} + change.Times, plus = Eight{} + change.Plus;
    Eight result = Join(Rounded(BlueRed(source) * BlueRed(times)), Rounded(GreenAlpha(source) * GreenAlpha(times)));
    if (change.Plus) {
        const Halves alpha = Both(source >> 24);
        result += Join(CutOff(BlueRed(plus) * alpha), CutOff(GreenAlpha(plus) * alpha));
    }
    return result;
}

PART_OF_CALLER Eight Fade(Eight source, EightBytes shares) {
    const Halves share = Both(__builtin_convertvector(shares, Eight));
    return Join(Rounded(BlueRed(source) * share), Rounded(GreenAlpha(source) * share));
}

PART_OF_CALLER Eight FadeInto(Eight front, Eight behind, std::uint32_t share) {
    const Halves own = Both(Eight{} + share), rest = 255 - own;
    return Join(Rounded(BlueRed(front) * own + BlueRed(behind) * rest),
                Rounded(GreenAlpha(front) * own + GreenAlpha(behind) * rest));
}

PART_OF_CALLER void OverRow(Pixel* to, const Pixel* from, int count) {
    for (; count >= Lanes; count -= Lanes, to += Lanes, from += Lanes) {
        AskAhead(from);
        Store(to, Over(Load(to), Load(from)));
    }
    if (count > 0) StoreFew(to, Over(LoadFew(to, count), LoadFew(from, count)), count);
}

PART_OF_CALLER int InWholeSteps(int count) { return (count + Lanes - 1) / Lanes * Lanes; }

/// From `firstOpaque` to `lastOpaque` it is a plain copy.
PART_OF_CALLER void OverRow(Pixel* to, const Pixel* from, int count, int firstOpaque, int lastOpaque) {
    // Both ends take a few opaque pixels with them, so that there is no rest.
    const int first = InWholeSteps(std::max(firstOpaque, 0));
    const int last = count - InWholeSteps(std::max(count - lastOpaque, 0));
    if (last - first < Lanes) return OverRow(to, from, count);
    OverRow(to, from, first);
    for (int i = first; i < last - Lanes; i += Lanes) {
        AskAhead(from + i);
        Store(to + i, Load(from + i));
    }
    Store(to + last - Lanes, Load(from + last - Lanes));
    OverRow(to + last, from + last, count - last);
}

PART_OF_CALLER void ChangeRow(Pixel* to, const Pixel* from, int count, ColorChange change) {
    for (; count >= Lanes; count -= Lanes, to += Lanes, from += Lanes) Store(to, Change(Load(from), change));
    if (count > 0) StoreFew(to, Change(LoadFew(from, count), change), count);
}

PART_OF_CALLER void OverRow(Pixel* to, const Pixel* from, int count, ColorChange change) {
    for (; count >= Lanes; count -= Lanes, to += Lanes, from += Lanes) {
        AskAhead(from);
        Store(to, Over(Load(to), Change(Load(from), change)));
    }
    if (count > 0) StoreFew(to, Over(LoadFew(to, count), Change(LoadFew(from, count), change)), count);
}

PART_OF_CALLER void FadeRow(Pixel* pixels, const std::uint8_t* shares, int count) {
    for (; count >= Lanes; count -= Lanes, pixels += Lanes, shares += Lanes)
        Store(pixels, Fade(Load(pixels), Load<EightBytes>(shares)));
    if (count <= 0) return;
    std::uint8_t rest[Lanes] = {};
    CopyFew(rest, shares, count);
    StoreFew(pixels, Fade(LoadFew(pixels, count), Load<EightBytes>(rest)), count);
}

PART_OF_CALLER void FadeRowInto(Pixel* pixels, const Pixel* behind, int count, std::uint32_t share) {
    for (; count >= Lanes; count -= Lanes, pixels += Lanes, behind += Lanes)
        Store(pixels, FadeInto(Load(pixels), Load(behind), share));
    if (count > 0) StoreFew(pixels, FadeInto(LoadFew(pixels, count), LoadFew(behind, count), share), count);
}

PART_OF_CALLER bool AreClear(const Pixel* eight) {
    Pixel any = 0;
    for (int i = 0; i < Lanes; ++i) any |= eight[i];
    return any == 0;
}

PART_OF_CALLER bool AreOpaque(const Pixel* pixels, int count) {
    Pixel all = 0xffffffff;
    for (int i = 0; i < count; ++i) all &= pixels[i];
    return all >= 0xff000000;
}

}  // namespace

FOR_EACH_PROCESSOR void KeepColorsWithinAlpha(Pixel* pixels, int count) {
    for (int i = 0; i < count; ++i) {
        const Pixel pixel = pixels[i], alpha = pixel >> 24;
        Pixel kept = alpha << 24;
        for (int shift = 0; shift < 24; shift += 8) kept |= std::min(pixel >> shift & 0xff, alpha) << shift;
        pixels[i] = kept;
    }
}

FOR_EACH_PROCESSOR Span SpanOf(const Pixel* row, int count) {
    int first = 0, last = count;
    while (last - first >= Lanes && AreClear(row + first)) first += Lanes;
    while (last - first >= Lanes && AreClear(row + last - Lanes)) last -= Lanes;
    while (first < last && row[first] == 0) ++first;
    while (first < last && row[last - 1] == 0) --last;
    Span span{first, first, first, last};
    for (int x = first; x < last; x += Lanes) {
        const int start = x;
        while (last - x >= Lanes && AreOpaque(row + x, Lanes)) x += Lanes;
        if (last - x < Lanes && AreOpaque(row + x, last - x)) x = last;
        if (x - start > span.OpaqueLast - span.OpaqueFirst) span.OpaqueFirst = start, span.OpaqueLast = x;
    }
    return span;
}

FOR_EACH_PROCESSOR void Over(Pixel* to, const Pixel* from, int count) { OverRow(to, from, count); }

FOR_EACH_PROCESSOR void Over(Pixel* to, int step, const Rows& from) {
    const Pixel* row = from.Start;
    for (int i = 0; i < from.Count; ++i, to += step, row += from.Step) {
        const Span span = from.Spans[i];
        const int first = std::max(span.First, from.FirstColumn), last = std::min(span.Last, from.LastColumn);
        const int skipped = first - from.FirstColumn;
        if (first < last)
            OverRow(to + skipped, row + skipped, last - first, span.OpaqueFirst - first, span.OpaqueLast - first);
    }
}

FOR_EACH_PROCESSOR void Over(Pixel* to, const Pixel* from, int count, ColorChange change) {
    OverRow(to, from, count, change);
}

FOR_EACH_PROCESSOR void Change(Pixel* to, const Pixel* from, int count, ColorChange change) {
    ChangeRow(to, from, count, change);
}

FOR_EACH_PROCESSOR void Fade(Pixel* pixels, const std::uint8_t* shares, int count) { FadeRow(pixels, shares, count); }

FOR_EACH_PROCESSOR void FadeInto(Pixel* pixels, const Pixel* behind, int count, std::uint32_t share) {
    FadeRowInto(pixels, behind, count, share);
}

}  // namespace Engine
