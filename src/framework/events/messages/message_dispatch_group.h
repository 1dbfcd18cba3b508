#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/core/ref.h"

namespace Engine {
class SceneObject;
}

namespace Vantor::Events {

using GameObjects = std::vector<Engine::Ref<Engine::SceneObject>>;

/// A named set of scene objects that hear messages together.
class IMessageDispatchGroup {
  public:
    virtual ~IMessageDispatchGroup() = default;
    virtual const std::string& GroupID() const = 0;
    /// None for the root group.
    virtual IMessageDispatchGroup* Parent() const = 0;
    /// In the order in which they joined.
    virtual const Events::GameObjects& GameObjects() const = 0;
    virtual std::vector<IMessageDispatchGroup*> ChildGroups() const = 0;
    virtual IMessageDispatchGroup& AddToDispatchGroup(
        std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) = 0;
    /// Finds or makes the group of that name below this one.
    virtual IMessageDispatchGroup& AddDispatchGroup(std::string_view name,
                                                    std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) = 0;
};

class MessageDispatchGroup : public virtual IMessageDispatchGroup {
  public:
    MessageDispatchGroup(IMessageDispatchGroup* owner, std::string groupName)
        : _parent(owner), _groupID(std::move(groupName)) {}

    const std::string& GroupID() const override { return _groupID; }
    IMessageDispatchGroup* Parent() const override { return _parent; }
    const Events::GameObjects& GameObjects() const override { return _gameObjects; }
    std::vector<IMessageDispatchGroup*> ChildGroups() const override;
    IMessageDispatchGroup& AddToDispatchGroup(std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) override;
    IMessageDispatchGroup& AddDispatchGroup(std::string_view name,
                                            std::span<const Engine::Ref<Engine::SceneObject>> gameObjects) override;

    /// Forgets the members that are gone, here and in the groups below. Not while somebody walks the members.
    void DropGoneMembers();

    /// Lives as long as members of any group are walked.
    class Walking {
      public:
        Walking();
        ~Walking();
        Walking(const Walking&) = delete;
        Walking& operator=(const Walking&) = delete;
    };

  private:
    IMessageDispatchGroup* _parent;
    std::string _groupID;
    Events::GameObjects _gameObjects;
    std::unordered_set<Engine::InstanceId> _memberIDs;
    std::size_t _dropGoneAt = 64;
    std::vector<std::unique_ptr<MessageDispatchGroup>> _childGroups;
};

/// Calls `visit(object)` for all that live. Who joins meanwhile is not visited.
template <class TGameObjects, class TVisit>
void ForEachLiving(const TGameObjects& gameObjects, TVisit&& visit) {
    MessageDispatchGroup::Walking walking;
    if constexpr (requires { gameObjects[gameObjects.size()]; }) {
        const std::size_t count = gameObjects.size();
        for (std::size_t i = 0; i < count && i < gameObjects.size(); ++i)
            if (Engine::SceneObject* object = gameObjects[i].Get()) visit(*object);
    } else {
        for (const auto& gameObject : gameObjects)
            if (Engine::SceneObject* object = gameObject.Get()) visit(*object);
    }
}

}  // namespace Vantor::Events
