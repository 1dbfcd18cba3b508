#pragma once

#include <string>
#include <vector>

namespace Engine {

struct Resolution {
    int Width = 0, Height = 0;
    /// In hertz.
    int RefreshRate = 0;

    friend bool operator==(Resolution, Resolution) = default;
};

/// All that the first display offers; none without a window.
std::vector<Resolution> DisplayResolutions();

/// The language that the player's system is set to, by its English name; "English" where it names none.
std::string SystemLanguage();

}  // namespace Engine
