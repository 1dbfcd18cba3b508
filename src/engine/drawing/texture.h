#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A picture in memory: rows from the top down, each pixel 0xAARRGGBB with its colour multiplied by its alpha.
class Texture {
  public:
    /// Sides that are out of range are brought into it; all pixels are clear.
    Texture(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    static constexpr int MaxSide = 32767;

    /// Reads a PNG or JPEG file's content. On damage `problem` tells what is wrong; what could be read is given, or
    /// none.
    static std::shared_ptr<Texture> Read(std::string_view content, std::string& problem);
    /// Stands in where a picture is damaged or missing: a grey square with a cross.
    static std::shared_ptr<Texture> Placeholder();
    /// False when the file could not be written. The alpha is kept unless every pixel is opaque.
    bool SavePng(const std::string& path) const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    const std::uint32_t* Row(int y) const { return _pixels.data() + static_cast<std::size_t>(y) * _width; }
    /// True when no pixel lets anything through.
    bool Opaque() const { return _opaque; }

    /// All pixels for writing. Call `Changed` afterwards: it is how the drawing learns of it.
    std::uint32_t* Pixels() { return _pixels.data(); }
    void Changed();
    /// Differs between any two contents of any two textures of this run.
    std::uint64_t Revision() const { return _revision; }

  private:
    int _width, _height;
    bool _opaque = false;
    std::uint64_t _revision;
    std::vector<std::uint32_t> _pixels;
};

}  // namespace Engine
