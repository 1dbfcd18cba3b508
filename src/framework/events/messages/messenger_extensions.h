#pragma once

#include <concepts>
#include <optional>
#include <string_view>

#include "framework/events/messages/dispatch_mode.h"
#include "framework/events/messages/message_manager.h"

/// Short ways to join groups and to send messages for whoever is no `ManagedBehaviour`:
/// `MessengerExtensions::Dispatch<Messages::GoalCompleted>(object, DispatchMode::Parent, "Bake")`.
namespace MessengerExtensions {

using Vantor::Events::DispatchMode;
using Vantor::Events::DispatchTargetting;
using Vantor::Events::GameObjects;
using Vantor::Events::MessageArguments;
using Vantor::Events::MessageManager;

/// A scene object, or the one that a component belongs to.
struct Sender {
    template <class T>
    Sender(const Engine::Ref<T>& self) {
        if constexpr (std::is_convertible_v<T*, Engine::SceneObject*>) Object = self;
        else if (self) Object = self->GameObject();
    }
    Engine::Ref<Engine::SceneObject> Object;
};

/// Joins the group of that name below the root group, which is made when it is missing.
void AddToDispatchGroup(const Sender& self, std::string_view groupName);
void AddSelfToGlobalDispatchGroup(const Sender& self, std::string_view groupName);
void AddGlobalDispatchGroup(const Sender& self, std::string_view groupName, const GameObjects& gameObjects);
/// Joins the root group, which all broadcasts reach.
void AddToAllDispatchGroups(const Sender& self, const GameObjects& gameObjects);
void AddSelfToAllDispatchGroups(const Sender& self);
/// The same below another group; that one has to be there.
void AddToDispatchGroup(const Sender& self, std::string_view parentGroupName, std::string_view groupName);
void AddSelfToDispatchGroup(const Sender& self, std::string_view parentGroupName, std::string_view groupName);
void AddDispatchGroup(const Sender& self, std::string_view parentGroupName, std::string_view groupName,
                      const GameObjects& gameObjects);

/// Whom a mode other than `Broadcast` reaches. Nobody, which is an error, where there is no parent or scene root.
GameObjects TargetsOf(const Engine::Ref<Engine::SceneObject>& start, DispatchMode mode);
/// None, which is an error, where the sender cannot name one. The object itself may be none.
std::optional<Engine::Ref<Engine::SceneObject>> StartOf(const Engine::Ref<Engine::Component>& sender,
                                                        DispatchTargetting targetting);

template <class TMessage>
void Broadcast(const Sender&, const MessageArguments& arguments = {}) {
    MessageManager::BroadcastStatic<TMessage>(arguments);
}
template <class TMessage>
void DispatchTo(const Sender&, const Sender& other, const MessageArguments& arguments = {}) {
    MessageManager::GetDispatcherStatic<TMessage>().Dispatch(other.Object, arguments);
}
template <class TMessage>
void DispatchToSelf(const Sender& self, const MessageArguments& arguments = {}) {
    DispatchTo<TMessage>(self, self, arguments);
}
template <class TMessage>
void DispatchToGroup(const Sender&, std::string_view groupName, const MessageArguments& arguments = {}) {
    MessageManager::DispatchStatic<TMessage>(groupName, arguments);
}

/// A text behind the sender names a group; texts for the receivers go to `DispatchToSelf`.
template <class TMessage, std::same_as<MessageArguments> TArguments = MessageArguments>
void Dispatch(const Sender& self, const TArguments& arguments = {}) {
    DispatchToSelf<TMessage>(self, arguments);
}
template <class TMessage>
void Dispatch(const Sender& self, const Engine::Ref<Engine::SceneObject>& target,
              const MessageArguments& arguments = {}) {
    DispatchTo<TMessage>(self, target, arguments);
}
template <class TMessage>
void Dispatch(const Sender&, const GameObjects& gameObjects, const MessageArguments& arguments = {}) {
    MessageManager::GetDispatcherStatic<TMessage>().Dispatch(gameObjects, arguments);
}
template <class TMessage>
void Dispatch(const Sender& self, std::string_view groupName, const MessageArguments& arguments = {}) {
    DispatchToGroup<TMessage>(self, groupName, arguments);
}
template <class TMessage>
void Dispatch(const Sender& self, DispatchMode mode, const MessageArguments& arguments = {}) {
    if (mode == DispatchMode::Broadcast) Broadcast<TMessage>(self, arguments);
    else if (self.Object) Dispatch<TMessage>(self, TargetsOf(self.Object, mode), arguments);
}
template <class TMessage>
void DispatchTargetted(const Engine::Ref<Engine::Component>& sender, DispatchMode mode, DispatchTargetting targetting,
                       const MessageArguments& arguments = {}) {
    if (auto start = StartOf(sender, targetting)) Dispatch<TMessage>(*start, mode, arguments);
}

}  // namespace MessengerExtensions
