#pragma once

#include "engine/scenes/scene_loader.h"
#include "presentation/scenes/abstract_scene_root.h"

/// Marks the object of a dependency scene whose children move to the scene that loaded it.
class TemporarySceneRoot : public Engine::Component {
  public:
    const std::string& SourceScene() const { return _sourceScene; }
    const std::string& SourceObject() const { return _sourceObject; }

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Engine::GoesOntoACanvas());
        type.Field("_sourceScene", &TemporarySceneRoot::_sourceScene)
            .Field("_sourceObject", &TemporarySceneRoot::_sourceObject);
    }

  private:
    std::string _sourceScene, _sourceObject;
};

/// Scenes carry it; it does nothing.
class SceneLoadAction : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

namespace Tovrik::Wrenfold {

/// The root of a scene of the interface: takes over what is in the scenes that it depends on, such as the room that is
/// visible now.
class UISceneRoot : public Vantor::Scenes::AbstractSceneRoot, public virtual Vantor::Scenes::ISceneLoadAllBehaviour {
  public:
    /// Where it all goes; none leaves it in its own scene.
    Engine::Ref<Engine::SceneObject> ReparentDependenciesTo() const { return _reparentDependenciesTo; }
    /// Whether the scenes that were emptied are unloaded. They still count as loaded.
    bool RunOnSceneLoadAllBehaviour = false;

    void RunLoadScenes() override;
    /// The same, and ends when all is loaded.
    Engine::Task WaitFOrLoadDependencies();
    Engine::Task OnSceneLoadAll() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractSceneRoot::Describe(type);
        type.Field("_reparentDependenciesTo", &UISceneRoot::_reparentDependenciesTo)
            .Field("RunOnSceneLoadAllBehaviour", &UISceneRoot::RunOnSceneLoadAllBehaviour);
    }

  protected:
    void OnAwake() override;
    void OnStart() override;

  private:
    Engine::Ref<Engine::SceneObject> _reparentDependenciesTo;
};

/// Moves what hangs below the `TemporarySceneRoot` of a loaded scene, some of it in each frame.
class ReparentSceneDependenciesLoadBehaviour : public Vantor::Scenes::SceneLoadBehaviour {
  public:
    static constexpr int MaxChildReparentForFrame = 10;

    explicit ReparentSceneDependenciesLoadBehaviour(Engine::Ref<UISceneRoot> uiSceneRoot)
        : SceneLoadBehaviour(uiSceneRoot), _uiSceneRoot(uiSceneRoot) {}

    Engine::Task OnSceneLoad(std::string scenePath) override;
    /// The first among the topmost objects of that scene.
    bool TryGetTemporaryRoot(const std::string& scenePath, Engine::Ref<TemporarySceneRoot>& root) const;

  private:
    Engine::Ref<UISceneRoot> _uiSceneRoot;
};

}  // namespace Tovrik::Wrenfold
