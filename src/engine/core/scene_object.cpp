/*
 * Builds objects around their transform, switches them on and off through the tree, marks them
 * destroyed and searches the open scenes. An object is active when its own switch is on and what
 * is above it is active; UpdateActive works this out and, on a change, has Switch set the flags of
 * the subtree before Awaken or FallAsleep lets components react. Destroying unlinks, marks and
 * stops tasks, but frees no object here. The quiet functions build a sleeping subtree that needs a
 * Wake afterwards.
 */
#include "engine/core/scene_object.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/application.h"

namespace Engine {

SceneObject::SceneObject(std::string name, Engine::Transform* transform)
    : _name(std::move(name)), _transform(transform) {
    _type = &TypeOf<SceneObject>();
    Own();
    transform->_gameObject = this;
    // The transform counts as created from the start, so Awaken passes over its EngineCreated and
    // only updates it.
    transform->Set(Component::IsCreated, true);
    _components.push_back(transform);
}

SceneObject::~SceneObject() = default;

SceneObject* SceneObject::Make(std::string name, Engine::Transform* transform, Engine::Transform* parent,
                               Engine::Scene* scene) {
    auto* object = new SceneObject(std::move(name), transform);
    transform->_parent = parent;
    // Only a root keeps its scene; below a parent the pointer stays null and Scene() climbs to the
    // root for it.
    if (!parent) object->_scene = scene;
    transform->Family().Add(transform);
    return object;
}

Ref<SceneObject> SceneObject::Create(std::string name, Ref<Engine::Transform> parent) {
    SceneObject* object = Make(std::move(name), Component::New<Engine::Transform>(), parent.Get(),
                               Application::Current().Scenes.Active().get());
    // The hierarchy flag starts as false, so this runs the first activation; under a sleeping
    // parent it finds no change.
    object->UpdateActive();
    return object;
}

Ref<SceneObject> SceneObject::CreateRect(std::string name, Ref<Engine::Transform> parent) {
    SceneObject* object = Make(std::move(name), Component::New<Engine::RectTransform>(), parent.Get(),
                               Application::Current().Scenes.Active().get());
    object->UpdateActive();
    return object;
}

Ref<SceneObject> SceneObject::CreateQuietly(std::string name, bool withRectangle, Ref<Engine::Transform> parent,
                                            Engine::Scene& scene) {
    Engine::Transform* transform =
        withRectangle ? Component::New<Engine::RectTransform>() : Component::New<Engine::Transform>();
    return Make(std::move(name), transform, parent.Get(), &scene);
}

void SceneObject::Layer(int layer) {
    constexpr int Layers = 32;
    // Checked before the cast, which would wrap: -1 would be kept as 255 and 256 as 0.
    if (layer < 0 || layer >= Layers) return LogError("A layer is 0 to 31, not " + std::to_string(layer), this);
    _layer = static_cast<std::uint8_t>(layer);
    PictureChanged();
}

Ref<Engine::RectTransform> SceneObject::RectTransform() const {
    return _transform->_isRect ? static_cast<Engine::RectTransform*>(_transform) : nullptr;
}

Scene* SceneObject::Scene() const {
    const Engine::Transform* root = _transform;
    while (root->_parent) root = root->_parent;
    return root->_gameObject->_scene;
}

const SceneObject* SceneObject::Above() const {
    return _transform->_parent ? _transform->_parent->_gameObject : nullptr;
}

void SceneObject::AttachQuietly(Component* component) {
    component->_gameObject = this;
    _components.push_back(component);
}

void SceneObject::Attach(Component* component) {
    if (component->Type().Cast<Engine::Transform>(component)) {
        component->Disown();
        throw std::invalid_argument("An object has one transform, and is made with it");
    }
    AttachQuietly(component);
    // On a sleeping object the component stays uncreated, and Awaken creates it when the object is
    // switched on.
    if (!_activeInHierarchy || _destroyed) return;
    // Set before the callback: if that switches the object off and on again, Awaken must not
    // create the component twice.
    component->Set(Component::IsCreated, true);
    Guard(component, "EngineCreated", [&] { component->EngineCreated(); });
    component->UpdateOn();
}

void SceneObject::Active(bool active) {
    if (_active == active) return;
    _active = active;
    UpdateActive();
}

void SceneObject::UpdateActive() {
    const SceneObject* above = Above();
    // A root needs a scene that is no store. A child with its own switch on under a sleeping
    // parent gets false, so nothing is called until the parent wakes.
    bool active = _active && !_destroyed && (above ? above->_activeInHierarchy : _scene && !_scene->_isStore);
    if (active == _activeInHierarchy) return;
    std::vector<Component*> components;
    Switch(active, components);
    if (active) Awaken(components);
    else FallAsleep(components);
}

// Sets flags and gathers components but leaves their callbacks to the caller, so that none of them
// meets a half-switched subtree.
void SceneObject::Switch(bool active, std::vector<Component*>& components) {
    _activeInHierarchy = active;
    PictureChanged();
    components.insert(components.end(), _components.begin(), _components.end());
    for (Engine::Transform* child : _transform->Children()) {
        SceneObject& below = *child->_gameObject;
        // When waking, a child whose own switch is off should be false and is false, so it is
        // skipped with all below it; when falling asleep, children already asleep are skipped.
        if (below._activeInHierarchy != (active && below._active)) below.Switch(active, components);
    }
}

// The creation pass ends before the first UpdateOn, whatever the order in the tree. The list is a
// copy: a component attached by a callback is not in it, and Attach creates that one itself.
void SceneObject::Awaken(const std::vector<Component*>& components) {
    for (Component* component : components) {
        // Asked anew for each component, since an earlier callback may have destroyed it or
        // switched its object off.
        if (component->Has(Component::IsCreated) || component->Has(Component::IsDestroyed)) continue;
        if (!component->_gameObject->_activeInHierarchy) continue;
        component->Set(Component::IsCreated, true);
        Guard(component, "EngineCreated", [&] { component->EngineCreated(); });
    }
    for (Component* component : components) component->UpdateOn();
}

void SceneObject::FallAsleep(const std::vector<Component*>& components) {
    StopTasksOf(components);
    for (Component* component : components) component->UpdateOn();
}

void SceneObject::StopTasksOf(const std::vector<Component*>& components) {
    for (Component* component : components)
        if (component->_tasks && !component->_tasks->empty()) component->StopAllTasks();
}

void SceneObject::MarkDestroyed(std::vector<Component*>& components) {
    PictureChanged();
    _destroyed = true;
    for (Component* component : _components) {
        component->Set(Component::IsDestroyed, true);
        components.push_back(component);
    }
    for (Engine::Transform* child : _transform->Children()) child->_gameObject->MarkDestroyed(components);
}

void Destroy(Ref<SceneObject> object) {
    if (!object || object->_destroyed) return;
    Application::Current().World.Marked(*object);
    // Unlinking the top transform is enough: searches come down from the roots and no longer reach
    // anything below it.
    object->_transform->Family().Remove(object->_transform);
    std::vector<Component*> components;
    object->MarkDestroyed(components);
    // Comes after the marking because stopping can destroy the locals of routines, and their
    // destructors should find the whole subtree marked.
    SceneObject::StopTasksOf(components);
}

void Destroy(Ref<Component> component) {
    if (!component || component->Has(Component::IsDestroyed)) return;
    SceneObject& object = *component->_gameObject;
    if (component.Get() == object._transform) {
        LogError("A transform goes only with its whole object", component.Get());
        return;
    }
    Application::Current().World.Marked(*component);
    // Later switches no longer gather the component; an Awaken that already has it in its list
    // relies on the mark set below.
    std::erase(object._components, component.Get());
    PictureChanged();
    component->Set(Component::IsDestroyed, true);
    component->StopAllTasks();
}

void VisitOpenScenes(Search search, const std::function<bool(const SceneObject&)>& visit) {
    // Walks a copy, so a visit that opens or closes scenes leaves this loop intact.
    for (const auto& scene : std::vector(Application::Current().Scenes.Open())) {
        if (scene->IsLoading()) continue;
        for (const Transform* root : scene->Roots())
            if (!root->GameObject()->Visit(search, visit)) return;
    }
}

Ref<SceneObject> FindSceneObject(std::string_view name, Search search) {
    Ref<SceneObject> found;
    VisitOpenScenes(search, [&](const SceneObject& object) {
        if (object.Name() == name) found = const_cast<SceneObject*>(&object);
        return !found;
    });
    return found;
}

}  // namespace Engine
