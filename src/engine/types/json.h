#pragma once

#include <string>
#include <utility>

#include "engine/types/json_document.h"
#include "engine/types/type_builder.h"

namespace Engine {

/// Reads a value of a document and logs what is wrong in it. False when there is nothing to take.
template <class T>
bool FromJson(const JsonDocument& document, T& to, UnknownMembers unknown = UnknownMembers::Skipped) {
    JsonReader reader(document, unknown);
    bool good = ReadEntry(reader, document.Root(), to);
    reader.LogErrors();
    return good;
}

/// Throws `JsonError` for a text that is no JSON.
template <class T>
T FromJson(std::string text) {
    T value{};
    FromJson(JsonDocument(std::move(text)), value);
    return value;
}

template <class T>
std::string ToJson(const T& value, JsonStyle style = {}) {
    JsonWriter writer(style);
    ValueTraits<T>::Write(writer, value);
    return writer.Take();
}

}  // namespace Engine
