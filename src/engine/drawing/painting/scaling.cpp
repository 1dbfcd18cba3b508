#include "engine/drawing/painting/scaling.h"

#include <cmath>
#include <cstring>
#include <span>
#include <vector>

#include "engine/drawing/texture.h"

namespace Engine {
namespace {

using FourReals = float __attribute__((vector_size(16)));
using FourWholes = std::int32_t __attribute__((vector_size(16)));
using FourBytes = std::uint8_t __attribute__((vector_size(4)));

/// Along one axis: which texels make up each pixel, and by how much.
class TexelShares {
  public:
    struct Share {
        int Texel;
        float Weight;
    };

    TexelShares(int texels, int pixels, bool mirrors) {
        // A pixel covers its own area of the texture, but never less than a texel.
        const double step = double(texels) / pixels, reach = std::max(step, 1.0) / 2;
        for (int i = 0; i < pixels; ++i) {
            const double middle = ((mirrors ? pixels - 1 - i : i) + 0.5) * step;
            Add(std::max(middle - reach, 0.0), std::min(middle + reach, double(texels)));
        }
    }

    std::span<const Share> Of(int pixel) const {
        return {_shares.data() + _ends[pixel], _shares.data() + _ends[pixel + 1]};
    }

  private:
    void Add(double from, double to) {
        for (int texel = int(from); texel < to; ++texel)
            _shares.push_back(
                {texel, float((std::min(to, texel + 1.0) - std::max(from, double(texel))) / (to - from))});
        _ends.push_back(_shares.size());
    }

    std::vector<Share> _shares;
    std::vector<std::size_t> _ends{0};
};

/// Channel by channel.
void AddRow(std::span<float> sums, const Pixel* row, float weight) {
    const auto* channels = reinterpret_cast<const std::uint8_t*>(row);
    for (std::size_t i = 0; i < sums.size(); ++i) sums[i] += channels[i] * weight;
}

Pixel MixColumns(const float* sums, std::span<const TexelShares::Share> shares) {
    FourReals mixed = FourReals{} + 0.5f;
    for (const auto [texel, weight] : shares) {
        FourReals channels;
        std::memcpy(&channels, sums + 4 * texel, sizeof channels);
        mixed += channels * weight;
    }
    return __builtin_bit_cast(Pixel, __builtin_convertvector(__builtin_convertvector(mixed, FourWholes), FourBytes));
}

}  // namespace

std::shared_ptr<Texture> Scaled(const Texture& texture, const Scaling& scaling) {
    const PixelRect part = scaling.Part;
    const TexelShares columns(part.Width(), scaling.Width, scaling.MirrorsX);
    const TexelShares rows(part.Height(), scaling.Height, scaling.MirrorsY);
    auto scaled = std::make_shared<Texture>(scaling.Width, scaling.Height);
    Pixel* to = scaled->Pixels();
    std::vector<float> sums(4 * std::size_t(part.Width()));
    for (int y = 0; y < scaling.Height; ++y) {
        std::ranges::fill(sums, 0.f);
        for (const auto [row, weight] : rows.Of(y)) AddRow(sums, texture.Row(part.Top + row) + part.Left, weight);
        for (int x = 0; x < scaling.Width; ++x) *to++ = MixColumns(sums.data(), columns.Of(x));
    }
    return scaled;
}

}  // namespace Engine
