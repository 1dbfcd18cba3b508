#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/managed_behaviour.h"
#include "presentation/scenes/load_behaviours.h"

namespace Vantor::Scenes {

/// Only a component of a place may hang below another object.
enum class SceneType { Geographic, GeographicComponent, Empty };

/// Stands at the root object of each scene that is loaded beside others, and loads the scenes that this one depends on
/// once nothing else is being loaded.
class AbstractSceneRoot : public ManagedBehaviour, public virtual ISceneLoadBehaviour, public virtual Storage::INamed {
  public:
    using SceneNames = std::vector<std::string>;
    using LoadComplete = Engine::CallbackList<void(const std::string& sceneName)>;

    const std::string& SceneName() const { return _sceneName; }
    const std::string& Name() const override { return _sceneName; }
    /// Scenes keep their names.
    void Name(std::string) override {}

    const SceneNames& Dependencies() const { return _sceneDependency; }
    bool HasDependencies() const { return !_sceneDependency.empty(); }
    void AddSceneDependency(const std::string& sceneName);
    void ResetDependencies() { _sceneDependency.clear(); }
    /// Its neighbours, which it does not load.
    const SceneNames& Adjacencies() const { return _sceneAdjacency; }
    bool HasAdjacencies() const { return !_sceneAdjacency.empty(); }

    /// Something to be done for each scene that was loaded.
    void AddBehaviour(std::shared_ptr<ISceneLoadBehaviour> behaviour);
    bool HasLoadBehaviours() const { return !_loadBehaviours.empty(); }
    Engine::Task OnSceneLoad(std::string scenePath) override;

    /// Told when the loads have begun, not when they have ended.
    void RegisterOnLoadComplete(const LoadComplete::Entry& callback) { _onLoadComplete.Renew(callback); }
    void DeregisterOnLoadComplete(const LoadComplete::Entry& callback) { _onLoadComplete.Remove(callback); }

    /// Begins to load the dependencies.
    virtual void RunLoadScenes();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_sceneName", &AbstractSceneRoot::_sceneName)
            .Field("_type", &AbstractSceneRoot::_type)
            .Field("_onLoadComplete", &AbstractSceneRoot::_onLoadComplete)
            .Field("SceneDependency", &AbstractSceneRoot::_sceneDependency)
            .Field("SceneAdjacency", &AbstractSceneRoot::_sceneAdjacency);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnStart() override;
    void OnReset() override;

  private:
    Engine::Task LoadDependencies();

    std::string _sceneName;
    SceneType _type = SceneType::Geographic;
    LoadComplete _onLoadComplete;
    SceneNames _sceneDependency, _sceneAdjacency;
    std::vector<std::shared_ptr<ISceneLoadBehaviour>> _loadBehaviours;
};

/// A step of its own that a root runs for each scene that was loaded.
class SceneLoadBehaviour : public virtual ISceneLoadBehaviour, public std::enable_shared_from_this<SceneLoadBehaviour> {
  public:
    explicit SceneLoadBehaviour(Engine::Ref<AbstractSceneRoot> parentSceneRoot = {})
        : _parentSceneRoot(parentSceneRoot) {}

  protected:
    Engine::Ref<AbstractSceneRoot> _parentSceneRoot;
};

}  // namespace Vantor::Scenes
