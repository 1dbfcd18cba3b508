#pragma once

#include <cstdint>
#include <string>

#include "engine/core/task.h"

namespace Tovrik::Wrenfold {

/// Asks the primary server how large a bundle is, one at a time, and keeps the answers for the run.
class AssetBundleSizeFetcher {
  public:
    static Engine::Task GetFileSize(std::string bundleName);
    static void CancelFileSizeDownload();
    static bool HasCachedBundleSize(const std::string& bundleName);
    /// Throws when there is none.
    static std::int64_t GetCachedBundleSize(const std::string& bundleName);

    /// "\n(1.5 KB)"
    static std::string GetSizeText(std::int64_t size) { return "\n(" + SizeSuffix(size, 1) + ")"; }
    /// In the unit in which it stays below 1000.
    static std::string SizeSuffix(std::int64_t value, int decimalPlaces);
};

}  // namespace Tovrik::Wrenfold
