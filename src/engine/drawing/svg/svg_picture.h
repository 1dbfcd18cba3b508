#pragma once

#include <future>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/sprite.h"

namespace Engine {

class SvgSheet;
struct ResourceFile;

/// A whole SVG file or one group of it, with its pixels in the sizes in which it is shown.
class SvgPicture {
  public:
    /// The file's piece is empty for all of it, "cat" for that group, "!cat,ball" for all but those. Throws.
    static std::shared_ptr<SvgPicture> Load(const ResourceFile& file);
    SvgPicture(std::shared_ptr<SvgSheet> sheet, std::string group);

    /// See `Sprite`.
    Rect Place() const { return _place; }
    Rect Sheet() const;
    Vector2 Pivot() const { return _pivot; }
    SpriteBorder Border() const { return _border; }

    /// The best that there is for showing it this large, or none yet. A size that is not there is begun.
    std::optional<Sprite> Rendered(Vector2 pixels);

  private:
    struct Rendering {
        std::shared_ptr<Texture> Pixels;
        std::uint64_t LastPicture = 0;
    };

    Rendering* Nearest(Vector2 pixels);
    void Begin(Vector2 pixels);
    void TakeFinished();

    std::shared_ptr<SvgSheet> _sheet;
    std::string _group;
    Rect _place;
    Vector2 _pivot{0.5f, 0.5f};
    SpriteBorder _border;
    std::vector<Rendering> _renderings;
    /// One at a time, so that something that grows on the screen does not ask for every size on its way.
    std::shared_ptr<Texture> _coming;
    std::shared_future<void> _job;
};

}  // namespace Engine
