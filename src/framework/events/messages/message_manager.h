#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/runtime.h"
#include "framework/core/unmanaged_singleton.h"
#include "framework/events/messages/message_dispatcher.h"

namespace Vantor::Events {

/// Makes the one dispatcher of each message type.
struct StaticMessageDispatchFactory {
    template <class TDispatcher>
    static IMessageDispatcher& GetDispatcher() {
        return Engine::RunState<TDispatcher>();
    }
};

/// The hub of all messages, and itself the root group, which the scene object of every component of the game joins.
class MessageManager : public UnmanagedSingleton<MessageManager>, public MessageDispatchGroup {
  public:
    static constexpr const char* RootGroupName = "root";

    MessageManager();

    /// None for an unknown name, which is an error.
    IMessageDispatchGroup* operator[](std::string_view name) const;
    /// None for an unknown name. Letter case counts.
    IMessageDispatchGroup* GetGroup(std::string_view name) const;

    template <class TMessage>
    IMessageDispatcher& GetDispatcher() {
        return GetDispatcher(Engine::TypeOf<TMessage>(), &StaticMessageDispatchFactory::GetDispatcher<TMessage>);
    }
    template <class TMessage>
    static IMessageDispatcher& GetDispatcherStatic() {
        return Instance().GetDispatcher<TMessage>();
    }
    std::vector<IMessageDispatcher*> GetDispatchers() const;
    /// Those that had been sent when this was asked for the first time.
    const std::vector<const Engine::TypeInfo*>& MessageTypes();
    /// Their names, likewise from when this was first asked.
    const std::vector<std::string>& MessageNames();
    /// Throws: the hub lasts as long as the run.
    void OnShutdown();

    /// To every member of the root group.
    template <class TMessage>
    static void BroadcastStatic(const MessageArguments& arguments = {}) {
        DispatchStatic<TMessage>(RootGroupName, arguments);
    }
    /// To every member of that group, not to the groups below it.
    template <class TMessage>
    static void DispatchStatic(std::string_view groupName, const MessageArguments& arguments = {}) {
        if (IMessageDispatchGroup* group = GroupToSendTo(groupName))
            GetDispatcherStatic<TMessage>().Dispatch(group, arguments);
    }

  private:
    friend class MessageDispatchGroup;

    IMessageDispatcher& GetDispatcher(const Engine::TypeInfo& type, IMessageDispatcher& (*make)());
    static IMessageDispatchGroup* GroupToSendTo(std::string_view groupName);

    Engine::OrderedMap<const Engine::TypeInfo*, IMessageDispatcher*> _dispatchers;
    Engine::OrderedMap<std::string, IMessageDispatchGroup*> _allGroups;
    std::optional<std::vector<const Engine::TypeInfo*>> _messageTypes;
    std::optional<std::vector<std::string>> _messageNames;
};

}  // namespace Vantor::Events
