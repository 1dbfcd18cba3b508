/*
 * Turns the text of a motion into tracks of numbers and reads them back as smooth curves. Parse
 * hands each line to ReadMotionLine, which adds to one shared motion, and puts the line's number
 * before whatever fault is thrown there. It then makes the tracks equally long, which Duration
 * relies on when it measures only the first.
 */
#include "engine/model/model_motion.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

#include "engine/model/model_parameters.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

std::vector<float> NumbersIn(std::string_view list) {
    std::vector<float> numbers;
    for (auto piece : std::views::split(list, ',')) {
        const std::string_view text(piece.begin(), piece.end());
        const std::optional<double> number = ParseReal(text);
        // Checked as a float, since 1e39 is finite as a double but not after the cast.
        if (!number || !std::isfinite(static_cast<float>(*number)))
            throw std::runtime_error("\"" + std::string(Trimmed(text)) + "\" is no number");
        numbers.push_back(static_cast<float>(*number));
    }
    if (numbers.empty()) throw std::runtime_error("it has no values");
    return numbers;
}

void ReadMotionLine(std::string_view line, ModelMotion& motion) {
    if (line.empty() || line.starts_with('#')) return;
    const std::size_t equals = line.find('=');
    if (equals == std::string_view::npos) throw std::runtime_error("it has no \"=\"");
    const std::string name(Trimmed(line.substr(0, equals)));
    const std::vector<float> values = NumbersIn(line.substr(equals + 1));
    if (name != "FramesPerSecond")
        for (const std::string& id : OnBothSides(name)) motion.Tracks.push_back({id, values});
    else if (values.size() == 1 && values[0] > 0) motion.FramesPerSecond = values[0];
    else throw std::runtime_error("FramesPerSecond takes one number above 0");
}

/// Flat where the values turn round or hold.
float SlopeBetween(float rise, float nextRise) {
    // The harmonic mean of both rises, which leans to the smaller: 2 and 6 give 3. A product above
    // 0 also rules out a sum of 0.
    return rise * nextRise > 0 ? 2 * rise * nextRise / (rise + nextRise) : 0;
}

}  // namespace

ModelMotion ModelMotion::Parse(std::string_view text) {
    ModelMotion motion;
    int number = 0;
    for (auto line : std::views::split(text, '\n')) {
        ++number;
        try {
            ReadMotionLine(Trimmed(std::string_view(line.begin(), line.end())), motion);
        } catch (const std::runtime_error& fault) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + fault.what());
        }
    }
    if (motion.Tracks.empty()) throw std::runtime_error("it moves no parameter");
    std::size_t longest = 0;
    for (const Track& track : motion.Tracks) longest = std::max(longest, track.Frames.size());
    // NumbersIn throws for an empty list, so there is a last value. It is copied first, because
    // growing may move the storage it lies in.
    for (Track& track : motion.Tracks) track.Frames.resize(longest, float(track.Frames.back()));
    return motion;
}

// Five frames have four steps between them, so at 6 a second they last 4 / 6 of a second.
float ModelMotion::Duration() const {
    return Tracks.empty() ? 0 : static_cast<float>(Tracks.front().Frames.size() - 1) / FramesPerSecond;
}

float ModelMotion::Track::At(float frame) const {
    const int last = static_cast<int>(Frames.size()) - 1;
    frame = std::clamp(frame, 0.0f, static_cast<float>(last));
    const int before = static_cast<int>(frame);
    const auto value = [&](int offset) {
        // Beyond either end the end frame repeats, so the rise there is 0 and the curve begins and
        // ends flat.
        return Frames[static_cast<std::size_t>(std::clamp(before + offset, 0, last))];
    };
    const float rise = value(1) - value(0), t = frame - static_cast<float>(before);
    const float leaving = SlopeBetween(value(0) - value(-1), rise), arriving = SlopeBetween(rise, value(2) - value(1));
    // A cubic that meets both frames with the slopes found above. For frames 0, -18, 6 at 0.5 both
    // slopes are 0, which gives -9, halfway.
    return value(0) + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
}

}  // namespace Engine
