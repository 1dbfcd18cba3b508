#include "tools/editor/path_util.h"

#include "framework/core/log.h"
#include "framework/core/settings/file_system_utilities.h"

namespace Vantor {
namespace {

constexpr std::string_view AssetsFolder = "Assets", ResourcesFolder = "Resources";

std::vector<std::string> PartsOfPath(const std::string& path) {
    std::vector<std::string> parts;
    for (std::size_t start = 0, end = 0; end != path.npos; start = end + 1) {
        end = path.find_first_of("/.", start);
        parts.push_back(path.substr(start, end - start));
    }
    return parts;
}

/// The folder of the content is Assets to such a path, whatever its name.
std::string FileOf(const std::string& projectPath) {
    return projectPath.starts_with("Assets/") ? FileSystemUtilities::AssetToFilePath(projectPath)
                                              : PathUtil::ProjectFolder() + projectPath;
}

std::string WithEndingOrNot(const std::string& path, bool removeExtension) {
    return removeExtension ? PathUtil::RemoveExtension(path) : path;
}

}  // namespace

PathUtil::PathUtil(std::string projectPath) : ProjectPath(std::move(projectPath)), Folders(PartsOfPath(ProjectPath)) {
    Log::Warn("Utils",
              "PathUtil is being used outside the editor and creates much garbage through its string operations; use "
              "the path attribute or the static conversions at run time");
    if (Folders.size() < 2) {
        Log::Error("Utils", "The path '" + ProjectPath + "' needs a name and an extension");
        Folders.clear();
        return;
    }
    Extension = Folders.back();
    Filename = Folders[Folders.size() - 2];
    Folders.resize(Folders.size() - 2);
    for (const std::string& folder : Folders) FoldersString += folder + "/";
    Filepath = FileOf((Folders.empty() ? "/" : FoldersString) + Filename + "." + Extension);
}

std::string PathUtil::ProjectFolder() {
    const std::string data = FileSystemUtilities::DataFolder();
    return data.substr(0, data.rfind("/Assets")) + "/";
}

std::optional<std::string> PathUtil::GetExtension(const std::string& path) {
    const std::size_t dot = path.rfind('.');
    return dot != path.npos ? std::optional(path.substr(dot + 1)) : std::nullopt;
}

std::string PathUtil::GetFilepath(const std::string& subfolder, const std::string& filename) {
    return FileSystemUtilities::DataFolder() + "/" + subfolder + "/" + filename;
}

std::string PathUtil::FileToAssetPath(const std::string& path, bool removeExtension) {
    if (path.starts_with(AssetsFolder)) return path;
    return WithEndingOrNot(FileSystemUtilities::FileToAssetPath(path), removeExtension);
}

std::string PathUtil::AssetToFilepath(const std::string& assetPath) {
    if (!assetPath.starts_with(AssetsFolder))
        Log::Error("Utils", "Asset path did not start with Assets, this is not an asset path.");
    return FileOf(assetPath);
}

std::optional<std::string> PathUtil::FileToProjectPath(const std::string& path) {
    const std::size_t start = path.find(AssetsFolder);
    return start != path.npos ? std::optional(path.substr(start)) : std::nullopt;
}

std::string PathUtil::FileToResourcePath(const std::string& path) {
    const std::size_t start = path.find(ResourcesFolder);
    if (start == path.npos) return path;
    return RemoveExtension(path.substr(std::min(start + ResourcesFolder.size() + 1, path.size())));
}

std::string PathUtil::FileToRelativePath(const std::string& path, const std::string& subfolder, bool removeExtension) {
    if (subfolder.empty()) {
        Log::Error("Utils", "Subfolder was null, couldn't convert filepath to relative path under the subfolder");
        return path;
    }
    if (path.find(subfolder) == path.npos)
        Log::Error("Utils", "Filepath '" + path + "' does not contain the subfolder: '" + subfolder + "'");
    std::string relative = path;
    const std::string folder = GetFilepath(subfolder, "");
    for (std::size_t at = 0; (at = relative.find(folder, at)) != relative.npos;) relative.erase(at, folder.size());
    return WithEndingOrNot(relative, removeExtension);
}

std::string PathUtil::FileToFilename(const std::string& path, bool removeExtension) {
    const std::size_t slash = path.rfind('/');
    return slash == path.npos ? path : WithEndingOrNot(path.substr(slash + 1), removeExtension);
}

std::optional<std::string> PathUtil::ConvertFilepath(const std::string& path, PathType type) {
    switch (type) {
        case PathType::Asset:
            return FileToAssetPath(path, true);
        case PathType::Resource:
            return FileToResourcePath(path);
        case PathType::ProjectPath:
            return FileToProjectPath(path);
        case PathType::Name:
            return FileToFilename(path, true);
        case PathType::File:
            Log::Error("Utils", "No conversion necessary...");
            return path;
        case PathType::Relative:
            Log::Error("Utils",
                       "Can't convert to a relative path without the relative folder, use the alternative overloaded "
                       "method");
            return path;
    }
    Log::Error("Utils", "Conversion not implemented for: " + Engine::NameOf(type));
    return path;
}

std::optional<std::string> PathUtil::ConvertFilepath(const std::string& path, const std::string& subfolder,
                                                     PathType type) {
    return type == PathType::Relative ? FileToRelativePath(path, subfolder, true) : ConvertFilepath(path, type);
}

}  // namespace Vantor
