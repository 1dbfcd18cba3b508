#include "framework/core/settings/file_system_utilities.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/application.h"
#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view Assets = "Assets";

/// All files whose path in small letters fits, sorted.
template <class TIterator, class TFits>
FileSystemUtilities::Files Find(std::string_view folderPath, bool includeIgnoreFolders, TFits fits) {
    FileSystemUtilities::Files files;
    std::error_code error;
    for (TIterator entry(folderPath, fs::directory_options::skip_permission_denied, error), end; !error && entry != end;
         entry.increment(error)) {
        std::string path = entry->path().generic_string();
        std::error_code unreadable;
        if (!entry->is_regular_file(unreadable) || !fits(StringExtensions::ToLower(path))) continue;
        if (includeIgnoreFolders || !FileSystemUtilities::IsInIgnoredFolder(path)) files.push_back(std::move(path));
    }
    std::ranges::sort(files);
    return files;
}

template <class TFits>
FileSystemUtilities::Files Find(std::string_view folderPath, bool includeIgnoreFolders,
                                FileSystemUtilities::Depth depth, TFits fits) {
    return depth == FileSystemUtilities::Depth::AllFolders
               ? Find<fs::recursive_directory_iterator>(folderPath, includeIgnoreFolders, fits)
               : Find<fs::directory_iterator>(folderPath, includeIgnoreFolders, fits);
}

}  // namespace

std::string FileSystemUtilities::DataFolder() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    return roots.empty() ? std::string() : roots.front().generic_string();
}

std::string FileSystemUtilities::FileToAssetPath(std::string_view filePath) {
    if (filePath.starts_with(Assets)) return std::string(filePath);
    std::string path(filePath);
    const std::string folder = DataFolder();
    for (std::size_t found; !folder.empty() && (found = path.find(folder)) != std::string::npos;)
        path.erase(found, folder.size());
    return std::string(Assets) + path;
}

std::string FileSystemUtilities::AssetToFilePath(std::string_view assetPath) {
    if (assetPath.starts_with("Assets/")) return DataFolder().append(assetPath.substr(Assets.size()));
    Log::Error("Utils", "Path is not an asset path. It does not start with 'Assets/'");
    return std::string(assetPath);
}

bool FileSystemUtilities::IsInIgnoredFolder(std::string_view path) {
    const std::size_t end = path.find_last_of("/\\");
    if (end == std::string_view::npos) return false;
    const std::string folder = StringExtensions::ToLower(path.substr(0, end));
    return std::ranges::any_of(IgnoreFolderNames, [&](std::string_view name) {
        return folder.find(StringExtensions::ToLower(name)) != std::string::npos;
    });
}

FileSystemUtilities::Files FileSystemUtilities::FindFilesInDirectories(std::string_view folderPath,
                                                                       std::string_view extension,
                                                                       bool includeIgnoreFolders, Depth depth) {
    return Find(folderPath, includeIgnoreFolders, depth,
                [&](const std::string& path) { return path.ends_with(extension); });
}

FileSystemUtilities::Files FileSystemUtilities::FindFilesInDirectoriesNotInc(std::string_view folderPath,
                                                                             std::string_view notIncExtension,
                                                                             Depth depth) {
    return Find(folderPath, false, depth, [&](const std::string& path) { return !path.ends_with(notIncExtension); });
}

std::optional<std::string> FileSystemUtilities::FindFileInDirectories(std::string_view name,
                                                                      std::string_view folderPath,
                                                                      std::string_view extension,
                                                                      bool includeIgnoreFolders, Depth depth) {
    std::error_code error;
    if (!fs::is_directory(folderPath, error)) return std::nullopt;
    const std::string ending = StringExtensions::ToLower(std::string(name).append(".").append(extension));
    Files files = FindFilesInDirectories(folderPath, ending, includeIgnoreFolders, depth);
    return files.empty() ? std::string() : files.front();
}

}  // namespace Vantor
