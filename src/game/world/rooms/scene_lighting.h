/*
 * Keeps the picture of a light in step with a state and a colour. ChangeLighting just stores the
 * state, and EngineFrame carries it over to the picture, so a change is seen once the next frame
 * update has run.
 */
#pragma once

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

enum class LightingState { Inactive, Active, Blinking };

/// Switches and colours the picture of a light.
class SceneLighting : public Vantor::ManagedBehaviour {
  public:
    void ChangeLighting(LightingState state) { _state = state; }
    /// Lights are not saved.
    void LoadFromSave(const std::string& /*data*/) {}

    void EngineFrame() override {
        if (!_light) return;
        _light->Enabled(_state != LightingState::Inactive);
        // Written anew on each frame, so a colour that other code gives to the picture lasts until
        // the next update at most.
        _light->Color(_color);
    }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("id", &SceneLighting::id)
            .Field("_light", &SceneLighting::_light)
            .Field("_state", &SceneLighting::_state)
            .Field("_color", &SceneLighting::_color)
            .Operation("ChangeLighting", &SceneLighting::ChangeLighting)
            .Operation("LoadFromSave", &SceneLighting::LoadFromSave);
    }

  private:
    std::string id;
    Engine::Ref<Engine::Image> _light;
    LightingState _state = LightingState::Inactive;
    Engine::Color _color = Engine::Color::White();
};

}  // namespace Tovrik::Wrenfold
