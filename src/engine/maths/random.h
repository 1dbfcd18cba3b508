#pragma once

#include <cstdint>
#include <random>

namespace Engine {

/// The generator that the whole game shares: `RunState<Random>()`.
class Random {
  public:
    Random() : _engine(std::random_device{}()) {}
    void Seed(std::uint32_t seed) { _engine.seed(seed); }

    /// From `from` up to but without `to`; `from` where the range is empty.
    int Range(int from, int to) { return to > from ? std::uniform_int_distribution(from, to - 1)(_engine) : from; }
    /// Both ends included.
    float Range(float from, float to) { return from + (to - from) * Value(); }
    /// From 0 to 1, both included.
    float Value() { return static_cast<float>(_engine() - _engine.min()) / static_cast<float>(_engine.max()); }

  private:
    std::mt19937 _engine;
};

}  // namespace Engine
