#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

/// As what animators know the names of their states.
std::int32_t AnimatorHash(std::string_view name);

/// Which state a layer of an animator was in, and how far.
struct AnimatorStateInfo {
    /// Of the layer's and the state's names: "Base Layer.Idle".
    std::int32_t FullPathHash = 0;
    std::int32_t NameHash = 0;
    /// 1 is the end of its clip, 2 that of the second round of a clip that loops.
    float NormalizedTime = 0;

    /// With or without the layer's name.
    bool IsName(std::string_view name) const {
        std::int32_t hash = AnimatorHash(name);
        return hash == NameHash || hash == FullPathHash;
    }

    friend bool operator==(const AnimatorStateInfo&, const AnimatorStateInfo&) = default;
};

}  // namespace Engine
