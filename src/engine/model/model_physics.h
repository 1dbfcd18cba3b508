#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/model/spring.h"

namespace Engine {

class ModelParameters;

/// What swings after the figure's movements, hair above all. A model works on a copy of its file's.
class ModelPhysics {
  public:
    void Update(ModelParameters& parameters, float seconds);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Swings", &ModelPhysics::_swings);
    }

  private:
    struct Swing {
        /// Parameters with their weights: it hangs on their sum.
        OrderedMap<std::string, float> Follows;
        float Frequency = 1, Damping = 0.3f;
        std::optional<Spring> State;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Follows", &Swing::Follows)
                .Field("Frequency", &Swing::Frequency)
                .Field("Damping", &Swing::Damping);
        }
    };

    /// By the parameter that gets how far it lags behind.
    OrderedMap<std::string, Swing> _swings;
};

}  // namespace Engine
