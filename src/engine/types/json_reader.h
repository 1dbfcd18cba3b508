#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/object_table.h"
#include "engine/types/json_value.h"

namespace Engine {

class JsonDocument;
class JsonReader;
class Object;
class TypeInfo;
struct NamedOperation;
struct StaticType;
struct WiredCall;

/// Members that the record does not have: an author's mistake in a file of ours, the past in stored data.
enum class UnknownMembers { Skipped, Errors };

/// Finds the objects that references in a text name.
class ReferenceFinder {
  public:
    virtual ~ReferenceFinder() = default;
    /// The object or component that `path` names and that is a `type`; none after telling the reader why.
    virtual Object* Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) = 0;
};

/// Reads values of a document. What is wrong is noted with its place, and the rest still read.
class JsonReader {
  public:
    explicit JsonReader(const JsonDocument& document, UnknownMembers unknown = UnknownMembers::Skipped)
        : _document(document), _unknown(unknown) {}

    /// One line each, with file and place; of very many the first, and a line that counts the others.
    std::vector<std::string> Errors() const;
    void LogErrors() const;
    /// Notes what is wrong with the value; always false.
    bool Fail(JsonValue value, std::string_view problem);
    /// Notes a name that nothing has, and the closest one that something has; always false.
    bool FailName(JsonValue place, std::string_view problem, std::string_view name, std::string_view closest);
    /// Notes that the value should have been something else; always false.
    bool Expect(std::string_view what, JsonValue value);

    bool ReadInteger(JsonValue value, std::int64_t least, std::int64_t most, std::int64_t& to);
    bool ReadReal(JsonValue value, double& to);
    bool ReadEnumerator(JsonValue value, const TypeInfo& type, std::int32_t& to);
    bool FindEnumerator(JsonValue place, std::string_view name, const TypeInfo& type, std::int32_t& to);
    /// Between `least` and `most` numbers; gives how many there were, 0 after a failure.
    int ReadNumbers(JsonValue value, float* to, int least, int most);

    /// Fills a whole object of exactly this type. False when a required member is missing.
    bool ReadRecord(JsonValue value, const TypeInfo& type, void* record);
    /// Makes the record that "$type" asks for, or else a `declared`; `part` is its `declared` part.
    std::shared_ptr<void> ReadShared(JsonValue value, const TypeInfo& declared, void*& part);
    /// A registered type by its full name; none after noting an unknown one.
    const TypeInfo* ReadType(JsonValue value);
    const TypeInfo* FindType(JsonValue place, std::string_view name);

    std::shared_ptr<void> ReadResource(JsonValue value, const StaticType& type, void*& part);

    /// Who finds what references name; without it there is nothing to refer to.
    ReferenceFinder* References = nullptr;
    /// The object's id, and its part that is a `type`; 0 after noting that there is none.
    InstanceId ReadReference(JsonValue value, const StaticType& type, void*& part);
    /// A wired call; `passed` are the types of the event's own arguments.
    bool ReadCall(JsonValue value, std::span<const std::type_info* const> passed, WiredCall& call);

  private:
    bool ReadArguments(JsonValue with, const NamedOperation& operation, WiredCall& call);
    const TypeInfo* ConcreteType(JsonValue value, const TypeInfo& declared);

    const JsonDocument& _document;
    UnknownMembers _unknown;
    std::vector<std::string> _errors;
};

}  // namespace Engine
