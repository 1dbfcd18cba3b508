#include "engine/types/json_document.h"

#include <simdjson.h>

#include <algorithm>
#include <utility>

#include "engine/types/text.h"

namespace Engine {
namespace {

constexpr std::size_t DeepestNesting = 512;

std::string ReplaceInvalid(std::string_view text) {
    std::string valid;
    valid.reserve(text.size() + 16);
    for (std::size_t i = 0; i < text.size();) {
        std::size_t length = Utf8Length(text.substr(i));
        valid += length ? text.substr(i, length) : "\uFFFD";
        i += std::max<std::size_t>(length, 1);
    }
    return valid;
}

/// Walks a text again, only to tell where something is: a word of the tape, or the first fault.
class JsonSearch {
  public:
    explicit JsonSearch(std::string_view text) : _text(text) {}

    int LineOfWord(std::uint32_t word) {
        _wanted = word;
        Walk();
        return Line();
    }
    std::string Fault() {
        std::string problem = Walk();
        return std::to_string(Line()) + ": " + (problem.empty() ? "is no JSON" : problem);
    }

  private:
    int Line() const { return 1 + static_cast<int>(std::count(_text.begin(), _text.begin() + _at, '\n')); }
    char Here() const { return _at < _text.size() ? _text[_at] : '\0'; }
    void SkipBlanks() { _at = std::min(_text.find_first_not_of(" \t\r\n", _at), _text.size()); }

    std::string Expected(std::string_view what) const {
        std::string found = _at >= _text.size() ? "the text ends" : "there is '" + std::string(1, Here()) + "'";
        return std::string(what) + " is missing here, " + found;
    }

    std::string Walk() {
        std::string open;
        do {
            SkipBlanks();
            if (!open.empty() && open.back() == '{' && Here() != '}') {
                if (_word == _wanted) return {};
                if (Here() != '"') return Expected("a member's name in quotes");
                if (std::string problem = Text(); !problem.empty()) return problem;
                SkipBlanks();
                if (Here() != ':') return Expected("':'");
                ++_at;
                SkipBlanks();
            }
            if (_word == _wanted) return {};
            if (Here() == '{' || Here() == '[') {
                open += Here();
                if (open.size() >= DeepestNesting) return "the text is nested too deeply";
                ++_at;
                ++_word;
                SkipBlanks();
                if (Here() != '}' && Here() != ']') continue;
            } else if (std::string problem = Value(); !problem.empty()) {
                return problem;
            }
            while (SkipBlanks(), !open.empty() && Here() == (open.back() == '{' ? '}' : ']')) {
                open.pop_back();
                ++_at;
                ++_word;
            }
            if (open.empty()) break;
            if (Here() != ',') return Expected(open.back() == '{' ? "',' or '}'" : "',' or ']'");
            ++_at;
        } while (true);
        return _at < _text.size() ? "something follows the end" : "";
    }

    std::string Text() {
        for (++_at; Here() != '"'; ++_at) {
            if (_at >= _text.size()) return "a text has no end";
            if (static_cast<unsigned char>(Here()) < 0x20) return "a text goes on over the end of its line";
            if (Here() != '\\') continue;
            ++_at;
            if (std::string_view("\"\\/bfnrtu").find(Here()) == std::string_view::npos)
                return "'\\" + std::string(1, Here()) + "' stands for nothing";
        }
        ++_at;
        ++_word;
        return {};
    }

    std::string Value() {
        if (Here() == '"') return Text();
        std::size_t end = std::min(_text.find_first_of(" \t\r\n,]}", _at), _text.size());
        std::string_view word = _text.substr(_at, end - _at);
        if (word.empty()) return Expected("a value");
        bool isNumber = word != "true" && word != "false" && word != "null";
        simdjson::dom::parser parser;
        if (isNumber && parser.parse(std::string(word)).error())
            return "'" + std::string(word.substr(0, 40)) + "' is no value";
        _at = end;
        _word += isNumber ? 2 : 1;
        return {};
    }

    std::string_view _text;
    std::size_t _at = 0;
    std::uint32_t _word = 1;
    std::uint32_t _wanted = UINT32_MAX;
};

}  // namespace

struct JsonDocument::Parsed {
    std::string Text;
    std::string Name;
    simdjson::dom::document Document;
    JsonTape Tape;
};

JsonDocument::JsonDocument(std::string text, std::string name) : _parsed(std::make_unique<Parsed>()) {
    if (text.starts_with("\uFEFF")) text.erase(0, 3);
    _parsed->Text = std::move(text);
    _parsed->Name = std::move(name);
    simdjson::dom::parser parser;
    auto parse = [&] {
        std::string& source = _parsed->Text;
        static_assert(Padding >= simdjson::SIMDJSON_PADDING);
        source.reserve(source.size() + Padding);
        if (simdjson::error_code error = parser.allocate(source.size(), DeepestNesting)) return error;
        return parser.parse_into_document(_parsed->Document, source.data(), source.size(), false).error();
    };
    simdjson::error_code error = parse();
    if (error == simdjson::UTF8_ERROR) {
        _parsed->Text = ReplaceInvalid(_parsed->Text);
        error = parse();
    }
    if (error) throw JsonError(_parsed->Name + ":" + JsonSearch(_parsed->Text).Fault());
    _parsed->Tape = {_parsed->Document.tape.get(), _parsed->Document.string_buf.get()};
}

JsonDocument::~JsonDocument() = default;
JsonDocument::JsonDocument(JsonDocument&&) noexcept = default;
JsonDocument& JsonDocument::operator=(JsonDocument&&) noexcept = default;

JsonValue JsonDocument::Root() const { return {&_parsed->Tape, 1}; }

std::string JsonDocument::PlaceOf(JsonValue value) const {
    std::string path;
    std::uint32_t place = value.Place();
    auto holds = [&](JsonValue candidate) { return candidate.Place() <= place && place < candidate.End(); };
    for (JsonValue at = Root(); at.Place() != place;) {
        JsonValue next;
        if (at.IsObject()) {
            for (const JsonMember& member : at.Members()) {
                if (!holds(member.Value)) continue;
                path += (path.empty() ? "" : ".") + std::string(member.Name);
                next = member.Value;
            }
        }
        int index = 0;
        for (JsonValue item : at.List()) {
            if (holds(item)) {
                path += "[" + std::to_string(index) + "]";
                next = item;
            }
            ++index;
        }
        if (!next) break;
        at = next;
    }
    std::string line = std::to_string(JsonSearch(_parsed->Text).LineOfWord(place));
    return _parsed->Name + ":" + line + (path.empty() ? "" : ": " + path);
}

}  // namespace Engine
