#pragma once

#include <string>

#include "engine/web/web_request.h"

namespace Tovrik::Wrenfold {

enum class GameEdition { Home, School };

/// Whom the game may call: the resource "Online", which docs/online.md explains. An empty address is never asked.
struct OnlineSettings {
    /// Without one, the folder of bundles that the build has packed.
    std::string ContentServer;
    std::string LanguageServer, RemoteSettings, ProbePage;
    GameEdition Edition = GameEdition::Home;
    std::string SchoolServer;
    std::string TrustedCertificates;
    float StallSeconds = 15;

    static OnlineSettings& Current();
    /// A GET with the limits and the trust of these settings.
    Engine::WebCall Call(std::string url) const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ContentServer", &OnlineSettings::ContentServer)
            .Field("LanguageServer", &OnlineSettings::LanguageServer)
            .Field("RemoteSettings", &OnlineSettings::RemoteSettings)
            .Field("ProbePage", &OnlineSettings::ProbePage)
            .Field("Edition", &OnlineSettings::Edition)
            .Field("SchoolServer", &OnlineSettings::SchoolServer)
            .Field("TrustedCertificates", &OnlineSettings::TrustedCertificates)
            .Field("StallSeconds", &OnlineSettings::StallSeconds);
    }
};

}  // namespace Tovrik::Wrenfold
