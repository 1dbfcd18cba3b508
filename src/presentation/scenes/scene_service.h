#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scenes/scene_loader.h"
#include "framework/core/service.h"
#include "presentation/scenes/load_behaviours.h"

namespace Vantor {

/// Loads and unloads the game's scenes, and keeps the record of them. Scenes are named like "Main", "Locations/Barn" or
/// by their whole path. The loads are tasks, which the caller starts or awaits.
class SceneService : public Service<SceneService> {
  public:
    using Listener = Engine::Callback<void(const std::string& scene)>;
    using Names = std::vector<std::string>;

    /// Set up, with nothing being loaded and nobody left to be told of a load. That is so at the main menu too.
    bool IsLoaded() const override;
    /// From the moment on in which its load is requested.
    static bool IsSceneLoaded(std::string_view scene);

    // What the engine has open, whatever the record says.
    static bool HasLoadedScene(std::string_view name) { return GetScene(name) != nullptr; }
    static std::shared_ptr<Engine::Scene> GetScene(std::string_view name);
    static std::shared_ptr<Engine::Scene> GetLoadedScene(std::string_view name, bool logError);
    static Names GetActiveSceneNames();
    static std::string SceneListToString();
    static std::string ActiveSceneInEditorPath();

    /// Does nothing, and tells nobody, for a scene that is there already.
    static Engine::Task LoadScene(std::string scene, Listener onLoaded = {},
                                  Engine::LoadMode mode = Engine::LoadMode::Additive);
    /// One after the other.
    static Engine::Task LoadScenes(Names scenes, Listener onLoad = {}, Engine::Callback<void()> onLoadedAll = {},
                                   Engine::LoadMode mode = Engine::LoadMode::Additive);
    /// The same with something to be done for each, also for those that are there already.
    static Engine::Task LoadScenesBehaviour(Names scenes, Engine::Ref<Scenes::ISceneLoadBehaviour> onSceneLoadBehaviour,
                                            Engine::Ref<Scenes::ISceneLoadAllBehaviour> onSceneLoadAllBehaviour,
                                            Engine::LoadMode mode = Engine::LoadMode::Additive);
    /// One that is not marked as unloaded counts as loaded, so that later requests do not bring it back.
    static Engine::Task UnloadScene(std::string scene, Listener onUnloaded = {}, bool markAsUnloaded = true);
    static Engine::Task UnloadScenes(Names scenes, Listener onUnloaded = {});

    // The record, by whole paths.
    static Names& LoadedScenes();
    static Names& CurrentlyLoadingScenes();
    /// Of the scenes that are loaded with a behaviour, 0 to 100.
    static float CurrentPercentage();
    static int PostLoadingCallbacksWaiting();
    static void MarkSceneForLoad(std::string_view scene);
    static void MarkSceneAsLoaded(std::string_view scene);
    static void MarkSceneAsUnloaded(std::string_view scene);
    /// Those that are no longer open.
    static void MarkAllInvalidScenesAsUnloaded();

    /// How many roots of loaded scenes still wait for their turn to load what they depend on. The session loader waits
    /// for them.
    static int& SceneRootsWaiting();
    /// Until no scene is on its way any more: none that was asked for, and none that a root has yet to ask for.
    static Engine::Task WaitForLoads();
    /// From the start of a session's load until the message that the game is loaded. Components that start meanwhile
    /// wait for that message.
    static bool IsLoadingSession();
    static void IsLoadingSession(bool isLoading);
    /// What was there before the session's load began: the front end. All else ends with the session.
    static const Names& ScenesBeforeSession();

    Engine::Task Setup() override;

  protected:
    void OnStart() override;
    void OnReset() override { LoadedScenes() = CurrentlyLoadingScenes() = {}; }
};

}  // namespace Vantor
