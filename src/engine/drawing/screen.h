#pragma once

#include <memory>

namespace Engine {

class Texture;
class Window;

/// Where the game is seen: a window, or memory alone when none is wanted. Both hold the same pixels.
class Screen {
  public:
    /// Until somebody opens a window or asks for another size.
    static constexpr int StandardWidth = 512, StandardHeight = 1024;

    /// In memory.
    Screen(int width, int height);
    explicit Screen(std::unique_ptr<Engine::Window> window);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    /// None in memory.
    Engine::Window* Window() const { return _window.get(); }
    /// Of the game's picture, in pixels.
    int Width() const;
    int Height() const;
    void Resize(int width, int height);
    /// Takes on the size that the player has given to the window. Call it before each frame.
    void FollowWindow();

    /// What is drawn into. Another one after a change of size.
    const std::shared_ptr<Texture>& Picture() const { return _picture; }

  private:
    std::unique_ptr<Engine::Window> _window;
    std::shared_ptr<Texture> _picture;
};

}  // namespace Engine
