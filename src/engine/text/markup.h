#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/color.h"

namespace Engine {

/// A text without its tags, and what the tags say of which bytes.
struct Markup {
    enum class Kind { Bold, Italic, Underline, Strikethrough, Color, Size };
    struct Range {
        Kind What;
        std::size_t First, Last;
        Engine::Color Color;
        /// The size is the surrounding one times `Times` plus `Plus`.
        float Times = 1, Plus = 0;
    };

    std::string Text;
    std::vector<Range> Ranges;
    /// The first thing that an author should mend, and where it is; empty when there is none.
    std::string Problem;

    /// What is no tag that labels know, and what is cut off or makes no sense, is text. A closing tag without an
    /// opening one is dropped; an opening one without a closing one holds to the end.
    static Markup Read(std::string_view text);
};

}  // namespace Engine
