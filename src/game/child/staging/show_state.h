#pragma once

#include <memory>
#include <string>

#include "framework/core/managed_behaviour.h"
#include "game/day/away_state.h"

namespace Engine {
class CanvasGroup;
}

namespace Tovrik::Wrenfold {

class ChildState;
class PuppetPanel;

/// Names the `ChildState` rule of the place on its object.
class ShowState : public Vantor::ManagedBehaviour {
  public:
    const std::string& ChildStateRuleName() const { return _childStateRule; }
    /// None without a rule of that name.
    std::shared_ptr<ChildState> ChildStateRule() const;
    Model::AwayState CurrentAwayState() const;
    const Engine::Ref<Engine::CanvasGroup>& CanvasGroup() const { return _canvasGroup; }
    const Engine::Ref<PuppetPanel>& Panel() const { return _panel; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_childStateRule", &ShowState::_childStateRule).Field("_canvasGroup", &ShowState::_canvasGroup);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _childStateRule;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<PuppetPanel> _panel;
};

}  // namespace Tovrik::Wrenfold
