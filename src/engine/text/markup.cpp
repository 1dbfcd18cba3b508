#include "engine/text/markup.h"

#include <pango/pango.h>

#include <algorithm>
#include <charconv>
#include <optional>

namespace Engine {
namespace {

/// "red", "#f00", "#ff0000" or "#ff0000ff".
std::optional<Color> ReadColor(std::string_view text) {
    PangoColor color;
    guint16 alpha;
    if (!pango_color_parse_with_alpha(&color, &alpha, std::string(text).c_str())) return std::nullopt;
    return Color{color.red / 65535.0f, color.green / 65535.0f, color.blue / 65535.0f, alpha / 65535.0f};
}

/// "30", "+5", "-5" or "120%".
bool ReadSize(std::string_view text, Markup::Range& range) {
    const bool relative = text.starts_with('+') || text.starts_with('-'), percent = text.ends_with('%');
    std::string_view digits = text.substr(text.starts_with('+'), text.size() - text.starts_with('+') - percent);
    float value;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error != std::errc() || end != digits.data() + digits.size() || !(std::abs(value) < 10000)) return false;
    if (percent) range.Times = value / 100;
    else if (relative) range.Plus = value;
    else range.Times = 0, range.Plus = value;
    return percent || relative || value > 0;
}

std::optional<Markup::Kind> KindOf(std::string_view name) {
    if (name == "b") return Markup::Kind::Bold;
    if (name == "i") return Markup::Kind::Italic;
    if (name == "u") return Markup::Kind::Underline;
    if (name == "s") return Markup::Kind::Strikethrough;
    if (name == "color") return Markup::Kind::Color;
    if (name == "size") return Markup::Kind::Size;
    return std::nullopt;
}

/// Takes what stands between "<" and ">". False: it is text.
bool ReadTag(std::string_view tag, Markup& markup) {
    if (tag == "br") {
        markup.Text += '\n';
        return true;
    }
    const bool closes = tag.starts_with('/');
    if (closes) tag.remove_prefix(1);
    const std::size_t equals = tag.find('=');
    std::string name(tag.substr(0, equals));
    std::ranges::transform(name, name.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    const std::optional<Markup::Kind> kind = KindOf(name);
    if (!kind) return false;

    if (closes) {
        if (equals != tag.npos) return false;
        auto open = std::find_if(markup.Ranges.rbegin(), markup.Ranges.rend(), [&](const Markup::Range& range) {
            return range.What == *kind && range.Last == std::string::npos;
        });
        if (open != markup.Ranges.rend()) open->Last = markup.Text.size();
        return true;
    }
    std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
    if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    Markup::Range range{*kind, markup.Text.size(), std::string::npos, {}};
    if (*kind == Markup::Kind::Color) {
        const std::optional<Color> color = ReadColor(value);
        if (!color) return false;
        range.Color = *color;
    } else if (*kind == Markup::Kind::Size) {
        if (!ReadSize(value, range)) return false;
    } else if (equals != tag.npos) {
        return false;
    }
    markup.Ranges.push_back(range);
    return true;
}

}  // namespace

Markup Markup::Read(std::string_view text) {
    Markup markup;
    while (!text.empty()) {
        const std::size_t start = std::min(text.find('<'), text.size());
        markup.Text += text.substr(0, start);
        text.remove_prefix(start);
        if (text.empty()) break;
        const std::size_t end = text.find_first_of("<>", 1);
        if (end != text.npos && text[end] == '>' && ReadTag(text.substr(1, end - 1), markup)) {
            text.remove_prefix(end + 1);
        } else {
            markup.Text += '<';
            text.remove_prefix(1);
        }
    }
    for (Range& range : markup.Ranges) range.Last = std::min(range.Last, markup.Text.size());
    return markup;
}

}  // namespace Engine
