#include "game/world/rooms/navigation.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/scenes/scene_service.h"
#include "presentation/scenes/ui_scene_root.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;
using Vantor::SceneService;

namespace {

Engine::TaskHandle& RoomBeingLoaded() {
    struct RoomSwitch {
        Engine::TaskHandle Load;
    };
    return Engine::RunState<RoomSwitch>().Load;
}

}  // namespace

std::shared_ptr<Navigation> Navigation::Create(std::string name, std::string sceneName,
                                               std::string parentNavigationName, bool isSubRoom,
                                               bool keepSceneLoadedAfterLeaving, Texts dontUnloadIfAnySceneLoaded,
                                               std::string ambientSound, std::string ambientSoundEvening,
                                               Texts runMacros, std::string navigationPropertyName,
                                               Texts insideOnLockMacros, Texts insideOnLockNoChildMacros) {
    auto room = std::make_shared<Navigation>();
    room->LeaveRoomName = "Leave" + name;
    room->Name(std::move(name));
    room->SceneName = std::move(sceneName);
    room->ParentNavigationName = std::move(parentNavigationName);
    room->IsSubRoom = isSubRoom;
    room->KeepSceneLoadedAfterLeaving = keepSceneLoadedAfterLeaving;
    room->DontUnloadIfAnySceneLoaded = std::move(dontUnloadIfAnySceneLoaded);
    room->AmbientSound = std::move(ambientSound);
    room->AmbientSoundEvening = std::move(ambientSoundEvening);
    room->RunMacros = std::move(runMacros);
    room->NavigationPropertyName = std::move(navigationPropertyName);
    room->InsideOnLockMacros = std::move(insideOnLockMacros);
    room->InsideOnLockNoChildMacros = std::move(insideOnLockNoChildMacros);
    return room;
}

std::shared_ptr<Navigation> Navigation::Find(std::string_view name) {
    return std::dynamic_pointer_cast<Navigation>(WrenfoldRules::Get<INavigation>(name));
}

std::shared_ptr<Navigation> Navigation::FindByScene(std::string_view sceneName) {
    for (const auto& room : WrenfoldRules::GetAs<INavigation, Navigation>(true))
        if (room->SceneName == sceneName) return room;
    return nullptr;
}

std::shared_ptr<Vantor::GameProperty> Navigation::NavigationProperty() const {
    return Vantor::GlobalProperties::Instance().GetGameProperty(NavigationPropertyName, false);
}

void Navigation::Unlock() {
    if (const auto parent = ParentNavigation()) parent->Unlock();
    UnlockOnly();
}

void Navigation::UnlockOnly() {
    if (const auto property = NavigationProperty()) property->Set(true);
    OnUnlock(*this);
}

bool Navigation::IsUnlocked() const {
    const auto parent = ParentNavigation();
    return IsUnlockedItself() && (!parent || parent->IsUnlocked());
}

bool Navigation::IsUnlockedItself() const {
    const auto property = NavigationProperty();
    return property && property->Get<bool>();
}

void Navigation::Lock() {
    if (const auto property = NavigationProperty()) property->Set(false);
    if (Vantor::GlobalProperties::Get<std::string>("Place") == SceneName) {
        const bool isChildHere = WrenfoldProperty::ChildAwayState() == Model::AwayState::Available;
        Vantor::ActivityService::Instance()->FoundAndRunMacros(isChildHere ? InsideOnLockMacros
                                                                           : InsideOnLockNoChildMacros);
    }
    OnLock(*this);
}

void Navigation::ChangeToNavigation() {
    if (IsNavigationSwitchInProgress()) return;
    if (IsLoaded()) Enter();
    else RoomBeingLoaded() = SceneService::Instance()->StartTask(LoadAndEnter());
}

bool Navigation::IsNavigationSwitchInProgress() { return RoomBeingLoaded().Running(); }

void Navigation::CancelNavigationSwitch() { RoomBeingLoaded().Stop(); }

Engine::Task Navigation::LoadAndEnter() {
    if (const auto art = Vantor::Game::Find<UISceneRoot>("Art")) {
        art->ResetDependencies();
        art->AddSceneDependency(ScenePath());
        co_await art->WaitFOrLoadDependencies();
        co_await Engine::NextFrame();
    }
    RoomBeingLoaded() = {};
    if (IsLoaded()) Enter();
    else Log::Error("Navigation", "Unable to load the scene " + ScenePath() + " of the room " + Name());
}

void Navigation::Enter() {
    Vantor::ActivityService::Instance()->FoundAndRunMacros(RunMacros);
    const auto game = GameManager::Instance();
    if (game && !SceneName.empty()) game->ChangedScreen(SceneName);
}

bool Navigation::IsLoaded() const { return SceneService::IsSceneLoaded(ScenePath()); }

void Navigation::SetAsUnloaded() const { SceneService::MarkSceneAsUnloaded(ScenePath()); }

bool Navigation::AreDontUnloadConditionsMet() const {
    return std::ranges::any_of(DontUnloadIfAnySceneLoaded, [](const std::string& name) {
        const auto room = Find(name);
        return room && room->IsLoaded();
    });
}

void Navigation::OnPreProcess() {
    if (NavigationPropertyName.empty())
        Log::Error("NavigationRule", "Navigation Property Name is invalid for " + Name());
}

void Navigation::OnPostProcess() {
    if (NavigationPropertyName.empty())
        Log::Error("Navigation",
                   "Navigation rule '" + Name() + "' property name is null and failed to initialise properly");
    if (!NavigationProperty())
        Log::Error("NavigationRule", "Rule " + Name() + " is unable to find property " + NavigationPropertyName);
    for (const std::string& name : DontUnloadIfAnySceneLoaded) FindListed(name, Name());
    ResolveParent();
}

std::shared_ptr<Navigation> Navigation::FindListed(const std::string& name, const std::string& listingRule) {
    std::shared_ptr<Navigation> room = Find(name);
    if (!room)
        Log::Error("NavigationRule",
                   "Rule " + listingRule + " lists a room that does not exist: " +
                       Engine::WithClosest(name, Engine::ClosestName(name, WrenfoldRules::GetKeys<INavigation>())));
    return room;
}

void Navigation::ResolveParent() {
    const auto parent = WrenfoldRules::Get<INavigation>(ParentNavigationName);
    for (auto above = std::dynamic_pointer_cast<Navigation>(parent); above;
         above = std::dynamic_pointer_cast<Navigation>(above->ParentNavigation()))
        if (above.get() == this) return Log::Error("NavigationRule", "Rule " + Name() + " is a parent of itself");
    _parentNavigation = parent;
}

}  // namespace Tovrik::Wrenfold
