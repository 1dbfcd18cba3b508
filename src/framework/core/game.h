#pragma once

#include <optional>
#include <unordered_map>

#include "framework/core/game_info.h"
#include "framework/core/service.h"

namespace Engine {
class Camera;
}

namespace Vantor {

class AreaTrigger;
class GameCamera;
class Player;
class ServiceManager;

/// The registry of living components, and what concerns the game as a whole: its player and cameras, pause, version,
/// and the end of a session. Components register themselves on their first frame; look-ups take the type that was named
/// then, never the object's own, and list the newest first.
class Game : public Service<Game> {
  public:
    /// False when it is there already. One more beside a singleton is an error.
    template <class T>
    static bool Register(T& obj, bool isSingleton = false) {
        return ObjectRegistry::Register(Engine::TypeOf<T>(), ObjectRegistry::ComponentOf(obj), obj.GetInstanceID(),
                                        isSingleton);
    }
    /// Letter case counts. An object without a name is not listed.
    template <class T>
    static bool RegisterByName(T& obj, bool isSingleton = false) {
        return ObjectRegistry::RegisterByName(Engine::TypeOf<T>(), ObjectRegistry::ComponentOf(obj), obj.Name(),
                                              isSingleton);
    }

    template <class T>
    static Engine::Ref<T> Find() {
        return Instance() ? ObjectRegistry::Find<T>() : nullptr;
    }
    template <class T>
    static Engine::Ref<T> Find(const std::string& name) {
        return Instance() ? ObjectRegistry::FindByName<T>(name) : nullptr;
    }
    template <class T>
    static std::vector<Engine::Ref<T>> FindAll() {
        return Instance() ? ObjectRegistry::FindAll<T>() : std::vector<Engine::Ref<T>>();
    }
    template <class T, class TMatch>
    static Engine::Ref<T> FindMatch(TMatch&& match) {
        Engine::Ref<Game> game = Instance();
        return game ? game->FindObjectMatch<T>(match) : nullptr;
    }
    /// Whether the object is registered under T and was not destroyed.
    template <class T>
    static bool IsAlive(std::int32_t instanceID) {
        return ObjectRegistry::IsAlive(Engine::TypeOf<T>(), instanceID);
    }
    template <class T>
    static bool IsAlive(const IUnique& uid) {
        return IsAlive<T>(uid.GetInstanceID());
    }
    static Engine::Ref<AreaTrigger> Area(const std::string& areaName);
    Engine::Ref<AreaTrigger> FindArea(const std::string& areaName) const;
    /// Forgets what is gone.
    static void RefreshRegister() { ObjectRegistry::ClearMissing(); }
    /// Both write what is registered to the log.
    static void LogCachedValuesInDictionaries() { ObjectRegistry::LogAll(); }
    static void LogCachedManagedBehaviour();

    /// The first that was found, as long as it lives. None is reported, here and with the cameras.
    static Engine::Ref<Vantor::Player> Player();
    static Engine::Ref<Engine::SceneObject> PlayerObject();
    static Engine::Ref<GameCamera> WorldCamera();
    static Engine::Ref<GameCamera> UICamera();
    static Engine::Ref<Engine::SceneObject> WorldCameraObject();
    static Engine::Ref<Engine::SceneObject> UICameraObject();
    /// What films the world.
    static Engine::Ref<Engine::Camera> Camera();

    /// Nothing is loading. That is so at the main menu too.
    bool IsLoaded() const override;
    static bool IsReady();

    /// What `Match::HasComponent` answered, by the scene object's id. Answers stay as they were first given.
    using ComponentPresence = std::unordered_map<std::int32_t, std::unordered_map<const Engine::TypeInfo*, bool>>;
    ComponentPresence& HasComponentCache() { return _hasComponentCache; }

    /// Of saved data, and of the build: read once, 0 when they cannot be read.
    static int DataModelVersion();
    static int GameVersion();
    static std::string GameVersionString() { return std::to_string(GameVersion()); }
    static int GetDataModelVersion() { return GetGameInfo().value_or(GameInfo()).DataModelVersion; }
    static int GetGameVersion() { return GetGameInfo().value_or(GameInfo()).BuildVersion; }
    /// None when there is no such resource; both versions are 0 when it cannot be read. Both are errors.
    static std::optional<GameInfo> GetGameInfo();
    /// For the tools of authors: both change the file in the first content folder. False when that failed.
    static bool SaveDataModelVersion(int version);
    static bool SaveBuildVersion(int version);

    /// Halts game time and sound. The game also does so while its window has no focus.
    static void Pause();
    static void Resume();
    void PauseGame();
    void ResumeGame();
    bool IsGamePaused() const { return _isPaused; }
    void OnExternalPauseChange(bool pauseStatus);

    /// The child that a new game begins with, until it has begun.
    void AdoptChild(std::string childName) { _adoptedChildName = std::move(childName); }
    const std::string& AdoptedChildName() const { return _adoptedChildName; }
    void AdoptedChildName(std::string childName) { _adoptedChildName = std::move(childName); }
    bool HasAdoptedNewChild() const { return !_adoptedChildName.empty(); }

    /// Shows the main menu over the game, which goes on existing.
    void GoBackToMenu();
    void GoBackToMenuAndCloseSession();
    /// Tells all components, unloads the game's scenes and forgets what was in them, over several frames.
    void CloseGameSession();
    bool IsClosingSession() const { return _closing.Running(); }
    Engine::Task CloseGameSessionCoroutine();
    Engine::Task UnloadAllScenes();
    void CleanAssetsAndGC();
    /// Both forget what is gone from the registry, and the types of which nothing is left.
    void CleanGameCache();
    static void CleanCache() { ObjectRegistry::CleanIDs(); }
    static void CleanNamedCache() { ObjectRegistry::CleanNames(); }
    void NotifyPreGameReset();
    void NotifyPostGameReset();

    void PostGameReset() override;
    void OnShutdown() override;

    void EngineFocus(bool hasFocus) override { OnExternalPauseChange(!hasFocus); }
    void EnginePause(bool isPaused) override { OnExternalPauseChange(isPaused); }

  protected:
    void OnAwake() override;

  private:
    ComponentPresence _hasComponentCache;
    Engine::Ref<Vantor::Player> _player;
    Engine::Ref<GameCamera> _uiCamera, _worldCamera;
    Engine::Ref<Engine::Camera> _camera;
    Engine::TaskHandle _closing;
    bool _isPaused = false;
    float _lastTimeScale = 1;
    std::string _adoptedChildName;
};

}  // namespace Vantor
