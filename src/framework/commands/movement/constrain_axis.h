#pragma once

#include "engine/core/transform.h"

namespace Vantor {

/// After each frame, takes the turn about one axis out of its object's rotation.
template <float Engine::Quaternion::* Axis>
class ConstrainAxis : public Engine::Component {
  public:
    void EngineAfterFrame() override {
        Engine::Quaternion rotation = Transform()->Rotation();
        if (std::exchange(rotation.*Axis, 0) != 0) Transform()->Rotation(rotation);
    }

    template <class Type>
    static void Describe(Type&) {}
};

class ConstrainXAxis : public ConstrainAxis<&Engine::Quaternion::X> {};
class ConstrainYAxis : public ConstrainAxis<&Engine::Quaternion::Y> {};
class ConstrainZAxis : public ConstrainAxis<&Engine::Quaternion::Z> {};

}  // namespace Vantor
