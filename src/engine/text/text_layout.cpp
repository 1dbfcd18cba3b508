/*
 * Lays out a text with Pango, paints it with Cairo into a texture and answers questions about
 * carets and places in it. `Set` stores the input and drops just those results that the change
 * spoils; `Arrange` makes the layout when it is next needed, and `Paint` makes the picture from
 * it. Places in the text are bytes of the text without tags. Outside, lengths are units counted
 * upwards from the lower left of the area, while Pango and Cairo count downwards from the top of
 * the text; `Corner` links the two.
 */
#include "engine/text/text_layout.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <climits>
#include <cmath>

#include "engine/drawing/texture.h"
#include "engine/text/font.h"
#include "engine/text/markup.h"

namespace Engine {
namespace {

constexpr const char* StandardFamily = "Averia Serif GWF, Vollkorn, Noto Sans";
constexpr float SmallestSize = 0.5f, LargestSize = 2000;
/// The automatic size is found up to this much.
constexpr float SizeStep = 0.5f;
/// Cairo sets letters on whole pixels only, which shows in the gaps of small ones. So these are painted wider at first.
constexpr int ColumnsPerPixel = 4;
constexpr float LargeText = 40;
/// Of one text's picture: beyond the first it is cut to what is seen, beyond the second painted smaller.
constexpr float ManyPixels = 1e6f, MaxPixels = 1.6e7f;

// Overload resolution picks the way to free: an exact pointer type wins over `void*`, which is
// left for GObjects such as layouts and contexts. A new held type that is no GObject needs its own
// overload, or it would compile and be freed wrongly.
struct Unref {
    void operator()(void* object) const { g_object_unref(object); }
    void operator()(PangoAttrList* list) const { pango_attr_list_unref(list); }
    void operator()(PangoFontDescription* description) const { pango_font_description_free(description); }
    void operator()(cairo_t* context) const { cairo_destroy(context); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_pattern_t* pattern) const { cairo_pattern_destroy(pattern); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

// The clamp keeps the result within an int: 1e6 units times 1024 are about 1.02e9.
int ToPango(float units) { return int(std::lround(std::clamp(units, -1e6f, 1e6f) * PANGO_SCALE)); }
float FromPango(int units) { return float(units) / PANGO_SCALE; }
guint16 ToPango16(float share) { return guint16(std::clamp(share, 0.0f, 1.0f) * 65535 + 0.5f); }

/// Replaces what is no UTF-8.
Markup ReadText(std::string_view text, bool withTags) {
    const char* end;
    // A zero byte counts as invalid here too and is replaced below, so `Content.Text` can be read
    // as a C string further on. `end` points at the first bad byte.
    if (g_utf8_validate(text.data(), gssize(text.size()), &end))
        return withTags ? Markup::Read(text) : Markup{std::string(text)};
    char* valid = g_utf8_make_valid(text.data(), gssize(text.size()));
    Markup content = withTags ? Markup::Read(valid) : Markup{valid};
    g_free(valid);
    // Takes the place of any problem with the tags. Counted from 1: a bad byte at offset 3 is
    // reported as byte 4.
    content.Problem = "it is no UTF-8 from byte " + std::to_string(end - text.data() + 1);
    return content;
}

/// `columns` of the surface are one of the texture.
void TakePixels(cairo_surface_t* surface, int columns, Texture& to) {
    const unsigned char* row = cairo_image_surface_get_data(surface);
    // Cairo gives no data for a surface that it could not create; the texture then stays as it was
    // made.
    if (!row) return;
    Pixel* pixel = to.Pixels();
    // The rows of a surface may be padded, so each one starts a stride after the last, while the
    // texture's pixels follow without gaps.
    for (int y = 0; y < to.Height(); ++y, row += cairo_image_surface_get_stride(surface)) {
        auto from = reinterpret_cast<const Pixel*>(row);
        if (columns == 1) pixel = std::copy_n(from, to.Width(), pixel);
        else
            for (int x = 0; x < to.Width(); ++x, from += ColumnsPerPixel)
                *pixel++ = Average(from[0], from[1], from[2], from[3]);
    }
}

Rect Grown(Rect area, Vector2 by) {
    return {area.X - by.X, area.Y - by.Y, area.Width + 2 * by.X, area.Height + 2 * by.Y};
}

/// Without width or height where there is none.
Rect Overlap(Rect a, Rect b) {
    const float left = std::max(a.X, b.X), bottom = std::max(a.Y, b.Y);
    return {left, bottom, std::max(std::min(a.Right(), b.Right()) - left, 0.f),
            std::max(std::min(a.Top(), b.Top()) - bottom, 0.f)};
}

bool Encloses(Rect outer, Rect inner) {
    return outer.X <= inner.X && outer.Y <= inner.Y && outer.Right() >= inner.Right() && outer.Top() >= inner.Top();
}

/// True when both are laid out alike.
bool SameShape(const TextStyle& a, const TextStyle& b) {
    TextStyle other = b;
    other.Color = a.Color;
    other.Effects = a.Effects;
    return a == other;
}

}  // namespace

// What was set, and what was worked out from it. An empty `Layout` means that it must be arranged
// again, a false `Painted` that the picture is out of date. Methods that read `Layout` without
// checking it rely on `Arrange` having run.
struct TextLayout::State {
    std::string Source;
    TextStyle Style;
    Vector2 Size;
    Markup Content;
    // The size in use, which with `AutoSize` is the one found. Valid once `Arrange` has run.
    float FontSize = 0;
    /// None until somebody asks for it.
    Held<PangoLayout> Layout;
    /// By the width that was asked about: the last answers.
    std::vector<std::pair<float, Vector2>> Preferred;

    int VisibleCharacters = All, VisibleLines = All;
    std::shared_ptr<Texture> Picture;
    // The area that `Picture` covers, in units from the lower left of the text's area.
    Rect Where;
    float Scale = 0;
    // Also true with an empty `Picture`, when there was nothing to paint.
    bool Painted = false;
    /// The picture holds nothing outside of this; none when it is the whole text.
    std::optional<Rect> Cut;

    Held<PangoLayout> Arranged(float fontSize, float width, PangoWrapMode wrap) const;
    Held<PangoAttrList> Attributes(float fontSize) const;
    bool Fits(float fontSize) const;
    void Arrange();
    Vector2 Corner() const;
    void ClipToVisible(cairo_t* context) const;
    float EffectReach() const;
    Rect InkToPaint(float scale, std::optional<Rect> seen);
    void PaintPicture(float scale, std::optional<Rect> seen);
    void PaintLetters(cairo_t* context) const;
    void PaintWithEffects(cairo_t* context, float scale) const;

    /// The place so many characters after another one.
    std::size_t AfterCharacters(int index, int count) const;
    std::size_t NextBoundary(std::size_t from, Step step) const;
};

TextLayout::TextLayout() : _state(std::make_unique<State>()) {}
TextLayout::~TextLayout() = default;

// Keeps as much as the change allows. A new alpha alone, say from 1 to 0.5, keeps even the
// picture; a new colour or effect keeps the layout; a new size keeps the parsed text and the
// preferred sizes, which do not depend on it.
void TextLayout::Set(std::string_view text, const TextStyle& style, Vector2 size) {
    State& state = *_state;
    const bool sameText = state.Source == text, sameSize = state.Size == size;
    if (sameText && sameSize && state.Style == style) return;
    const bool sameShape = sameText && SameShape(state.Style, style);
    const bool onlyOpacity = sameShape && sameSize && state.Style.Effects == style.Effects &&
                             state.Style.Color.WithAlpha(1) == style.Color.WithAlpha(1);
    state.Style = style;
    state.Size = size;
    // The picture holds the letters without the alpha of the style, so a change of opacity does
    // not spoil it.
    state.Painted = state.Painted && onlyOpacity;
    if (!sameShape || !sameSize) state.Layout.reset();
    // `RichText` belongs to the shape, so switching it gets past this line and the same source is
    // read again.
    if (sameShape) return;
    state.Preferred.clear();
    state.Source = text;
    state.Content = ReadText(text, style.RichText);
}

const std::string& TextLayout::Problem() const { return _state->Content.Problem; }

int TextLayout::CharacterCount() const {
    // Characters without tags: "<b>é</b>" has 1.
    return int(g_utf8_strlen(_state->Content.Text.data(), gssize(_state->Content.Text.size())));
}
int TextLayout::LineCount() const {
    // Pango gives an empty layout one line, hence the answer before asking it.
    if (_state->Content.Text.empty()) return 0;
    _state->Arrange();
    return pango_layout_get_line_count(_state->Layout.get());
}
float TextLayout::FontSize() const {
    _state->Arrange();
    return _state->FontSize;
}
// `PaintLetters` leaves this alpha out, so it has to be applied when the picture is drawn.
float TextLayout::Opacity() const { return _state->Style.Color.A; }

// The size that the text would take at this width, whatever area was set. With `AutoSize` it is
// measured at `MaxSize`, not at the size that `Arrange` finds. The width matters only when the
// style wraps and it is above 0.
Vector2 TextLayout::PreferredSize(float width) const {
    State& state = *_state;
    if (state.Content.Text.empty()) return {};
    for (auto [known, size] : state.Preferred)
        if (known == width) return size;
    const float fontSize = state.Style.AutoSize ? state.Style.MaxSize : state.Style.Size;
    Held<PangoLayout> layout = state.Arranged(fontSize, width, PANGO_WRAP_WORD_CHAR);
    PangoRectangle logical;
    pango_layout_get_extents(layout.get(), nullptr, &logical);
    const Vector2 size{FromPango(logical.width), FromPango(logical.height)};
    // Layouts ask about the same few widths again and again.
    if (state.Preferred.size() == 4) state.Preferred.erase(state.Preferred.begin());
    // The oldest answer stands first and is the one dropped: after 100, 200, 300 and 400, asking
    // for 500 forgets 100.
    state.Preferred.emplace_back(width, size);
    return size;
}

// The layout stays, so letters keep their places while a text appears bit by bit; only the picture
// is made anew.
void TextLayout::VisibleCharacters(int count) {
    if (_state->VisibleCharacters == count) return;
    _state->VisibleCharacters = count;
    _state->Painted = false;
}

void TextLayout::VisibleLines(int count) {
    if (_state->VisibleLines == count) return;
    _state->VisibleLines = count;
    _state->Painted = false;
}

std::shared_ptr<const Texture> TextLayout::Paint(float pixelsPerUnit, Rect& where, std::optional<Rect> seen) {
    State& state = *_state;
    // The negated comparison also turns away a scale that is NaN. `where` is not touched on this
    // way out.
    if (state.Content.Text.empty() || !(pixelsPerUnit > 0)) return nullptr;
    state.Arrange();
    // A cut picture serves as long as what is seen lies within `Cut`. Without `seen` the whole
    // text is wanted, so a cut one does not do.
    const bool isCutTooShort = state.Cut && !(seen && Encloses(*state.Cut, *seen));
    if (!state.Painted || state.Scale != pixelsPerUnit || isCutTooShort) state.PaintPicture(pixelsPerUnit, seen);
    where = state.Where;
    // `PaintPicture` makes a new texture instead of painting over the old one, so a picture handed
    // out earlier does not change.
    return state.Picture;
}

Held<PangoAttrList> TextLayout::State::Attributes(float fontSize) const {
    Held<PangoAttrList> list(pango_attr_list_new());
    auto add = [&](PangoAttribute* attribute, std::size_t first = 0, std::size_t last = G_MAXUINT) {
        attribute->start_index = guint(first);
        attribute->end_index = guint(last);
        // The list takes the attribute over, and it replaces one of the same type where they
        // overlap. So the order counts: tags come after the style, inner tags after outer ones.
        pango_attr_list_change(list.get(), attribute);
    };
    if (Has(Style.Style, FontStyle::Underline)) add(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
    if (Has(Style.Style, FontStyle::Strikethrough)) add(pango_attr_strikethrough_new(TRUE));
    if (Has(Style.Style, FontStyle::UpperCase)) add(pango_attr_text_transform_new(PANGO_TEXT_TRANSFORM_UPPERCASE));
    if (Has(Style.Style, FontStyle::LowerCase)) add(pango_attr_text_transform_new(PANGO_TEXT_TRANSFORM_LOWERCASE));
    if (Has(Style.Style, FontStyle::SmallCaps)) add(pango_attr_variant_new(PANGO_VARIANT_SMALL_CAPS));
    if (!Style.Kerning) add(pango_attr_font_features_new("kern=0"));
    // Spacing is in hundredths of the font size: 5 at size 20 adds 1 unit.
    if (Style.CharacterSpacing != 0)
        add(pango_attr_letter_spacing_new(ToPango(Style.CharacterSpacing * fontSize / 100)));

    // Sizes count from the surrounding one: the ranges stand in the order of their opening tags.
    std::vector<std::pair<const Markup::Range*, float>> sizes;
    for (const Markup::Range& range : Content.Ranges) {
        // Such a range covers no letters, as in "<b></b>".
        if (range.First >= range.Last) continue;
        PangoAttribute* attribute = nullptr;
        switch (range.What) {
            case Markup::Kind::Bold:
                attribute = pango_attr_weight_new(PANGO_WEIGHT_BOLD);
                break;
            case Markup::Kind::Italic:
                attribute = pango_attr_style_new(PANGO_STYLE_ITALIC);
                break;
            case Markup::Kind::Underline:
                attribute = pango_attr_underline_new(PANGO_UNDERLINE_SINGLE);
                break;
            case Markup::Kind::Strikethrough:
                attribute = pango_attr_strikethrough_new(TRUE);
                break;
            case Markup::Kind::Color: {
                const Engine::Color color = range.Color;
                // An alpha of 0 would count as none given.
                add(pango_attr_foreground_alpha_new(std::max<guint16>(ToPango16(color.A), 1)), range.First, range.Last);
                attribute = pango_attr_foreground_new(ToPango16(color.R), ToPango16(color.G), ToPango16(color.B));
                break;
            }
            case Markup::Kind::Size: {
                float size = fontSize;
                // The last range that is still open where this one begins gives the surrounding
                // size. At size 20, "<size=200%>" gives 40 and "<size=+5>" inside it 45; after the
                // outer one is closed, "+5" gives 25.
                for (auto& [outer, outerSize] : sizes)
                    if (outer->Last > range.First) size = outerSize;
                size = std::clamp(size * range.Times + range.Plus, SmallestSize, LargestSize);
                sizes.emplace_back(&range, size);
                attribute = pango_attr_size_new_absolute(ToPango(size));
                break;
            }
        }
        add(attribute, range.First, range.Last);
    }
    return list;
}

// Builds a new layout from the style and the content and changes nothing in the state, so that
// `Fits` and `PreferredSize` can try sizes without touching `Layout`.
Held<PangoLayout> TextLayout::State::Arranged(float fontSize, float width, PangoWrapMode wrap) const {
    Held<PangoContext> context(pango_font_map_create_context(pango_cairo_font_map_get_default()));
    // Unhinted widths: the same line breaks at any scale.
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_SLIGHT);
    pango_cairo_context_set_font_options(context.get(), options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context.get(), FALSE);
    pango_context_set_base_dir(context.get(), Style.RightToLeft ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR);

    Held<PangoLayout> layout(pango_layout_new(context.get()));
    Held<PangoFontDescription> font(pango_font_description_new());
    const bool named = Style.Font && !Style.Font->Family().empty();
    pango_font_description_set_family(font.get(), named ? Style.Font->Family().c_str() : StandardFamily);
    pango_font_description_set_absolute_size(font.get(), ToPango(std::clamp(fontSize, SmallestSize, LargestSize)));
    if (Has(Style.Style, FontStyle::Bold)) pango_font_description_set_weight(font.get(), PANGO_WEIGHT_BOLD);
    // Scripts that run from the right have no italics, and their letters would be slanted against the reading.
    if (Has(Style.Style, FontStyle::Italic) && !Style.RightToLeft)
        pango_font_description_set_style(font.get(), PANGO_STYLE_ITALIC);
    pango_layout_set_font_description(layout.get(), font.get());
    pango_layout_set_attributes(layout.get(), Attributes(fontSize).get());
    // Otherwise Pango would take the direction of a paragraph from its letters instead of from the
    // style.
    pango_layout_set_auto_dir(layout.get(), FALSE);
    pango_layout_set_wrap(layout.get(), wrap);
    // Without a width lines break at line breaks only, and `Corner` has to place the text
    // sideways.
    if (Style.Wrap && width > 0) pango_layout_set_width(layout.get(), ToPango(width));
    pango_layout_set_justify(layout.get(), Style.Horizontal == HorizontalAlignment::Justified);
    pango_layout_set_alignment(layout.get(), Style.Horizontal == HorizontalAlignment::Center  ? PANGO_ALIGN_CENTER
                                             : Style.Horizontal == HorizontalAlignment::Right ? PANGO_ALIGN_RIGHT
                                                                                              : PANGO_ALIGN_LEFT);
    pango_layout_set_spacing(layout.get(), ToPango(Style.LineSpacing * fontSize / 100));
    pango_layout_set_text(layout.get(), Content.Text.data(), int(Content.Text.size()));
    return layout;
}

// Breaks between words only: a word that is too long then sticks out and makes the size fail.
// Breaking inside words would hide that, and words would be torn at a size that is too large.
bool TextLayout::State::Fits(float fontSize) const {
    Held<PangoLayout> layout = Arranged(fontSize, Size.X, PANGO_WRAP_WORD);
    PangoRectangle logical;
    pango_layout_get_extents(layout.get(), nullptr, &logical);
    return FromPango(logical.width) <= Size.X && FromPango(logical.height) <= Size.Y;
}

// Halves the span between a size that is taken and one that failed. From 10 to 20 with room for
// 14.5: 20 and 15 fail, 12.5, 14 and 14.5 fit, and the span of 0.5 ends it. The smallest size is
// never tried, so it is used even when the text does not fit.
void TextLayout::State::Arrange() {
    if (Layout) return;
    FontSize = Style.Size;
    if (Style.AutoSize) {
        float low = std::clamp(Style.MinSize, SmallestSize, LargestSize),
              high = std::clamp(Style.MaxSize, low, LargestSize);
        if (Fits(high)) low = high;
        while (high - low > SizeStep) {
            // All labels try the same few sizes: the library keeps a font for each that it has seen.
            const float middle = std::round((low + high) / 2 / SizeStep) * SizeStep;
            (Fits(middle) ? low : high) = middle;
        }
        FontSize = low;
    }
    // Unlike in `Fits`, a word that is too long even now is broken rather than left to stick out.
    Layout = Arranged(FontSize, Size.X, PANGO_WRAP_WORD_CHAR);
}

/// The upper left corner of the laid out text, in units from the area's lower left.
Vector2 TextLayout::State::Corner() const {
    PangoRectangle logical;
    pango_layout_get_extents(Layout.get(), nullptr, &logical);
    const float width = FromPango(logical.width), height = FromPango(logical.height);
    Vector2 corner{0, Size.Y};
    // Below 0 no width was set, and Pango aligned the lines among themselves only. With a width it
    // has already placed them within the area.
    if (pango_layout_get_width(Layout.get()) < 0) {
        if (Style.Horizontal == HorizontalAlignment::Center) corner.X = (Size.X - width) / 2;
        if (Style.Horizontal == HorizontalAlignment::Right) corner.X = Size.X - width;
    }
    // In an area 100 high, a text of 40 starts at 70, which leaves 30 above and 30 below. A text
    // of 120 starts at 110 and sticks out by 10 at both ends.
    if (Style.Vertical == VerticalAlignment::Middle) corner.Y = (Size.Y + height) / 2;
    if (Style.Vertical == VerticalAlignment::Bottom) corner.Y = height;
    return corner;
}

// Gathers a rectangle for each visible line, or part of one, and clips to them all at the end.
// With none the clip is empty and nothing is painted, as for a count of 0.
void TextLayout::State::ClipToVisible(cairo_t* context) const {
    if (VisibleCharacters == All && VisibleLines == All) return;
    const char* text = Content.Text.c_str();
    const bool all = VisibleCharacters >= g_utf8_strlen(text, -1);
    // A byte place from here on, since that is how Pango's lines count.
    const int end = all ? INT_MAX : int(g_utf8_offset_to_pointer(text, std::max(VisibleCharacters, 0)) - text);

    PangoLayoutIter* iterator = pango_layout_get_iter(Layout.get());
    int index = 0;
    do {
        PangoLayoutLine* line = pango_layout_iter_get_line_readonly(iterator);
        if (index++ >= VisibleLines || line->start_index >= end) break;
        int top, bottom, count;
        int* ranges;
        pango_layout_iter_get_line_yrange(iterator, &top, &bottom);
        const int last = line->start_index + line->length;
        const double y = FromPango(top), height = FromPango(bottom) - y;
        if (end >= last) {
            // With room for what leans out of its line.
            cairo_rectangle(context, -LargestSize, y, 1e6, height);
            continue;
        }
        // The line in which the visible characters end. Where directions mix, these may lie in
        // several separate stretches.
        pango_layout_line_get_x_ranges(line, line->start_index, end, &ranges, &count);
        for (int i = 0; i < count; ++i)
            cairo_rectangle(context, FromPango(ranges[2 * i]), y,
                            FromPango(ranges[2 * i + 1]) - FromPango(ranges[2 * i]), height);
        g_free(ranges);
    } while (pango_layout_iter_next_line(iterator));
    pango_layout_iter_free(iterator);
    cairo_clip(context);
}

// The room that the effects need on each side: a distance of (2, -3) gives 3.
float TextLayout::State::EffectReach() const {
    float reach = 0;
    for (const TextEffect& effect : Style.Effects)
        reach = std::max({reach, std::abs(effect.Distance.X), std::abs(effect.Distance.Y)});
    return reach;
}

/// In units from the text's upper left corner, downwards.
Rect TextLayout::State::InkToPaint(float scale, std::optional<Rect> seen) {
    PangoRectangle letters;
    // The extents of the ink, not of the lines, as slanted or ornate letters lean out of these.
    pango_layout_get_extents(Layout.get(), &letters, nullptr);
    Cut.reset();
    if (letters.width <= 0 || letters.height <= 0) return {};
    const Vector2 reach{EffectReach(), EffectReach()};
    const Rect ink =
        Grown({FromPango(letters.x), FromPango(letters.y), FromPango(letters.width), FromPango(letters.height)}, reach);
    if (!seen) return ink;

    // With some room to scroll in.
    const Rect around = Grown(*seen, seen->Size() / 4);
    const Vector2 corner = Corner();
    // Turned to count downwards: with the corner at 100, an area from 20 to 50 begins 50 below it.
    const Rect place{around.X - corner.X, corner.Y - around.Top(), around.Width, around.Height};
    // Wider by the reach, so that letters just outside still cast their copies into what is seen.
    const Rect part = Overlap(ink, Grown(place, reach));
    const bool isNear = part.Width > 0 && part.Height > 0;
    // A small text is painted whole, and scrolling does not repaint it: 200 by 50 units at scale 2
    // are 40000 pixels. One that is out of sight gets an empty part instead, and so no picture.
    if (isNear && ink.Width * ink.Height * scale * scale <= ManyPixels) return ink;
    Cut = around;
    return part;
}

void TextLayout::State::PaintPicture(float scale, std::optional<Rect> seen) {
    // The scale that was asked for, before it is lowered below. With the lowered one `Paint` would
    // find a difference at each call and paint again.
    Scale = scale;
    Painted = true;
    Picture = nullptr;
    const Rect ink = InkToPaint(scale, seen);
    if (!(ink.Width > 0 && ink.Height > 0)) return;
    // What does not fit into a texture is painted smaller.
    scale = std::min({scale, (Texture::MaxSide - 4) / std::max(ink.Width, ink.Height),
                      std::sqrt(MaxPixels / (ink.Width * ink.Height))});
    // Rounding outwards adds up to two pixels and the empty rim two more, which are the 4 taken
    // off `MaxSide` above. Ink from 2.3 to 10.6 at scale 1 gives 1 to 12.
    const float left = std::floor(ink.X * scale) - 1, right = std::ceil(ink.Right() * scale) + 1;
    const float top = std::floor(ink.Y * scale) - 1, bottom = std::ceil(ink.Top() * scale) + 1;
    Picture = std::make_shared<Texture>(int(right - left), int(bottom - top));
    const Vector2 corner = Corner();
    // Divides by the scale that was used, so a picture painted smaller still covers the right
    // area.
    Where = {corner.X + left / scale, corner.Y - bottom / scale, (right - left) / scale, (bottom - top) / scale};

    const bool isWide = Picture->Width() > Texture::MaxSide / ColumnsPerPixel;
    // Large letters do without the extra columns, and so does a picture that would exceed
    // `MaxSide` with them. Size 24 at scale 1.5 makes 36 pixels and gets 4 columns; at scale 2 it
    // makes 48 and gets 1.
    const int columns = isWide || scale * FontSize > LargeText ? 1 : ColumnsPerPixel;
    Held<cairo_surface_t> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, Picture->Width() * columns, Picture->Height()));
    Held<cairo_t> context(cairo_create(surface.get()));
    // Cairo applies the last of these first: units become pixels, then the picture's corner moves
    // to 0, then the columns are spread. With `left` at 1 and 4 columns, pixel 5 lands in column
    // 16.
    cairo_scale(context.get(), columns, 1);
    cairo_translate(context.get(), -left, -top);
    cairo_scale(context.get(), scale, scale);
    if (Style.Effects.empty()) PaintLetters(context.get());
    else PaintWithEffects(context.get(), scale);
    // Cairo may hold back drawing until this call, so it must come before the pixels are read.
    cairo_surface_flush(surface.get());
    TakePixels(surface.get(), columns, *Picture);
}

void TextLayout::State::PaintLetters(cairo_t* context) const {
    cairo_save(context);
    ClipToVisible(context);
    // Without the alpha, which `Opacity` reports. Colours from tags replace this one for their
    // letters.
    cairo_set_source_rgb(context, Style.Color.R, Style.Color.G, Style.Color.B);
    pango_cairo_show_layout(context, Layout.get());
    cairo_restore(context);
}

// Paints the letters once into a group and stamps that for each copy of an effect. The letters
// come last, so they lie on top of their effects.
void TextLayout::State::PaintWithEffects(cairo_t* context, float scale) const {
    cairo_push_group(context);
    // Clipped inside the group, so copies appear of the visible letters only.
    PaintLetters(context);
    Held<cairo_pattern_t> text(cairo_pop_group(context));
    for (const TextEffect& effect : Style.Effects) {
        cairo_set_source_rgba(context, effect.Color.R, effect.Color.G, effect.Color.B, effect.Color.A);
        effect.ForEachCopy([&](Vector2 by) {
            cairo_save(context);
            // Whole pixels, or it would be blurred.
            cairo_translate(context, std::round(by.X * scale) / scale, -std::round(by.Y * scale) / scale);
            // The mask takes just the coverage of the letters; the colour is that of the effect,
            // even where tags colour the text.
            cairo_mask(context, text.get());
            cairo_restore(context);
        });
    }
    cairo_set_source(context, text.get());
    cairo_paint(context);
}

std::size_t TextLayout::Move(std::size_t from, Step step) const {
    _state->Arrange();
    PangoLayout* layout = _state->Layout.get();
    const std::string& text = _state->Content.Text;
    const Rect caret = Caret(from);
    switch (step) {
        case Step::Left:
        case Step::Right: {
            int index, trailing;
            // Moves as the eye sees it: in right-to-left text a step to the left goes forward in
            // the bytes.
            pango_layout_move_cursor_visually(layout, TRUE, int(from), 0, step == Step::Left ? -1 : 1, &index,
                                              &trailing);
            // Beyond either end there is nothing.
            return index < 0 || index > int(text.size()) ? from : _state->AfterCharacters(index, trailing);
        }
        case Step::Up:
            // Half a caret's height above its top lies within the line above: a caret from 40 to
            // 60 asks at 70. On the first line Pango answers with the nearest line, which is the
            // same one.
            return At({caret.X, caret.Top() + caret.Height / 2});
        case Step::Down:
            return At({caret.X, caret.Y - caret.Height / 2});
        case Step::LineStart:
        case Step::LineEnd: {
            int number;
            pango_layout_index_to_line_x(layout, int(from), FALSE, &number, nullptr);
            const PangoLayoutLine* line = pango_layout_get_line_readonly(layout, number);
            if (step == Step::LineStart) return std::size_t(line->start_index);
            const std::size_t end = std::size_t(line->start_index + line->length);
            // The end of a wrapped line is the start of the next one.
            const bool isWrapped = end < text.size() && text[end] != '\n';
            // "one two" broken after the space has a first line of 4 bytes. Place 4 would show on
            // the second line, so the answer is 3, before the space.
            return isWrapped ? Move(end, Step::Before) : end;
        }
        default:
            return _state->NextBoundary(from, step);
    }
}

Rect TextLayout::Caret(std::size_t place) const {
    _state->Arrange();
    PangoRectangle strong;
    const int index = int(std::min(place, _state->Content.Text.size()));
    pango_layout_get_cursor_pos(_state->Layout.get(), index, &strong, nullptr);
    const Vector2 corner = _state->Corner();
    // Pango's caret has no width. This one has a sixteenth of its height, so 32 high makes 2 wide,
    // but no less than 1.
    const float height = FromPango(strong.height), width = std::max(height / 16, 1.0f);
    return {corner.X + FromPango(strong.x), corner.Y - FromPango(strong.y) - height, width, height};
}

std::size_t TextLayout::At(Vector2 point) const {
    _state->Arrange();
    const Vector2 corner = _state->Corner();
    int index, trailing;
    pango_layout_xy_to_index(_state->Layout.get(), ToPango(point.X - corner.X), ToPango(corner.Y - point.Y), &index,
                             &trailing);
    // `trailing` is above 0 when the point is in the far half of a character. In "ab", a point in
    // the right half of "a" gives index 0 and trailing 1, so place 1.
    return _state->AfterCharacters(index, trailing);
}

// The areas to mark for the bytes from `first` up to `last`, line by line; a line of mixed
// directions can give several. The space between lines is shared out among them, so marks of
// neighbouring lines touch.
std::vector<Rect> TextLayout::Areas(std::size_t first, std::size_t last) const {
    std::vector<Rect> areas;
    if (first >= last) return areas;
    _state->Arrange();
    const Vector2 corner = _state->Corner();
    PangoLayoutIter* iterator = pango_layout_get_iter(_state->Layout.get());
    do {
        PangoLayoutLine* line = pango_layout_iter_get_line_readonly(iterator);
        // In this kind of loop `continue` goes on to the condition, which moves the iterator to
        // the next line.
        if (line->start_index >= int(last) || line->start_index + line->length < int(first)) continue;
        PangoRectangle logical;
        pango_layout_iter_get_line_extents(iterator, nullptr, &logical);
        int top, bottom, count;
        int* ranges;
        pango_layout_iter_get_line_yrange(iterator, &top, &bottom);
        pango_layout_line_get_x_ranges(line, int(first), int(last), &ranges, &count);
        for (int i = 0; i < count; ++i) {
            // Without the empty rest of the line, which counts as part of it.
            const int left = std::max(ranges[2 * i], logical.x);
            const int right = std::min(ranges[2 * i + 1], logical.x + logical.width);
            if (left < right)
                areas.push_back({corner.X + FromPango(left), corner.Y - FromPango(bottom),
                                 FromPango(right) - FromPango(left), FromPango(bottom) - FromPango(top)});
        }
        g_free(ranges);
    } while (pango_layout_iter_next_line(iterator));
    pango_layout_iter_free(iterator);
    return areas;
}

// `index` counts bytes and `count` characters: in "aéb", one character after byte 1 is byte 3. The
// step is not checked against the end, so callers must pass a count that stays within the text.
std::size_t TextLayout::State::AfterCharacters(int index, int count) const {
    const char* text = Content.Text.c_str();
    return std::size_t(g_utf8_offset_to_pointer(text + index, count) - text);
}

// Steps by characters to the next place where a caret may stand, or where a word starts or ends.
// In "one two", `WordAfter` from 0 gives 3 and `WordBefore` from 7 gives 4.
std::size_t TextLayout::State::NextBoundary(std::size_t from, Step step) const {
    const char* text = Content.Text.c_str();
    int count;
    // One entry for each character and one for the end, so `count - 1` is the last place; an empty
    // text has place 0 alone.
    const PangoLogAttr* signs = pango_layout_get_log_attrs_readonly(Layout.get(), &count);
    auto isBoundary = [&](int place) {
        if (step == Step::WordBefore) return signs[place].is_word_start != 0;
        if (step == Step::WordAfter) return signs[place].is_word_end != 0;
        return signs[place].is_cursor_position != 0;
    };
    const int way = step == Step::Before || step == Step::WordBefore ? -1 : 1;
    // Takes one step before the first test, so a boundary at `from` itself does not hold it there.
    int place = int(g_utf8_pointer_to_offset(text, text + std::min(from, Content.Text.size()))) + way;
    while (place > 0 && place < count - 1 && !isBoundary(place)) place += way;
    return AfterCharacters(0, std::clamp(place, 0, count - 1));
}

}  // namespace Engine
