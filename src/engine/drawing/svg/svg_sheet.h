#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/core/vector.h"

typedef struct _RsvgHandle RsvgHandle;

namespace Engine {

/// An SVG file. It can load no other file. Areas are in its own coordinates, with y negated so that it points up.
class SvgSheet {
  public:
    /// What an element with an id says of itself in "data-slice" and "data-pivot".
    struct Group {
        std::vector<float> Slice, Pivot;
    };

    /// Throws when the text is no SVG.
    explicit SvgSheet(std::string text);
    /// The same drawing with these groups left out.
    std::shared_ptr<SvgSheet> Without(const std::vector<std::string>& ids) const;

    Rect Area() const { return _area; }
    bool HasGroup(const std::string& id) const { return _groups.contains(id); }
    /// Throws when there is none, with the closest id.
    const Group& GroupOf(const std::string& id) const;
    /// The whole units that the group paints on. Throws when it paints nothing.
    Rect AreaOf(const std::string& id) const;

    /// Paints an area of one group, or of all for an empty id, into clear pixels. Any thread may call this.
    void Render(const std::string& id, Rect area, std::uint32_t* pixels, int width, int height);

  private:
    using Handle = std::shared_ptr<RsvgHandle>;
    Handle Parse() const;
    void ReadGroups();

    std::string _text, _style;
    std::map<std::string, Group> _groups;
    Rect _area;
    /// A handle serves one thread at a time, and measuring shall not wait for painting.
    Handle _measuring, _painting;
    std::mutex _paintingTurn;
};

}  // namespace Engine
