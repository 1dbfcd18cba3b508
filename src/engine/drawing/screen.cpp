#include "engine/drawing/screen.h"

#include "engine/core/object_table.h"
#include "engine/drawing/painting/scaling.h"
#include "engine/drawing/texture.h"
#include "engine/drawing/window.h"

namespace Engine {

Screen::Screen(int width, int height) : _picture(std::make_shared<Texture>(width, height)) {}

Screen::Screen(std::unique_ptr<Engine::Window> window) : Screen(1, 1) {
    _window = std::move(window);
    FollowWindow();
}

Screen::~Screen() = default;

int Screen::Width() const { return _picture->Width(); }
int Screen::Height() const { return _picture->Height(); }

void Screen::Resize(int width, int height) {
    if (width == Width() && height == Height()) return;
    // It is seen until the new one is painted.
    _picture = Scaled(*_picture, {{0, 0, Width(), Height()}, width, height});
    PictureChanged();
}

void Screen::FollowWindow() {
    if (!_window) return;
    const PixelRect area = _window->GameArea();
    Resize(area.Width(), area.Height());
}

}  // namespace Engine
