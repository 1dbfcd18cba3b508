#pragma once

#include <string>

namespace Engine {

/// A font family that texts can be set in.
class Font {
  public:
    /// A family that is installed, such as "Noto Sans"; `name` is what game code knows it by.
    Font(std::string name, std::string family) : _name(std::move(name)), _family(std::move(family)) {}
    /// From a font file. A damaged one is the standard font; `problem` tells.
    static Font FromFile(std::string name, const std::string& file, std::string& problem);

    const std::string& Name() const { return _name; }
    const std::string& Family() const { return _family; }

  private:
    std::string _name, _family;
};

}  // namespace Engine
