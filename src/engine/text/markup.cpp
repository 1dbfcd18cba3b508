/*
 * Splits a text with tags into plain text and byte ranges that say what the tags ask for.
 * `Markup::Read` copies up to the next "<" and hands what stands between the brackets to
 * `ReadTag`, which opens a range at the current end of the plain text or closes an open one. While
 * reading, a `Last` of npos marks a range as still open; `Read` ends those that are left at the
 * end of the text. A refused tag is copied as text, beginning with its "<".
 */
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
    // Pango wants a string that ends in zero, which a view need not have. Without an alpha in the
    // text it gives full alpha: "#f00" becomes 1, 0, 0, 1.
    if (!pango_color_parse_with_alpha(&color, &alpha, std::string(text).c_str())) return std::nullopt;
    return Color{color.red / 65535.0f, color.green / 65535.0f, color.blue / 65535.0f, alpha / 65535.0f};
}

/// "30", "+5", "-5" or "120%".
bool ReadSize(std::string_view text, Markup::Range& range) {
    const bool relative = text.starts_with('+') || text.starts_with('-'), percent = text.ends_with('%');
    // `from_chars` reads a minus but no plus, so the plus goes: "+5" gives `Plus` 5, "120%" gives
    // `Times` 1.2.
    std::string_view digits = text.substr(text.starts_with('+'), text.size() - text.starts_with('+') - percent);
    float value;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    // The whole of it must be a number, so "12px" fails. The comparison is negated to refuse NaN
    // too.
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

/// Takes what stands between "<" and ">". False: it is text. `problem` tells what is wrong with a tag that is known.
bool ReadTag(std::string_view tag, Markup& markup, const char*& problem) {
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
        // Set ahead of the checks, so that each early return leaves it standing; success clears
        // it.
        problem = "closes nothing";
        if (equals != tag.npos) return false;
        // From the back, the innermost open range of this kind. Kinds may cross: "<b><i></b></i>"
        // closes both.
        auto open = std::find_if(markup.Ranges.rbegin(), markup.Ranges.rend(), [&](const Markup::Range& range) {
            return range.What == *kind && range.Last == std::string::npos;
        });
        if (open == markup.Ranges.rend()) return true;
        open->Last = markup.Text.size();
        problem = nullptr;
        return true;
    }
    std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
    if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    Markup::Range range{*kind, markup.Text.size(), std::string::npos, {}};
    problem = "has no sense";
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
    problem = nullptr;
    return true;
}

/// Counted from 1, as an author does.
std::string PlaceIn(std::string_view text, std::size_t position) {
    // Counts characters, not bytes: in "é<b>" the tag begins at byte 2 and is character 2.
    return " at character " + std::to_string(g_utf8_strlen(text.data(), gssize(position)) + 1);
}

}  // namespace

Markup Markup::Read(std::string_view text) {
    Markup markup;
    std::vector<std::size_t> openings;
    for (std::size_t position = 0; position < text.size();) {
        const std::size_t start = std::min(text.find('<', position), text.size());
        markup.Text += text.substr(position, start - position);
        position = start;
        if (position == text.size()) break;

        // Another "<" before the ">" means that this one is text, as the first in "a < b <i>".
        const std::size_t end = text.find_first_of("<>", start + 1), ranges = markup.Ranges.size();
        const char* problem = nullptr;
        if (end != text.npos && text[end] == '>' && ReadTag(text.substr(start + 1, end - start - 1), markup, problem)) {
            position = end + 1;
        } else {
            markup.Text += '<';
            ++position;
        }
        // Keeps `openings` in step with `Ranges`: entry i is where the tag of range i stands in
        // the source.
        if (markup.Ranges.size() > ranges) openings.push_back(start);
        if (problem && markup.Problem.empty())
            markup.Problem = std::string(text.substr(start, end - start + 1)) + ' ' + problem + PlaceIn(text, start);
    }
    for (std::size_t i = 0; i < markup.Ranges.size(); ++i) {
        Range& range = markup.Ranges[i];
        if (range.Last != std::string::npos) continue;
        range.Last = markup.Text.size();
        if (markup.Problem.empty()) markup.Problem = "nothing closes the tag" + PlaceIn(text, openings[i]);
    }
    return markup;
}

}  // namespace Engine
