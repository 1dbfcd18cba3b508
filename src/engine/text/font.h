#pragma once

#include <string>

namespace Engine {

/// A font family that texts can be set in.
class Font {
  public:
    /// A family that is installed, such as "Noto Sans".
    explicit Font(std::string family) : _name(family), _family(std::move(family)) {}
    /// From a font file, under the name that game code knows it by. A damaged one is the standard font; `problem`
    /// tells.
    Font(std::string name, const std::string& file, std::string& problem);

    const std::string& Name() const { return _name; }
    const std::string& Family() const { return _family; }

  private:
    std::string _name, _family;
};

}  // namespace Engine
