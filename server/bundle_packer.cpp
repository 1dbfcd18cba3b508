/*
 * Turns a JSON list of files into zip bundles and lays them out in a folder for download.
 * `ReadBundles` reads the list and packs each entry with `Zip`, holding the results in memory.
 * `Publish` then has `ManifestOf` write down each bundle's hash and needs, and puts everything in
 * place through `ReplaceFile`. Both the file names and the bundles are in sorted maps, so the
 * order in the list does not change the bytes.
 */
#include "server/bundle_packer.h"

#include <simdjson.h>
#include <sodium.h>
#include <zip.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace Server {
namespace {

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path.string() + " cannot be read");
    std::ostringstream bytes;
    bytes << file.rdbuf();
    return bytes.str();
}

/// Whoever downloads meanwhile gets the old file or the new one.
void ReplaceFile(const fs::path& path, const std::string& bytes) {
    // It lies beside its target, so the rename stays within one file system and swaps the file in
    // one step.
    const fs::path coming = path.string() + ".coming";
    fs::create_directories(path.parent_path());
    // The flush brings a failed write to light before the rename, so the old file stays whole. The
    // stream is a temporary and is closed by the end of this condition.
    if (!std::ofstream(coming, std::ios::binary).write(bytes.data(), std::ssize(bytes)).flush())
        throw std::runtime_error(path.string() + " cannot be written");
    fs::rename(coming, path);
}

std::string HashOf(const std::string& bytes) {
    unsigned char hash[16];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), nullptr,
                       0);
    // 16 bytes make 32 hex digits, and the closing zero is the 33rd character.
    char digits[33];
    return sodium_bin2hex(digits, sizeof digits, hash, sizeof hash);
}

std::string ManifestOf(const Bundles& bundles) {
    std::string entries;
    for (const auto& [name, bundle] : bundles) {
        std::string needs;
        for (const std::string& needed : bundle.Dependencies) {
            // Thrown while the manifest is built, which `Publish` does before it writes its first
            // file.
            if (!bundles.contains(needed)) throw std::runtime_error(name + " needs " + needed + ", which is no bundle");
            needs += (needs.empty() ? "\"" : ", \"") + needed + '"';
        }
        entries += (entries.empty() ? "\n  \"" : ",\n  \"") + name + R"(": {"Hash": ")" + HashOf(bundle.Bytes) +
                   R"(", "Dependencies": [)" + needs + "]}";
    }
    return "{\"Bundles\": {" + entries + "\n}}\n";
}

}  // namespace

std::string Zip(const Files& files) {
    // In a DOS date the day is in bits 0 to 4, the month from bit 5 and the years since 1980 from
    // bit 9: 1 + (1 << 5) = 0x21. A fixed date keeps the time of packing out of the bytes.
    constexpr zip_uint16_t FirstOfJanuary1980 = 0x21;
    std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> memory(zip_source_buffer_create(nullptr, 0, 0, nullptr),
                                                                  zip_source_free);
    zip_t* archive = zip_open_from_source(memory.get(), ZIP_TRUNCATE, nullptr);
    // `zip_close` gives up the archive's hold on the source. This second hold keeps the packed
    // bytes readable afterwards.
    zip_source_keep(memory.get());
    bool isWhole = !files.empty();
    for (const auto& [name, bytes] : files) {
        // The buffer is not copied, so `files` must keep its bytes until `zip_close` has packed
        // them.
        const zip_int64_t index =
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
        isWhole = isWhole && index >= 0 && zip_file_set_dostime(archive, index, 0, FirstOfJanuary1980, 0) == 0;
    }
    zip_stat_t packed;
    if (zip_close(archive) != 0 || !isWhole || zip_source_stat(memory.get(), &packed) != 0 ||
        zip_source_open(memory.get()) != 0)
        throw std::runtime_error("A bundle is empty or cannot be packed");
    std::string bytes(packed.size, '\0');
    zip_source_read(memory.get(), bytes.data(), bytes.size());
    zip_source_close(memory.get());
    return bytes;
}

Bundles ReadBundles(const fs::path& list) {
    // The names and entries below point into the parser, so it has to outlive the loop.
    simdjson::dom::parser parser;
    Bundles bundles;
    for (auto [name, entry] : simdjson::dom::object(parser.parse(ReadFile(list)))) {
        Files files;
        for (auto [inside, outside] : simdjson::dom::object(entry["Files"]))
            files.emplace(inside, ReadFile(list.parent_path() / std::string_view(outside)));
        Bundle& bundle = bundles[std::string(name)] = {Zip(files)};
        if (entry["Dependencies"].error()) continue;
        for (std::string_view needed : simdjson::dom::array(entry["Dependencies"]))
            bundle.Dependencies.emplace_back(needed);
    }
    return bundles;
}

void Publish(const Bundles& bundles, const fs::path& folder) {
    const std::string manifest = Zip({{"AssetBundleManifest.json", ManifestOf(bundles)}});
    for (const std::string platform : {"Linux", "Android"}) {
        const fs::path place = folder / ReleaseFolder / (platform == "Linux" ? "" : platform);
        // The bundles go before the manifest, so a new manifest never names a bundle that is not
        // there yet.
        for (const auto& [name, bundle] : bundles) ReplaceFile(place / name, bundle.Bytes);
        ReplaceFile(place / platform, manifest);
    }
}

}  // namespace Server
