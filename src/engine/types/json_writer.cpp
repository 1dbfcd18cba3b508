/*
 * Builds JSON text in one growing string. Names and values first pass through a shared step that
 * adds the comma, line break and indentation, judged by the nesting depth, whether the open
 * bracket is still empty, and whether a member name was just written. A record is written by
 * walking its type's fields, each of which writes its value back through the same writer. Begin
 * and end calls must pair up, and inside an object each value needs its member name first.
 */
#include "engine/types/json_writer.h"

#include <charconv>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "engine/types/text.h"
#include "engine/types/value_traits.h"

namespace Engine {
namespace {

/// The next byte that cannot simply be copied between quotes. Saves are mostly text: eight bytes at a time.
std::size_t SkipPlain(std::string_view text, std::size_t at) {
    // Multiplying by this puts a byte into all eight places, so one subtraction or XOR tests eight
    // characters. XOR turns a quote into 0, and 0 minus 1 borrows and sets the top bit, as does
    // 0x1F minus 0x20.
    constexpr std::uint64_t Each = 0x0101010101010101;
    for (std::uint64_t bytes; at + sizeof bytes <= text.size(); at += sizeof bytes) {
        std::memcpy(&bytes, text.data() + at, sizeof bytes);
        // The top bit is set beyond ASCII, and by borrowing: below a blank, at a quote, at a backslash.
        const std::uint64_t marks =
            bytes | (bytes - Each * ' ') | ((bytes ^ Each * '"') - Each) | ((bytes ^ Each * '\\') - Each);
        // A borrow can also mark the byte above the one that caused it, so a mark only says that
        // the block holds a special byte. The loop below finds which, and handles the last bytes
        // that fill no block.
        if (marks & Each * 0x80) break;
    }
    auto isPlain = [](unsigned char byte) { return byte >= ' ' && byte < 0x80 && byte != '"' && byte != '\\'; };
    while (at < text.size() && isPlain(text[at])) ++at;
    return at;
}

}  // namespace

void JsonWriter::Write(std::int64_t value) { Raw(std::to_string(value)); }
void JsonWriter::Write(float value) { WriteReal(value); }
void JsonWriter::Write(double value) { WriteReal(value); }

template <class Real>
void JsonWriter::WriteReal(Real value) {
    // JSON has no numbers for these, so they become texts, in the same words that ParseReal takes.
    if (std::isnan(value)) return Write(std::string_view("NaN"));
    if (std::isinf(value)) return Write(std::string_view(value < 0 ? "-Infinity" : "Infinity"));
    char text[40];
    std::string_view number(text, std::to_chars(text, text + sizeof text, value).ptr - text);
    Raw(number);
    // A whole number such as 3 becomes "3.0", so that a reader still sees a real; "1e+20" stays as
    // it is.
    if (number.find_first_of(".e") == std::string_view::npos) _text += ".0";
}

void JsonWriter::Write(std::string_view value) {
    Separate();
    Quoted(value);
}

void JsonWriter::Member(std::string_view name) {
    Separate();
    Quoted(name);
    _text += _style.Indented ? ": " : ":";
    _afterName = true;
}

// The inner writer has the default style without indentation, and its finished text goes in as a
// single value, for example [1.0,2.5].
void JsonWriter::WriteNumbers(const float* numbers, int count) {
    // A vector stays on one line.
    JsonWriter line;
    line.BeginList();
    for (int i = 0; i < count; ++i) line.Write(numbers[i]);
    line.EndList();
    Raw(line._text);
}

void JsonWriter::Begin(char bracket) {
    // Checked before anything is appended. A record that reaches itself through its fields would
    // otherwise recurse until the stack runs out.
    if (_depth == 512) throw std::length_error("Records that are written must not hold themselves");
    Raw({&bracket, 1});
    ++_depth;
    _first = true;
}

void JsonWriter::End(char bracket) {
    // The depth drops before the line break, so the closing bracket lines up with the line that
    // opened it. An empty pair stays together as {} or [].
    --_depth;
    if (!_first) NewLine();
    _text += bracket;
    // The closed object or list is itself an entry of the one around it, so what follows there
    // needs a comma.
    _first = false;
}

void JsonWriter::Separate() {
    // The value stays on the line of its name, and the comma was already dealt with when the name
    // was written.
    if (_afterName) {
        _afterName = false;
        return;
    }
    if (!_first) _text += ',';
    if (_depth > 0) NewLine();
    _first = false;
}

void JsonWriter::NewLine() {
    if (!_style.Indented) return;
    _text += '\n';
    _text.append(static_cast<std::size_t>(_depth) * 2, ' ');
}

void JsonWriter::Quoted(std::string_view text) {
    _text += '"';
    // Everything before `plain` has been copied or replaced. Acceptable characters are left to
    // pile up and are copied in one piece at the next replacement or at the end.
    std::size_t plain = 0;
    auto replace = [&](std::size_t at, std::size_t length, std::string_view by) {
        _text.append(text, plain, at - plain);
        _text += by;
        plain = at + length;
    };
    for (std::size_t i = 0; (i = SkipPlain(text, i)) < text.size(); ++i) {
        auto byte = static_cast<unsigned char>(text[i]);
        if (byte >= 0x80) {
            std::size_t length = Utf8Length(text.substr(i));
            // Only one byte is replaced, so the next one is judged afresh and may start a valid
            // sequence.
            if (length == 0) replace(i, 1, "\uFFFD");
            if (length > 1) i += length - 1;
            continue;
        }
        // The two texts run in parallel: the character at an index of the first is written as a
        // backslash and the letter at that index of the second.
        constexpr std::string_view Named = "\"\\\b\f\n\r\t", Letters = "\"\\bfnrt";
        if (std::size_t known = Named.find(text[i]); known != std::string_view::npos) {
            replace(i, 1, std::string("\\") + Letters[known]);
        } else {
            constexpr std::string_view Digits = "0123456789abcdef";
            replace(i, 1, std::string("\\u00") + Digits[byte >> 4] + Digits[byte & 15]);
        }
    }
    _text.append(text, plain) += '"';
}

void JsonWriter::WriteRecord(const TypeInfo& type, const void* record) {
    BeginObject();
    WriteMembers(type, record);
    EndObject();
}

// `whole` is read with the fields of its own class, so it must point to the complete object, not
// to its declared part.
void JsonWriter::WriteShared(const TypeInfo& declared, const std::type_info& own, const void* whole) {
    const TypeInfo& type = Types().Of(own);
    if (!type.CanCreate()) throw std::logic_error(type.Name() + " is written but not registered");
    BeginObject();
    if (&type != &declared) {
        Member("$type");
        Write(std::string_view(type.Name()));
    }
    WriteMembers(type, whole);
    EndObject();
}

void JsonWriter::WriteMembers(const TypeInfo& type, const void* record) {
    const void* fresh = _style.SkipsZeros ? type.Fresh() : nullptr;
    for (const Field& field : type.Fields()) {
        if (field.Use == FieldUse::NeverStored) continue;
        // A field that starts as 5 and now holds 0 must be written, or reading would leave the 5
        // in place. Without a fresh record nothing is skipped.
        bool isZero = fresh && field.Value->IsZero(field.In(record)) && field.Value->IsZero(field.In(fresh));
        // Required members are written even when zero, because reading a record fails without
        // them.
        if (isZero && field.Use != FieldUse::Required) continue;
        Member(field.Name);
        field.Value->Write(*this, field.In(record));
    }
}

}  // namespace Engine
