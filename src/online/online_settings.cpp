/*
 * Hands out the "Online" settings record and builds web calls that carry its stall limit and its
 * trusted certificates.
 */
#include "online/online_settings.h"

#include "engine/resources/record_loader.h"

namespace Tovrik::Wrenfold {

OnlineSettings& OnlineSettings::Current() { return Engine::SettingsRecord<OnlineSettings>("Online"); }

Engine::WebCall OnlineSettings::Call(std::string url) const {
    return {.Url = std::move(url), .StallSeconds = StallSeconds, .TrustedCertificates = TrustedCertificates};
}

}  // namespace Tovrik::Wrenfold
