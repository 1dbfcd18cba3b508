#include "engine/drawing/svg/svg_picture.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

#include "engine/core/log_once.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/drawing/svg/svg_work.h"
#include "engine/drawing/texture.h"
#include "engine/resources/resources.h"

namespace Engine {
namespace {

constexpr float LongestSide = 4096;
/// The share of its size by which a rendering fits roughly.
constexpr float SizeTolerance = 0.03f;
/// Besides the sizes that are on the screen: enough for a pulse.
constexpr std::size_t SizesKept = 6;

/// All drawings on the screen together: four times what the fullest rooms take.
constexpr double MostScreens = 32;

/// 0 for a rendering of that size, or one that would differ from it by no more than `slack` pixels.
float Misfit(const SvgRendering& rendering, Vector2 pixels, float slack = 0) {
    // Dividing by the smaller side makes half and double the size equally bad: both give 1. With a
    // slack of 1, 100 against 103 gives 2 / 100 = 0.02, which still serves roughly.
    auto side = [&](float has, float wanted) {
        return std::max(std::abs(has - wanted) - slack, 0.0f) / std::min(has, wanted);
    };
    return std::max(side(rendering.Size.X, pixels.X), side(rendering.Size.Y, pixels.Y));
}

/// Rounded up: centred on its place, such a picture reaches its neighbours wherever their edges fall.
float WholeSide(float pixels) {
    // 64.004 stays 64, while 64.2 becomes 65.
    constexpr float RoundingError = 0.01f;
    return std::clamp(std::ceil(pixels - RoundingError), 1.0f, LongestSide);
}

bool Serves(const SvgRendering& rendering, Vector2 pixels, SvgPicture::Fit fit) {
    return fit == SvgPicture::Fit::Exactly ? Misfit(rendering, pixels) == 0
                                           : Misfit(rendering, pixels, 1) <= SizeTolerance;
}

/// One number for all sides, or top, right, bottom, left.
SpriteBorder BorderFrom(const std::vector<float>& slice, Vector2 size) {
    if (slice.empty()) return {};
    if (slice.size() != 1 && slice.size() != 4) throw std::runtime_error("data-slice takes one number or four");
    // The index wraps, so a single number serves all four sides. 10, 20, 30, 40 become top 10,
    // right 20, bottom 30, left 40.
    auto side = [&](std::size_t i) { return slice[i % slice.size()]; };
    const SpriteBorder border{.Left = side(3), .Bottom = side(2), .Right = side(1), .Top = side(0)};
    if (std::ranges::min(slice) < 0 || border.Left + border.Right > size.X || border.Bottom + border.Top > size.Y)
        throw std::runtime_error("data-slice does not fit into its group");
    return border;
}

}  // namespace

std::shared_ptr<SvgPicture> SvgPicture::Load(const ResourceFile& file) {
    const auto picture = std::make_shared<SvgPicture>(file);
    // The worker holds the sheet and not the picture, which may be dropped meanwhile. The area
    // stays cached in the sheet, so `Measured` finds it there. A fault is not cached: `Measured`
    // meets it again and logs it.
    auto measure = [sheet = picture->_sheet, group = picture->_group] { sheet->AreaOf(group); };
    auto finish = [loaded = std::weak_ptr(picture)] {
        const auto picture = loaded.lock();
        if (!picture) return;
        picture->Measured();
        picture->_sheet->EndMeasuring();
    };
    RunState<Resources>().AddPreparation(RunState<SvgWork>().StartFirst(std::move(measure)), std::move(finish));
    return picture;
}

SvgPicture::SvgPicture(const ResourceFile& file) : _sheet(LoadResource<SvgSheet>(file.Path)), _file(file.File) {
    if (!_sheet) throw std::runtime_error("it cannot be shown");
    if (file.Piece.starts_with('!'))
        for (auto id : std::views::split(std::string_view(file.Piece).substr(1), ','))
            _leftOut.emplace_back(id.begin(), id.end());
    else _group = file.Piece;
    // The results are not needed: an unknown id throws here, while loading, and not later on a
    // worker.
    if (!_group.empty()) _sheet->GroupOf(_group);
    for (const std::string& id : _leftOut) _sheet->GroupOf(id);
}

const SvgPicture::Measures& SvgPicture::Measured() {
    if (_measures) return *_measures;
    try {
        _measures = Measure();
    } catch (const std::runtime_error& fault) {
        // All pictures of a faulty file say the same.
        LogErrorOnce(_file + ": " + fault.what());
        const Sprite cross(Texture::Placeholder());
        const Vector2 corner = Sheet().Center() - cross.Size() / 2;
        _measures = {.Place = {corner.X, corner.Y, cross.Size().X, cross.Size().Y}, .StandIn = cross};
    }
    return *_measures;
}

SvgPicture::Measures SvgPicture::Measure() const {
    const Rect place = _sheet->AreaOf(_group);
    Measures measures{place};
    if (_group.empty()) return measures;
    const SvgSheet::Group& notes = _sheet->GroupOf(_group);
    // The file's y points down and the place's up, hence the minus. In a place {0, -100, 50, 100}
    // the pivot 25, 80 becomes 0.5, 0.2. Any count but two leaves the pivot in the middle.
    if (notes.Pivot.size() == 2)
        measures.Pivot = {(notes.Pivot[0] - place.X) / place.Width, (-notes.Pivot[1] - place.Y) / place.Height};
    measures.Border = BorderFrom(notes.Slice, place.Size());
    return measures;
}

Rect SvgPicture::Sheet() const { return _sheet->Area(); }

std::optional<Sprite> SvgPicture::Rendered(Vector2 pixels, Fit fit) {
    // Written as a negation so that NaN is turned away too.
    if (!(pixels.X > 0 && pixels.Y > 0)) return std::nullopt;
    if (Measured().StandIn) return Measured().StandIn;
    pixels = {WholeSide(pixels.X), WholeSide(pixels.Y)};
    auto& work = RunState<SvgWork>();
    // This comes before `Nearest`, so that a new rendering can be chosen at once and the chosen
    // one is not erased while it is in use.
    TakeFinished();
    SvgRendering* nearest = Nearest(pixels);
    if (!_coming && (!nearest || !Serves(*nearest, pixels, fit))) Begin(pixels);
    if (!nearest) {
        work.Lack();
        return std::nullopt;
    }
    // The mark of being seen: `TakeFinished` here, and `KeepUnseen` and `ScreensInUse` in
    // `SvgWork`, go by it.
    nearest->LastPicture = work.Picture();
    return Sprite(nearest->Pixels);
}

SvgRendering* SvgPicture::Nearest(Vector2 pixels) {
    auto misfit = [&](const auto& rendering) { return Misfit(*rendering, pixels); };
    return _renderings.empty() ? nullptr : std::ranges::min_element(_renderings, {}, misfit)->get();
}

void SvgPicture::Begin(Vector2 pixels) {
    const auto painter = _leftOut.empty() ? _sheet->Painter() : _sheet->PainterWithout(_leftOut);
    const Vector2 drawn = Affordable(pixels);
    // The rendering keeps the size asked for even where fewer pixels are drawn. Otherwise it would
    // never serve exactly, and the same size would be begun over and over.
    _coming = RunState<SvgWork>().Start(
        pixels, int(drawn.X), int(drawn.Y),
        [painter, group = _group, place = Place()](Texture& to) { painter->Render(group, place, to); });
}

Vector2 SvgPicture::Affordable(Vector2 pixels) const {
    // One takes a part of what is left, never all of it. What is of a usual size does not pay for the others.
    const double screens = std::max((MostScreens - RunState<SvgWork>().ScreensInUse()) / 8, 0.5);
    // With nothing in use a drawing may take 32 / 8 = 4 screens; with 30 in use it gets the least,
    // 0.5.
    const double share = screens * SvgWork::PixelsOfScreen() / (double(pixels.X) * pixels.Y);
    if (share >= 1) return pixels;
    LogErrorOnce(fmt::format("{}{}{}: it would be {:.0f} by {:.0f} pixels large, and is drawn coarsely", _file,
                             _group.empty() ? "" : "#", _group, pixels.X, pixels.Y));
    // Both sides shrink, so the share goes in by its root: a quarter of the pixels is half of each
    // side.
    const float side = float(std::sqrt(share));
    return {WholeSide(pixels.X * side), WholeSide(pixels.Y * side)};
}

void SvgPicture::TakeFinished() {
    if (_coming && _coming->IsFinished) {
        const std::uint64_t now = RunState<SvgWork>().Picture();
        // Last seen first, so the oldest is at the back. Those of this picture or the one before
        // stay, even beyond the limit.
        std::ranges::sort(_renderings, std::greater(), &SvgRendering::LastPicture);
        while (_renderings.size() > SizesKept && _renderings.back()->LastPicture + 1 < now) _renderings.pop_back();
        _renderings.push_back(std::move(_coming));
    }
    // `SvgWork::KeepUnseen` may have taken the pixels away, and `Nearest` must not choose such a
    // rendering.
    std::erase_if(_renderings, [](const auto& rendering) { return !rendering->Pixels; });
}

}  // namespace Engine
