#pragma once

#include <memory>

#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

class Navigation;

/// The back button: it shows in a sub-room while the room's parent is unlocked, and leads there.
class NavigationQuitSubroom : public Vantor::ManagedBehaviour {
  public:
    void GoToParentRoom();

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("targetObject", &NavigationQuitSubroom::targetObject)
            .Operation("GoToParentRoom", &NavigationQuitSubroom::GoToParentRoom);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void OnPlaceChanged();
    void Show(bool isShown);
    bool CanGoBack() const;

    Engine::Ref<Engine::SceneObject> targetObject;
    bool _isShown = true;
    /// None in a place that is no room.
    std::shared_ptr<Navigation> _currentNavigation;
};

}  // namespace Tovrik::Wrenfold
