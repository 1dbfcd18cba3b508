#pragma once

#include <string>
#include <string_view>

namespace Vantor::Utils {

/// How a path to a scene is written.
enum class ScenePathType { Full, AssetPath, BeneathScenePath, NameOnly };

/// The forms of a scene's name. "Main", "Scenes/Main" and "Assets/Scenes/Main.json" all mean the same scene, and each
/// form turns into every other. As a mark on a text it says that this names a scene.
struct SceneAttribute {
    static constexpr std::string_view AssetsFolder = "Assets/";
    static constexpr std::string_view SceneFolder = "Scenes/";
    static constexpr std::string_view Extension = ".json";

    bool IncludeTestScenes = false;
    std::string Filter;

    static std::string ConvertScenePath(std::string_view path, bool assetPathPrefix, bool extensionSuffix,
                                        bool containsSceneFolder);
    /// "Assets/Scenes/Locations/Barn.json"
    static std::string GetAssetPathWithExtension(std::string_view path) {
        return ConvertScenePath(path, true, true, true);
    }
    static std::string GetAssetPathWithoutExtension(std::string_view path) {
        return ConvertScenePath(path, true, false, true);
    }
    static std::string GetRelativePathWithExtension(std::string_view path) {
        return ConvertScenePath(path, false, true, true);
    }
    /// "Scenes/Locations/Barn"
    static std::string GetRelativePathWithoutExtension(std::string_view path) {
        return ConvertScenePath(path, false, false, true);
    }
    /// "Locations/Barn"
    static std::string ConvertToName(std::string_view path) { return ConvertScenePath(path, false, false, false); }
    /// "Barn"
    static std::string ConvertToRawName(std::string_view path);

    /// On the disk.
    static std::string SceneFolderFilepath();
    static std::string GetSceneFilepath(std::string_view name, bool includeExtension);
};

}  // namespace Vantor::Utils
