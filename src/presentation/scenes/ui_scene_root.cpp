/*
 * Loads the scenes that an interface root depends on and moves what hangs below their temporary
 * roots into the root's own scene. A behaviour added as the root wakes does the moving after each
 * scene has loaded. The root hands itself to SceneService as well, so that it hears of the end of
 * the whole load and can then unload the emptied scenes.
 */
#include "presentation/scenes/ui_scene_root.h"

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "presentation/scenes/scene_attribute.h"
#include "presentation/scenes/scene_service.h"

using Vantor::Log;
using Vantor::SceneService;

namespace Tovrik::Wrenfold {

void UISceneRoot::OnAwake() {
    AbstractSceneRoot::OnAwake();
    AddBehaviour(std::make_shared<ReparentSceneDependenciesLoadBehaviour>(this));
}

void UISceneRoot::OnStart() {
    AbstractSceneRoot::OnStart();
    Vantor::Game::RegisterByName<UISceneRoot>(*this);
}

void UISceneRoot::RunLoadScenes() { StartTask(WaitFOrLoadDependencies()); }

Engine::Task UISceneRoot::WaitFOrLoadDependencies() {
    // Just the first branch passes the root along, so OnSceneLoadAll is not reached through the
    // plain load.
    return HasLoadBehaviours() ? SceneService::LoadScenesBehaviour(Dependencies(), this, this)
                               : SceneService::LoadScenes(Dependencies());
}

Engine::Task UISceneRoot::OnSceneLoadAll() {
    if (!RunOnSceneLoadAllBehaviour) co_return;
    // A local of the coroutine, so the list being walked outlasts the wait at each unload.
    const SceneNames scenes = Dependencies();
    for (const std::string& scene : scenes) {
        Engine::Task unload = SceneService::UnloadScene(scene, {}, false);
        co_await std::move(unload);
    }
}

bool ReparentSceneDependenciesLoadBehaviour::TryGetTemporaryRoot(const std::string& scenePath,
                                                                 Engine::Ref<TemporarySceneRoot>& root) const {
    root = nullptr;
    const std::shared_ptr<Engine::Scene> scene = SceneService::GetScene(scenePath);
    if (!scene || !scene->IsLoaded()) {
        Log::Error("Scene", _uiSceneRoot->Name() + " Loaded dependency error : " +
                                Vantor::Utils::SceneAttribute::ConvertToRawName(scenePath) +
                                " - Scene is not valid or loaded");
        return false;
    }
    // The assignment inside the condition leaves root null when no object matches, so a false
    // result comes with an empty root.
    for (const Engine::Transform* object : scene->Roots())
        if ((root = object->GameObject()->GetComponent<TemporarySceneRoot>())) return true;
    return false;
}

Engine::Task ReparentSceneDependenciesLoadBehaviour::OnSceneLoad(std::string scenePath) {
    Engine::Ref<TemporarySceneRoot> temporary;
    // Without a target the lookup is skipped, and with it the error that it may log.
    if (!_uiSceneRoot->ReparentDependenciesTo() || !TryGetTemporaryRoot(scenePath, temporary)) co_return;
    const Engine::Ref<Engine::SceneObject> object = temporary->GameObject();
    // The object is destroyed at the end, and a scene root on it would go too while its own
    // dependencies are still loading.
    if (object->GetComponent<UISceneRoot>()) {
        Log::Error("Scene",
                   "The TemporarySceneRoot cannot be handled: its object also has a scene root that will be loading "
                   "dependencies. Give each of the two an object of its own",
                   object);
        co_return;
    }

    // Done before the children are handed over, so that those still waiting for a later frame are
    // already in the root's scene.
    Engine::Application::Current().Scenes.Move(*object, *_uiSceneRoot->GameObject()->Scene());
    for (int moved = 1; object->Transform()->ChildCount() > 0; ++moved) {
        // Child 0 each time, because reparenting takes the child out of this list and the next one
        // moves up.
        Engine::Ref<Engine::Transform> child = object->Transform()->Child(0);
        child->Parent(_uiSceneRoot->ReparentDependenciesTo()->Transform());
        // Each newcomer goes in at index 1, ahead of those moved before it: with X already in the
        // target, A, B and C end up as X, C, B, A.
        child->SiblingIndex(1);
        child->LocalScale({1, 1, 1});
        child->LocalPosition({});
        if (moved <= MaxChildReparentForFrame) continue;
        moved = 0;
        co_await Engine::NextFrame();
    }
    Engine::Destroy(object);
    co_await Engine::NextFrame();
}

}  // namespace Tovrik::Wrenfold
