/*
 * Turns objects into text and back through the serializer that DataSerializationManager gives for
 * the format, which is JSON unless the caller names another.
 */
#pragma once

#include <string>

#include "framework/rules/records/data_serializer.h"

namespace Sodal::SaveUtil {

using Vantor::Storage::StorageFormat;

template <class T>
std::string Serialize(const T& obj, StorageFormat format = StorageFormat::Json) {
    return Vantor::Storage::DataSerializationManager::Instance().GetSerializer(format).Serialize(obj);
}

/// Throws for a text that holds no T.
template <class T>
T Deserialize(std::string text, StorageFormat format = StorageFormat::Json) {
    return Vantor::Storage::DataSerializationManager::Instance().GetSerializer(format).Deserialize<T>(std::move(text));
}

}  // namespace Sodal::SaveUtil
