#include "engine/drawing/painting/sampling.h"

#include <cstddef>
#include <cstring>

#ifdef __x86_64__
#include <immintrin.h>
#endif

namespace Engine {
namespace {

/// A walk in 65536ths of a texel.
struct FixedWalk {
    /// After so many steps it is taken anew from the exact one, before the rounding of the steps has added up.
    static constexpr int Longest = 1024;

    FixedWalk(const TexelWalk& walk, int from)
        : Texels(walk.Texels),
          Width(walk.Width),
          U(Fixed(walk.U + walk.StepU * from)),
          V(Fixed(walk.V + walk.StepV * from)),
          StepU(Fixed(walk.StepU)),
          StepV(Fixed(walk.StepV)) {}

    static std::int64_t Fixed(double texels) { return std::int64_t(texels * 65536); }
    /// The upper left of the four.
    const Pixel* At(int step) const { return Texels + ((V + step * StepV) >> 16) * Width + ((U + step * StepU) >> 16); }
    void Advance(int steps) { U += steps * StepU, V += steps * StepV; }

    const Pixel* Texels;
    std::ptrdiff_t Width;
    std::int64_t U, V, StepU, StepV;
};

void SampleOneByOne(Pixel* to, int count, FixedWalk walk) {
    for (; count > 0; --count, walk.Advance(1)) {
        const Pixel *upper = walk.At(0), *lower = upper + walk.Width;
        const std::uint32_t across = walk.U >> 8 & 0xff, down = walk.V >> 8 & 0xff;
        *to++ = Mix(Mix(upper[0], upper[1], across), Mix(lower[0], lower[1], across), down);
    }
}

#ifdef __x86_64__
#define WIDE_VECTORS [[gnu::target("avx2"), gnu::always_inline]] inline

/// The texels on the left and on the right of eight places.
struct TexelPairs {
    __m256i Left, Right;
};

/// Two neighbours are one load, which is faster than the processor's own gathering.
WIDE_VECTORS TexelPairs LoadPairs(const Pixel* const (&places)[8], std::ptrdiff_t offset) {
    long long pairs[8];
    for (int i = 0; i < 8; ++i) std::memcpy(&pairs[i], places[i] + offset, sizeof pairs[i]);
    // In the order that the shuffles undo: they work on each half of a vector by itself.
    const __m256 one = _mm256_castsi256_ps(_mm256_setr_epi64x(pairs[0], pairs[1], pairs[4], pairs[5]));
    const __m256 other = _mm256_castsi256_ps(_mm256_setr_epi64x(pairs[2], pairs[3], pairs[6], pairs[7]));
    return {_mm256_castps_si256(_mm256_shuffle_ps(one, other, _MM_SHUFFLE(2, 0, 2, 0))),
            _mm256_castps_si256(_mm256_shuffle_ps(one, other, _MM_SHUFFLE(3, 1, 3, 1)))};
}

/// How far eight places lie beyond their texels, in 32768ths, in both halves of each lane.
WIDE_VECTORS __m256i Fractions(std::int64_t first, std::int64_t step) {
    const __m256i steps = _mm256_setr_epi16(0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7);
    const __m256i along = _mm256_mullo_epi16(steps, _mm256_set1_epi16(short(step)));
    return _mm256_srli_epi16(_mm256_add_epi16(_mm256_set1_epi16(short(first)), along), 1);
}

/// Like `Mix`, for channels that have 16 bits each.
WIDE_VECTORS __m256i Glide(__m256i a, __m256i b, __m256i fraction) {
    return _mm256_add_epi16(a, _mm256_mulhrs_epi16(_mm256_sub_epi16(b, a), fraction));
}

/// Blue and red for a shift of 0, green and alpha for 8.
template <int Shift>
WIDE_VECTORS __m256i Channels(__m256i pixels) {
    return Shift ? _mm256_srli_epi16(pixels, Shift) : _mm256_and_si256(pixels, _mm256_set1_epi16(0xff));
}

template <int Shift>
WIDE_VECTORS __m256i MixChannels(TexelPairs upper, TexelPairs lower, __m256i across, __m256i down) {
    const __m256i above = Glide(Channels<Shift>(upper.Left), Channels<Shift>(upper.Right), across);
    const __m256i below = Glide(Channels<Shift>(lower.Left), Channels<Shift>(lower.Right), across);
    return _mm256_slli_epi16(Glide(above, below, down), Shift);
}

WIDE_VECTORS void SampleEight(Pixel* to, const FixedWalk& walk) {
    const Pixel* places[8];
    for (int i = 0; i < 8; ++i) places[i] = walk.At(i);
    const TexelPairs upper = LoadPairs(places, 0), lower = LoadPairs(places, walk.Width);
    const __m256i across = Fractions(walk.U, walk.StepU), down = Fractions(walk.V, walk.StepV);
    const __m256i mixed =
        _mm256_or_si256(MixChannels<0>(upper, lower, across, down), MixChannels<8>(upper, lower, across, down));
    std::memcpy(to, &mixed, sizeof mixed);
}

[[gnu::target("avx2")]] void SampleByEights(Pixel* to, int count, FixedWalk walk) {
    if (count < 8) return SampleOneByOne(to, count, walk);
    for (; count > 8; count -= 8, to += 8, walk.Advance(8)) SampleEight(to, walk);
    // The last eight overlap those before them.
    walk.Advance(count - 8);
    SampleEight(to + count - 8, walk);
}
#endif

void SampleInPieces(Pixel* to, int count, const TexelWalk& walk, void (*sample)(Pixel*, int, FixedWalk)) {
    for (int from = 0; from < count; from += FixedWalk::Longest)
        sample(to + from, std::min(count - from, FixedWalk::Longest), FixedWalk(walk, from));
}

}  // namespace

void SampleInsidePlainly(Pixel* to, int count, const TexelWalk& walk) {
    SampleInPieces(to, count, walk, SampleOneByOne);
}

void SampleInside(Pixel* to, int count, const TexelWalk& walk) {
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx2")) return SampleInPieces(to, count, walk, SampleByEights);
#endif
    SampleInsidePlainly(to, count, walk);
}

}  // namespace Engine
