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

/// The one T of this run, read from the resource of that path when it is first asked for. Without one it is a fresh T.
template <class T>
T& SettingsRecord(std::string_view path) {
    struct Kept {
        std::shared_ptr<T> Record;
    };
    std::shared_ptr<T>& record = RunState<Kept>().Record;
    if (record) return *record;
    AddRecordLoader<T>();
    record = LoadResource<T>(path);
    if (!record) record = std::make_shared<T>();
    return *record;
}

}  // namespace Engine
