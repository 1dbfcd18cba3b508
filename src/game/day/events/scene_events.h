#pragma once

#include <string>

#include "framework/events/event_kinds/add_scene_event.h"
#include "framework/events/game_events/observeable_game_event.h"

namespace Tovrik::Wrenfold::Model {

class IChangeSceneEvent : public virtual Vantor::IObserveableGameEvent {
  public:
    virtual const std::string& SceneName() const = 0;
};

/// Only tells its listeners of a scene.
class ChangeSceneEventSimple : public Vantor::Events::ObserveableGameEvent<IChangeSceneEvent> {
  public:
    const std::string& SceneName() const override { return _sceneName; }

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("SceneName", &ChangeSceneEventSimple::_sceneName);
    }

  protected:
    std::string _sceneName;
};

/// Tells everybody that the player is in that scene now. It loads nothing.
class ChangeSceneEvent : public ChangeSceneEventSimple {
  public:
    bool CanInvoke() const override;

  protected:
    void OnInitialise() override;
    bool InvokeInternal() override;
};

/// Loads a scene, then tells everybody that the player is in it.
class SwitchSceneEvent : public Vantor::AddSceneEvent {
  protected:
    void OnAddedSceneReady(const std::string& sceneName) override;
};

}  // namespace Tovrik::Wrenfold::Model

namespace Vantor::Events {

/// Loads a scene, and makes it the clock's place.
class ScreenEvent : public AddSceneEvent {
  protected:
    void OnAddedSceneReady(const std::string& sceneName) override;
};

}  // namespace Vantor::Events
