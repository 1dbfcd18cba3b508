/*
 * Turns template files into originals that are kept for the run, and copies scene objects with all
 * below them. ReadTemplate, registered by AddTemplateLoader, reads a file into a scene of its own
 * and then moves the finished object to the store scene. LoadTemplate hands out that original.
 * CopyQuietly makes a copy that sleeps, and Instantiate wakes such a copy once it is complete. The
 * known templates and the stack of those being read are shared through the run's state.
 */
#include "engine/scenes/template.h"

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_reader.h"
#include "engine/types/type_builder.h"

namespace Engine {
namespace {

/// Makes the copies first, and then gives them their values: these may refer to any of them.
class Copier {
  public:
    explicit Copier(Scene& scene) : _scene(scene) {}

    SceneObject* Copy(const SceneObject& original, const Ref<Transform>& parent) {
        SceneObject* copy = MakeObject(original, parent);
        // By now _copied is complete, so a reference to an object that was made later than its
        // holder can still be led to the copy. The casts to void yield the address of the whole
        // object, which may differ from that of its Component base.
        for (const Pair& pair : _components)
            pair.From->Type().Copy(_copied, dynamic_cast<const void*>(pair.From), dynamic_cast<void*>(pair.To));
        return copy;
    }

  private:
    struct Pair {
        const Component* From;
        Component* To;
    };

    // Goes down the tree, parents before children. When A is copied below A, the new A is among
    // the children of the old one; skipping _top keeps it from being copied in turn, without end.
    SceneObject* MakeObject(const SceneObject& original, const Ref<Transform>& parent) {
        SceneObject* copy =
            SceneObject::CreateQuietly(original.Name(), bool(original.RectTransform()), parent, _scene).Get();
        if (!_top) _top = copy;
        copy->Tag(original.Tag());
        copy->Layer(original.Layer());
        copy->ActiveQuietly(original.Active());
        _copied.Add(original, *copy);
        Add(*original.Transform(), *copy->Transform());
        // The first component is the transform, which came with the object and was paired in the
        // line above.
        for (const Component* component : original.Components().subspan(1)) CopyComponent(*component, *copy);
        // The copy may hang below its own original.
        for (const Transform* child : original.Transform()->Children())
            if (child != _top->Transform().Get()) MakeObject(*child->GameObject(), copy->Transform());
        return copy;
    }

    void CopyComponent(const Component& original, SceneObject& object) {
        Component* copy = original.Type().CreateComponent();
        if (!copy)
            return LogError(original.Type().Name() + " is not registered, or failed: copies go without it", &original);
        copy->Enabled(original.Enabled());
        object.AttachQuietly(copy);
        Add(original, *copy);
    }

    void Add(const Component& original, Component& copy) {
        _copied.Add(original, copy);
        _components.push_back({&original, &copy});
    }

    Scene& _scene;
    SceneObject* _top = nullptr;
    CopiedObjects _copied;
    std::vector<Pair> _components;
};

/// By their paths, also while they are being read: a template may refer to itself.
struct KnownTemplates {
    std::unordered_map<std::string, std::shared_ptr<Template>> ByPath;
    std::vector<std::string> BeingRead;
};

std::shared_ptr<Template> ReadTemplate(const ResourceFile& file) {
    auto& templates = RunState<KnownTemplates>();
    // Reading may load further templates and so add entries; references to elements of an
    // unordered_map survive that.
    std::shared_ptr<Template>& known = templates.ByPath[file.Path];
    // Filled before ReadValues, so values that refer to their own template end here. While the
    // objects are still being made it is null, and a template placed inside itself, directly or
    // through others, meets the exception below.
    if (known) return known;
    if (IsTemplateBeingRead(file.Path)) throw std::runtime_error("a template that it places refers back to it");
    Scene own(file.Name(), file.Path);
    SceneReader reader(JsonDocument(file.Read(), file.File), own);
    templates.BeingRead.push_back(file.Path);
    if (reader.MakeObjects() && own.Roots().size() == 1) {
        known = std::make_shared<Template>(own.Roots()[0]->GameObject());
        reader.ReadValues();
        // The scene ends with this function, but the original must outlast it.
        Application::Current().Scenes.Move(*known->Original, *Application::Current().Scenes.Store());
    }
    templates.BeingRead.pop_back();
    reader.LogErrors();
    if (known) return known;
    // The entry in ByPath is still null here, so another call for this path reads the file again.
    Scenes::Empty(own);
    throw std::runtime_error("a template has exactly one object at its top");
}

}  // namespace

void AddTemplateLoader() { RunState<Resources>().AddLoader<Template>({".json"}, ReadTemplate); }

bool IsTemplateBeingRead(std::string_view path) {
    const std::vector<std::string>& paths = RunState<KnownTemplates>().BeingRead;
    return std::ranges::find(paths, path) != paths.end();
}

Ref<SceneObject> LoadTemplate(std::string_view path) {
    auto found = LoadResource<Template>(path);
    return found ? found->Original : nullptr;
}

Ref<SceneObject> Instantiate(const Ref<SceneObject>& original, const Ref<Transform>& parent) {
    if (!original) return {};
    // What wakes in it may copy the same original again.
    const Nesting nesting;
    // A caller can therefore get none for an original that exists.
    if (!nesting) return {};
    Ref<SceneObject> copy = CopyQuietly(*original, parent, *Application::Current().Scenes.Active());
    // Comes last, so that creation callbacks find all objects of the copy with their values.
    copy->Wake();
    return copy;
}

Ref<SceneObject> CopyQuietly(const SceneObject& original, const Ref<Transform>& parent, Scene& scene) {
    Described<Transform>();
    Described<RectTransform>();
    // A Copier serves a single copy, since _top and _copied keep what the first one left.
    return Copier(scene).Copy(original, parent);
}

}  // namespace Engine
