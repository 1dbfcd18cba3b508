#pragma once

#include "engine/core/callback.h"
#include "engine/core/component.h"

namespace Tovrik::Wrenfold {

/// Whatever is in a room hears from it that it goes.
class IRoomOccupant {
  public:
    virtual ~IRoomOccupant() = default;
    /// The player is elsewhere now. Once for each visit, and when the room is hidden for the first time. What is
    /// switched off does not hear it.
    virtual void RoomLeft() {}
    /// The room is destroyed next, with all that is still below it. Everything hears it.
    virtual void RoomTakenAway() {}
};

/// A game or task that the player can be taken from half-way, by the story or by a door.
class Pastime : public virtual IRoomOccupant {
  public:
    /// Puts back all that it has changed, so that it can begin anew, and spends nothing. Also called when it does not
    /// go on.
    virtual void BreakOff() = 0;

    void RoomLeft() override { BreakOff(); }
};

/// For what a template does without a class of its own. The template brings it along, so that no room has to wire it.
class RoomLeftHandler : public Engine::Component, public virtual IRoomOccupant {
  public:
    Engine::CallbackList<void()> OnRoomLeft;

    void RoomLeft() override { OnRoomLeft(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OnRoomLeft", &RoomLeftHandler::OnRoomLeft);
    }
};

}  // namespace Tovrik::Wrenfold
