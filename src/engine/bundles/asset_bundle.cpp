/*
 * Unpacks a whole zip into memory at construction and answers later loads from that map, so the
 * zip's bytes are needed no longer than the constructor runs. Text is made straight from the
 * unpacked bytes, while a font takes a detour through a file in the bundle cache.
 */
#include "engine/bundles/asset_bundle.h"

#include <zip.h>

#include <filesystem>
#include <stdexcept>

#include "engine/bundles/bundle_cache.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/text/font.h"

namespace Engine {
namespace {

using Archive = std::unique_ptr<zip_t, void (*)(zip_t*)>;

Archive OpenArchive(std::string_view bytes) {
    // The 0 leaves the bytes with the caller: libzip reads them in place, so they must outlive the
    // archive.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    Archive archive(source ? zip_open_from_source(source, ZIP_RDONLY, nullptr) : nullptr, zip_discard);
    // A successful open takes over the source; after a failed one it still has to be freed here.
    if (!archive) zip_source_free(source);
    if (!archive || bytes.empty()) throw std::runtime_error("it is no zip file");
    return archive;
}

/// No more than the archive says that it has.
std::string Unpack(zip_t* archive, const zip_stat_t& entry) {
    std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive, entry.index, 0), zip_fclose);
    // One byte more than announced is asked for: an entry of 10 bytes must yield 10 from a read of
    // 11, so a longer one fails just as a shorter one does.
    std::string bytes(entry.size + 1, '\0');
    if (!file || zip_fread(file.get(), bytes.data(), bytes.size()) != zip_int64_t(entry.size))
        throw std::runtime_error("\"" + std::string(entry.name) + "\" in it is damaged");
    bytes.pop_back();
    return bytes;
}

std::string LastName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

}  // namespace

AssetBundle::AssetBundle(std::string_view zip, std::size_t largestSize) {
    const Archive archive = OpenArchive(zip);
    std::size_t room = largestSize;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t entry;
        if (zip_stat_index(archive.get(), i, 0, &entry) != 0) throw std::runtime_error("it is damaged");
        const std::filesystem::path path = entry.name;
        if (path.is_absolute() || std::ranges::count(path, ".."))
            throw std::runtime_error("\"" + path.string() + "\" leads out of it");
        // Compared before the subtraction, so `room` cannot wrap below zero, and before anything
        // is unpacked. With 100 allowed, an entry of 60 leaves 40, and one of 50 then throws.
        if (entry.size > room) throw std::runtime_error("it unpacks to too much");
        room -= entry.size;
        // Folder entries end in a slash and have no file name. "fonts/main.ttf" is kept as
        // "fonts/main"; of two files that differ only in their ending, the later one stays.
        if (path.has_filename()) _files[(path.parent_path() / path.stem()).string()] = Unpack(archive.get(), entry);
    }
}

template <>
std::shared_ptr<TextAsset> AssetBundle::Load(std::string_view path) const {
    auto file = _files.find(path);
    return file == _files.end() ? nullptr : std::make_shared<TextAsset>(LastName(path), file->second);
}

template <>
std::shared_ptr<Font> AssetBundle::Load(std::string_view path) const {
    auto file = _files.find(path);
    if (file == _files.end()) return nullptr;
    std::string problem;
    try {
        // The font library reads nothing but files.
        const auto kept = RunState<BundleCache>().Store("unpacked-fonts", file->second);
        Font font = Font::FromFile(LastName(path), kept, problem);
        if (problem.empty()) return std::make_shared<Font>(std::move(font));
    } catch (const std::exception& error) {
        problem = error.what();
    }
    LogError("The font \"" + std::string(path) + "\" of a bundle: " + problem);
    return nullptr;
}

}  // namespace Engine
