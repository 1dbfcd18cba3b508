/*
 * Reads SVG text, measures its groups and paints them into textures with librsvg. A sheet scans
 * the elements once for the view box and the ids, and measures a group when it is first asked for.
 * Painters get copies of the text and style, so they do not depend on the sheet's life, and keep a
 * pool of parsed handles for the threads that paint. The library's y points down and that of the
 * areas up, so signs change wherever the two meet.
 */
#include "engine/drawing/svg/svg_sheet.h"

#include <librsvg/rsvg.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/drawing/painting/pixels.h"
#include "engine/drawing/texture.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

// The message is copied before the error that owns it is freed. A null error gets a text of its
// own.
[[noreturn]] void ThrowSvgError(GError* error) {
    std::runtime_error fault(std::string(Trimmed(error ? error->message : "it is no SVG picture")));
    g_clear_error(&error);
    throw fault;
}

// Whatever is no number is skipped, so "0 0 32,16" gives four numbers and "10px" gives 10.
std::vector<float> NumbersIn(std::string_view text) {
    std::vector<float> numbers;
    for (const char *at = text.data(), *end = at + text.size(); at < end;) {
        float number = 0;
        auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc() && std::isfinite(number)) numbers.push_back(number);
        // After a mismatch `next` equals `at`; the step of one keeps the loop from standing still.
        at = std::max(next, at + 1);
    }
    return numbers;
}

// One edge in line with x or with y is enough; the area need not touch the point.
bool HasEdgeThrough(const RsvgRectangle& area, double x, double y) {
    const auto meets = [](double from, double length, double at) {
        return std::min(std::abs(from - at), std::abs(from + length - at)) < 0.01;
    };
    return meets(area.x, area.width, x) || meets(area.y, area.height, y);
}

/// What the group really paints on of an area. Slower than asking the library, though no pixel is made.
RsvgRectangle PaintedPart(RsvgHandle* handle, const std::string& group, const RsvgRectangle& viewport,
                          RsvgRectangle area) {
    // The extra unit makes up for the rounded-down corner: from 0.9 with a width of 1.2 the area
    // ends at 2.1, while 0 + 2 would stop short of it.
    const cairo_rectangle_t bounds{std::floor(area.x), std::floor(area.y), std::ceil(area.width) + 1,
                                   std::ceil(area.height) + 1};
    cairo_surface_t* record = cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, &bounds);
    cairo_t* cairo = cairo_create(record);
    // If the rendering fails this stays as it is, and the whole area is returned.
    RsvgRectangle painted = area;
    if (rsvg_handle_render_layer(handle, cairo, group.c_str(), &viewport, nullptr))
        cairo_recording_surface_ink_extents(record, &painted.x, &painted.y, &painted.width, &painted.height);
    cairo_destroy(cairo);
    cairo_surface_destroy(record);
    // What is all clear, a place to be touched say, keeps its size.
    if (!(painted.width > 0 && painted.height > 0)) return area;
    const double left = std::max(area.x, painted.x), top = std::max(area.y, painted.y);
    return {left, top, std::min(area.x + area.width, painted.x + painted.width) - left,
            std::min(area.y + area.height, painted.y + painted.height) - top};
}

std::shared_ptr<RsvgHandle> Parsed(std::string_view text, std::string_view style) {
    auto bytes = [](std::string_view of) { return reinterpret_cast<const guint8*>(of.data()); };
    GError* error = nullptr;
    // Not knowing where the text comes from, the library follows no reference out of it.
    RsvgHandle* handle = rsvg_handle_new_from_data(bytes(text), text.size(), &error);
    if (!handle) ThrowSvgError(error);
    if (!style.empty()) rsvg_handle_set_stylesheet(handle, bytes(style), style.size(), nullptr);
    // The deleter gives back the one reference that the constructor handed out.
    return {handle, g_object_unref};
}

Rect ViewBoxOf(RsvgHandle* handle) {
    gboolean hasBox = false;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(handle, nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
    // The rectangle starts at its lower edge: a box 0 0 200 100 becomes {0, -100, 200, 100}.
    // Without a box the result is empty, which the sheet's constructor rejects.
    return hasBox ? Rect{float(box.x), float(-box.y - box.height), float(box.width), float(box.height)} : Rect{};
}

constexpr std::string_view ByteOrderMark = "\xef\xbb\xbf";

/// The library paints a pattern's tile even to measure a shape, which takes a hundred times as long as the rest.
constexpr std::string_view WithoutPatterns = R"([fill^="url"]{fill:#000}[stroke^="url"]{stroke:#000})";

}  // namespace

SvgPainter::SvgPainter(std::string text, std::string style, Rect sheet)
    : _text(std::move(text)), _style(std::move(style)), _sheet(sheet) {}

void SvgPainter::Render(const std::string& id, Rect area, Texture& to) {
    const std::shared_ptr<RsvgHandle> handle = TakeHandle();
    // Cairo paints straight into the texture, so its rows must follow each other without gaps,
    // four bytes to a pixel.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(to.Pixels()), CAIRO_FORMAT_ARGB32, to.Width(), to.Height(), to.Width() * 4);
    cairo_t* cairo = cairo_create(surface);
    // Cairo applies the later call first: points are moved, then scaled. For a sheet {0, -100,
    // 200, 100} and an area {50, -40, 20, 30} the move is -50, -10, which brings the file's point
    // 50, 10 to the first pixel.
    cairo_scale(cairo, to.Width() / double(area.Width), to.Height() / double(area.Height));
    cairo_translate(cairo, _sheet.X - area.X, area.Top() - _sheet.Top());
    const RsvgRectangle viewport{0, 0, _sheet.Width, _sheet.Height};
    GError* error = nullptr;
    const bool isPainted =
        rsvg_handle_render_layer(handle.get(), cairo, id.empty() ? nullptr : ("#" + id).c_str(), &viewport, &error);
    // Cairo has to be done with the pixels before they are changed directly below.
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    // The filter that fits a pattern's tile to the pixels overshoots.
    KeepColorsWithinAlpha(to.Pixels(), to.Width() * to.Height());
    if (!isPainted) ThrowSvgError(error);
    const std::scoped_lock lock(_lock);
    // Reached only after a success; a handle that failed is dropped and not used again.
    _idle.push_back(handle);
}

std::shared_ptr<RsvgHandle> SvgPainter::TakeHandle() {
    // The lock ends with the `if`, so several threads can parse at the same time.
    if (const std::scoped_lock lock(_lock); !_idle.empty()) {
        const std::shared_ptr<RsvgHandle> handle = _idle.back();
        _idle.pop_back();
        return handle;
    }
    return Parsed(_text, _style);
}

SvgSheet::SvgSheet(std::string text) : _text(std::move(text)) {
    // The library is ten times as slow to read it, but understands more and says better what is wrong.
    if (!ReadElements()) _area = ViewBoxOf(Parsed(_text, {}).get());
    // As a negation this rejects NaN as well. Later divisions and scales rely on sides that are
    // not zero.
    if (!(_area.Width >= 1 && _area.Height >= 1)) throw std::runtime_error("it needs a viewBox");
}

const SvgSheet::Group& SvgSheet::GroupOf(const std::string& id) const {
    if (auto found = _groups.find(id); found != _groups.end()) return found->second;
    throw std::runtime_error("it has no group " +
                             WithClosest(id, ClosestName(id, _groups, &decltype(_groups)::value_type::first)));
}

// The lock is held while measuring: the handle serves one thread at a time, and a second caller
// for the same id waits and finds the result. If measuring throws, nothing is stored and the next
// call tries again.
Rect SvgSheet::AreaOf(const std::string& id) {
    const std::scoped_lock lock(_lock);
    const auto known = _areas.find(id);
    return known != _areas.end() ? known->second : _areas.emplace(id, Measure(id)).first->second;
}

void SvgSheet::EndMeasuring() {
    const std::scoped_lock lock(_lock);
    _measuring = nullptr;
}

Rect SvgSheet::Measure(const std::string& id) {
    // Parsed even for the empty id, whose area is known already, so that a file which the library
    // rejects throws here too.
    if (!_measuring) _measuring = Parsed(_text, WithoutPatterns);
    if (id.empty()) return _area;
    const RsvgRectangle viewport{0, 0, _area.Width, _area.Height};
    RsvgRectangle ink{};
    GError* error = nullptr;
    if (!rsvg_handle_get_geometry_for_layer(_measuring.get(), ("#" + id).c_str(), &viewport, &ink, nullptr, &error))
        ThrowSvgError(error);
    // For strokes that enclose nothing, such as upright lines, the library's answer reaches to the origin;
    // a group that is turned clockwise takes that above the sheet.
    if (HasEdgeThrough(ink, -_area.X, _area.Top()) || ink.y < 0)
        ink = PaintedPart(_measuring.get(), "#" + id, viewport, ink);
    if (!(ink.width > 0 && ink.height > 0)) throw std::runtime_error("its group \"" + id + "\" paints nothing");
    // What is drawn up to a whole unit shall not gain another by a rounding error.
    constexpr double Slack = 0.01;
    // In a sheet {0, -100, 200, 100}, ink from 10.4 to 30 across and 5.2 to 15.2 down gives 10 to
    // 30 and 5 to 16, hence {10, -16, 20, 11}. Very thin ink can round to nothing, so a side is at
    // least 1.
    const float left = std::floor(ink.x + Slack), right = std::ceil(ink.x + ink.width - Slack);
    const float top = std::floor(ink.y + Slack), bottom = std::ceil(ink.y + ink.height - Slack);
    return {_area.X + left, _area.Top() - bottom, std::max(right - left, 1.0f), std::max(bottom - top, 1.0f)};
}

// The weak pointer lets the painter go with its last user. Unlike `AreaOf` this takes no lock, so
// calls must not overlap.
std::shared_ptr<SvgPainter> SvgSheet::Painter() {
    std::shared_ptr<SvgPainter> painter = _painter.lock();
    if (!painter) _painter = painter = PainterWithout({});
    return painter;
}

std::shared_ptr<SvgPainter> SvgSheet::PainterWithout(const std::vector<std::string>& ids) const {
    std::string style;
    // `!important` lets the rule win over a display that the element sets itself.
    for (const std::string& id : ids) style += "[id=\"" + id + "\"]{display:none!important}";
    return std::make_shared<SvgPainter>(_text, std::move(style), _area);
}

bool SvgSheet::ReadElements() {
    GMarkupParser parser{};
    parser.start_element = [](GMarkupParseContext* context, const char*, const char** names, const char** values,
                              void* sheet, GError**) {
        // The stack begins with the current element; with nothing after it, that is the outermost
        // one.
        const bool isRoot = !g_markup_parse_context_get_element_stack(context)->next;
        static_cast<SvgSheet*>(sheet)->ReadElement(isRoot, names, values);
    };
    GMarkupParseContext* context = g_markup_parse_context_new(&parser, {}, this, nullptr);
    std::string_view text = _text;
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    // The second call finds what is still open at the end of the text.
    const bool isWellFormed = g_markup_parse_context_parse(context, text.data(), std::ssize(text), nullptr) &&
                              g_markup_parse_context_end_parse(context, nullptr);
    g_markup_parse_context_free(context);
    return isWellFormed;
}

void SvgSheet::ReadElement(bool isRoot, const char** names, const char** values) {
    auto attribute = [&](std::string_view name) -> std::string_view {
        for (int i = 0; names[i]; ++i)
            if (names[i] == name) return values[i];
        return {};
    };
    // Just the root's box counts; nested elements may have their own. Anything but four numbers
    // leaves the area empty.
    if (const std::vector<float> box = isRoot ? NumbersIn(attribute("viewBox")) : std::vector<float>(); box.size() == 4)
        _area = {box[0], -box[1] - box[3], box[2], box[3]};
    if (attribute("id").empty()) return;
    // `emplace` keeps the first of several elements with the same id.
    _groups.emplace(attribute("id"), Group{NumbersIn(attribute("data-slice")), NumbersIn(attribute("data-pivot"))});
}

}  // namespace Engine
