#pragma once

#include <cstdint>

/// What a build says of itself: the resource of that name.
struct GameInfo {
    static constexpr const char* Filename = "GameInfo";

    /// Of saved data. Every save carries it, and is restored by it.
    std::int32_t DataModelVersion = 0;
    std::int32_t BuildVersion = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DataModelVersion", &GameInfo::DataModelVersion).Field("BuildVersion", &GameInfo::BuildVersion);
    }
};
