#include "engine/platform/platform.h"

#include <SDL.h>

#include <algorithm>

#include "engine/core/application.h"
#include "engine/resources/record_loader.h"

namespace Engine {

Platform& Platform::Current() { return SettingsRecord<Platform>("Platform"); }

std::filesystem::path ProgramFolder() {
    std::unique_ptr<char, void (*)(void*)> path(SDL_GetBasePath(), SDL_free);
    return path ? path.get() : "";
}

bool OpenUrl(const std::string& url) {
    constexpr std::string_view Schemes[] = {"https://", "http://", "market://", "itms-apps://"};
    if (std::ranges::none_of(Schemes, [&](std::string_view scheme) { return url.starts_with(scheme); })) {
        LogError("\"" + url + "\" is no web or store address");
        return false;
    }
    LogInformation("Opening " + url);
    // SDL hands the address to the desktop's opener as one argument, without a shell.
    if (Application::Current().Settings().SteppedByHand || SDL_OpenURL(url.c_str()) == 0) return true;
    LogError("\"" + url + "\" could not be opened: " + SDL_GetError());
    return false;
}

}  // namespace Engine
