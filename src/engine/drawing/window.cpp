/*
 * Opens a desktop window through SDL and copies the game's picture into its surface. The
 * constructor starts SDL's video part, opens the window and begins to watch events; the destructor
 * undoes this in reverse. `GameAreaIn` decides the opening size, the place of the picture and the
 * conversion of pointer positions, so these agree. `_isLost` links the event watch with `Show`:
 * the one sets it, the other clears it and draws everything again.
 */
#include "engine/drawing/window.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// Hears of every event, whoever takes it: `lost` is set when the window must be shown anew.
int Watch(void* lost, SDL_Event* event) {
    if (event->type != SDL_WINDOWEVENT) return 0;
    if (event->window.event == SDL_WINDOWEVENT_EXPOSED || event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
        *static_cast<bool*>(lost) = true;
    return 0;
}

/// Without a display SDL falls back on windows that nobody sees. Those serve only who has asked for them.
bool IsDisplay(std::string_view driver) {
    // The hint also covers the environment variable of that name, so a hidden driver passes when
    // it was requested.
    return SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

/// With room for the title bar. It goes by the desktop, so it is as large to the eye on a dense display.
Window::Size RoomOnDesktop() {
    constexpr int PercentOfDesktop = 88;
    // These values serve when SDL cannot tell the bounds.
    SDL_Rect desktop{0, 0, 1024, 768};
    SDL_GetDisplayUsableBounds(0, &desktop);
    // Multiplied first, as 88 / 100 would be 0 in whole numbers: a height of 768 gives 675.
    return {desktop.w, desktop.h * PercentOfDesktop / 100};
}

Window::Size SizeThatFits() {
    const auto [width, height] = RoomOnDesktop();
    const PixelRect area = GameAreaIn(width, height);
    return {area.Width(), area.Height()};
}

SDL_Window* OpenOnDisplay(const std::string& title, std::optional<Window::Size> wanted) {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!IsDisplay(driver)) {
        // The constructor reads the reason from SDL, whether it comes from here or from a failed
        // creation.
        SDL_SetError("there is no display");
        return nullptr;
    }
    // These take pixels as they are. The way through a graphics driver only costs time and memory there.
    if (driver == "x11" || driver == "windows") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    const Window::Size size = wanted ? *wanted : SizeThatFits();
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.Width, size.Height,
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

}  // namespace

PixelRect GameAreaIn(int width, int height) {
    // For 1000 by 600 this is 300, so the area runs from 350 to 650 across and over the full
    // height. The lower bound of 1 keeps the area from being empty in a window without any size.
    const int across = std::max(std::min(width, height / 2), 1);
    const int left = (width - across) / 2, top = (height - 2 * across) / 2;
    return {left, top, left + across, top + 2 * across};
}

Window::Window(const std::string& title, std::optional<Size> size) : _hasGivenSize(size) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    _window = OpenOnDisplay(title, size);
    if (!_window) {
        // The reason is copied before the shutdown, which could change SDL's message. The
        // destructor does not run for a constructor that throws, so the video part is shut down
        // here.
        const std::runtime_error problem(SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw problem;
    }
    SDL_SetWindowMinimumSize(_window, LeastSize.Width, LeastSize.Height);
    // SDL keeps the address of this member, so the object must stay where it is until the
    // destructor removes the watch with the same pair of arguments.
    SDL_AddEventWatch(Watch, &_isLost);
}

Window::~Window() {
    SDL_DelEventWatch(Watch, &_isLost);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Prefer(Size size) {
    if (_hasGivenSize) return;
    const Size room = RoomOnDesktop();
    // One factor for both sides keeps the shape, and it never enlarges. With room for 1024 by 675,
    // a wish for 540 by 1350 is halved to 270 by 675.
    const double share = std::min({1., double(room.Width) / size.Width, double(room.Height) / size.Height});
    SDL_SetWindowSize(_window, std::max(int(size.Width * share), 1), std::max(int(size.Height * share), 1));
    SDL_SetWindowPosition(_window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
}

void Window::Icon(const Texture& icon) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<Pixel*>(icon.Row(0)), icon.Width(), icon.Height(), 32, icon.Width() * 4, SDL_PIXELFORMAT_ARGB8888);
    if (surface) SDL_SetWindowIcon(_window, surface);
    // SDL has made its own copy of the icon by now, and freeing null does nothing.
    SDL_FreeSurface(surface);
}

bool Window::IsSeen() const { return !(SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)); }

Window::Size Window::Pixels() const {
    const SDL_Surface* surface = SDL_GetWindowSurface(_window);
    return surface ? Size{surface->w, surface->h} : LeastSize;
}

PixelRect Window::GameArea() const {
    const auto [width, height] = Pixels();
    return GameAreaIn(width, height);
}

Vector2 Window::ToPicture(Vector2 units) const {
    Size size{};
    SDL_GetWindowSize(_window, &size.Width, &size.Height);
    // Shares of the window do not depend on how many pixels the display has for each unit.
    return SharesToPicture({units.X / size.Width, units.Y / size.Height});
}

Vector2 Window::SharesToPicture(Vector2 shares) const {
    const auto [width, height] = Pixels();
    const PixelRect area = GameArea();
    // Shares count down from the top, the result up from the bottom. With a surface of 1000 by
    // 600, the middle becomes 150, 299. Points on the bars fall outside the picture's range.
    return {shares.X * width - area.Left, area.Bottom - 1 - shares.Y * height};
}

void Window::Show(const Texture& picture, PixelRect changed) {
    SDL_Surface* surface = SDL_GetWindowSurface(_window);
    const PixelRect area = GameArea(), all{0, 0, picture.Width(), picture.Height()};
    // A window that has just changed its size is drawn anew in the next frame.
    if (!surface || area.Width() != all.Width() || !PixelRect{0, 0, surface->w, surface->h}.Covers(area)) return;
    // Cleared only now: a frame given up above leaves the mark set, so the next one that fits
    // draws everything.
    const bool wasLost = std::exchange(_isLost, false);
    if (wasLost) {
        // The fill covers the whole surface, bars and picture alike, hence the full copy after it.
        SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 0x16, 0x11, 0x12));
        changed = all;
    }
    if (changed.Empty()) return;
    const SDL_Rect to{area.Left + changed.Left, area.Top + changed.Top, changed.Width(), changed.Height()};
    // The pitch counts bytes and may exceed the width of a row, so the address is worked out in
    // bytes.
    char* first = static_cast<char*>(surface->pixels) + to.y * surface->pitch + to.x * surface->format->BytesPerPixel;
    SDL_ConvertPixels(to.w, to.h, SDL_PIXELFORMAT_RGB888, picture.Row(changed.Top) + changed.Left, picture.Width() * 4,
                      surface->format->format, first, surface->pitch);
    // The bars were painted too, so the whole window must be sent, not just the picture's
    // rectangle.
    if (wasLost) SDL_UpdateWindowSurface(_window);
    else SDL_UpdateWindowSurfaceRects(_window, &to, 1);
}

}  // namespace Engine
