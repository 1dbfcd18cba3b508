#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/ref.h"

namespace Engine {
class SceneObject;
class Texture;
}  // namespace Engine

namespace Vantor {

/// What an editor may work out in advance for an object that never moves. A set of bits.
enum class StaticFlag {
    None = 0,
    Lightmap = 1,
    Occluder = 2,
    Batching = 4,
    Navigation = 8,
    Occludee = 16,
    OffMeshLink = 32,
    ReflectionProbe = 64
};

namespace EditorUtil {

using Object = Engine::Ref<Engine::SceneObject>;

constexpr StaticFlag SetFlag(StaticFlag staticFlags, StaticFlag flags) {
    return StaticFlag(int(staticFlags) | int(flags));
}
constexpr StaticFlag ClearFlag(StaticFlag staticFlags, StaticFlag flags) {
    return StaticFlag(int(staticFlags) & ~int(flags));
}
/// It has all of `flags`.
constexpr bool IsFlagged(StaticFlag staticFlags, StaticFlag flags) {
    return SetFlag(staticFlags, flags) == staticFlags;
}
/// It has nothing but `flags`.
constexpr bool IsUnflagged(StaticFlag staticFlags, StaticFlag flags) { return IsFlagged(flags, staticFlags); }
/// None where the first is none.
StaticFlag CreateMask(const std::vector<StaticFlag>& flags);

// Objects of the game have no such flags: setting them only warns, and asking is reported and gives true.
void SetMask(const Object& object, StaticFlag mask);
void SetMaskInChildren(const Object& parent, StaticFlag mask);
bool HasFlagsSet(const Object& object, StaticFlag mask);
bool HasFlags(const Object& object, StaticFlag mask, StaticFlag otherFlags);
bool HasFlagsInChildren(const Object& parent, StaticFlag mask, StaticFlag otherFlags);

}  // namespace EditorUtil

// Where an editor would prepare the light of a scene.
struct LightmapUtil {
    static constexpr const char* OldLightmapsFolderAssetPath = "Assets/Lightmaps";
    static void PostProcessScene() {}
};
struct PostProcessSceneLighting {
    static void Process() {}
};

}  // namespace Vantor

/// The icons by which an editor's list of objects tells types of trigger apart.
struct TriggerEditorUtility {
    static constexpr float EditorHierarchyIconSize = 15;

    /// None without trigger settings, and for a name that they lack.
    static std::shared_ptr<Engine::Texture> GetIcon(const std::string& triggerTypeName, const std::string& defaultPath);
    static std::shared_ptr<Engine::Texture> GetTextureFromCacheOrLoad(const std::string& resourcePath,
                                                                      const std::string& defaultPath);
};
