#pragma once

#include "engine/core/component.h"
#include "engine/ui/controls/dropdown.h"

/// A bench for the child's model: plays what three drop-downs choose on every model of the open scenes.
class TestMotionsBothChildren : public Engine::Component {
  public:
    Engine::Ref<Engine::Dropdown> dropdownMotion, dropdownMood, dropdownParam;

    void PlayMotion();
    void PlayMood();
    void SetParam(float value);

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = TestMotionsBothChildren;
        type.Field("dropdownMotion", &Self::dropdownMotion)
            .Field("dropdownMood", &Self::dropdownMood)
            .Field("dropdownParam", &Self::dropdownParam)
            .Operation("PlayMotion", &Self::PlayMotion)
            .Operation("PlayMood", &Self::PlayMood)
            .Operation("SetParam", &Self::SetParam);
    }
};
