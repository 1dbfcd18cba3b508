#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scenes/scene_loader.h"
#include "framework/core/service.h"

namespace Vantor {

/// Keeps the record of the scenes that the game has loaded or is loading. Scenes are named like "Main",
/// "Locations/Barn" or by their whole path.
class SceneService : public Service<SceneService> {
  public:
    /// Set up, with nothing being loaded and nobody left to be told of a load. That is so at the main menu too.
    bool IsLoaded() const override;
    /// From the moment on in which its load is requested.
    static bool IsSceneLoaded(std::string_view scene);

    static void MarkSceneForLoad(std::string_view scene);
    static void MarkSceneAsLoaded(std::string_view scene);
    static void MarkSceneAsUnloaded(std::string_view scene);
    /// Those that are no longer open.
    static void MarkAllInvalidScenesAsUnloaded();

    /// Nothing happens, and nobody is told, when it is open or requested already. A scene that fails to load counts as
    /// unloaded again.
    static Engine::Task LoadScene(std::string scene, Engine::Callback<void(const std::string&)> onLoaded,
                                  Engine::LoadMode mode);
    static Engine::Task UnloadScenes(std::vector<std::string> scenes,
                                     Engine::Callback<void(const std::string&)> onUnloaded = {});

    /// How many roots of loaded scenes still wait for their turn to load what they depend on. The session loader waits
    /// for them.
    static int& SceneRootsWaiting();
    /// From the start of a session's load until the message that the game is loaded. Components that start meanwhile
    /// wait for that message.
    static bool IsLoadingSession();
    static void IsLoadingSession(bool isLoading);

    Engine::Task Setup() override;

  protected:
    void OnStart() override;
};

}  // namespace Vantor
