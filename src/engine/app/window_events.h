#pragma once

union SDL_Event;

namespace Engine {

/// Brings what happens to the window into the game: `Input` hears what the player does, the application of focus, pause
/// and the end.
class WindowEvents {
  public:
    WindowEvents();
    ~WindowEvents();
    WindowEvents(const WindowEvents&) = delete;
    WindowEvents& operator=(const WindowEvents&) = delete;

    /// Everything since the last call. Call it before each frame.
    void Take();

  private:
    void Take(const SDL_Event& event);
    void Focus(bool hasFocus);
    void Pause(bool isPaused);

    /// A game that starts behind other windows runs all the same until the player has been there and leaves.
    bool _hasFocus = true;
    bool _isPaused = false;
};

}  // namespace Engine
