#pragma once

#include "engine/core/execute.h"
#include "framework/events/messages/message_manager.h"
#include "framework/util/collections/element.h"

namespace Vantor {

/// Hears the members of an enumeration, alone or with one argument.
template <Engine::Enumeration TMessageID, class... T0>
class IMessageReceiver {
  public:
    virtual ~IMessageReceiver() = default;
    virtual void OnMessage(TMessageID type, T0... arg1) = 0;
};

/// Marks a record that is sent as a message.
struct IMessagePacketData {};

/// Hears packets of one type; without a type it is what all packet receivers have in common.
template <class... TPacketData>
class IMessagePacketReceiver;
template <>
class IMessagePacketReceiver<> {
  public:
    virtual ~IMessagePacketReceiver() = default;
};
template <class TPacketData>
class IMessagePacketReceiver<TPacketData> : public virtual IMessagePacketReceiver<> {
  public:
    virtual void OnMessagePacket(TPacketData data) = 0;
};

/// Messages without a class of their own: a member of an enumeration, or a packet that is copied to each receiver.
/// Dispatching reaches the components of active objects. Delivering calls receivers directly, whatever they are, and
/// what they throw reaches the sender.
class Message {
  public:
    /// To every member of the root group.
    template <Engine::Enumeration TMessageID, class... T0>
    static void Broadcast(TMessageID id, const T0&... arg1) {
        DispatchToMany(Everybody(), id, arg1...);
    }
    template <Engine::Enumeration TMessageID, class... T0>
    static void DispatchTo(const Engine::Ref<Engine::SceneObject>& gameObject, TMessageID id, const T0&... arg1) {
        Engine::Execute<IMessageReceiver<TMessageID, T0...>>(gameObject,
                                                             [&](auto& receiver) { receiver.OnMessage(id, arg1...); });
    }
    template <class TGameObjects, Engine::Enumeration TMessageID, class... T0>
    static void DispatchToMany(const TGameObjects& gameObjects, TMessageID id, const T0&... arg1) {
        Events::ForEachLiving(gameObjects, [&](Engine::SceneObject& object) { DispatchTo(object, id, arg1...); });
    }
    template <Engine::Enumeration TMessageID, class... T0>
    static void DeliverTo(std::type_identity_t<IMessageReceiver<TMessageID, T0...>>& receiver, TMessageID id,
                          const T0&... arg1) {
        receiver.OnMessage(id, arg1...);
    }
    /// `receivers` are pointers or references.
    template <class TReceivers, Engine::Enumeration TMessageID, class... T0>
    static void DeliverToMany(const TReceivers& receivers, TMessageID id, const T0&... arg1) {
        for (const auto& receiver : Snapshot(receivers)) DeliverTo(*receiver, id, arg1...);
    }

    template <class TData>
    static void BroadcastPacket(const TData& packet) {
        DispatchPacketToMany(Everybody(), packet);
    }
    template <class TData>
    static void DispatchPacketTo(const Engine::Ref<Engine::SceneObject>& gameObject, const TData& packet) {
        Engine::Execute<IMessagePacketReceiver<TData>>(gameObject,
                                                       [&](auto& receiver) { receiver.OnMessagePacket(packet); });
    }
    template <class TGameObjects, class TData>
    static void DispatchPacketToMany(const TGameObjects& gameObjects, const TData& packet) {
        Events::ForEachLiving(gameObjects, [&](Engine::SceneObject& object) { DispatchPacketTo(object, packet); });
    }
    template <class TData>
    static void DeliverPacketTo(std::type_identity_t<IMessagePacketReceiver<TData>>& receiver, const TData& packet) {
        receiver.OnMessagePacket(packet);
    }
    template <class TReceivers, class TData>
    static void DeliverPacketToMany(const TReceivers& receivers, const TData& packet) {
        for (const auto& receiver : Snapshot(receivers)) DeliverPacketTo(*receiver, packet);
    }

    /// The one message object of a class derived from `AbstractCustomMessage`.
    template <class TMessage>
    static TMessage& Custom() {
        return Engine::RunState<TMessage>();
    }

  private:
    /// A receiver may change the list that it stands in.
    template <class TReceivers>
    static auto Snapshot(const TReceivers& receivers) {
        std::vector<decltype(Handed(*std::begin(receivers)))> all;
        for (const auto& receiver : receivers) all.push_back(Handed(receiver));
        return all;
    }
    static const Events::GameObjects& Everybody() { return Events::MessageManager::Instance().GameObjects(); }
};

}  // namespace Vantor
