#pragma once

#include <memory>
#include <vector>

#include "engine/model/model_settings.h"

namespace Engine {

struct ModelMotion;
class ModelParameters;

/// Plays one motion at a time on a model's parameters, while those before it fade out. What no motion moves any more is
/// back at rest.
class MotionPlayer {
  public:
    explicit MotionPlayer(ModelParameters& parameters) : _parameters(parameters) {}

    /// The last one has played all its frames.
    bool IsFinished() const { return _playing.empty() || _playing.back().Time >= _playing.back().Duration; }
    /// 0 when it is finished.
    int CurrentPriority() const { return IsFinished() ? 0 : _currentPriority; }
    /// The next start of this priority is accepted, whatever plays.
    int ReservedPriority() const { return _reservedPriority; }
    void ReservedPriority(int priority) { _reservedPriority = priority; }

    /// False while one of a higher priority plays.
    bool Start(std::shared_ptr<const ModelMotion> motion, const ModelSettings::Motion& how, int priority);
    /// The last one stays as it ends, instead of fading out, until it is released or another begins.
    void Hold();
    void Release();
    bool IsHolding() const;
    /// Whether it wrote anything.
    bool Update(float seconds);
    bool Moves(int parameter) const;

  private:
    struct Playing {
        std::shared_ptr<const ModelMotion> Motion;
        /// One for each track.
        std::vector<int> Parameters;
        float FadeIn, FadeOut, FramesPerSecond;
        /// In seconds since its start; from `End` on it fades out.
        float Time, Duration, End;
    };

    ModelParameters& _parameters;
    /// The newest is last.
    std::vector<Playing> _playing;
    int _currentPriority = 0, _reservedPriority = 0;
};

}  // namespace Engine
