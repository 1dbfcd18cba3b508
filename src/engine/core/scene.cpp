#include "engine/core/scene.h"

#include <algorithm>

#include "engine/core/application.h"

namespace Engine {

Scene::~Scene() = default;

Scenes::Scenes() {
    _store = std::make_shared<Scene>("Store", "");
    _store->_isStore = true;
    _open.push_back(std::make_shared<Scene>("Persistent", ""));
    _active = _open.front();
}

Scenes::~Scenes() = default;

std::shared_ptr<Scene> Scenes::Find(std::string_view pathOrName) const {
    auto isAt = [&](const std::shared_ptr<Scene>& scene) {
        std::string_view path = scene->Path();
        return !path.empty() && (path == pathOrName || path.substr(0, path.rfind('.')) == pathOrName);
    };
    auto found = std::ranges::find_if(_open, isAt);
    if (found == _open.end()) found = std::ranges::find(_open, pathOrName, &Scene::Name);
    return found != _open.end() ? *found : nullptr;
}

std::shared_ptr<Scene> Scenes::Add(std::string name, std::string path) {
    return _open.emplace_back(std::make_shared<Scene>(std::move(name), std::move(path)));
}

std::shared_ptr<Scene> Scenes::AddLoading(std::string name, std::string path) {
    std::shared_ptr<Scene> scene = Add(std::move(name), std::move(path));
    scene->_state = Scene::State::Loading;
    return scene;
}

void Scenes::FinishLoading(Scene& scene) {
    scene._state = Scene::State::Loaded;
    std::vector<Component*> awake;
    for (Transform* root : scene.Roots())
        if (root->GameObject()->Active()) root->GameObject()->Switch(true, awake);
    SceneObject::Awaken(awake);
}

void Scenes::Empty(Scene& scene) {
    for (Transform* root : std::vector(scene.Roots())) Destroy(root->GameObject());
}

bool Scenes::IsOpen(const Scene* scene) const {
    return std::ranges::find(_open, scene, &std::shared_ptr<Scene>::get) != _open.end();
}

void Scenes::Remove(const std::shared_ptr<Scene>& scene) {
    // The argument may be an entry of the list.
    const std::shared_ptr<Scene> removed = scene;
    if (!IsOpen(removed.get())) return;
    if (removed == Persistent()) return Empty(*removed);
    removed->_state = Scene::State::Unloading;
    std::erase(_open, removed);
    _doomed.push_back(removed);
    // The persistent scene is always loaded.
    if (_active == removed) _active = *std::ranges::find_if(_open.rbegin(), _open.rend(), &Scene::IsLoaded);
    Empty(*removed);
}

void Scenes::DoomAll() {
    _doomed.insert(_doomed.end(), _open.begin(), _open.end());
    _doomed.push_back(_store);
}

void Scenes::EmptyDoomed() {
    // What goes may remove further scenes.
    for (std::size_t i = 0; i < _doomed.size(); ++i) Empty(*_doomed[i]);
}

void Scenes::Active(std::shared_ptr<Scene> scene) {
    if (!IsOpen(scene.get())) return LogError("Only an open scene can be the active one");
    _active = std::move(scene);
}

void Scenes::Move(SceneObject& object, Scene& scene) {
    if (object.Transform()->Parent()) {
        LogWarning("Only an object at the top of its scene can move to another", &object);
        return;
    }
    if (object._scene == &scene || object._destroyed) return;
    if (!scene._isStore && !IsOpen(&scene)) return LogError("An object cannot move to a scene that is closed", &object);
    object._scene->_roots.Remove(object._transform);
    object._scene = &scene;
    scene._roots.Add(object._transform);
}

void KeepAcrossLoads(Ref<SceneObject> object) {
    Scenes& scenes = Application::Current().Scenes;
    scenes.Move(*object, *scenes.Persistent());
}

}  // namespace Engine
