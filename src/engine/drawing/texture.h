#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/painting/pixels.h"

namespace Engine {

/// A picture in memory: rows from the top down, each pixel 0xAARRGGBB with its colour multiplied by its alpha.
class Texture {
  public:
    static constexpr int MaxSide = 32767;

    /// Sides that are out of range are brought into it; all pixels are clear. Any thread may make one.
    Texture(int width, int height);

    /// Reads what is in a PNG or JPEG file. On damage `problem` tells what is wrong, and what could be read is given.
    static std::shared_ptr<Texture> Read(std::string_view content, std::string& problem);
    /// Stands in for a picture that is missing or damaged: a grey square with a cross.
    static std::shared_ptr<Texture> Placeholder();
    /// False when the file could not be written.
    bool SavePng(const std::string& path) const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    const std::uint32_t* Row(int y) const { return _pixels.data() + static_cast<std::size_t>(y) * _width; }

    /// All pixels for writing. Call `Changed` afterwards, unless nobody has looked at the texture yet: it is how the
    /// drawing learns of it.
    std::uint32_t* Pixels() { return _pixels.data(); }
    void Changed();
    /// Differs between any two contents of any two textures of this run.
    std::uint64_t Revision() const;

    /// One for each row.
    const Span* Spans() const;
    bool Opaque() const;

  private:
    int _width, _height;
    std::vector<std::uint32_t> _pixels;
    // Worked out when first asked for.
    mutable std::uint64_t _revision = 0;
    mutable std::vector<Span> _spans;
    mutable bool _opaque = false;
};

}  // namespace Engine
