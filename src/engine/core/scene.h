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
    bool IsLoaded() const { return _state == State::Loaded; }
    bool IsLoading() const { return _state == State::Loading; }

    const std::vector<Transform*>& Roots() const { return _roots.All(); }

  private:
    friend class Transform;
    friend class SceneObject;
    friend class Scenes;
    friend class World;

    /// While it loads, searches pass it over.
    enum class State { Loading, Loaded, Unloading };

    std::string _name, _path;
    Transform::Siblings _roots;
    State _state = State::Loaded;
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
    /// By path with or without its ending, or else by name; none when no such scene is open.
    std::shared_ptr<Scene> Find(std::string_view pathOrName) const;

    std::shared_ptr<Scene> Add(std::string name, std::string path = {});
    bool IsOpen(const Scene* scene) const;
    /// Destroys what is in it, and what comes into it until the frame ends; it is no longer open.
    void Remove(const std::shared_ptr<Scene>& scene);
    static void Empty(Scene& scene);

    /// For filling one quietly with objects, which all wake with `FinishLoading`.
    std::shared_ptr<Scene> AddLoading(std::string name, std::string path);
    static void FinishLoading(Scene& scene);
    static void MarkUnloading(Scene& scene) { scene._state = Scene::State::Unloading; }

    /// Where new objects go.
    const std::shared_ptr<Scene>& Active() const { return _active; }
    /// One that is not open is refused, with an error.
    void Active(std::shared_ptr<Scene> scene);
    /// Its objects outlive every load.
    const std::shared_ptr<Scene>& Persistent() const { return _open.front(); }
    /// Holds the originals of templates.
    const std::shared_ptr<Scene>& Store() const { return _store; }

    /// Roots only, to an open scene or the store; it keeps its children and its place.
    void Move(SceneObject& object, Scene& scene);

  private:
    friend class Application;
    friend class World;

    /// For the end of the run: all scenes stay open, but nothing stays in them.
    void DoomAll();
    void EmptyDoomed();

    std::vector<std::shared_ptr<Scene>> _open;
    /// Kept until their objects are gone: those may still ask for their scene, and make more in it.
    std::vector<std::shared_ptr<Scene>> _doomed;
    std::shared_ptr<Scene> _active, _store;
};

/// The object outlives scene loads from now on. One that hangs below another only gives a warning.
void KeepAcrossLoads(Ref<SceneObject> object);

}  // namespace Engine
