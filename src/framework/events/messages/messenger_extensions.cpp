#include "framework/events/messages/messenger_extensions.h"

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/util/objects/game_object_extensions.h"
#include "presentation/scenes/abstract_scene_root.h"

namespace MessengerExtensions {

using Engine::Ref;
using Engine::SceneObject;
using Vantor::Log;

void AddToDispatchGroup(const Sender& self, std::string_view groupName) {
    AddGlobalDispatchGroup(self, groupName, {self.Object});
}

void AddSelfToGlobalDispatchGroup(const Sender& self, std::string_view groupName) {
    AddToDispatchGroup(self, groupName);
}

void AddGlobalDispatchGroup(const Sender&, std::string_view groupName, const GameObjects& gameObjects) {
    MessageManager::Instance().AddDispatchGroup(groupName, gameObjects);
}

void AddToAllDispatchGroups(const Sender&, const GameObjects& gameObjects) {
    MessageManager::Instance().AddToDispatchGroup(gameObjects);
}

void AddSelfToAllDispatchGroups(const Sender& self) { AddToAllDispatchGroups(self, {self.Object}); }

void AddToDispatchGroup(const Sender& self, std::string_view parentGroupName, std::string_view groupName) {
    AddDispatchGroup(self, parentGroupName, groupName, {self.Object});
}

void AddSelfToDispatchGroup(const Sender& self, std::string_view parentGroupName, std::string_view groupName) {
    AddToDispatchGroup(self, parentGroupName, groupName);
}

void AddDispatchGroup(const Sender&, std::string_view parentGroupName, std::string_view groupName,
                      const GameObjects& gameObjects) {
    if (auto* parent = MessageManager::Instance()[parentGroupName]) parent->AddDispatchGroup(groupName, gameObjects);
}

GameObjects TargetsOf(const Ref<SceneObject>& start, DispatchMode mode) {
    switch (mode) {
        case DispatchMode::Self:
            return {start};
        case DispatchMode::SelfAndChildren:
            return GameObjectExtensions::GetSelfAndChildren(start, true);
        case DispatchMode::Parent:
        case DispatchMode::ParentAndChildren: {
            Ref<Engine::Transform> parent = start->Transform()->Parent();
            if (parent)
                return TargetsOf(parent->GameObject(),
                                 mode == DispatchMode::Parent ? DispatchMode::Self : DispatchMode::SelfAndChildren);
            Log::Error("Message",
                       "Cannot dispatch message to parent, parent was null on gameobject '" + start->Name() + "'",
                       start);
            return {};
        }
        case DispatchMode::Root:
            if (auto root = start->GetComponentInParent<Vantor::Scenes::AbstractSceneRoot>())
                return {root->GameObject()};
            Log::Error("ManagedBehaviour",
                       "GameObject '" + start->Name() +
                           "' does not have a 'SceneRoot' parent! This is important for scene management.",
                       start);
            return {};
        default:
            return {};
    }
}

std::optional<Ref<SceneObject>> StartOf(const Ref<Engine::Component>& sender, DispatchTargetting targetting) {
    using Vantor::Game;
    switch (targetting) {
        case DispatchTargetting::This:
            return sender->GameObject();
        case DispatchTargetting::Player:
            return Game::PlayerObject();
        case DispatchTargetting::WorldCamera:
            return Game::WorldCameraObject();
        case DispatchTargetting::UICamera:
            return Game::UICameraObject();
        case DispatchTargetting::SpecificGameObject:
            if (auto* named = sender->Type().Cast<Vantor::Events::IDispatchTarget>(sender.Get()))
                return named->GetDispatchTarget();
            Log::Error("Message", "Component '" + sender->Name() +
                                      "' did not implement the interface IDispatchTarget. No way to resolve what the "
                                      "dispatch target is?");
            return std::nullopt;
    }
    return std::nullopt;
}

}  // namespace MessengerExtensions
