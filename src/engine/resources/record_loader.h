#pragma once

#include "engine/resources/resources.h"
#include "engine/types/json.h"

namespace Engine {

/// From now on a T can be loaded from a JSON file that describes one.
template <class T>
void AddRecordLoader() {
    RunState<Resources>().AddLoader<T>({".json"}, [](const ResourceFile& file) {
        auto record = std::make_shared<T>();
        bool isFine = FromJson(JsonDocument(file.Read(), file.File), *record, UnknownMembers::Errors);
        return isFine ? record : nullptr;
    });
}

}  // namespace Engine
