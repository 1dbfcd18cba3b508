#include "engine/resources/resources.h"

#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <stdexcept>
#include <utility>

#include "engine/core/application.h"
#include "engine/types/json_document.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

/// "A//./B" becomes "A/B". None for what starts at the file system's root or climbs up.
std::optional<std::string> Normalized(std::string_view path) {
    if (path.starts_with('/') || path.find('\0') != std::string_view::npos) return std::nullopt;
    std::string normal;
    while (!path.empty()) {
        std::string_view part = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(part.size() + 1, path.size()));
        if (part == "..") return std::nullopt;
        if (part.empty() || part == ".") continue;
        if (!normal.empty()) normal += '/';
        normal += part;
    }
    return normal;
}

/// `S_IFREG`, `S_IFLNK` and so on, or 0 for none. Asked hundreds of times when a game is loaded, and a `fs::path` would
/// cost as much as the question.
mode_t KindOf(const std::string& file) {
    struct stat status;
    return lstat(file.c_str(), &status) == 0 ? status.st_mode & S_IFMT : 0;
}

/// Whether a folder on the way from the root to the file may be a link.
bool MayPassLink(const std::string& root, std::string file) {
    for (file.resize(file.rfind('/')); file.size() > root.size(); file.resize(file.rfind('/')))
        if (KindOf(file) != S_IFDIR) return true;
    return false;
}

/// Also where links lead. The root is a real path.
bool LiesBelow(const std::string& root, const std::string& file) {
    std::error_code error;
    fs::path real = fs::canonical(file, error);
    return !error && real.native().starts_with(root + "/");
}

}  // namespace

std::string ResourceFile::Read() const {
    std::ifstream stream(File, std::ios::binary);
    const std::size_t size = fs::file_size(File);
    std::string content;
    content.reserve(size + JsonDocument::Padding);
    content.resize(size);
    if (!stream.read(content.data(), static_cast<std::streamsize>(content.size())))
        throw std::runtime_error("cannot be read");
    return content;
}

Resources::Resources() {
    for (const fs::path& root : Application::Current().Settings().ContentRoots) {
        std::error_code error;
        fs::path real = fs::canonical(root, error);
        if (error) LogError("The content folder \"" + root.string() + "\" cannot be opened: " + error.message());
        else _roots.push_back(real.string());
    }
    AddLoader<TextAsset>({".txt", ".json", ".csv"}, [](const ResourceFile& file) {
        return std::make_shared<TextAsset>(file.Name(), file.Read());
    });
}

std::optional<ResourceFile> Resources::Find(std::string_view path, const std::vector<std::string>& endings) const {
    std::optional<std::string> normal = Normalized(path);
    if (!normal) LogError("The resource path \"" + std::string(path) + "\" leads out of the content folders");
    if (!normal || normal->empty()) return std::nullopt;
    for (const std::string& root : _roots)
        for (const std::string& ending : endings) {
            std::string file = root + "/" + *normal + ending;
            const mode_t kind = KindOf(file);
            if (kind == S_IFREG && !MayPassLink(root, file)) return ResourceFile{*normal, file};
            if (std::error_code error; !kind || !fs::is_regular_file(file, error)) continue;
            if (LiesBelow(root, file)) return ResourceFile{*normal, file};
            LogError("The link \"" + file + "\" leads out of the content folders");
        }
    return std::nullopt;
}

std::vector<std::string> Resources::List(std::string_view folder, std::string_view ending) const {
    std::set<std::string> paths;
    std::optional<std::string> normal = Normalized(folder);
    if (!normal) return {};
    for (const std::string& root : _roots) {
        std::error_code error;
        fs::recursive_directory_iterator files(fs::path(root) / *normal, error);
        for (; !error && files != fs::recursive_directory_iterator(); files.increment(error)) {
            std::string file = files->path().string();
            if (file.ends_with(ending))
                paths.insert(file.substr(root.size() + 1, file.size() - root.size() - 1 - ending.size()));
        }
    }
    return {paths.begin(), paths.end()};
}

std::string Resources::Closest(const StaticType& type, std::string_view path) const {
    auto loader = _loaders.find(&type);
    if (loader == _loaders.end()) return {};
    std::vector<std::string> paths;
    for (const std::string& ending : loader->second.Endings)
        std::ranges::move(List("", ending), std::back_inserter(paths));
    path = path.substr(0, path.find('#'));
    const std::string_view closest = ClosestName(path, paths);
    return closest == path ? "" : std::string(closest);
}

std::shared_ptr<void> Resources::Load(const StaticType& type, std::string_view path) {
    auto& assets = _assets[&type];
    if (auto known = assets.find(path); known != assets.end()) return known->second;

    auto loader = _loaders.find(&type);
    if (loader == _loaders.end()) throw std::logic_error("Nobody can load a " + DescriptionOf(type).Name());
    const std::vector<std::string>& endings = loader->second.Endings;
    const std::size_t mark = std::ranges::count(endings, ".svg") ? path.find('#') : path.npos;
    std::optional<ResourceFile> file = mark == path.npos ? Find(path, endings) : Find(path.substr(0, mark), {".svg"});
    if (!file) return nullptr;
    if (mark != path.npos) file->Piece = path.substr(mark + 1);
    const std::string key = file->Piece.empty() ? file->Path : file->Path + "#" + file->Piece;
    if (auto known = assets.find(key); known != assets.end()) return known->second;

    std::shared_ptr<void> asset;
    try {
        asset = loader->second.Load(*file);
    } catch (const std::exception& error) {
        // A fault inside a text tells its own file and line.
        std::string fault = error.what();
        LogError(fault.starts_with(file->File) ? fault : file->File + ": " + fault);
    }
    _assets[&type].insert_or_assign(key, asset);
    return asset;
}

void Resources::AddPreparation(std::future<void> work, std::function<void()> finish) {
    _preparations.push_back({std::move(work), std::move(finish)});
}

bool Resources::IsPreparing() const {
    return std::ranges::any_of(_preparations, [](const Preparation& preparation) {
        return preparation.Work.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    });
}

void Resources::FinishPreparations() {
    for (const Preparation& preparation : _preparations) preparation.Work.wait();
    for (const Preparation& preparation : std::exchange(_preparations, {})) preparation.Finish();
}

std::shared_ptr<void> Resources::StandIn(const StaticType& type) const {
    auto found = _standIns.find(&type);
    return found == _standIns.end() ? nullptr : found->second;
}

void Resources::Unload(const std::shared_ptr<const void>& asset) {
    for (auto& [type, assets] : _assets)
        std::erase_if(assets, [&](const auto& entry) { return entry.second == asset; });
}

bool Resources::Holds(const void* asset) const {
    return std::ranges::any_of(_assets, [&](const auto& ofType) {
        return std::ranges::any_of(ofType.second, [&](const auto& entry) { return entry.second.get() == asset; });
    });
}

void Resources::UnloadUnused() {
    // Assets hold others: a sprite its texture.
    for (bool isAnyDropped = true; isAnyDropped;) {
        isAnyDropped = false;
        for (auto& [type, assets] : _assets)
            isAnyDropped |= std::erase_if(assets, [](const auto& entry) { return entry.second.use_count() <= 1; }) > 0;
    }
}

}  // namespace Engine
