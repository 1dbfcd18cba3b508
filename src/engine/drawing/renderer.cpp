#include "engine/drawing/renderer.h"

#include <cmath>
#include <cstring>
#include <utility>
#include <vector>

#include "engine/drawing/material.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/texture.h"
#include "engine/text/text_layout.h"

namespace Engine {
namespace {

using TexturePointer = std::shared_ptr<const Texture>;

/// Two frames are compared square by square of this many pixels.
constexpr int TileSide = 64;

std::uint64_t Mixed(std::uint64_t hash, std::uint64_t value) {
    hash = (hash ^ value) * 0x9e3779b97f4a7c15;
    return hash ^ hash >> 32;
}

std::uint64_t HashOf(const Quad& quad) {
    static_assert(sizeof(Quad) == 7 * 8 + 2 * sizeof(PixelRect) + sizeof(ColorChange) + 4 * 4 + 2 * sizeof(Cut),
                  "a gap between the members would bring chance into the hash");
    std::uint64_t words[sizeof(Quad) / 8], hash = 1;
    std::memcpy(words, &quad, sizeof words);
    for (std::uint64_t word : words) hash = Mixed(hash, word);
    return hash;
}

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

/// The nearest whole number, or one far outside of any screen; that also for what is no number.
int Whole(float value) { return int(std::floor((value > -1e8f ? std::min(value, 1e8f) : -1e8f) + 0.5f)); }

bool Finite(const Affine& place, Rect area) {
    return std::isfinite(place.Right.X + place.Right.Y + place.Up.X + place.Up.Y + place.Origin.X + place.Origin.Y +
                         area.X + area.Y + area.Width + area.Height);
}

struct Entry {
    Quad What;
    std::uint64_t Hash;
    TexturePointer Source;

    /// Nothing behind it can be seen in `area`.
    bool Hides(PixelRect area) const {
        if (!What.Bounds.Covers(area) || What.Mask >= 0 || What.Cutting != Quad::Whole) return false;
        if (What.Change.Times < 0xff000000) return false;
        return What.How == Quad::Solid || (What.How == Quad::Copy && Source->Opaque());
    }
};

struct Mask {
    std::vector<Entry> Entries;
    PixelRect Bounds;
    int Outer = -1;
    /// Shows what its entries leave open.
    bool Inverted = false;
    std::uint64_t Hash = 0;
    Coverage Painted;
};

/// What bounds the things drawn now.
struct Limit {
    PixelRect Bounds;
    int Mask = -1;
};

/// What `AddArea` draws besides the place.
struct Source {
    TexturePointer Texture;
    /// In pixels from the texture's lower left.
    Rect Part;
    ColorChange Change;
    Quad::CutRule Cutting = Quad::Whole;
    Cut Cuts[2];
    std::int32_t HardSides = 0;
};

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

}  // namespace

struct Renderer::State {
    int Width = 1, Height = 1;
    std::vector<Entry> Entries;
    std::vector<Mask> Masks;
    std::vector<Limit> Limits;
    /// Where new entries go: the frame, or the mask that is being made.
    std::vector<Entry>* Into = &Entries;
    TexturePointer White;

    std::vector<std::uint64_t> Tiles, LastTiles;
    std::shared_ptr<Texture> Target;
    std::uint64_t TargetRevision = 0;
    Painter Paint;

    int Columns() const { return (Width + TileSide - 1) / TileSide; }
    int Rows() const { return (Height + TileSide - 1) / TileSide; }

    void Add(Quad& quad, const TexturePointer& texture);
    void AddArea(const Affine& place, Rect area, const Source& source);
    void AddTurned(Vector2 corner, Vector2 right, Vector2 up, Quad& quad, const TexturePointer& texture);
    void AddBrush(const Affine& place, Rect area, const Brush& brush);
    void AddDrawing(const Affine& place, Rect area, Brush brush);
    void AddMoved(const Affine& place, Rect area, const Source& source, Vector2 offset);
    void AddSliced(const Affine& place, Rect area, const Source& source, const Brush& brush);
    void AddFilled(const Affine& place, Rect area, Source& source, const Fill& fill);
    void PushMask(const Affine& place, Rect area, const Brush& brush, bool inverted);

    void HashTiles();
    std::vector<PixelRect> ChangedAreas() const;
    void PaintArea(const Surface& surface, PixelRect area, const std::vector<Entry>& entries);
    const Coverage* Painted(int mask);
};

Renderer::Renderer() : _state(std::make_unique<State>()) {}
Renderer::~Renderer() = default;

void Renderer::Begin(int width, int height) {
    State& state = *_state;
    state.Width = std::clamp(width, 1, Texture::MaxSide);
    state.Height = std::clamp(height, 1, Texture::MaxSide);
    state.Entries.clear();
    state.Masks.clear();
    state.Limits.assign(1, {{0, 0, state.Width, state.Height}, -1});
}

void Renderer::Draw(const Affine& place, Rect area, const Brush& brush) { _state->AddBrush(place, area, brush); }

void Renderer::Draw(const Affine& place, Rect area, TextLayout& text, float opacity) {
    opacity *= text.Opacity();
    if (!Finite(place, area) || !(opacity > 0)) return;
    const float scale = place.Up.Length();
    Rect where;
    TexturePointer picture = text.Paint(scale, where);
    if (!picture) return;
    where.X += area.X;
    where.Y += area.Y;
    const Rect all{0, 0, float(picture->Width()), float(picture->Height())};
    Source source{picture, all, {Premultiplied({1, 1, 1, opacity}), 0}};
    if (place.Right != Vector2{scale, 0} || place.Up != Vector2{0, scale}) return _state->AddArea(place, where, source);
    // On whole pixels and in the size that it was painted in: as sharp as can be.
    const Vector2 corner = place(where.Min());
    _state->AddArea(Affine::Move({std::floor(corner.X + 0.5f), std::floor(corner.Y + 0.5f)}), all, source);
}

void Renderer::PushClip(const Affine& place, Rect area) { _state->PushMask(place, area, {}, false); }
void Renderer::PushMask(const Affine& place, Rect area, const Brush& brush) {
    _state->PushMask(place, area, brush, false);
}
void Renderer::Pop() {
    if (_state->Limits.size() > 1) _state->Limits.pop_back();
}

bool Renderer::End(const std::shared_ptr<Texture>& target) {
    State& state = *_state;
    if (state.Target != target || state.TargetRevision != target->Revision()) state.LastTiles.clear();
    state.HashTiles();
    const std::vector<PixelRect> areas = state.ChangedAreas();
    state.LastTiles.swap(state.Tiles);
    if (areas.empty()) return false;

    const Surface surface{{0, 0, target->Width(), target->Height()}, target->Pixels()};
    for (PixelRect area : areas) state.PaintArea(surface, area & surface.Area, state.Entries);
    target->Changed();
    state.Target = target;
    state.TargetRevision = target->Revision();
    return true;
}

void Renderer::State::Add(Quad& quad, const TexturePointer& texture) {
    const Limit& limit = Limits.back();
    quad.Bounds = quad.Bounds & limit.Bounds;
    if (quad.Bounds.Empty()) return;
    if (texture) quad.Revision = texture->Revision();
    std::uint64_t hash = HashOf(quad);
    if (limit.Mask >= 0) hash = Mixed(hash, Masks[limit.Mask].Hash);
    quad.Mask = limit.Mask;
    Into->push_back({quad, hash, texture});
}

void Renderer::State::AddArea(const Affine& place, Rect area, const Source& source) {
    const Vector2 right = place.Right * area.Width, up = place.Up * area.Height, corner = place(area.Min());
    Quad quad;
    quad.Change = source.Change;
    quad.Cutting = source.Cutting;
    std::copy_n(source.Cuts, 2, quad.Cuts);
    quad.HardSides = source.HardSides;
    if (source.Texture) {
        const int height = source.Texture->Height();
        const Rect part = source.Part;
        quad.Part = {Whole(part.X), height - Whole(part.Top()), Whole(part.Right()), height - Whole(part.Y)};
        // The painter reads what this says without looking.
        quad.Part = quad.Part & PixelRect{0, 0, source.Texture->Width(), height};
        if (quad.Part.Empty()) return;
    }
    // A slant of less than a twentieth of a pixel from end to end cannot be seen.
    if (std::abs(right.Y) > 0.05f || std::abs(up.X) > 0.05f) return AddTurned(corner, right, up, quad, source.Texture);

    const Vector2 end = corner + right + up;
    quad.Bounds = {Whole(std::min(corner.X, end.X)), Height - Whole(std::max(corner.Y, end.Y)),
                   Whole(std::max(corner.X, end.X)), Height - Whole(std::min(corner.Y, end.Y))};
    if (quad.Bounds.Empty()) return;
    if (source.Texture) {
        const PixelRect from = quad.Part, to = quad.Bounds;
        const bool flipX = right.X < 0, flipY = up.Y < 0;
        quad.Ux = double(from.Width()) / to.Width() * (flipX ? -1 : 1);
        quad.Vy = double(from.Height()) / to.Height() * (flipY ? -1 : 1);
        quad.U = (flipX ? from.Right : from.Left) - quad.Ux * to.Left;
        quad.V = (flipY ? from.Bottom : from.Top) - quad.Vy * to.Top;
        quad.How = quad.Ux == 1 && quad.Vy == 1 ? Quad::Copy : Quad::Stretch;
    }
    Add(quad, source.Texture);
}

void Renderer::State::AddTurned(Vector2 corner, Vector2 right, Vector2 up, Quad& quad, const TexturePointer& texture) {
    // From here on downwards, like the pixels.
    const double x = corner.X, y = Height - double(corner.Y), rightX = right.X, rightY = -double(right.Y), upX = up.X,
                 upY = -double(up.Y), size = rightX * upY - upX * rightY;
    if (!(std::abs(size) > 1e-6)) return;
    quad.How = Quad::Turn;
    if (!texture) quad.Part = {0, 0, 1, 1};
    const double width = quad.Part.Width(), height = quad.Part.Height();
    quad.Ux = upY / size * width;
    quad.Uy = -upX / size * width;
    quad.Vx = rightY / size * height;
    quad.Vy = -rightX / size * height;
    quad.U = quad.Part.Left - quad.Ux * x - quad.Uy * y;
    quad.V = quad.Part.Bottom - quad.Vx * x - quad.Vy * y;
    auto [left, last] = std::minmax({0.0f, right.X, up.X, right.X + up.X});
    auto [bottom, top] = std::minmax({0.0f, right.Y, up.Y, right.Y + up.Y});
    quad.Bounds = {Whole(corner.X + left) - 1, Height - Whole(corner.Y + top) - 1, Whole(corner.X + last) + 1,
                   Height - Whole(corner.Y + bottom) + 1};
    if (texture) return Add(quad, texture);
    if (!White) {
        auto white = std::make_shared<Texture>(1, 1);
        *white->Pixels() = 0xffffffff;
        White = std::move(white);
    }
    Add(quad, White);
}

void Renderer::State::AddBrush(const Affine& place, Rect area, const Brush& brush) {
    if (!Finite(place, area) || !(brush.Tint.A > 0)) return;
    if (brush.Sprite && brush.Sprite->Drawing()) return AddDrawing(place, area, brush);
    const ColorChange change = ChangeOf(brush);
    if (!brush.Sprite) {
        Source plain{nullptr, {}, {change.Times + change.Plus, 0}};
        return brush.Type == DrawType::Filled ? AddFilled(place, area, plain, brush.Fill) : AddArea(place, area, plain);
    }
    Source source{brush.Sprite->Texture(), brush.Sprite->Part(), change};
    const Material* material = brush.Material;
    bool masked = false;
    if (material) {
        if (TexturePointer texture = material->GetTexture("_MainTex")) {
            source.Part = {0, 0, float(texture->Width()), float(texture->Height())};
            source.Texture = std::move(texture);
        }
        if (TexturePointer hole = material->GetTexture("_MaskTex")) {
            const Sprite sprite(std::move(hole));
            Brush cover;
            cover.Sprite = &sprite;
            PushMask(place, area, cover, true);
            masked = true;
        }
    }
    switch (brush.Type) {
        case DrawType::Simple:
            AddMoved(place, area, source, material ? material->GetTextureOffset("_MainTex") : Vector2());
            break;
        case DrawType::Sliced:
            AddSliced(place, area, source, brush);
            break;
        case DrawType::Filled:
            AddFilled(place, area, source, brush.Fill);
            break;
    }
    if (masked) Limits.pop_back();
}

void Renderer::State::AddDrawing(const Affine& place, Rect area, Brush brush) {
    const Vector2 units = brush.Sprite->Size();
    // Of a sliced one only the borders keep their size.
    const Vector2 shown = brush.Type == DrawType::Sliced ? units * brush.PixelSize : area.Size();
    const std::optional<Sprite> rendered =
        brush.Sprite->Drawing()->Rendered(shown * Vector2{place.Right.Length(), place.Up.Length()});
    if (!rendered) return;
    brush.Sprite = &*rendered;
    brush.PixelSize *= units.Y / rendered->Size().Y;
    AddBrush(place, area, brush);
}

/// What leaves the area on one side comes back on the other.
void Renderer::State::AddMoved(const Affine& place, Rect area, const Source& source, Vector2 offset) {
    const float x = offset.X - std::floor(offset.X), y = offset.Y - std::floor(offset.Y);
    if (!(x > 0) && !(y > 0)) return AddArea(place, area, source);
    const Vector2 size = source.Part.Size() * Vector2{x, y}, rest = source.Part.Size() - size;
    const Vector2 border = area.Min() + area.Size() * Vector2{1 - x, 1 - y};
    for (int part = 0; part < 4; ++part) {
        const bool right = part & 1, upper = part & 2;
        Source piece = source;
        piece.Part = {source.Part.X + (right ? 0 : size.X), source.Part.Y + (upper ? 0 : size.Y),
                      right ? size.X : rest.X, upper ? size.Y : rest.Y};
        piece.HardSides = (right ? Quad::Left : Quad::Right) | (upper ? Quad::Bottom : Quad::Top);
        AddArea(
            place,
            {right ? border.X : area.X, upper ? border.Y : area.Y, right ? area.Right() - border.X : border.X - area.X,
             upper ? area.Top() - border.Y : border.Y - area.Y},
            piece);
    }
}

void Renderer::State::AddSliced(const Affine& place, Rect area, const Source& source, const Brush& brush) {
    const SpriteBorder border = brush.Sprite->Border();
    const Rect part = source.Part;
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
    const float u[4] = {part.X, part.X + border.Left, part.Right() - border.Right, part.Right()};
    const float v[4] = {part.Y, part.Y + border.Bottom, part.Top() - border.Top, part.Top()};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            if (column == 1 && row == 1 && !brush.Center) continue;
            Source piece = source;
            piece.Part = {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
            piece.HardSides = (column > 0 ? Quad::Left : 0) | (column < 2 ? Quad::Right : 0) |
                              (row > 0 ? Quad::Bottom : 0) | (row < 2 ? Quad::Top : 0);
            AddArea(place, {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]}, piece);
        }
}

void Renderer::State::AddFilled(const Affine& place, Rect area, Source& source, const Fill& fill) {
    if (!(fill.Amount > 0)) return;
    if (fill.Amount >= 1) return AddArea(place, area, source);

    const Vector2 right = place.Right * area.Width, up = place.Up * area.Height, corner = place(area.Min());
    const float size = right.X * up.Y - right.Y * up.X;
    if (!(std::abs(size) > 1e-6f)) return;
    // Keeps the side of a line to which `towards` points; all in shares of the area.
    auto cut = [&](Vector2 at, Vector2 towards) {
        float a = (towards.X * up.Y - towards.Y * right.Y) / size, b = (towards.Y * right.X - towards.X * up.X) / size;
        const float length = std::max(std::hypot(a, b), 1e-12f);
        const Vector2 point = corner + right * at.X + up * at.Y;
        a /= length, b /= length;
        return Cut{a, -b, b * (Height - point.Y) - a * point.X};
    };
    if (fill.Method <= FillMethod::Vertical) {
        const float at = fill.Origin ? 1 - fill.Amount : fill.Amount, towards = fill.Origin ? 1 : -1;
        const bool horizontal = fill.Method == FillMethod::Horizontal;
        source.Cutting = Quad::ByOne;
        source.Cuts[0] = horizontal ? cut({at, 0}, {towards, 0}) : cut({0, at}, {0, towards});
        return AddArea(place, area, source);
    }
    const Pivot pivot = PivotOf(fill);
    const float sense = fill.Clockwise ? -1 : 1, start = fill.Clockwise ? pivot.LastAngle : pivot.FirstAngle;
    const float sweep = fill.Method == FillMethod::Radial360 ? 360 : pivot.LastAngle - pivot.FirstAngle;
    auto ray = [&](float degrees, float side) {
        const Vector2 along = Affine::Turn(degrees).Up * side;
        return cut(pivot.At, along * pivot.Scale);
    };
    source.Cuts[0] = ray(start + sense * sweep * fill.Amount, -sense);
    source.Cuts[1] = ray(start, sense);
    if (fill.Method != FillMethod::Radial360) source.Cutting = Quad::ByOne;
    else source.Cutting = fill.Amount > 0.5f ? Quad::ByEither : Quad::ByBoth;
    AddArea(place, area, source);
}

void Renderer::State::PushMask(const Affine& place, Rect area, const Brush& brush, bool inverted) {
    const Limit outer = Limits.back();
    Mask mask;
    std::vector<Entry>* into = std::exchange(Into, &mask.Entries);
    Limits.push_back({outer.Bounds, -1});
    AddBrush(place, area, brush);
    Into = into;

    Limit& limit = Limits.back();
    if (inverted) {
        limit.Mask = outer.Mask;
        if (mask.Entries.empty()) return;
    } else {
        PixelRect bounds{Width, Height, 0, 0};
        for (const Entry& entry : mask.Entries) {
            const PixelRect other = entry.What.Bounds;
            bounds = {std::min(bounds.Left, other.Left), std::min(bounds.Top, other.Top),
                      std::max(bounds.Right, other.Right), std::max(bounds.Bottom, other.Bottom)};
        }
        limit = {bounds, outer.Mask};
        const bool plain = mask.Entries.size() == 1 && mask.Entries[0].Hides(bounds);
        if (plain || mask.Entries.empty()) return;
    }
    mask.Bounds = limit.Bounds;
    mask.Inverted = inverted;
    mask.Outer = outer.Mask;
    mask.Hash = inverted;
    for (const Entry& entry : mask.Entries) mask.Hash = Mixed(mask.Hash, entry.Hash);
    if (mask.Outer >= 0) mask.Hash = Mixed(mask.Hash, Masks[mask.Outer].Hash);
    limit.Mask = int(Masks.size());
    Masks.push_back(std::move(mask));
}

void Renderer::State::HashTiles() {
    const int columns = Columns();
    Tiles.assign(std::size_t(columns) * Rows(), 0);
    for (const Entry& entry : Entries) {
        const PixelRect bounds = entry.What.Bounds;
        for (int row = bounds.Top / TileSide; row * TileSide < bounds.Bottom; ++row)
            for (int column = bounds.Left / TileSide; column * TileSide < bounds.Right; ++column) {
                std::uint64_t& tile = Tiles[std::size_t(row) * columns + column];
                tile = Mixed(tile, entry.Hash);
            }
    }
}

/// Changed tiles beside and below each other are one area.
std::vector<PixelRect> Renderer::State::ChangedAreas() const {
    if (LastTiles.size() != Tiles.size()) return {{0, 0, Width, Height}};
    std::vector<PixelRect> areas;
    const int columns = Columns();
    auto changed = [&](int row, int column) {
        const std::size_t tile = std::size_t(row) * columns + column;
        return Tiles[tile] != LastTiles[tile];
    };
    for (int row = 0; row < Rows(); ++row)
        for (int column = 0; column < columns; ++column) {
            if (!changed(row, column)) continue;
            const int first = column;
            while (column < columns && changed(row, column)) ++column;
            PixelRect run{first * TileSide, row * TileSide, std::min(column * TileSide, Width),
                          std::min((row + 1) * TileSide, Height)};
            auto above = std::find_if(areas.begin(), areas.end(), [&](PixelRect area) {
                return area.Bottom == run.Top && area.Left == run.Left && area.Right == run.Right;
            });
            if (above == areas.end()) areas.push_back(run);
            else above->Bottom = run.Bottom;
        }
    return areas;
}

void Renderer::State::PaintArea(const Surface& surface, PixelRect area, const std::vector<Entry>& entries) {
    if (area.Empty()) return;
    auto hiding = std::find_if(entries.rbegin(), entries.rend(), [&](const Entry& entry) { return entry.Hides(area); });
    auto first = entries.begin();
    if (hiding != entries.rend()) first = hiding.base() - 1;
    else
        for (int y = area.Top; y < area.Bottom; ++y) std::fill_n(surface.At(area.Left, y), area.Width(), 0);
    for (; first != entries.end(); ++first) {
        if ((first->What.Bounds & area).Empty()) continue;
        Paint.Paint(surface, area, first->What, first->Source.get(), Painted(first->What.Mask));
    }
}

const Coverage* Renderer::State::Painted(int index) {
    if (index < 0) return nullptr;
    Mask& mask = Masks[index];
    Coverage& coverage = mask.Painted;
    if (!coverage.Shares.empty()) return &coverage;

    const PixelRect bounds = mask.Bounds;
    std::vector<Pixel> pixels(std::size_t(bounds.Width()) * bounds.Height());
    PaintArea({bounds, pixels.data()}, bounds, mask.Entries);
    coverage.Area = bounds;
    coverage.Shares.reserve(pixels.size());
    for (Pixel pixel : pixels) coverage.Shares.push_back(std::uint8_t(mask.Inverted ? ~pixel >> 24 : pixel >> 24));
    if (const Coverage* outer = Painted(mask.Outer)) {
        std::uint8_t* share = coverage.Shares.data();
        for (int y = bounds.Top; y < bounds.Bottom; ++y) {
            const std::uint8_t* other = outer->At(bounds.Left, y);
            for (int x = 0; x < bounds.Width(); ++x, ++share) *share = std::uint8_t(*share * other[x] / 255);
        }
    }
    return &coverage;
}

}  // namespace Engine
