#include "engine/drawing/svg/svg_sheet.h"

#include <librsvg/rsvg.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/types/text.h"

namespace Engine {
namespace {

[[noreturn]] void ThrowSvgError(GError* error) {
    std::runtime_error fault(std::string(Trimmed(error ? error->message : "it is no SVG picture")));
    g_clear_error(&error);
    throw fault;
}

std::vector<float> NumbersIn(std::string_view text) {
    std::vector<float> numbers;
    for (const char *at = text.data(), *end = at + text.size(); at < end;) {
        float number = 0;
        auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc() && std::isfinite(number)) numbers.push_back(number);
        at = std::max(next, at + 1);
    }
    return numbers;
}

bool HasEdgeThrough(const RsvgRectangle& area, double x, double y) {
    const auto meets = [](double from, double length, double at) {
        return std::min(std::abs(from - at), std::abs(from + length - at)) < 0.01;
    };
    return meets(area.x, area.width, x) || meets(area.y, area.height, y);
}

/// What the group really paints on of an area. Slower than asking the library, though no pixel is made.
RsvgRectangle PaintedPart(RsvgHandle* handle, const std::string& group, const RsvgRectangle& viewport,
                          RsvgRectangle area) {
    const cairo_rectangle_t bounds{std::floor(area.x), std::floor(area.y), std::ceil(area.width) + 1,
                                   std::ceil(area.height) + 1};
    cairo_surface_t* record = cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, &bounds);
    cairo_t* cairo = cairo_create(record);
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

}  // namespace

SvgSheet::SvgSheet(std::string text) : _text(std::move(text)), _measuring(Parse()) {
    gboolean hasBox = false;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(_measuring.get(), nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
    if (!hasBox || !(box.width >= 1 && box.height >= 1)) throw std::runtime_error("it needs a viewBox");
    _area = {float(box.x), float(-box.y - box.height), float(box.width), float(box.height)};
    ReadGroups();
}

std::shared_ptr<SvgSheet> SvgSheet::Without(const std::vector<std::string>& ids) const {
    auto sheet = std::make_shared<SvgSheet>(_text);
    for (const std::string& id : ids) {
        GroupOf(id);
        sheet->_style += "[id=\"" + id + "\"]{display:none!important}";
    }
    return sheet;
}

const SvgSheet::Group& SvgSheet::GroupOf(const std::string& id) const {
    if (auto found = _groups.find(id); found != _groups.end()) return found->second;
    throw std::runtime_error("it has no group " +
                             WithClosest(id, ClosestName(id, _groups, &decltype(_groups)::value_type::first)));
}

Rect SvgSheet::AreaOf(const std::string& id) const {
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
    const float left = std::floor(ink.x + Slack), right = std::ceil(ink.x + ink.width - Slack);
    const float top = std::floor(ink.y + Slack), bottom = std::ceil(ink.y + ink.height - Slack);
    return {_area.X + left, _area.Top() - bottom, std::max(right - left, 1.0f), std::max(bottom - top, 1.0f)};
}

void SvgSheet::Render(const std::string& id, Rect area, std::uint32_t* pixels, int width, int height) {
    const std::scoped_lock turn(_paintingTurn);
    if (!_painting) _painting = Parse();
    cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels),
                                                                   CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* cairo = cairo_create(surface);
    cairo_scale(cairo, width / double(area.Width), height / double(area.Height));
    cairo_translate(cairo, _area.X - area.X, area.Top() - _area.Top());
    const RsvgRectangle viewport{0, 0, _area.Width, _area.Height};
    GError* error = nullptr;
    const bool isPainted =
        rsvg_handle_render_layer(_painting.get(), cairo, id.empty() ? nullptr : ("#" + id).c_str(), &viewport, &error);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    if (!isPainted) ThrowSvgError(error);
}

SvgSheet::Handle SvgSheet::Parse() const {
    auto bytes = [](const std::string& text) { return reinterpret_cast<const guint8*>(text.data()); };
    GError* error = nullptr;
    // Not knowing where the text comes from, the library follows no reference out of it.
    RsvgHandle* handle = rsvg_handle_new_from_data(bytes(_text), _text.size(), &error);
    if (!handle) ThrowSvgError(error);
    if (!_style.empty()) rsvg_handle_set_stylesheet(handle, bytes(_style), _style.size(), nullptr);
    return Handle(handle, g_object_unref);
}

/// The library keeps attributes that it does not know to itself.
void SvgSheet::ReadGroups() {
    GMarkupParser parser{};
    parser.start_element = [](GMarkupParseContext*, const char*, const char** names, const char** values, void* sheet,
                              GError**) {
        auto attribute = [&](std::string_view name) -> std::string_view {
            for (int i = 0; names[i]; ++i)
                if (names[i] == name) return values[i];
            return {};
        };
        if (attribute("id").empty()) return;
        static_cast<SvgSheet*>(sheet)->_groups.emplace(
            attribute("id"), Group{NumbersIn(attribute("data-slice")), NumbersIn(attribute("data-pivot"))});
    };
    GMarkupParseContext* context = g_markup_parse_context_new(&parser, {}, this, nullptr);
    g_markup_parse_context_parse(context, _text.data(), static_cast<gssize>(_text.size()), nullptr);
    g_markup_parse_context_free(context);
}

}  // namespace Engine
