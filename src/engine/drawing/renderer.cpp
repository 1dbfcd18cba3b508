#include "engine/drawing/renderer.h"

#include <cmath>
#include <utility>

#include "engine/drawing/material.h"
#include "engine/drawing/painting/movements.h"
#include "engine/drawing/painting/paint_list.h"
#include "engine/drawing/painting/patch.h"
#include "engine/drawing/painting/scaled_textures.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/texture.h"
#include "engine/text/text_layout.h"

namespace Engine {
namespace {

float Share(float value) { return value > 0 ? std::min(value, 1.0f) : 0; }

/// Cut off rather than rounded, the sum of two such colours stays within their alpha.
Pixel Premultiplied(Color color, float share = 1, float rounding = 0.5f) {
    const std::uint32_t alpha = std::uint32_t(Share(color.A) * 255 + 0.5f);
    auto part = [&](float value) { return std::uint32_t(Share(value) * share * alpha + rounding); };
    return alpha << 24 | part(color.R) << 16 | part(color.G) << 8 | part(color.B);
}

ColorChange ChangeOf(const Brush& brush) {
    Color flash = brush.Tint;
    float share = brush.OnlyShape;
    if (brush.Material && !brush.OnlyShape) {
        share = Share(brush.Material->GetFloat("_FlashAmount"));
        if (share > 0) flash = brush.Material->GetColor("_FlashColor").WithAlpha(brush.Tint.A);
    }
    if (!(share > 0)) return {Premultiplied(brush.Tint), 0};
    return {Premultiplied(brush.Tint, 1 - share), Premultiplied(flash, share, 0) & 0x00ffffff};
}

bool Finite(const Affine& place, Rect area) {
    return std::isfinite(place.Right.X + place.Right.Y + place.Up.X + place.Up.Y + place.Origin.X + place.Origin.Y +
                         area.X + area.Y + area.Width + area.Height);
}

Rect AllOf(const Texture& texture) { return {0, 0, float(texture.Width()), float(texture.Height())}; }

/// Less would be rounded to nothing, and leave a hole however far it is stretched.
Rect AtLeastATexel(Rect part) {
    const Vector2 middle = part.Center();
    if (part.Width < 1) part.X = std::floor(middle.X), part.Width = 1;
    if (part.Height < 1) part.Y = std::floor(middle.Y), part.Height = 1;
    return part;
}

Patch PatchOf(const Brush& brush) {
    const ColorChange change = ChangeOf(brush);
    if (!brush.Sprite) return {.Change = {change.Times + change.Plus, 0}};
    if (auto texture = brush.Material ? brush.Material->GetTexture("_MainTex") : nullptr)
        return {texture, AllOf(*texture), change};
    return {.Texture = brush.Sprite->Texture(),
            .Part = brush.Sprite->Part(),
            .Change = change,
            .AvoidsScaling = brush.IsMadeToSize};
}

}  // namespace

struct Renderer::State {
    PaintList List;
    ScaledTextures Scaled;
    Movements Moving;
    PixelRect Painted;

    bool IsGliding(const void* picture, const Affine& place, Rect area);
    /// What can be seen now, in the units that `place` turns into pixels.
    Rect VisibleThrough(const Affine& place) const;

    void Add(const Affine& place, Rect area, const Patch& patch) { patch.AddTo(List, {place, area}, Scaled); }
    void AddBrush(const Affine& place, Rect area, const Brush& brush);
    void AddDrawing(const Affine& place, Rect area, const Brush& brush);
    void AddWithHoles(const Affine& place, Rect area, const Patch& patch, const Brush& brush);
    void AddShaped(const Affine& place, Rect area, const Patch& patch, const Brush& brush);
    void AddMoved(const Affine& place, Rect area, const Patch& patch, Vector2 offset);
    void AddSliced(const Affine& place, Rect area, const Patch& patch, const Brush& brush);
    void AddFilled(const Affine& place, Rect area, Patch patch, const Fill& fill);
};

Renderer::Renderer() : _state(std::make_unique<State>()) {}
Renderer::~Renderer() = default;

void Renderer::Begin(int width, int height) {
    const PixelRect frame{0, 0, std::clamp(width, 1, Texture::MaxSide), std::clamp(height, 1, Texture::MaxSide)};
    if (frame != _state->List.Frame()) Settle();
    _state->List.Begin(frame.Width(), frame.Height());
    _state->Scaled.NextFrame();
    _state->Moving.NextFrame();
}

void Renderer::Draw(const Affine& place, Rect area, const Brush& brush) { _state->AddBrush(place, area, brush); }

void Renderer::Draw(const Affine& place, Rect area, TextLayout& text, float opacity) {
    opacity *= text.Opacity();
    if (!Finite(place, area) || !(opacity > 0) || _state->List.Visible().Empty()) return;
    const Affine fromArea = place * Affine::Move(area.Min());
    const float scale = place.Up.Length();
    Rect where;
    const std::shared_ptr<const Texture> picture = text.Paint(scale, where, _state->VisibleThrough(fromArea));
    if (!picture) return;
    const Rect all = AllOf(*picture);
    const Patch patch{
        picture, all, {Premultiplied({1, 1, 1, opacity}), 0}, _state->IsGliding(&text, place, {area.X, area.Y, 1, 1})};
    const bool isAsPainted = place.Right == Vector2{scale, 0} && place.Up == Vector2{0, scale} &&
                             std::abs(where.Width * scale - all.Width) < 0.5f;
    if (patch.IsGliding || !isAsPainted) return _state->Add(fromArea, where, patch);
    // On whole pixels and in the size that it was painted in: as sharp as can be.
    const Vector2 corner = fromArea(where.Min());
    _state->Add(Affine::Move({std::floor(corner.X + 0.5f), std::floor(corner.Y + 0.5f)}), all, patch);
}

void Renderer::PushClip(const Affine& place, Rect area) {
    // On whole pixels even while it moves: then it costs nothing.
    _state->List.PushMask(PaintList::Shows::WhatItCovers, [&] {
        if (Finite(place, area)) _state->Add(place, area, {});
    });
}

void Renderer::PushMask(const Affine& place, Rect area, const Brush& brush) {
    _state->List.PushMask(PaintList::Shows::WhatItCovers, [&] { Draw(place, area, brush); });
}

void Renderer::PushGroup(float opacity) { _state->List.PushGroup(std::uint8_t(Share(opacity) * 255 + 0.5f)); }
void Renderer::Pop() { _state->List.Pop(); }

bool Renderer::End(const std::shared_ptr<Texture>& target) {
    _state->Painted = _state->List.Paint(target);
    return !_state->Painted.Empty();
}

PixelRect Renderer::Painted() const { return _state->Painted; }
bool Renderer::IsSettled() const { return _state->Moving.AreSettled(); }
void Renderer::Settle() { _state->Moving.Forget(); }

bool Renderer::State::IsGliding(const void* picture, const Affine& place, Rect area) {
    const Outline outline(place, area);
    return Moving.IsGliding(picture, outline.Corner, outline.Opposite());
}

Rect Renderer::State::VisibleThrough(const Affine& place) const {
    const PixelRect visible = List.Visible();
    Vector2 low{INFINITY, INFINITY}, high = -low;
    for (int x : {visible.Left, visible.Right})
        for (int y : {visible.Top, visible.Bottom}) {
            Vector2 corner;
            if (!place.Back({float(x), float(List.Frame().Height() - y)}, corner)) return {};
            low = {std::min(low.X, corner.X), std::min(low.Y, corner.Y)};
            high = {std::max(high.X, corner.X), std::max(high.Y, corner.Y)};
        }
    return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

void Renderer::State::AddBrush(const Affine& place, Rect area, const Brush& brush) {
    if (!Finite(place, area) || !(brush.Tint.A > 0)) return;
    if (brush.Sprite && brush.Sprite->Drawing()) return AddDrawing(place, area, brush);
    Patch patch = PatchOf(brush);
    patch.IsGliding = IsGliding(patch.Texture.get(), place, area);
    AddWithHoles(place, area, patch, brush);
}

void Renderer::State::AddDrawing(const Affine& place, Rect area, const Brush& brush) {
    // Of a sliced one only the borders keep their size.
    const Vector2 shown = brush.Type == DrawType::Sliced ? brush.Sprite->Size() * brush.PixelSize : area.Size();
    SvgPicture& drawing = *brush.Sprite->Drawing();
    const bool isGliding = IsGliding(&drawing, place, area);
    const std::optional<Sprite> rendered =
        drawing.Rendered(shown * Vector2{place.Right.Length(), place.Up.Length()},
                         isGliding ? SvgPicture::Fit::Roughly : SvgPicture::Fit::Exactly);
    if (!rendered) return;
    Brush withPixels = brush;
    withPixels.Sprite = &*rendered;
    withPixels.IsMadeToSize = true;
    Patch patch = PatchOf(withPixels);
    patch.IsGliding = isGliding;
    AddWithHoles(place, area, patch, brush);
}

void Renderer::State::AddWithHoles(const Affine& place, Rect area, const Patch& patch, const Brush& brush) {
    const auto holes = brush.Sprite && brush.Material ? brush.Material->GetTexture("_MaskTex") : nullptr;
    if (!holes) return AddShaped(place, area, patch, brush);
    // They change with every stroke.
    const Patch shape{.Texture = holes, .Part = AllOf(*holes), .IsGliding = patch.IsGliding, .AvoidsScaling = true};
    // A picture that keeps its own size may reach a pixel beyond its area.
    const Vector2 pixel{1 / place.Right.Length(), 1 / place.Up.Length()};
    const Rect wider{area.X - pixel.X, area.Y - pixel.Y, area.Width + 2 * pixel.X, area.Height + 2 * pixel.Y};
    List.PushMask(PaintList::Shows::WhatItLeavesOpen, [&] { Add(place, patch.AvoidsScaling ? wider : area, shape); });
    AddShaped(place, area, patch, brush);
    List.Pop();
}

void Renderer::State::AddShaped(const Affine& place, Rect area, const Patch& patch, const Brush& brush) {
    if (brush.Type == DrawType::Filled) AddFilled(place, area, patch, brush.Fill);
    else if (brush.Sprite && brush.Type == DrawType::Sliced) AddSliced(place, area, patch, brush);
    else if (brush.Sprite && brush.Material) AddMoved(place, area, patch, brush.Material->GetTextureOffset("_MainTex"));
    else Add(place, area, patch);
}

/// What leaves the area on one side comes back on the other.
void Renderer::State::AddMoved(const Affine& place, Rect area, const Patch& patch, Vector2 offset) {
    const float x = offset.X - std::floor(offset.X), y = offset.Y - std::floor(offset.Y);
    if (!(x > 0) && !(y > 0)) return Add(place, area, patch);
    const Vector2 size = patch.Part.Size() * Vector2{x, y}, rest = patch.Part.Size() - size;
    const Vector2 border = area.Min() + area.Size() * Vector2{1 - x, 1 - y};
    for (int part = 0; part < 4; ++part) {
        const bool right = part & 1, upper = part & 2;
        Patch piece = patch;
        piece.Part = {patch.Part.X + (right ? 0 : size.X), patch.Part.Y + (upper ? 0 : size.Y), right ? size.X : rest.X,
                      upper ? size.Y : rest.Y};
        piece.HardSides = (right ? Quad::Left : Quad::Right) | (upper ? Quad::Bottom : Quad::Top);
        Add(place,
            {right ? border.X : area.X, upper ? border.Y : area.Y, right ? area.Right() - border.X : border.X - area.X,
             upper ? area.Top() - border.Y : border.Y - area.Y},
            piece);
    }
}

void Renderer::State::AddSliced(const Affine& place, Rect area, const Patch& patch, const Brush& brush) {
    const SpriteBorder border = brush.Sprite->Border();
    const Rect part = patch.Part;
    // Where there is no room for opposite borders, all get smaller: corners keep their shape.
    const float room = std::min(area.Width / std::max(border.Left + border.Right, 1e-6f),
                                area.Height / std::max(border.Bottom + border.Top, 1e-6f));
    const float scale = std::min(brush.PixelSize, room);
    auto edges = [&](float from, float size, float low, float high, float(&into)[4]) {
        into[0] = from, into[1] = from + low * scale, into[2] = from + size - high * scale, into[3] = from + size;
    };
    float x[4], y[4];
    edges(area.X, area.Width, border.Left, border.Right, x);
    edges(area.Y, area.Height, border.Bottom, border.Top, y);
    const Vector2 texels{part.Width / brush.Sprite->Size().X, part.Height / brush.Sprite->Size().Y};
    const float u[4] = {part.X, part.X + border.Left * texels.X, part.Right() - border.Right * texels.X, part.Right()};
    const float v[4] = {part.Y, part.Y + border.Bottom * texels.Y, part.Top() - border.Top * texels.Y, part.Top()};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            if (column == 1 && row == 1 && !brush.Center) continue;
            Patch piece = patch;
            piece.Part = AtLeastATexel({u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]});
            piece.HardSides = (column > 0 ? Quad::Left : 0) | (column < 2 ? Quad::Right : 0) |
                              (row > 0 ? Quad::Bottom : 0) | (row < 2 ? Quad::Top : 0);
            Add(place, {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]}, piece);
        }
}

void Renderer::State::AddFilled(const Affine& place, Rect area, Patch patch, const Fill& fill) {
    if (!(fill.Amount > 0)) return;
    if (fill.Amount < 1) patch.CutTo(fill, {place, area}, List.Frame().Height());
    Add(place, area, patch);
}

}  // namespace Engine
