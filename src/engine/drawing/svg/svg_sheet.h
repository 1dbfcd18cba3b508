#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/maths/vector.h"

typedef struct _RsvgHandle RsvgHandle;

namespace Engine {

class Texture;

/// Paints from an SVG file, on any number of threads at once. It takes half a megabyte for each, so nobody keeps it
/// beyond the work.
class SvgPainter {
  public:
    SvgPainter(std::string text, std::string style, Rect sheet);

    /// An area of one group, or of all for an empty id, over the whole of a clear texture.
    void Render(const std::string& id, Rect area, Texture& to);

  private:
    std::shared_ptr<RsvgHandle> TakeHandle();

    std::string _text, _style;
    Rect _sheet;
    /// A handle serves one thread at a time.
    std::vector<std::shared_ptr<RsvgHandle>> _idle;
    std::mutex _lock;
};

/// An SVG file. It can load no other file. Areas are in its own coordinates, with y negated so that it points up.
class SvgSheet {
  public:
    /// What an element with an id says of itself in "data-slice" and "data-pivot".
    struct Group {
        std::vector<float> Slice, Pivot;
    };

    /// Throws when the text is plainly no SVG; finer faults show in `AreaOf`.
    explicit SvgSheet(std::string text);

    Rect Area() const { return _area; }
    bool HasGroup(const std::string& id) const { return _groups.contains(id); }
    /// Throws when there is none, with the closest id.
    const Group& GroupOf(const std::string& id) const;
    /// The whole units that the group paints on, or the sheet for an empty id. Throws when it paints nothing or the
    /// file is faulty. It takes milliseconds the first time, and any thread may ask.
    Rect AreaOf(const std::string& id);
    /// Frees the half megabyte that measuring takes, until another group is asked for.
    void EndMeasuring();

    /// Shared by all who hold it at the same time.
    std::shared_ptr<SvgPainter> Painter();
    /// One that leaves these groups out.
    std::shared_ptr<SvgPainter> PainterWithout(const std::vector<std::string>& ids) const;

  private:
    /// False when the text is not well-formed.
    bool ReadElements();
    void ReadElement(bool isRoot, const char** names, const char** values);
    Rect Measure(const std::string& id);

    std::string _text;
    std::map<std::string, Group> _groups;
    Rect _area;
    std::weak_ptr<SvgPainter> _painter;

    /// For the two members that follow.
    std::mutex _lock;
    std::shared_ptr<RsvgHandle> _measuring;
    std::map<std::string, Rect> _areas;
};

}  // namespace Engine
