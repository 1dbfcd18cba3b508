/*
 * Finds the objects that a goal's message goes to and calls the events wired in the scene when the
 * goal is run or fails. SendMessage in the header asks Receivers, which picks by Mode and leaves
 * named objects and areas to their own methods. A lookup that finds nobody reports why and returns
 * an empty list, so callers need no error path of their own.
 */
#include "framework/commands/goals/gameplay_notifier.h"

#include "framework/commands/triggers/area_trigger.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"

namespace Vantor {
namespace {

// The report adds whether Game has an instance, which tells an object that was not registered from
// a game that is not up yet.
Events::GameObjects RegisteredReceiver(const Engine::Ref<Engine::SceneObject>& object, std::string_view kind) {
    if (object) return {object};
    Refuse("Messenger", "{} Object does not exist in Game. Service initialised: {}", kind,
           Game::HasInstance() ? "True" : "False");
    return {};
}

}  // namespace

void GameplayNotifier::Run() {
    Gameplay::Run();
    _onPlay();
}

// State calls this when the goal is Inactive again, so an event wired to _onFail finds it no
// longer running.
void GameplayNotifier::OnFail() {
    Gameplay::OnFail();
    _onFail();
}

Events::GameObjects GameplayNotifier::Receivers(const std::string& messageName) {
    switch (Mode()) {
        case DispatchMode::None:
            return {};
        case DispatchMode::Tag:
            // SendMessage dispatches by a valid tag without coming here, so this case is reached
            // only with a refused one, such as an empty tag or 'Untagged'.
            Refuse("Messenger", "Could not raise event ({}) on target objects, with invalid scene tag of value '{}'.",
                   messageName, _dispatchMessage.DispatchOnTag);
            return {};
        case DispatchMode::Area:
            return ObjectsInArea(messageName);
        case DispatchMode::Object:
        case DispatchMode::Target:
            return NamedObject(messageName);
        case DispatchMode::Player:
            return RegisteredReceiver(Game::PlayerObject(), "Player");
        case DispatchMode::Camera:
            return RegisteredReceiver(Game::WorldCameraObject(), "Camera");
        default:
            // Global does not get here either, since SendMessage broadcasts it first.
            Refuse("Messenger", "Message invoker's dispatch type was not implemented.");
            return {};
    }
}

Events::GameObjects GameplayNotifier::NamedObject(const std::string& messageName) {
    if (!_dispatchMessage.DispatchOnObject) {
        Log::Error("Messenger",
                   "Could not raise event (" + messageName + ") on target object. Since the reference was null",
                   GameObject());
        return {};
    }
    if (Mode() == DispatchMode::Object) return {_dispatchMessage.DispatchOnObject};
    // GameplayNotifier is no ITargetComponent itself; a derived class may be one, so its actual
    // type is asked at run time.
    if (auto* aiming = Type().Cast<ITargetComponent>(this)) return {aiming->TargetComponent()->GameObject()};
    Log::Error("Messenger", "Target does not exist on this component", GameObject());
    return {};
}

// DispatchToArea calls this whatever the mode is, so it must not depend on Mode().
Events::GameObjects GameplayNotifier::ObjectsInArea(const std::string& messageName) const {
    const std::string& name = _dispatchMessage.DispatchOnArea;
    if (name.empty()) {
        Log::Error("Could not raise event (" + messageName + ") on target area. Since the area type name was null");
        return {};
    }
    if (Engine::Ref<AreaTrigger> area = Game::Area(name)) return area->GetObjects();
    // The count helps to tell a misspelt name from a scene that has no areas registered: 0 points
    // to the latter.
    Log::Error("Game",
               fmt::format("No area exists matching the name: '{}'. Found {} registered areas", name,
                           Game::FindAll<AreaTrigger>().size()),
               GameObject());
    return {};
}

}  // namespace Vantor
