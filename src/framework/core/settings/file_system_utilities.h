#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Vantor {

/// Files for authors' tools; the game itself reads its content through `Engine::Resources`. Paths come with "/".
class FileSystemUtilities {
  public:
    enum class Depth { TopFolderOnly, AllFolders };
    using Files = std::vector<std::string>;

    /// Wherever one is part of a folder's name: "latest" is ignored as well.
    static constexpr std::array<std::string_view, 2> IgnoreFolderNames = {"Ignore", "Test"};

    /// The first content folder.
    static std::string DataFolder();
    /// "<data folder>/Scenes/Main.json" becomes "Assets/Scenes/Main.json".
    static std::string FileToAssetPath(std::string_view filePath);
    static std::string AssetToFilePath(std::string_view assetPath);
    static std::string AppendMetaExtension(std::string_view dirPath) { return std::string(dirPath) + ".meta"; }
    static bool IsMetaFile(std::string_view path) { return path.ends_with(".meta"); }
    static bool IsInIgnoredFolder(std::string_view path);

    /// None in a folder that does not exist. `extension` is in small letters.
    static Files FindFilesInDirectories(std::string_view folderPath, std::string_view extension,
                                        bool includeIgnoreFolders, Depth depth);
    static Files FindFilesInDirectoriesNotInc(std::string_view folderPath, std::string_view notIncExtension,
                                              Depth depth);
    /// Empty when nothing matches, none when there is no such folder.
    static std::optional<std::string> FindFileInDirectories(std::string_view name, std::string_view folderPath,
                                                            std::string_view extension, bool includeIgnoreFolders,
                                                            Depth depth);
};

}  // namespace Vantor
