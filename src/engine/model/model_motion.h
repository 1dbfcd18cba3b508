#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// How parameters change over time: a text file with a line for each, and one value a frame.
///
///     # Yes.
///     FramesPerSecond=6
///     PARAM_ANGLE_Y=0, -18, 6, -12, 0
struct ModelMotion {
    struct Track {
        std::string Parameter;
        /// All tracks of a motion are equally long: a short line holds its last value.
        std::vector<float> Frames;

        /// Between two frames on a smooth curve, which never swings beyond them.
        float At(float frame) const;
    };

    /// Throws for a line that cannot be read, with its number.
    static ModelMotion Parse(std::string_view text);

    /// In seconds, from the first frame to the last.
    float Duration() const;

    /// The file that it came from.
    std::string Path;
    float FramesPerSecond = 30;
    std::vector<Track> Tracks;
};

}  // namespace Engine
