#pragma once

#include <memory>
#include <string>

#include "framework/events/game_events/game_event.h"

namespace Vantor {

class IAddSceneEvent : public virtual IGameEvent {
  public:
    virtual const std::string& SceneName() const = 0;
    /// The events that are fired once the scene is there.
    virtual const Events::GameEvent::Names& OnReady() const = 0;
};

/// Loads a scene beside the others, unless it is there.
class AddSceneEvent : public Events::GameEvent,
                      public virtual IAddSceneEvent,
                      public std::enable_shared_from_this<AddSceneEvent> {
  public:
    const std::string& SceneName() const override { return _sceneName; }
    const Names& OnReady() const override { return _onReady; }
    /// Not while the scene service is busy with others.
    bool CanInvoke() const override;

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("SceneName", &AddSceneEvent::_sceneName).Field("OnReady", &AddSceneEvent::_onReady);
    }

  protected:
    void OnInitialise() override;
    void OnPostProcess() override;
    bool InvokeInternal() override;
    /// Tells everybody, then fires the events.
    virtual void OnAddedSceneReady(const std::string& sceneName);

  private:
    std::string _sceneName;
    Names _onReady;
};

}  // namespace Vantor
