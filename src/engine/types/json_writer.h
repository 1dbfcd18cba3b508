#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>

namespace Engine {

class TypeInfo;

struct JsonStyle {
    /// Leaves out a member that holds zero and does so in a fresh record too.
    bool SkipsZeros = false;
    bool Indented = false;
};

/// How rules and saves are written.
inline constexpr JsonStyle RuleStyle = {.SkipsZeros = true, .Indented = true};

/// Writes values as JSON text, members in their order.
class JsonWriter {
  public:
    explicit JsonWriter(JsonStyle style = {}) : _style(style) {}

    std::string Take() { return std::move(_text); }

    void Null() { Raw("null"); }
    void Write(bool value) { Raw(value ? "true" : "false"); }
    void Write(std::int64_t value);
    /// The shortest text that reads back the same, always with a point or exponent.
    void Write(float value);
    void Write(double value);
    /// Bytes that are no UTF-8 are replaced.
    void Write(std::string_view value);

    void BeginObject() { Begin('{'); }
    /// The next value belongs to this member.
    void Member(std::string_view name);
    void EndObject() { End('}'); }
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    void WriteNumbers(const float* numbers, int count);

    void WriteRecord(const TypeInfo& type, const void* record);
    /// Begins with "$type" where the object's own class is not the declared one.
    void WriteShared(const TypeInfo& declared, const std::type_info& own, const void* whole);

  private:
    template <class Real>
    void WriteReal(Real value);
    void Begin(char bracket);
    void End(char bracket);
    void Separate();
    void NewLine();
    void Raw(std::string_view text) {
        Separate();
        _text += text;
    }
    void Quoted(std::string_view text);
    void WriteMembers(const TypeInfo& type, const void* record);

    JsonStyle _style;
    std::string _text;
    int _depth = 0;
    bool _first = true;
    bool _afterName = false;
};

}  // namespace Engine
