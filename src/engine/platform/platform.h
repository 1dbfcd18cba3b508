#pragma once

#include <filesystem>
#include <string>

namespace Engine {

enum class PlatformKind { Linux, Windows, iOS, Android };

/// What the game runs as: the resource "Platform".
struct Platform {
    PlatformKind Kind = PlatformKind::Linux;
    std::string ProductName, Version;

    static Platform& Current();
    bool IsMobile() const { return Kind == PlatformKind::iOS || Kind == PlatformKind::Android; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Kind", &Platform::Kind)
            .Field("ProductName", &Platform::ProductName)
            .Field("Version", &Platform::Version);
    }
};

/// Where the running program lies.
std::filesystem::path ProgramFolder();

/// Shows a web or store address in the player's browser; a run without a window only logs it. Anything else is refused,
/// which is an error.
bool OpenUrl(const std::string& url);

}  // namespace Engine
