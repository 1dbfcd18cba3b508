#include "framework/events/messages/message_dispatch_group.h"

#include "engine/core/runtime.h"
#include "framework/core/log.h"
#include "framework/events/messages/message_manager.h"

namespace Vantor::Events {
namespace {

struct Walks {
    int Count = 0;
};

}  // namespace

MessageDispatchGroup::Walking::Walking() { ++Engine::RunState<Walks>().Count; }
MessageDispatchGroup::Walking::~Walking() { --Engine::RunState<Walks>().Count; }

std::vector<IMessageDispatchGroup*> MessageDispatchGroup::ChildGroups() const {
    std::vector<IMessageDispatchGroup*> groups;
    for (const auto& group : _childGroups) groups.push_back(group.get());
    return groups;
}

IMessageDispatchGroup& MessageDispatchGroup::AddToDispatchGroup(
    std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) {
    for (const Engine::Ref<Engine::SceneObject>& gameObject : gameObjects)
        if (gameObject && _memberIDs.insert(gameObject.Id()).second) _gameObjects.push_back(gameObject);
    if (_gameObjects.size() >= _dropGoneAt) {
        DropGoneMembers();
        _dropGoneAt = std::max(_dropGoneAt, 2 * _gameObjects.size());
    }
    return *this;
}

IMessageDispatchGroup& MessageDispatchGroup::AddDispatchGroup(
    std::string_view name, std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) {
    MessageManager& manager = MessageManager::Instance();
    IMessageDispatchGroup* group = manager.GetGroup(name);
    if (!group) {
        group = _childGroups.emplace_back(std::make_unique<MessageDispatchGroup>(this, std::string(name))).get();
        manager._allGroups.emplace(std::string(name), group);
    } else if (group->Parent() != this) {
        const char* message = this == &manager
                                  ? "Tried to add dispatch group but it already existed on a different parent. "
                                    "EventDispatch groups must be unique: "
                                  : "Tried to add event dispatch group but it was already existed on a different "
                                    "parent. Event groups must be globally unique: ";
        Log::Error("Events", std::string(message).append(name));
        return *group;
    }
    return group->AddToDispatchGroup(gameObjects);
}

void MessageDispatchGroup::DropGoneMembers() {
    if (Engine::RunState<Walks>().Count > 0) return;
    std::erase_if(_gameObjects, [&](const Engine::Ref<Engine::SceneObject>& member) {
        return !member && _memberIDs.erase(member.Id()) > 0;
    });
    for (const auto& group : _childGroups) group->DropGoneMembers();
}

}  // namespace Vantor::Events
