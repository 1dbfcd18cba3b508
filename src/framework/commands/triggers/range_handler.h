/*
 * Turns entrances and exits of a trigger volume into message packets. The base class calls OnEnter
 * and OnExit once a body has passed the tag and condition checks, and Alert sends the matching
 * packet to the chosen object and its children. Receivers implement IEnteredRange or IExitedRange.
 */
#pragma once

#include "framework/commands/triggers/trigger_handler.h"
#include "framework/events/messages/message.h"
#include "framework/util/objects/game_object_extensions.h"

namespace Vantor {

// The packets below refer to the handler before it is defined.
class RangeHandler;

struct EnteredRange : IMessagePacketData {
    Engine::Ref<Engine::SceneObject> EnteringObject;
    Engine::Ref<RangeHandler> Range;
};
struct ExitedRange : IMessagePacketData {
    Engine::Ref<Engine::SceneObject> ExitingObject;
    Engine::Ref<RangeHandler> Range;
};

class IEnteredRange : public virtual IMessagePacketReceiver<EnteredRange> {};
class IExitedRange : public virtual IMessagePacketReceiver<ExitedRange> {};

/// Tells an object, and all that are active below it, who enters and leaves the volume.
class RangeHandler : public TriggerHandler {
  public:
    Object GetDispatchTarget() const { return _alertHierarchy; }

    template <class Type>
    static void Describe(Type& type) {
        TriggerHandler::Describe(type);
        type.Field("_alertHierarchy", &RangeHandler::_alertHierarchy);
    }

  protected:
    // Runs after the enter commands. The empty braces fill the packet's base class, so the object
    // and this handler land in its two fields.
    void OnEnter(const Object& object) override { Alert(EnteredRange{{}, object, this}); }
    void OnExit(const Object& object) override { Alert(ExitedRange{{}, object, this}); }

  private:
    template <class TPacket>
    void Alert(const TPacket& packet) const {
        // Without a target nobody is told, but the commands of the base class still run.
        if (_alertHierarchy)
            Message::DispatchPacketToMany(GameObjectExtensions::GetSelfAndChildren(_alertHierarchy, true), packet);
    }

    Object _alertHierarchy;
};

/// Scenes carry it as a mark; it does nothing.
class ActiveWithinRange : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Vantor
