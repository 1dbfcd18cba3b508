/*
 * Converts the written forms of a scene's name into one another by adding or removing the assets
 * folder, the scene folder and the extension. The path functions work on text alone and do not
 * check that the scene exists.
 */
#include "presentation/scenes/scene_attribute.h"

#include "framework/core/settings/file_system_utilities.h"

namespace Vantor::Utils {
namespace {

void RemoveAll(std::string& text, std::string_view part) {
    // The part must not be empty: it would be found again at the same place without end.
    for (std::size_t found = 0; (found = text.find(part, found)) != std::string::npos;) text.erase(found, part.size());
}

}  // namespace

std::string SceneAttribute::ConvertScenePath(std::string_view path, bool assetPathPrefix, bool extensionSuffix,
                                             bool containsSceneFolder) {
    const std::string assetFolder = std::string(AssetsFolder).append(SceneFolder);
    const bool isBelowScenes = path.starts_with(SceneFolder), isBelowAssets = path.starts_with(assetFolder);
    std::string converted(path);
    // The scene folder is settled before the assets folder, since both are inserted at the front.
    // With all three flags set, "Main" becomes "Scenes/Main", then "Scenes/Main.json", then
    // "Assets/Scenes/Main.json".
    if (containsSceneFolder) {
        if (!isBelowScenes && !isBelowAssets) converted.insert(0, SceneFolder);
    } else if (isBelowScenes || isBelowAssets) {
        RemoveAll(converted, isBelowScenes ? SceneFolder : assetFolder);
    }

    if (!extensionSuffix && converted.ends_with(Extension)) RemoveAll(converted, Extension);
    if (extensionSuffix && !converted.ends_with(Extension)) converted += Extension;

    if (!assetPathPrefix) RemoveAll(converted, AssetsFolder);
    else if (!converted.starts_with(AssetsFolder)) converted.insert(0, AssetsFolder);
    return converted;
}

std::string SceneAttribute::ConvertToRawName(std::string_view path) {
    std::string name(path);
    RemoveAll(name, Extension);
    const std::size_t slash = name.rfind('/');
    // "Locations/Barn" gives "Barn". A name that ends in a slash is returned whole, not as an
    // empty string.
    return slash == std::string::npos || slash + 1 == name.size() ? name : name.substr(slash + 1);
}

std::string SceneAttribute::SceneFolderFilepath() { return FileSystemUtilities::DataFolder() + "/Scenes"; }

std::string SceneAttribute::GetSceneFilepath(std::string_view name, bool includeExtension) {
    return SceneFolderFilepath().append("/").append(name).append(includeExtension ? Extension : "");
}

}  // namespace Vantor::Utils
