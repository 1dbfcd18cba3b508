#pragma once

#include "framework/events/messages/message.h"

namespace Vantor {

/// What custom messages and the roles of their receivers have in common; a role names the types of its arguments.
template <class... T>
class ICustomMessage;
template <>
class ICustomMessage<> {
  public:
    virtual ~ICustomMessage() = default;
};
template <class... T>
class ICustomMessage : public virtual ICustomMessage<> {};

/// The arguments of one send.
template <class... T>
struct MessageData;
template <>
struct MessageData<> {};
template <class T0>
struct MessageData<T0> {
    T0 Arg1;
};
template <class T0, class T1>
struct MessageData<T0, T1> {
    T0 Arg1;
    T1 Arg2;
};
template <class T0, class T1, class T2>
struct MessageData<T0, T1, T2> {
    T0 Arg1;
    T1 Arg2;
    T2 Arg3;
};

/// The base of messages with up to three typed arguments. TMessage is the role of those who hear it, and a derived
/// class says how they are called:
///
///     class ChangedDay : public AbstractCustomMessage<IChangedDay, std::string> {
///         void ExecuteInterfaceMethod(IChangedDay& handler, const MessageData<std::string>& eventData) override {
///             handler.ChangedDay(eventData.Arg1);
///         }
///     };
///     Message::Custom<ChangedDay>().Broadcast("Day3");
template <class TMessage, class... T>
class AbstractCustomMessage : public virtual ICustomMessage<T...> {
  public:
    void Broadcast(const T&... arguments) {
        DispatchTo(Events::MessageManager::Instance().GameObjects(), arguments...);
    }
    void DispatchTo(const Events::GameObjects& gameObjects, const T&... arguments) {
        const MessageData<T...> data{arguments...};
        Events::ForEachLiving(gameObjects, [&](Engine::SceneObject& object) { Execute(object, data); });
    }
    void DispatchTo(const Engine::Ref<Engine::SceneObject>& gameObject, const T&... arguments) {
        Execute(gameObject, {arguments...});
    }
    /// Calls receivers directly, whatever they are.
    void DeliverTo(const std::vector<TMessage*>& receivers, const T&... arguments) {
        const MessageData<T...> data{arguments...};
        for (TMessage* receiver : receivers) ExecuteInterfaceMethod(*receiver, data);
    }
    void DeliverTo(TMessage& receiver, const T&... arguments) { ExecuteInterfaceMethod(receiver, {arguments...}); }

  protected:
    AbstractCustomMessage() = default;
    virtual void ExecuteInterfaceMethod(TMessage& handler, const MessageData<T...>& eventData) = 0;

  private:
    void Execute(const Engine::Ref<Engine::SceneObject>& object, const MessageData<T...>& data) {
        Engine::Execute<TMessage>(object, [&](TMessage& handler) { ExecuteInterfaceMethod(handler, data); });
    }
};

}  // namespace Vantor
