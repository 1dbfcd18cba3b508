/*
 * Answers two questions about the player's machine, one through SDL and one through ICU, each with
 * a fallback in place of an error.
 */
#include "engine/app/system.h"

#include <SDL.h>
#include <unicode/locid.h>

namespace Engine {

std::vector<Resolution> DisplayResolutions() {
    std::vector<Resolution> resolutions;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return resolutions;
    SDL_DisplayMode mode;
    // A failed count is negative, so the loop then adds nothing.
    for (int i = 0; i < SDL_GetNumDisplayModes(0); ++i)
        if (SDL_GetDisplayMode(0, i, &mode) == 0) resolutions.push_back({mode.w, mode.h, mode.refresh_rate});
    return resolutions;
}

std::string SystemLanguage() {
    icu::UnicodeString name;
    std::string language;
    icu::Locale::getDefault().getDisplayLanguage(icu::Locale::getEnglish(), name).toUTF8String(language);
    return language.size() > 1 ? language : "English";
}

}  // namespace Engine
