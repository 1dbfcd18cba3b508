#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// The bundles that were downloaded, as "Bundles/<name>/<hash>" in the data folder. Without one they last for the run.
class BundleCache {
  public:
    BundleCache();
    ~BundleCache();

    /// The 128-bit BLAKE2b, as 32 hexadecimal digits.
    static std::string HashOf(std::string_view bytes);
    static bool IsHash(std::string_view text);
    /// Letters, digits, '-', '_' and '.', with '/' between such names: safe in a path and in an address.
    static bool IsName(std::string_view text);

    bool Has(const std::string& name, const std::string& hash) const;
    /// None when it is not there. A file that no longer has its hash is thrown away.
    std::optional<std::string> Read(const std::string& name, const std::string& hash);
    /// Under its hash, all of it or nothing. Throws when it cannot be written.
    std::filesystem::path Store(const std::string& name, std::string_view bytes);
    /// Removes the other versions, and what a download that was cut off has left.
    void KeepOnly(const std::string& name, const std::string& hash);
    void Clear();

  private:
    std::filesystem::path _folder;
    bool _isTemporary = false;
};

}  // namespace Engine
