#pragma once

#include "engine/core/component.h"
#include "framework/events/messages/message_roles.h"

namespace Vantor {

/// The root of the game's components: hears the messages that concern each of them.
class AbstractBehaviour : public Engine::Component,
                          public virtual IGameLoaded,
                          public virtual IPauseable,
                          public virtual ICopied,
                          public virtual ISelected {
  public:
    void GameLoaded() override {}
    void Paused() override {}
    void Resumed() override {}
    void Copied() override {}
    void Selected() override {}

  protected:
    virtual void OnStartInternal() {}
};

}  // namespace Vantor
