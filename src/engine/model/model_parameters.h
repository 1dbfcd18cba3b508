#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"

namespace Engine {

/// "PARAM_EYE_*_OPEN" stands for both sides, with L and R in place of the star; a name without one for itself.
std::vector<std::string> OnBothSides(const std::string& id);

/// The numbers that move a layered model. Writing to an id that it does not have does nothing.
class ModelParameters {
  public:
    static constexpr int None = -1;

    /// Gives its index, also if it was there.
    int Declare(const std::string& id);
    int IndexOf(std::string_view id) const;
    /// An id that is not there is reported as a mistake in that file, once.
    int Require(const std::string& id, const std::string& file) const;

    float& operator[](int index) { return _values[static_cast<std::size_t>(index)]; }
    float operator[](int index) const { return _values[static_cast<std::size_t>(index)]; }
    /// What it is while nothing moves it.
    float RestOf(int index) const { return _rest[static_cast<std::size_t>(index)]; }
    void Rest(int index, float value);

    float Get(std::string_view id) const;
    /// Goes that share of the way to the value.
    void Set(std::string_view id, float value, float weight = 1);
    void Add(std::string_view id, float value, float weight = 1);

    /// What is written between a `Save` and the next `Load` lasts for one frame.
    void Save() { _saved = _values; }
    void Load() { _values = _saved; }

  private:
    OrderedMap<std::string, int> _indices;
    std::vector<float> _values, _saved, _rest;
};

}  // namespace Engine
