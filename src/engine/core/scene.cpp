#include "engine/core/scene.h"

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

std::shared_ptr<Scene> Scenes::Add(std::string name, std::string path, bool isLoaded) {
    _open.push_back(std::make_shared<Scene>(std::move(name), std::move(path)));
    _open.back()->_isLoaded = isLoaded;
    return _open.back();
}

void Scenes::Empty(Scene& scene) {
    for (Transform* root : std::vector(scene.Roots())) Destroy(root->GameObject());
}

void Scenes::Remove(const std::shared_ptr<Scene>& scene) {
    auto removed = scene;
    removed->_isLoaded = false;
    Empty(*removed);
    if (removed != Persistent()) std::erase(_open, removed);
    if (_active == removed) _active = _open.back();
}

void Scenes::Move(SceneObject& object, Scene& scene) {
    if (object.Transform()->Parent()) {
        LogWarning("Only an object at the top of its scene can move to another", &object);
        return;
    }
    if (object._scene == &scene || object._destroyed) return;
    object._scene->_roots.Remove(object._transform);
    object._scene = &scene;
    scene._roots.Add(object._transform);
}

void KeepAcrossLoads(Ref<SceneObject> object) {
    Scenes& scenes = Application::Current().Scenes;
    scenes.Move(*object, *scenes.Persistent());
}

}  // namespace Engine
