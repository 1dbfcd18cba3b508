#include "engine/drawing/svg/svg_picture.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

#include "engine/drawing/svg/svg_sheet.h"
#include "engine/drawing/svg/svg_work.h"
#include "engine/drawing/texture.h"
#include "engine/resources/resources.h"

namespace Engine {
namespace {

constexpr float LongestSide = 4096;
/// What breathes or sways by less than this share of its size is not rendered anew.
constexpr float SizeTolerance = 0.03f;
/// Besides the sizes that are on the screen.
constexpr std::size_t SizesKept = 2;

/// 0 where the texture has just that size.
float Misfit(const Texture& texture, Vector2 pixels) {
    auto side = [](float has, float wanted) {
        return std::max(std::abs(has - wanted) - 1, 0.0f) / std::min(has, wanted);
    };
    return std::max(side(float(texture.Width()), pixels.X), side(float(texture.Height()), pixels.Y));
}

/// One number for all sides, or top, right, bottom, left.
SpriteBorder BorderFrom(const std::vector<float>& slice, Vector2 size) {
    if (slice.empty()) return {};
    if (slice.size() != 1 && slice.size() != 4) throw std::runtime_error("data-slice takes one number or four");
    auto side = [&](std::size_t i) { return slice[i % slice.size()]; };
    const SpriteBorder border{.Left = side(3), .Bottom = side(2), .Right = side(1), .Top = side(0)};
    if (std::ranges::min(slice) < 0 || border.Left + border.Right > size.X || border.Bottom + border.Top > size.Y)
        throw std::runtime_error("data-slice does not fit into its group");
    return border;
}

}  // namespace

std::shared_ptr<SvgPicture> SvgPicture::Load(const ResourceFile& file) {
    std::shared_ptr<SvgSheet> sheet = LoadResource<SvgSheet>(file.Path);
    if (!sheet) throw std::runtime_error("it cannot be shown");
    if (!file.Piece.starts_with('!')) return std::make_shared<SvgPicture>(std::move(sheet), file.Piece);
    std::vector<std::string> leftOut;
    for (auto id : std::views::split(std::string_view(file.Piece).substr(1), ','))
        leftOut.emplace_back(id.begin(), id.end());
    return std::make_shared<SvgPicture>(sheet->Without(leftOut), "");
}

SvgPicture::SvgPicture(std::shared_ptr<SvgSheet> sheet, std::string group)
    : _sheet(std::move(sheet)), _group(std::move(group)), _place(_sheet->Area()) {
    if (_group.empty()) return;
    const SvgSheet::Group& notes = _sheet->GroupOf(_group);
    _place = _sheet->AreaOf(_group);
    _border = BorderFrom(notes.Slice, _place.Size());
    if (notes.Pivot.size() == 2)
        _pivot = {(notes.Pivot[0] - _place.X) / _place.Width, (-notes.Pivot[1] - _place.Y) / _place.Height};
}

Rect SvgPicture::Sheet() const { return _sheet->Area(); }

std::optional<Sprite> SvgPicture::Rendered(Vector2 pixels) {
    if (!(pixels.X > 0 && pixels.Y > 0)) return std::nullopt;
    pixels = {std::clamp(std::round(pixels.X), 1.0f, LongestSide), std::clamp(std::round(pixels.Y), 1.0f, LongestSide)};
    auto& work = RunState<SvgWork>();
    TakeFinished();
    Rendering* nearest = Nearest(pixels);
    if (!_coming && (!nearest || Misfit(*nearest->Pixels, pixels) > SizeTolerance)) Begin(pixels);
    if (!nearest) {
        work.Lack();
        return std::nullopt;
    }
    nearest->LastPicture = work.Picture();
    const Rect all{0, 0, float(nearest->Pixels->Width()), float(nearest->Pixels->Height())};
    const float x = all.Width / _place.Width, y = all.Height / _place.Height;
    return Sprite(nearest->Pixels, all, _pivot,
                  {_border.Left * x, _border.Bottom * y, _border.Right * x, _border.Top * y});
}

SvgPicture::Rendering* SvgPicture::Nearest(Vector2 pixels) {
    auto misfit = [&](const Rendering& rendering) { return Misfit(*rendering.Pixels, pixels); };
    return _renderings.empty() ? nullptr : &*std::ranges::min_element(_renderings, {}, misfit);
}

void SvgPicture::Begin(Vector2 pixels) {
    _coming = std::make_shared<Texture>(int(pixels.X), int(pixels.Y));
    _job = RunState<SvgWork>().Start([sheet = _sheet, group = _group, place = _place, to = _coming] {
        sheet->Render(group, place, to->Pixels(), to->Width(), to->Height());
    });
}

void SvgPicture::TakeFinished() {
    if (!_coming || !SvgWork::IsFinished(_job)) return;
    const std::uint64_t now = RunState<SvgWork>().Picture();
    std::ranges::sort(_renderings, std::greater(), &Rendering::LastPicture);
    while (_renderings.size() > SizesKept && _renderings.back().LastPicture + 1 < now) _renderings.pop_back();
    _renderings.push_back({std::exchange(_coming, nullptr), now});
    _job = {};
}

}  // namespace Engine
