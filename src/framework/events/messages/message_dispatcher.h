#pragma once

#include <cstddef>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/core/execute.h"
#include "framework/events/messages/message_arguments.h"
#include "framework/events/messages/message_dispatch_group.h"

namespace Vantor::Events {

/// Delivers one type of message. There is one object of each type.
class IMessageDispatcher {
  public:
    virtual ~IMessageDispatcher() = default;
    virtual void Dispatch(const IMessageDispatchGroup* group, const MessageArguments& arguments) = 0;
    virtual void Dispatch(const GameObjects& targets, const MessageArguments& arguments) = 0;
    virtual void Dispatch(const Engine::Ref<Engine::SceneObject>& target, const MessageArguments& arguments) = 0;
};

/// The base of the message types. It reaches the receivers of living, active targets; what fails in one of them stops
/// no other.
class BaseMessageDispatcher : public virtual IMessageDispatcher {
  public:
    void Dispatch(const IMessageDispatchGroup* group, const MessageArguments& arguments) override;
    void Dispatch(const GameObjects& targets, const MessageArguments& arguments) override;
    void Dispatch(const Engine::Ref<Engine::SceneObject>& target, const MessageArguments& arguments) override;

  protected:
    /// Calls the receivers on one object.
    virtual void DispatchInternal(const Engine::SceneObject& target, const MessageArguments& arguments) = 0;

    /// Whether the argument is exactly a T; if not, that is reported.
    template <class T>
    bool ValidateMessageArg(const MessageArguments& arguments, std::size_t index) const {
        return ValidateMessageArg(arguments, index, typeid(T));
    }
    bool ValidateMessageArg(const MessageArguments& arguments, std::size_t index,
                            const std::type_info& expectedType) const;

    const std::string& TypeName() const;
};

/// A message that calls one operation of a role with the arguments in their order:
/// `class EventFired : public RoleMessage<&IEventFired::EventFired> {};`
template <auto Operation>
class RoleMessage : public BaseMessageDispatcher {
  protected:
    void DispatchInternal(const Engine::SceneObject& target, const MessageArguments& arguments) override {
        Call(target, arguments, Operation);
    }

  private:
    template <class TRole, class... T>
    static void Call(const Engine::SceneObject& target, const MessageArguments& arguments, void (TRole::*)(T...)) {
        Engine::Execute<TRole>(&target, [&](TRole& receiver) {
            [&]<std::size_t... Index>(std::index_sequence<Index...>) {
                (receiver.*Operation)(arguments.Get<std::decay_t<T>>(Index)...);
            }(std::index_sequence_for<T...>());
        });
    }
};

}  // namespace Vantor::Events
