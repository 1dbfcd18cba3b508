#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/managed_behaviour.h"
#include "game/day/changed_screen.h"

namespace Tovrik::Wrenfold {

class MultiScenePanel;
class Navigation;

/// Holds the rooms that are loaded, and shows the one that "Place" names. It unloads the room that was left, unless
/// that is to stay, and fires "Utility/PostChangeScene" when all is done.
class CanvasPanel : public Vantor::ManagedBehaviour, public virtual IChangedScreen {
  public:
    const std::string& SceneName() const { return _sceneName; }
    Engine::Task SwitchUI(std::string sceneName);
    void ChangedScreen(const std::string& /*sceneName*/) override {}

    /// For a game that reads the pointer itself: whether the menu, a letter or the like lies over its room there.
    static bool IsCoveredAt(const Engine::Component& game, Engine::Vector2 pixels);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_sceneName", &CanvasPanel::_sceneName).Field("_coveredWhile", &CanvasPanel::_coveredWhile);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    using Panels = std::vector<Engine::Ref<MultiScenePanel>>;

    Panels ChildPanels() const;
    void ShowOnly(const std::string& sceneName);
    void UnloadUnlessKept(MultiScenePanel& panel);
    void UnloadThoseThatWaited();

    std::string _sceneName;
    /// A global truth value: something else covers the rooms, and goes on while they change.
    std::string _coveredWhile;
    Engine::Ref<MultiScenePanel> _activePanel;
    /// Rooms that were left, and stay as long as another is loaded.
    std::vector<std::shared_ptr<Navigation>> conditionalDestroyNavigations;
};

}  // namespace Tovrik::Wrenfold
