/*
 * Keeps downloaded bytes in files named after their hash, so the name tells whether the content is
 * still whole. Store writes beside the final place and then renames, and Read hashes again what it
 * finds. Names and hashes are checked before they become part of a path. Without a data folder the
 * files lie in a randomly named temporary folder that the destructor removes.
 */
#include "engine/bundles/bundle_cache.h"

#include <fmt/format.h>
#include <sodium.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <ranges>
#include <sstream>

#include "engine/core/application.h"
#include "engine/storage/durable_file.h"

namespace Engine {

BundleCache::BundleCache() {
    const std::filesystem::path& data = Application::Current().Settings().DataFolder;
    _isTemporary = data.empty();
    if (_isTemporary && sodium_init() < 0) throw std::runtime_error("There is no source of random numbers");
    _folder = _isTemporary ? std::filesystem::temp_directory_path() /
                                 fmt::format("wrenfold-bundles-{:x}{:x}", randombytes_random(), randombytes_random())
                           : data / "Bundles";
}

BundleCache::~BundleCache() {
    if (_isTemporary) Clear();
}

std::string BundleCache::HashOf(std::string_view bytes) {
    unsigned char hash[16];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), nullptr,
                       0);
    // Two digits for each of the 16 bytes and the closing zero make 33 characters.
    char digits[2 * sizeof hash + 1];
    return sodium_bin2hex(digits, sizeof digits, hash, sizeof hash);
}

bool BundleCache::IsHash(std::string_view text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

bool BundleCache::IsName(std::string_view text) {
    auto isPlain = [](unsigned char c) { return c < 0x80 && (std::isalnum(c) || c == '-' || c == '_' || c == '.'); };
    // An empty part or a leading dot is refused, so "a//b", "/a" and "a/../b" fail and no name
    // leads out of the folder.
    for (auto part : std::views::split(text, '/'))
        if (part.empty() || part.front() == '.' || !std::ranges::all_of(part, isPlain)) return false;
    // Empty text has no parts and passes the loop, so it needs a check of its own.
    return !text.empty() && text.size() < 200;
}

bool BundleCache::Has(const std::string& name, const std::string& hash) const {
    std::error_code ignored;
    return IsName(name) && IsHash(hash) && is_regular_file(_folder / name / hash, ignored);
}

std::optional<std::string> BundleCache::Read(const std::string& name, const std::string& hash) {
    if (!Has(name, hash)) return std::nullopt;
    std::ostringstream bytes;
    bytes << std::ifstream(_folder / name / hash, std::ios::binary).rdbuf();
    if (HashOf(bytes.view()) == hash) return std::move(bytes).str();
    LogWarning("The stored bundle \"" + name + "\" is damaged and has to be downloaded again");
    std::error_code ignored;
    remove(_folder / name / hash, ignored);
    return std::nullopt;
}

std::filesystem::path BundleCache::Store(const std::string& name, std::string_view bytes) {
    if (!IsName(name)) throw std::invalid_argument("\"" + name + "\" is no name for a bundle");
    // "coming" is no hash, so Has cannot find a half-written file. As it lies in the same folder,
    // it can take its final name in one step.
    const std::filesystem::path file = _folder / name / HashOf(bytes), part = _folder / name / "coming";
    std::error_code ignored;
    create_directories(file.parent_path(), ignored);
    if (WriteDurably(part, bytes) && rename(part.c_str(), file.c_str()) == 0) return file;
    // Read before `remove`, which may change errno.
    const std::string reason = std::strerror(errno);
    remove(part, ignored);
    throw std::runtime_error("The download cannot be stored: " + reason);
}

void BundleCache::KeepOnly(const std::string& name, const std::string& hash) {
    // When the version to keep is not there, nothing is removed.
    if (!Has(name, hash)) return;
    std::error_code ignored;
    // Folders stay, since a bundle "a/b" lives inside the folder of "a".
    for (const auto& other : std::filesystem::directory_iterator(_folder / name, ignored))
        if (other.is_regular_file(ignored) && other.path().filename() != hash) remove(other.path(), ignored);
}

void BundleCache::Clear() {
    std::error_code ignored;
    remove_all(_folder, ignored);
}

}  // namespace Engine
