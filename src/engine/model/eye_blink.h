#pragma once

namespace Engine {

/// Shuts the eyes for a moment every few seconds.
class EyeBlink {
  public:
    /// How open they are after that much more time, from 0 to 1.
    float Update(float seconds);
    /// Something else moves the lids: no blink is under way when it lets go of them.
    void Postpone();

  private:
    /// Since the blink began; below 0 until it does.
    float _seconds = -2;
};

}  // namespace Engine
