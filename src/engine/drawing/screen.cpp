#include "engine/drawing/screen.h"

#include <SDL.h>

#include <algorithm>
#include <string_view>

#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// Hears of every event, whoever takes it: `lost` is set when the window must be shown anew.
int Watch(void* lost, SDL_Event* event) {
    if (event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED)
        *static_cast<bool*>(lost) = true;
    return 0;
}

/// Without a display SDL falls back on windows that nobody sees. Those serve only who has asked for them.
bool HasDisplay() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

}  // namespace

Screen::Screen(int width, int height) : _picture(std::make_shared<Texture>(width, height)) {}

Screen::Screen(int width, int height, const std::string& title, std::string& problem) : Screen(width, height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        problem = SDL_GetError();
        return;
    }
    const bool isSeen = HasDisplay();
    if (isSeen)
        _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                   SDL_WINDOW_RESIZABLE);
    if (_window) {
        SDL_AddEventWatch(Watch, &_isLost);
        return;
    }
    problem = isSeen ? SDL_GetError() : "there is no display";
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Screen::~Screen() {
    if (!_window) return;
    SDL_DelEventWatch(Watch, &_isLost);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int Screen::Width() const { return _picture->Width(); }
int Screen::Height() const { return _picture->Height(); }

void Screen::Resize(int width, int height) {
    if (_window) SDL_SetWindowSize(_window, std::max(width, 1), std::max(height, 1));
    if (width != Width() || height != Height()) _picture = std::make_shared<Texture>(width, height);
}

void Screen::FollowWindow() {
    if (!_window) return;
    int width, height;
    SDL_GetWindowSize(_window, &width, &height);
    if (width != Width() || height != Height()) _picture = std::make_shared<Texture>(width, height);
}

void Screen::Refresh() {
    if (_isLost) Show();
}

void Screen::Show() {
    _isLost = false;
    SDL_Surface* surface = _window ? SDL_GetWindowSurface(_window) : nullptr;
    // A window that has just changed its size is drawn anew in the next frame.
    if (!surface || surface->w != Width() || surface->h != Height()) return;
    SDL_ConvertPixels(Width(), Height(), SDL_PIXELFORMAT_RGB888, _picture->Row(0), Width() * 4, surface->format->format,
                      surface->pixels, surface->pitch);
    SDL_UpdateWindowSurface(_window);
}

}  // namespace Engine
