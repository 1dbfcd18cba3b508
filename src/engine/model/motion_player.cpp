/*
 * Blends the playing motions into the model's parameters, oldest first, so that the newest has the
 * last word. Start sets the earlier ones fading and adds its own at the end of the list; Update
 * moves their times on, drops those that have faded out and writes the rest. Hold and Release work
 * by moving the end of the newest.
 */
#include "engine/model/motion_player.h"

#include <limits>

#include "engine/model/fade.h"
#include "engine/model/model_motion.h"
#include "engine/model/model_parameters.h"

namespace Engine {
namespace {

constexpr float NotYet = std::numeric_limits<float>::infinity();

}  // namespace

bool MotionPlayer::Start(std::shared_ptr<const ModelMotion> motion, const ModelSettings::Motion& how, int priority) {
    // A start that was reserved uses up its reservation. Otherwise an equal priority is enough:
    // with 2 playing and 3 reserved, 2 is refused, but with nothing reserved it takes over.
    if (priority == _reservedPriority) _reservedPriority = 0;
    else if (priority < std::max(CurrentPriority(), _reservedPriority)) return false;

    // Fades them from now on, held ones too; one that is already fading keeps its earlier end.
    for (Playing& earlier : _playing) earlier.End = std::min(earlier.End, earlier.Time);
    std::vector<int> parameters;
    for (const ModelMotion::Track& track : motion->Tracks)
        parameters.push_back(_parameters.Require(track.Parameter, motion->Path));
    // A speed of 2 halves the duration and doubles the frames per second, so the same frames are
    // played.
    const float speed = how.Speed > 0 ? how.Speed : 1, duration = motion->Duration() / speed;
    _playing.push_back({.Motion = motion,
                        .Parameters = std::move(parameters),
                        .FadeIn = how.FadeIn,
                        .FadeOut = how.FadeOut,
                        .FramesPerSecond = motion->FramesPerSecond * speed,
                        .Time = 0,
                        .Duration = duration,
                        .End = duration});
    _currentPriority = priority;
    return true;
}

void MotionPlayer::Hold() {
    if (!_playing.empty()) _playing.back().End = NotYet;
}

void MotionPlayer::Release() {
    // Held past its duration, it fades from now; released earlier, it still plays to its last
    // frame.
    if (IsHolding()) _playing.back().End = std::max(_playing.back().Time, _playing.back().Duration);
}

bool MotionPlayer::IsHolding() const { return !_playing.empty() && _playing.back().End == NotYet; }

bool MotionPlayer::Update(float seconds) {
    if (_playing.empty()) return false;
    // All go back to rest before any is blended, or a later motion would wipe out an earlier one's
    // share. Motions that are dropped below are included, which leaves their parameters at rest.
    for (Playing& playing : _playing) {
        playing.Time += seconds;
        for (int parameter : playing.Parameters)
            if (parameter != ModelParameters::None) _parameters[parameter] = _parameters.RestOf(parameter);
    }
    std::erase_if(_playing, [](const Playing& playing) { return playing.Time >= playing.End + playing.FadeOut; });

    for (const Playing& playing : _playing) {
        const float weight =
            FadeShare(playing.Time, playing.FadeIn) * (1 - FadeShare(playing.Time - playing.End, playing.FadeOut));
        for (std::size_t track = 0; track < playing.Parameters.size(); ++track) {
            if (playing.Parameters[track] == ModelParameters::None) continue;
            float& value = _parameters[playing.Parameters[track]];
            // Over a value of 10 from an older motion, 20 at half weight gives 15.
            value += (playing.Motion->Tracks[track].At(playing.Time * playing.FramesPerSecond) - value) * weight;
        }
    }
    return true;
}

bool MotionPlayer::Moves(int parameter) const {
    return std::ranges::any_of(
        _playing, [&](const Playing& playing) { return std::ranges::count(playing.Parameters, parameter) > 0; });
}

}  // namespace Engine
