/*
 * Lets the root object of a scene bring in the scenes it depends on. On start it waits until the
 * game is ready, hands its list to SceneService and then calls its listeners. If load behaviours
 * were added, it passes itself along, and the service calls back for each scene so that they run
 * in turn.
 */
#include "presentation/scenes/abstract_scene_root.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "presentation/scenes/scene_service.h"

namespace Vantor::Scenes {
namespace {

/// The session loader waits as long as there is one.
struct WaitingRoot {
    WaitingRoot() { ++SceneService::SceneRootsWaiting(); }
    ~WaitingRoot() { --SceneService::SceneRootsWaiting(); }
    // A copy would lower the count without having raised it.
    WaitingRoot(const WaitingRoot&) = delete;
    WaitingRoot& operator=(const WaitingRoot&) = delete;
};

}  // namespace

void AbstractSceneRoot::AddSceneDependency(const std::string& sceneName) {
    // Compares the text as written, so "Main" and "Scenes/Main" are both kept. The service turns
    // both into one key and does not load the scene twice.
    if (std::ranges::find(_sceneDependency, sceneName) == _sceneDependency.end()) _sceneDependency.push_back(sceneName);
}

void AbstractSceneRoot::AddBehaviour(std::shared_ptr<ISceneLoadBehaviour> behaviour) {
    if (std::ranges::find(_loadBehaviours, behaviour) == _loadBehaviours.end())
        _loadBehaviours.push_back(std::move(behaviour));
}

void AbstractSceneRoot::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (_sceneName.empty()) _sceneName = GameObject()->Scene()->Name();
}

void AbstractSceneRoot::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register<AbstractSceneRoot>(*this);
    Game::RegisterByName<AbstractSceneRoot>(*this);
}

void AbstractSceneRoot::OnStart() {
    ManagedBehaviour::OnStart();
    if (Transform()->Parent() && _type != SceneType::GeographicComponent)
        Log::Error("Scene", "Scene root is not a root game object!", GameObject());
    else if (HasDependencies()) StartTask(LoadDependencies());
}

void AbstractSceneRoot::OnReset() {
    if (_sceneName.empty()) _sceneName = GameObject()->Scene()->Name();
    _sceneAdjacency = _sceneDependency = {};
    GameObjectName(_sceneName);
    Log::ErrorIf("Scene", bool(Transform()->Parent()), "Scene Root Component is not attached to a root object!", this);
}

Engine::Task AbstractSceneRoot::LoadDependencies() {
    {
        WaitingRoot waiting;
        while (!Game::IsReady()) co_await Engine::NextFrame();
        // Starts the load while the root still counts as waiting. The load counts itself in its
        // first step, so WaitForLoads sees no gap between the two.
        RunLoadScenes();
    }
    _onLoadComplete(_sceneName);
}

void AbstractSceneRoot::RunLoadScenes() {
    StartTask(HasLoadBehaviours() ? SceneService::LoadScenesBehaviour(_sceneDependency, this, nullptr)
                                  : SceneService::LoadScenes(_sceneDependency));
}

Engine::Task AbstractSceneRoot::OnSceneLoad(std::string scenePath) {
    // Works on a copy, because a behaviour added while a step is awaited could move the vector's
    // elements under the loop. The copied pointers also keep the behaviours alive until the last
    // step.
    const auto behaviours = _loadBehaviours;
    for (const auto& behaviour : behaviours) {
        Engine::TaskHandle step = StartTask(behaviour->OnSceneLoad(scenePath));
        co_await step;
    }
}

}  // namespace Vantor::Scenes
