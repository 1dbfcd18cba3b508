#include "framework/events/messages/message_manager.h"

#include <stdexcept>

#include "framework/core/log.h"

namespace Vantor::Events {

MessageManager::MessageManager() : MessageDispatchGroup(nullptr, RootGroupName) {
    _allGroups.emplace(std::string(RootGroupName), this);
}

IMessageDispatchGroup* MessageManager::operator[](std::string_view name) const {
    if (IMessageDispatchGroup* group = GetGroup(name)) return group;
    std::string available;
    for (const auto& [groupName, group] : _allGroups) available += (available.empty() ? "" : ", ") + groupName;
    Log::Error("Messenger", "Indexer did not have a MessageDispatchGroup named '" + std::string(name) +
                                "'. Available groups are: " + available);
    return nullptr;
}

IMessageDispatchGroup* MessageManager::GetGroup(std::string_view name) const {
    auto found = _allGroups.find(name);
    return found != _allGroups.end() ? found->second : nullptr;
}

IMessageDispatchGroup* MessageManager::GroupToSendTo(std::string_view groupName) {
    IMessageDispatchGroup* group = Instance().GetGroup(groupName);
    if (!group) Log::Error("Messenger", std::string("Group does not exist for: ").append(groupName));
    return group;
}

IMessageDispatcher& MessageManager::GetDispatcher(const Engine::TypeInfo& type, IMessageDispatcher& (*make)()) {
    auto [entry, isNew] = _dispatchers.try_emplace(&type);
    if (isNew) entry->second = &make();
    return *entry->second;
}

std::vector<IMessageDispatcher*> MessageManager::GetDispatchers() const {
    std::vector<IMessageDispatcher*> dispatchers;
    for (const auto& [type, dispatcher] : _dispatchers) dispatchers.push_back(dispatcher);
    return dispatchers;
}

const std::vector<const Engine::TypeInfo*>& MessageManager::MessageTypes() {
    if (!_messageTypes) {
        _messageTypes.emplace();
        for (const auto& [type, dispatcher] : _dispatchers) _messageTypes->push_back(type);
    }
    return *_messageTypes;
}

const std::vector<std::string>& MessageManager::MessageNames() {
    if (!_messageNames) {
        _messageNames.emplace();
        for (const auto& [type, dispatcher] : _dispatchers) _messageNames->push_back(type->Name());
    }
    return *_messageNames;
}

void MessageManager::OnShutdown() { throw std::logic_error("Shutting down the message manager is not implemented"); }

}  // namespace Vantor::Events
