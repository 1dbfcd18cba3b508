#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

namespace Engine {

/// What a player does with a gamepad, as named actions ("Enter", "UpButton") and axes ("UIHorizontal"). Without a
/// device nothing is down and every axis rests.
class Gamepad {
  public:
    /// Pressed in this frame.
    bool Down(std::string_view action) const { return _down.contains(action); }
    /// -1 to 1; right and up are positive.
    float Axis(std::string_view name) const {
        auto axis = _axes.find(name);
        return axis != _axes.end() ? axis->second : 0;
    }

  private:
    friend class Input;

    std::set<std::string, std::less<>> _down;
    std::map<std::string, float, std::less<>> _axes;
};

}  // namespace Engine
