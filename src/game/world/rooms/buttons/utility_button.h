#pragma once

#include <vector>

#include "engine/core/scene_object.h"
#include "engine/ui/controls/button.h"

/// A button that shows some objects while it can be pressed, and others while it cannot.
class UtilityButton : public Engine::Button {
  public:
    using Objects = std::vector<Engine::Ref<Engine::SceneObject>>;

    Objects ActiveGameobjectsWhenInteractable, ActiveGameobjectsWhenDisabled;

    static void SetObjectsToActiveValue(const Objects& objects, bool value) {
        for (const auto& object : objects)
            if (object) object->Active(value);
    }

    template <class Type>
    static void Describe(Type& type) {
        Button::Describe(type);
        type.Field("ActiveGameobjectsWhenInteractable", &UtilityButton::ActiveGameobjectsWhenInteractable)
            .Field("ActiveGameobjectsWhenDisabled", &UtilityButton::ActiveGameobjectsWhenDisabled);
    }

  protected:
    void StateChanged(Engine::SelectionState state) override {
        if (!GameObject()->ActiveInHierarchy()) return;
        const bool isInteractable = state != Engine::SelectionState::Disabled;
        SetObjectsToActiveValue(ActiveGameobjectsWhenInteractable, isInteractable);
        SetObjectsToActiveValue(ActiveGameobjectsWhenDisabled, !isInteractable);
    }
};
