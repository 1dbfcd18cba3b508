#pragma once

#include "engine/core/scene_object.h"

namespace Vantor::Utils {

enum class Disable { GameObject, Behaviour };

/// Switches another object, or a component, on once the game plays, so that its author may leave that switched off.
/// Without another one it is this component itself or its object; but on an object that is switched off it never wakes.
class DisableInEditor : public Engine::Component {
  public:
    void EngineCreated() override {
        if (_mode == Disable::Behaviour) (_otherBehaviour ? *_otherBehaviour : *this).Enabled(true);
        else (_otherGameObject ? _otherGameObject : GameObject())->Active(true);
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_mode", &DisableInEditor::_mode)
            .Field("_otherGameObject", &DisableInEditor::_otherGameObject)
            .Field("_otherBehaviour", &DisableInEditor::_otherBehaviour);
    }

  private:
    Disable _mode = Disable::GameObject;
    Engine::Ref<Engine::SceneObject> _otherGameObject;
    Engine::Ref<Engine::Component> _otherBehaviour;
};

}  // namespace Vantor::Utils
