#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

namespace Engine {

/// A parsed text as simdjson lays it out: one word for each bracket and value, two for a number.
struct JsonTape {
    const std::uint64_t* Words;
    const std::uint8_t* Texts;
};

/// A light handle on a value inside a `JsonDocument`, valid as long as that is. A missing one is none of all kinds.
class JsonValue {
  public:
    JsonValue() = default;
    JsonValue(const JsonTape* tape, std::uint32_t at) : _tape(tape), _at(at) {}

    explicit operator bool() const { return _tape != nullptr; }
    bool IsObject() const { return Tag() == '{'; }
    bool IsList() const { return Tag() == '['; }
    bool IsText() const { return Tag() == '"'; }
    bool IsNull() const { return Tag() == 'n'; }
    bool IsBool() const { return Tag() == 't' || Tag() == 'f'; }
    /// Written without point and exponent.
    bool IsInteger() const { return Tag() == 'l' || Tag() == 'u'; }
    bool IsNumber() const { return IsInteger() || Tag() == 'd'; }

    /// Empty for anything but a text.
    std::string_view Text() const { return IsText() ? TextAt(_at) : std::string_view(); }
    bool True() const { return Tag() == 't'; }
    /// 0 for anything but a whole number; the largest one for a number beyond that.
    std::int64_t Integer() const {
        if (Tag() == 'u') return INT64_MAX;
        return Tag() == 'l' ? static_cast<std::int64_t>(_tape->Words[_at + 1]) : 0;
    }
    /// 0 for anything but a number.
    double Number() const {
        if (Tag() != 'd')
            return Tag() == 'u' ? static_cast<double>(_tape->Words[_at + 1]) : static_cast<double>(Integer());
        double number;
        std::memcpy(&number, &_tape->Words[_at + 1], sizeof number);
        return number;
    }

    /// The entries of a list; none for anything else.
    class Items;
    Items List() const;
    /// Name and value of each member of an object, in the order of the text; none for anything else.
    class Entries;
    Entries Members() const;
    JsonValue operator[](std::string_view member) const;

    /// The words of the tape from `Place` up to `End` are this value.
    std::uint32_t Place() const { return _at; }
    std::uint32_t End() const {
        char tag = Tag();
        if (tag == '{' || tag == '[') return static_cast<std::uint32_t>(_tape->Words[_at]);
        return _at + (IsNumber() ? 2 : 1);
    }

  private:
    char Tag() const { return _tape ? static_cast<char>(_tape->Words[_at] >> 56) : '\0'; }
    std::string_view TextAt(std::uint32_t at) const {
        const std::uint8_t* text = _tape->Texts + (_tape->Words[at] & 0xFFFFFFFFFFFFFF);
        std::uint32_t length;
        std::memcpy(&length, text, sizeof length);
        return {reinterpret_cast<const char*>(text) + sizeof length, length};
    }

    const JsonTape* _tape = nullptr;
    std::uint32_t _at = 0;
};

class JsonValue::Items {
  public:
    Items(const JsonTape* tape, std::uint32_t first, std::uint32_t end) : _tape(tape), _first(first), _end(end) {}

    struct Iterator {
        JsonValue Value;
        JsonValue operator*() const { return Value; }
        Iterator& operator++() {
            Value._at = Value.End();
            return *this;
        }
        bool operator!=(const Iterator& other) const { return Value._at != other.Value._at; }
    };
    Iterator begin() const { return {{_tape, _first}}; }
    Iterator end() const { return {{_tape, _end}}; }
    std::size_t Count() const {
        std::size_t count = 0;
        for (Iterator item = begin(); item != end(); ++item) ++count;
        return count;
    }

  private:
    const JsonTape* _tape;
    std::uint32_t _first, _end;
};

struct JsonMember {
    std::string_view Name;
    JsonValue Value;
};

class JsonValue::Entries {
  public:
    Entries(const JsonTape* tape, std::uint32_t first, std::uint32_t end) : _tape(tape), _first(first), _end(end) {}

    struct Iterator {
        JsonValue Name;
        JsonMember operator*() const { return {Name.TextAt(Name._at), {Name._tape, Name._at + 1}}; }
        Iterator& operator++() {
            Name._at = JsonValue(Name._tape, Name._at + 1).End();
            return *this;
        }
        bool operator!=(const Iterator& other) const { return Name._at != other.Name._at; }
    };
    Iterator begin() const { return {{_tape, _first}}; }
    Iterator end() const { return {{_tape, _end}}; }

  private:
    const JsonTape* _tape;
    std::uint32_t _first, _end;
};

inline JsonValue::Items JsonValue::List() const {
    return IsList() ? Items(_tape, _at + 1, End() - 1) : Items(_tape, 0, 0);
}

inline JsonValue::Entries JsonValue::Members() const {
    return IsObject() ? Entries(_tape, _at + 1, End() - 1) : Entries(_tape, 0, 0);
}

inline JsonValue JsonValue::operator[](std::string_view member) const {
    for (const JsonMember& candidate : Members())
        if (candidate.Name == member) return candidate.Value;
    return {};
}

}  // namespace Engine
