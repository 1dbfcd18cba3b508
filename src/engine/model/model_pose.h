#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"

namespace Engine {

class LayeredModel;

/// Groups of parts of which one shows at a time: hand or fist, this hair or that. A model works on a copy of its
/// file's.
class ModelPose {
  public:
    void Update(LayeredModel& model, float seconds);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("FadeSeconds", &ModelPose::_fadeSeconds).Field("Groups", &ModelPose::_groups);
    }

  private:
    /// Each part with a parameter. The first whose parameter is at least a half shows, else the last.
    using Group = OrderedMap<std::string, std::string>;

    float _fadeSeconds = 0.15f;
    std::vector<Group> _groups;
    bool _hasBegun = false;
};

}  // namespace Engine
