#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/sprite.h"

namespace Engine {

class SvgSheet;
struct SvgRendering;
struct ResourceFile;

/// A whole SVG file or one group of it, with its pixels in the sizes in which it is shown.
class SvgPicture {
  public:
    /// The file's piece is empty for all of it, "cat" for that group, "!cat,ball" for all but those. Throws.
    /// It is checked and measured beside the main thread, and `Resources` knows of that.
    static std::shared_ptr<SvgPicture> Load(const ResourceFile& file);
    explicit SvgPicture(const ResourceFile& file);

    /// See `Sprite`. To ask before it is measured takes a few milliseconds.
    Rect Place() { return Measured().Place; }
    Vector2 Pivot() { return Measured().Pivot; }
    SpriteBorder Border() { return Measured().Border; }
    Rect Sheet() const;

    /// `Roughly` is for what pulses or sways: a few per cent more or less will do.
    enum class Fit { Exactly, Roughly };
    /// The best pixels that there are for showing it this large, or none yet. A size that is not there is begun.
    std::optional<Sprite> Rendered(Vector2 pixels, Fit fit = Fit::Exactly);

  private:
    struct Measures {
        Rect Place;
        Vector2 Pivot{0.5f, 0.5f};
        SpriteBorder Border;
        /// Shown in place of a picture that is faulty.
        std::optional<Sprite> StandIn;
    };

    /// What is wrong with it is logged.
    const Measures& Measured();
    Measures Measure() const;
    SvgRendering* Nearest(Vector2 pixels);
    void Begin(Vector2 pixels);
    /// The size itself, or a coarser one where the drawings on the screen would take too much memory.
    Vector2 Affordable(Vector2 pixels) const;
    void TakeFinished();

    std::shared_ptr<SvgSheet> _sheet;
    std::string _group;
    std::vector<std::string> _leftOut;
    /// For messages.
    std::string _file;
    std::optional<Measures> _measures;
    std::vector<std::shared_ptr<SvgRendering>> _renderings;
    /// One at a time, so that something that grows on the screen does not ask for every size on its way.
    std::shared_ptr<SvgRendering> _coming;
};

}  // namespace Engine
