#pragma once

#include <algorithm>
#include <cstdint>

namespace Engine {

/// Game time, which a game can slow down and halt, and real time. Both go on only between frames.
class Clock {
  public:
    /// Seconds of game time since the last frame.
    float DeltaTime() const { return _delta; }
    /// The same, evened out over the last frames.
    float SmoothDeltaTime() const { return _smoothDelta; }
    /// In a step of `EngineFixedFrame`.
    float FixedDeltaTime() const { return 0.02f; }
    double GameTime() const { return _gameTime; }
    double RealTime() const { return _realTime; }
    std::uint64_t FrameCount() const { return _frames; }

    float TimeScale() const { return _timeScale; }
    /// Kept between 0 and `FastestTimeScale`: every fixed step that comes due has to be run.
    void TimeScale(float scale) { _timeScale = scale > 0 ? std::min(scale, FastestTimeScale) : 0; }
    static constexpr float FastestTimeScale = 1000;

    /// How many fixed steps have come due since this was asked last.
    int TakeFixedSteps() {
        int steps = 0;
        for (; _fixedTime + FixedDeltaTime() <= _gameTime; _fixedTime += FixedDeltaTime()) ++steps;
        return steps;
    }

    void Advance(double realSeconds) {
        _realTime += realSeconds;
        _delta = static_cast<float>(realSeconds * _timeScale);
        _smoothDelta = _frames == 0 ? _delta : _smoothDelta + (_delta - _smoothDelta) * 0.2f;
        _gameTime += realSeconds * _timeScale;
        ++_frames;
    }

  private:
    float _delta = 0, _smoothDelta = 0, _timeScale = 1;
    double _gameTime = 0, _realTime = 0, _fixedTime = 0;
    std::uint64_t _frames = 0;
};

}  // namespace Engine
