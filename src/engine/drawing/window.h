#pragma once

#include <optional>
#include <string>

#include "engine/drawing/painting/pixels.h"
#include "engine/maths/vector.h"

struct SDL_Window;

namespace Engine {

class Texture;

/// The largest rectangle of the game's shape, 1 to 2, in the middle of so many pixels.
PixelRect GameAreaIn(int width, int height);

/// Shows the game's picture on the desktop, with dark bars where its own shape is another.
class Window {
  public:
    struct Size {
        int Width, Height;
    };
    /// The game's shape, in the desktop's units.
    static constexpr Size LeastSize{160, 320};

    /// Without a size it is nearly as high as the desktop. Throws, with the reason, when there can be no window.
    Window(const std::string& title, std::optional<Size> size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// Takes that size, shrunk to fit the desktop; unless it was opened with one.
    void Prefer(Size size);
    void Icon(const Texture& icon);
    /// False while it is minimised.
    bool IsSeen() const;
    /// Where the picture goes, in the pixels of the display; on a dense one those are more than the desktop's units.
    PixelRect GameArea() const;
    /// From the desktop's units in the window, or from shares of it, to the picture's pixels from the lower left.
    Vector2 ToPicture(Vector2 units) const;
    Vector2 SharesToPicture(Vector2 shares) const;

    /// Shows what has changed of the picture, and all of it when the window has lost what it showed.
    void Show(const Texture& picture, PixelRect changed);

  private:
    Size Pixels() const;

    SDL_Window* _window = nullptr;
    bool _isLost = true;
    bool _hasGivenSize;
};

}  // namespace Engine
