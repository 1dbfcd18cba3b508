#pragma once

#include <memory>
#include <string>

struct SDL_Window;

namespace Engine {

class Texture;

/// Where the game is seen: a window, or memory alone when there is no display or none is wanted. Both hold the same
/// pixels.
class Screen {
  public:
    /// In memory.
    Screen(int width, int height);
    /// In a window. Without a display `problem` tells why, and the screen is in memory.
    Screen(int width, int height, const std::string& title, std::string& problem);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    bool HasWindow() const { return _window != nullptr; }
    SDL_Window* Window() const { return _window; }
    int Width() const;
    int Height() const;
    /// In pixels; a window is asked to take this size.
    void Resize(int width, int height);
    /// Takes on the size that the player has given to the window. Call it before each frame.
    void FollowWindow();

    /// What is drawn into. Another one after a change of size.
    const std::shared_ptr<Texture>& Picture() const { return _picture; }
    /// Brings the picture to the window.
    void Show();
    /// The same, but only if the window has lost what it showed.
    void Refresh();

  private:
    SDL_Window* _window = nullptr;
    bool _isLost = false;
    std::shared_ptr<Texture> _picture;
};

}  // namespace Engine
