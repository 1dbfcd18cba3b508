/*
 * Sends a HEAD request for a bundle and keeps the Content-Length of the reply under the bundle's
 * name. GetFileSize fills that table and the two cached calls read it, so a caller awaits the
 * first, asks HasCachedBundleSize and only then takes the number. The table and the one request in
 * flight share a state for the run, and a new question aborts the one before it.
 */
#include "online/bundles/asset_bundle_size_fetcher.h"

#include <charconv>

#include "framework/core/log.h"
#include "online/bundles/asset_bundle_utilities.h"
#include "online/online_settings.h"

namespace Tovrik::Wrenfold {
namespace {

struct BundleSizes {
    std::shared_ptr<Engine::WebRequest> Request;
    std::map<std::string, std::int64_t> ByName;
};

/// 0 for anything but a whole number.
std::int64_t ContentLengthOf(const Engine::WebReply& reply) {
    const std::string text = reply.Header("Content-Length").value_or("");
    std::int64_t length = 0;
    // The whole text has to be digits: "12 KB" stops at the space and gives 0. A missing header,
    // or a number too large for 64 bits, leaves the length at its initial 0.
    return std::from_chars(text.data(), text.data() + text.size(), length).ptr == text.data() + text.size() ? length
                                                                                                            : 0;
}

}  // namespace

Engine::Task AssetBundleSizeFetcher::GetFileSize(std::string bundleName) {
    CancelFileSizeDownload();
    Engine::WebCall call = OnlineSettings::Current().Call(AssetBundleUtilities::GetPath(bundleName, true));
    call.Method = Engine::WebMethod::Head;
    call.TimeoutSeconds = 2;
    auto& sizes = Engine::RunState<BundleSizes>();
    const auto request = sizes.Request = Engine::WebRequest::Send(std::move(call));
    co_await request;
    // A later call or a cancel has changed the shared request by now, so this reply is dropped
    // without an error in the log.
    if (request != sizes.Request) co_return;
    if (request->Failed())
        Vantor::Log::Error("AssetBundle", "Error getting content length for file: " + request->Reply().Error);
    else if (const std::int64_t length = ContentLengthOf(request->Reply()); length > 0)
        sizes.ByName[bundleName] = length;
    else Vantor::Log::Error("AssetBundle", "Got 0 as content-length for bundle: " + bundleName);
}

void AssetBundleSizeFetcher::CancelFileSizeDownload() {
    // The shared request is emptied before the abort, so that the waiting GetFileSize no longer
    // finds its own request there and ends quietly.
    if (const auto request = std::exchange(Engine::RunState<BundleSizes>().Request, nullptr)) request->Abort();
}

bool AssetBundleSizeFetcher::HasCachedBundleSize(const std::string& bundleName) {
    return Engine::RunState<BundleSizes>().ByName.contains(bundleName);
}

std::int64_t AssetBundleSizeFetcher::GetCachedBundleSize(const std::string& bundleName) {
    return Engine::RunState<BundleSizes>().ByName.at(bundleName);
}

std::string AssetBundleSizeFetcher::SizeSuffix(std::int64_t value, int decimalPlaces) {
    if (decimalPlaces < 0) throw std::invalid_argument("decimalPlaces");
    constexpr const char* SizeSuffixes[] = {"bytes", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"};
    if (value < 0) decimalPlaces = 1;
    // The limit of 15 concerns the rounding only; the text still gets as many decimals as were
    // asked for.
    const double steps = std::pow(10.0, std::min(decimalPlaces, 15));
    auto rounded = [&](double amount) { return std::round(amount * steps) / steps; };
    double amount = std::abs(static_cast<double>(value));
    int unit = 0;
    // The test is on the rounded amount, so that no "1000.0" is printed: with one decimal, 999.96
    // KB would round to 1000.0 and becomes 1.0 MB. Each step divides by 1024, so 1000 bytes read
    // "1.0 KB" and 1536 read "1.5 KB".
    for (; rounded(amount) >= 1000; amount /= 1024) ++unit;
    return fmt::format("{}{:.{}f} {}", value < 0 ? "-" : "", rounded(amount), decimalPlaces, SizeSuffixes[unit]);
}

}  // namespace Tovrik::Wrenfold
