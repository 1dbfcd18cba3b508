#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/settings/inspector_attributes.h"

namespace Vantor {

/// The ways in which an editor names a file of its project. The data folder, the first folder of content, is the
/// project's "Assets".
class PathUtil {
  public:
    /// Of "Assets/Dialogues/Day1.json". One without name and ending is reported, and has neither.
    explicit PathUtil(std::string projectPath);

    std::string ProjectPath, Filepath, Filename, Extension, FoldersString;
    std::vector<std::string> Folders;
    std::string AssetPath() const { return FileToAssetPath(Filepath, true); }

    /// With "/" at its end.
    static std::string ProjectFolder();
    /// Behind the last ".".
    static std::optional<std::string> GetExtension(const std::string& path);
    /// From the first "." on.
    static std::string RemoveExtension(const std::string& path) { return path.substr(0, path.find('.')); }
    static std::string GetFilepath(const std::string& subfolder, const std::string& filename);

    /// What is an asset's path already keeps its ending.
    static std::string FileToAssetPath(const std::string& path, bool removeExtension);
    static std::string AssetToFilepath(const std::string& assetPath);
    /// None for a path outside "Assets".
    static std::optional<std::string> FileToProjectPath(const std::string& path);
    static std::string FileToResourcePath(const std::string& path);
    static std::string FileToRelativePath(const std::string& path, const std::string& subfolder, bool removeExtension);
    /// What is a bare name already keeps its ending.
    static std::string FileToFilename(const std::string& path, bool removeExtension);

    static std::optional<std::string> ConvertFilepath(const std::string& path, PathType type);
    static std::optional<std::string> ConvertFilepath(const std::string& path, const std::string& subfolder,
                                                      PathType type);
};

}  // namespace Vantor
