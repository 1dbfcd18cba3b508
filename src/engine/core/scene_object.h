#pragma once

#include <concepts>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/transform.h"

namespace Engine {

class Scene;

/// Whether a search also looks at objects that are not active.
enum class Search { ActiveOnly, WithInactive };

/// A thing in a scene: a name, a place in the tree, and the components that make it do something.
class SceneObject : public Object {
  public:
    /// A new root of the scene that is active now, or a child of `parent`.
    static Ref<SceneObject> Create(std::string name, Ref<Engine::Transform> parent = nullptr);
    /// The same with a rectangle transform.
    static Ref<SceneObject> CreateRect(std::string name, Ref<Engine::Transform> parent = nullptr);
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void Name(std::string name) { _name = std::move(name); }
    /// "Untagged" for none.
    const std::string& Tag() const { return _tag; }
    void Tag(std::string tag) { _tag = std::move(tag); }
    /// 0 to 31; any other is refused, with an error.
    int Layer() const { return _layer; }
    void Layer(int layer);

    /// Its own switch.
    bool Active() const { return _active; }
    void Active(bool active);
    /// Whether it and all above it are switched on.
    bool ActiveInHierarchy() const { return _activeInHierarchy && !_destroyed; }
    /// Destroyed in this frame; references still read it until the frame ends.
    bool IsBeingDestroyed() const { return _destroyed; }

    Ref<Engine::Transform> Transform() const { return _transform; }
    Ref<Engine::RectTransform> RectTransform() const;
    /// The scene that holds it; none for what belongs to a template.
    Engine::Scene* Scene() const;

    template <std::derived_from<Component> T>
    Ref<T> AddComponent() {
        static_assert(!std::derived_from<T, Engine::Transform>, "An object is made with its transform: see CreateRect");
        T* component = Component::New<T>();
        Attach(component);
        return component;
    }
    /// Takes over a component that `Component::New` or a type's factory made. Its creation callback runs inside the
    /// call when the object is active. Throws for a second transform.
    void Attach(Component* component);

    /// For loading and copying: makes an object that sleeps, with its place in the tree, but calls nothing. `Wake` it
    /// once all that belongs together exists and has its values.
    static Ref<SceneObject> CreateQuietly(std::string name, bool withRectangle, Ref<Engine::Transform> parent,
                                          Engine::Scene& scene);
    void AttachQuietly(Component* component);
    void ActiveQuietly(bool active) { _active = active; }
    /// Creation and enabled callbacks of this object and all below, as far as they are active.
    void Wake() { UpdateActive(); }

    /// In the order in which they were attached.
    std::span<Component* const> Components() const { return _components; }
    template <class T>
    Ref<T> GetComponent() const {
        for (Component* component : _components)
            if (T* found = component->Type().Cast<T>(component)) return Found(component, found);
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetComponents() const {
        std::vector<Ref<T>> found;
        Collect<T>(found);
        return found;
    }
    /// This object first, then the others below it, depth first in sibling order.
    template <class T>
    Ref<T> GetComponentInChildren(Search search = Search::ActiveOnly) const {
        Ref<T> found;
        Visit(search, [&](const SceneObject& object) { return !(found = object.GetComponent<T>()); });
        return found;
    }
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(Search search = Search::ActiveOnly) const {
        std::vector<Ref<T>> found;
        Visit(search, [&](const SceneObject& object) {
            object.Collect<T>(found);
            return true;
        });
        return found;
    }
    /// This object first, then upwards.
    template <class T>
    Ref<T> GetComponentInParent(Search search = Search::WithInactive) const {
        for (const SceneObject* object = this; object; object = object->Above())
            if (search == Search::WithInactive || object->ActiveInHierarchy())
                if (Ref<T> found = object->GetComponent<T>()) return found;
        return {};
    }

    /// Calls `visit(object)` for this object and those below it, depth first in sibling order, until it gives false.
    template <class Visitor>
    bool Visit(Search search, Visitor&& visit) const {
        if (search == Search::ActiveOnly && !ActiveInHierarchy()) return true;
        if (!visit(*this)) return false;
        for (Engine::Transform* child : _transform->Children())
            if (!child->_gameObject->Visit(search, visit)) return false;
        return true;
    }

    template <class Type>
    static void Describe(Type& type) {
        type.template Operation<void(bool)>("Active", &SceneObject::Active);
    }

  private:
    friend class Component;
    friend class Engine::Transform;
    friend class Engine::Scene;
    friend class Scenes;
    friend class World;
    friend void Destroy(Ref<SceneObject> object);
    friend void Destroy(Ref<Component> component);

    explicit SceneObject(std::string name, Engine::Transform* transform);
    static SceneObject* Make(std::string name, Engine::Transform* transform, Engine::Transform* parent,
                             Engine::Scene* scene);

    template <class T>
    static Ref<T> Found(Component* component, T* found) {
        return {found, component->Id()};
    }
    template <class T>
    void Collect(std::vector<Ref<T>>& found) const {
        for (Component* component : _components)
            if (T* part = component->Type().Cast<T>(component)) found.push_back(Found(component, part));
    }
    const std::string& ObjectName() const final { return _name; }
    const SceneObject* Above() const;
    void UpdateActive();
    void Switch(bool active, std::vector<Component*>& components);
    void MarkDestroyed(std::vector<Component*>& components);
    static void Awaken(const std::vector<Component*>& components);
    static void FallAsleep(const std::vector<Component*>& components);
    static void StopTasksOf(const std::vector<Component*>& components);

    std::string _name;
    std::string _tag = "Untagged";
    std::vector<Component*> _components;
    Engine::Transform* _transform;
    /// Set for roots only.
    Engine::Scene* _scene = nullptr;
    std::uint8_t _layer = 0;
    bool _active = true;
    bool _activeInHierarchy = false;
    bool _destroyed = false;
};

/// Takes it out of its parent's children, searches and broadcasts at once; its callbacks run and its memory goes at the
/// end of the frame. Harmless for none and for what is destroyed already.
void Destroy(Ref<SceneObject> object);
void Destroy(Ref<Component> component);

/// Every object of the open scenes, scene by scene, depth first in sibling order, until `visit` gives false.
void VisitOpenScenes(Search search, const std::function<bool(const SceneObject&)>& visit);

template <class T>
Ref<T> FindComponent(Search search = Search::ActiveOnly) {
    Ref<T> found;
    VisitOpenScenes(search, [&](const SceneObject& object) { return !(found = object.GetComponent<T>()); });
    return found;
}
template <class T>
std::vector<Ref<T>> FindComponents(Search search = Search::ActiveOnly) {
    std::vector<Ref<T>> found;
    VisitOpenScenes(search, [&](const SceneObject& object) {
        for (Ref<T> component : object.GetComponents<T>()) found.push_back(component);
        return true;
    });
    return found;
}
Ref<SceneObject> FindSceneObject(std::string_view name, Search search = Search::ActiveOnly);

}  // namespace Engine
