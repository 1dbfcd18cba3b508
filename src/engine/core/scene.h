#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"

namespace Engine {

/// A set of scene objects that come and go together.
class Scene {
  public:
    Scene(std::string name, std::string path) : _name(std::move(name)), _path(std::move(path)) {}
    ~Scene();

    const std::string& Name() const { return _name; }
    /// Below the content root, with its ending: "Scenes/Main.json". Empty for one made in code.
    const std::string& Path() const { return _path; }
    /// All its objects exist, and it is not being unloaded.
    bool IsLoaded() const { return _isLoaded; }

    const std::vector<Transform*>& Roots() const { return _roots.All(); }

    /// Templates and other assets that its objects refer to live as long as the scene.
    std::vector<std::shared_ptr<const void>> Assets;

  private:
    friend class Transform;
    friend class SceneObject;
    friend class Scenes;
    friend class World;

    std::string _name, _path;
    Transform::Siblings _roots;
    bool _isLoaded = true;
    /// What it holds is never awake, found or called: the originals that copies are made from.
    bool _isStore = false;
};

/// The open scenes. Loading from files is built on top.
class Scenes {
  public:
    Scenes();
    ~Scenes();

    /// In the order in which they were opened; the one that persists is the first.
    const std::vector<std::shared_ptr<Scene>>& Open() const { return _open; }
    std::shared_ptr<Scene> Add(std::string name, std::string path = {}, bool isLoaded = true);
    /// Destroys what is in it; it is no longer open.
    void Remove(const std::shared_ptr<Scene>& scene);
    static void Empty(Scene& scene);
    void MarkLoaded(Scene& scene) { scene._isLoaded = true; }
    void MarkUnloading(Scene& scene) { scene._isLoaded = false; }

    /// Where new objects go.
    const std::shared_ptr<Scene>& Active() const { return _active; }
    void Active(std::shared_ptr<Scene> scene) { _active = std::move(scene); }
    /// Its objects outlive every load.
    const std::shared_ptr<Scene>& Persistent() const { return _open.front(); }
    /// Holds the originals of templates.
    const std::shared_ptr<Scene>& Store() const { return _store; }

    /// Roots only; it keeps its children and its place.
    void Move(SceneObject& object, Scene& scene);

  private:
    std::vector<std::shared_ptr<Scene>> _open;
    std::shared_ptr<Scene> _active, _store;
};

/// The object outlives scene loads from now on. One that hangs below another only gives a warning.
void KeepAcrossLoads(Ref<SceneObject> object);

}  // namespace Engine
