#include "engine/drawing/painting/patch.h"

#include <cmath>

#include "engine/drawing/brush.h"
#include "engine/drawing/painting/paint_list.h"
#include "engine/drawing/painting/scaled_textures.h"
#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// A corner or edge from which a radial fill turns: all in shares of the area.
struct Pivot {
    Vector2 At, Scale;
    float FirstAngle, LastAngle;
};

Pivot PivotOf(const Fill& fill) {
    static constexpr Pivot Corners[] = {
        {{0, 0}, {1, 1}, 0, 90}, {{0, 1}, {1, 1}, -90, 0}, {{1, 1}, {1, 1}, 180, 270}, {{1, 0}, {1, 1}, 90, 180}};
    static constexpr Pivot Sides[] = {{{0.5f, 0}, {2, 1}, 0, 180},
                                      {{0, 0.5f}, {1, 2}, -90, 90},
                                      {{0.5f, 1}, {2, 1}, 180, 360},
                                      {{1, 0.5f}, {1, 2}, 90, 270}};
    const int origin = fill.Origin & 3;
    if (fill.Method == FillMethod::Radial90) return Corners[origin];
    if (fill.Method == FillMethod::Radial180) return Sides[origin];
    const float first = 90.0f * origin - 90;
    return {{0.5f, 0.5f}, {2, 2}, first, fill.Clockwise ? first : first + 360};
}

/// Keeps the side of a line through `at` to which `towards` points; both in shares of the area.
Cut CutThrough(Vector2 at, Vector2 towards, const Outline& outline, int frameHeight) {
    const auto [corner, right, up] = outline;
    const float sense = right.X * up.Y - right.Y * up.X < 0 ? -1 : 1;
    Vector2 normal{towards.X * up.Y - towards.Y * right.Y, towards.Y * right.X - towards.X * up.X};
    normal = normal * (sense / std::max(normal.Length(), 1e-12f));
    const Vector2 point = corner + right * at.X + up * at.Y;
    return {normal.X, -normal.Y, normal.Y * (frameHeight - point.Y) - normal.X * point.X};
}

/// The nearest whole number, or one far outside of any screen; that also for what is no number.
int Whole(float value) { return int(std::floor((value > -1e8f ? std::min(value, 1e8f) : -1e8f) + 0.5f)); }

/// From pixels that count upwards to whole ones that count downwards.
PixelRect WholePixels(Vector2 one, Vector2 other, int height) {
    return {Whole(std::min(one.X, other.X)), height - Whole(std::max(one.Y, other.Y)), Whole(std::max(one.X, other.X)),
            height - Whole(std::min(one.Y, other.Y))};
}

/// A slant of less than a twentieth of a pixel from end to end cannot be seen.
bool IsTurned(const Outline& outline) { return std::abs(outline.Right.Y) > 0.05f || std::abs(outline.Up.X) > 0.05f; }

bool LiesOnWholePixels(const Outline& outline) {
    const auto isWhole = [](Vector2 at) { return std::abs(at.X - Whole(at.X)) + std::abs(at.Y - Whole(at.Y)) < 0.01f; };
    return isWhole(outline.Corner) && isWhole(outline.Opposite());
}

/// Reading between texels loses thin lines once a pixel spans much more than one. So a side is shrunk beforehand, in
/// steps that leave less than a tenth to the painter and that are few enough to be kept.
int ShrunkSide(int texels, double texelsPerPixel) {
    constexpr double StepsPerHalving = 4;
    const double steps = std::round(std::log2(std::max(texelsPerPixel, 1.0)) * StepsPerHalving);
    return std::max(int(std::lround(texels / std::exp2(steps / StepsPerHalving))), 1);
}

/// Brings one patch to its place.
class QuadMaker {
  public:
    QuadMaker(const Patch& patch, const Outline& outline, PaintList& list, ScaledTextures& scaled)
        : _outline(outline),
          _list(list),
          _scaled(scaled),
          _height(list.Frame().Height()),
          _avoidsScaling(patch.AvoidsScaling && patch.HardSides == 0),
          _texture(patch.Texture),
          _quad{.Part = {0, 0, 1, 1},
                .Change = patch.Change,
                .Cutting = patch.Cutting,
                .HardSides = patch.HardSides,
                .Cuts = {patch.Cuts[0], patch.Cuts[1]}} {
        // The painter reads what this says without looking.
        if (_texture)
            _quad.Part = WholePixels(patch.Part.Min(), patch.Part.Min() + patch.Part.Size(), _texture->Height()) &
                         PixelRect{0, 0, _texture->Width(), _texture->Height()};
    }

    void Add(bool isGliding) {
        if (_quad.Part.Empty()) return;
        if (IsTurned(_outline)) return AddFree();
        _quad.Bounds = WholePixels(_outline.Corner, _outline.Opposite(), _height);
        if (isGliding && !(LiesOnWholePixels(_outline) && HasItsOwnSize())) return AddFree();
        if (_avoidsScaling) TakeOwnSizeIfNear();
        if ((_quad.Bounds & _list.Visible()).Empty()) return;
        if (!_texture) return _list.Add(_quad, nullptr);
        if (HasItsOwnSize() || (IsWorthScaling() && IsWorthKeeping())) return AddCopy();
        _quad.HardSides = Quad::AllSides;
        AddFree();
    }

  private:
    bool HasItsOwnSize() const {
        return !_texture ||
               (_quad.Bounds.Width() == _quad.Part.Width() && _quad.Bounds.Height() == _quad.Part.Height());
    }
    /// Edges that are rounded one by one would make it a pixel wider in one place than in the next.
    void TakeOwnSizeIfNear() {
        const Vector2 size{float(_quad.Part.Width()), float(_quad.Part.Height())};
        const Vector2 shown{std::abs(_outline.Right.X), std::abs(_outline.Up.Y)};
        if (std::abs(shown.X - size.X) >= 1 || std::abs(shown.Y - size.Y) >= 1) return;
        const Vector2 corner = (_outline.Corner + _outline.Opposite() - size) / 2;
        const int left = Whole(corner.X), bottom = _height - Whole(corner.Y);
        _quad.Bounds = {left, bottom - _quad.Part.Height(), left + _quad.Part.Width(), bottom};
    }
    /// What is small is scaled in no time, and looks the better for it.
    bool IsWorthScaling() const {
        constexpr std::int64_t Few = 160 * 160;
        const auto pixelsOf = [](PixelRect area) { return std::int64_t(area.Width()) * area.Height(); };
        return !_avoidsScaling || std::max(pixelsOf(_quad.Part), pixelsOf(_quad.Bounds)) <= Few;
    }
    /// In the size that it is shown in: not what lies mostly outside the frame.
    bool IsWorthKeeping() const {
        return _quad.Bounds.Width() <= std::min(2 * _list.Frame().Width(), Texture::MaxSide) &&
               _quad.Bounds.Height() <= std::min(2 * _height, Texture::MaxSide);
    }
    void Scale(const Scaling& scaling) {
        if (scaling == Scaling{_quad.Part, _quad.Part.Width(), _quad.Part.Height()}) return;
        _texture = _scaled.Of(*_texture, scaling);
        _quad.Part = {0, 0, scaling.Width, scaling.Height};
    }

    void AddCopy() {
        Scale({_quad.Part, _quad.Bounds.Width(), _quad.Bounds.Height(), _outline.Right.X < 0, _outline.Up.Y < 0});
        _quad.How = Quad::Copy;
        _quad.U = _quad.Part.Left - _quad.Bounds.Left;
        _quad.V = _quad.Part.Top - _quad.Bounds.Top;
        _list.Add(_quad, std::move(_texture));
    }

    void AddFree() {
        const auto [corner, right, up] = _outline;
        const double size = double(right.X) * up.Y - double(up.X) * right.Y;
        const PixelRect one = WholePixels(corner, corner + right + up, _height),
                        other = WholePixels(corner + right, corner + up, _height);
        _quad.Bounds = {std::min(one.Left, other.Left) - 1, std::min(one.Top, other.Top) - 1,
                        std::max(one.Right, other.Right) + 1, std::max(one.Bottom, other.Bottom) + 1};
        if (!(std::abs(size) > 1e-6) || (_quad.Bounds & _list.Visible()).Empty()) return;
        if (_texture && IsWorthScaling()) {
            const int width = _quad.Part.Width(), height = _quad.Part.Height();
            Scale({_quad.Part, ShrunkSide(width, width * up.Length() / std::abs(size)),
                   ShrunkSide(height, height * right.Length() / std::abs(size))});
        }
        MapTexels(size);
        _quad.How = Quad::Free;
        _list.Add(_quad, std::move(_texture));
    }

    /// `size` is the outline's area. Pixels and texels both count downwards.
    void MapTexels(double size) {
        const auto [corner, right, up] = _outline;
        const double across = _quad.Part.Width() / size, along = _quad.Part.Height() / size;
        _quad.Ux = up.Y * across;
        _quad.Uy = up.X * across;
        _quad.Vx = right.Y * along;
        _quad.Vy = right.X * along;
        const double x = corner.X, y = _height - double(corner.Y);
        _quad.U = _quad.Part.Left - _quad.Ux * x - _quad.Uy * y;
        _quad.V = _quad.Part.Bottom - _quad.Vx * x - _quad.Vy * y;
    }

    const Outline& _outline;
    PaintList& _list;
    ScaledTextures& _scaled;
    int _height;
    /// Pieces that must meet are scaled all the same.
    bool _avoidsScaling;
    std::shared_ptr<const Texture> _texture;
    Quad _quad;
};

}  // namespace

void Patch::AddTo(PaintList& list, const Outline& outline, ScaledTextures& scaled) const {
    if (!Texture || (Part.Width > 0 && Part.Height > 0)) QuadMaker(*this, outline, list, scaled).Add(IsGliding);
}

void Patch::CutTo(const Fill& fill, const Outline& outline, int frameHeight) {
    Cutting = Quad::ByOne;
    if (fill.Method <= FillMethod::Vertical) {
        const Vector2 axis = fill.Method == FillMethod::Horizontal ? Vector2{1, 0} : Vector2{0, 1};
        Cuts[0] = CutThrough(axis * (fill.Origin ? 1 - fill.Amount : fill.Amount), fill.Origin ? axis : -axis, outline,
                             frameHeight);
        return;
    }
    const Pivot pivot = PivotOf(fill);
    const float sense = fill.Clockwise ? -1 : 1, start = fill.Clockwise ? pivot.LastAngle : pivot.FirstAngle;
    const float sweep = fill.Method == FillMethod::Radial360 ? 360 : pivot.LastAngle - pivot.FirstAngle;
    const auto ray = [&](float degrees, float side) {
        return CutThrough(pivot.At, Affine::Turn(degrees).Up * side * pivot.Scale, outline, frameHeight);
    };
    Cuts[0] = ray(start + sense * sweep * fill.Amount, -sense);
    Cuts[1] = ray(start, sense);
    if (fill.Method == FillMethod::Radial360) Cutting = fill.Amount > 0.5f ? Quad::ByEither : Quad::ByBoth;
}

}  // namespace Engine
