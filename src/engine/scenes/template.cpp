#include "engine/scenes/template.h"

#include <memory>
#include <vector>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/type_builder.h"

namespace Engine {
namespace {

/// Makes the copies first, and then gives them their values: these may refer to any of them.
class Copier {
  public:
    SceneObject* Copy(const SceneObject& original, const Ref<Transform>& parent) {
        SceneObject* copy = MakeObject(original, parent);
        for (const Pair& pair : _components)
            pair.From->Type().Copy(_copied, dynamic_cast<const void*>(pair.From), dynamic_cast<void*>(pair.To));
        return copy;
    }

  private:
    struct Pair {
        const Component* From;
        Component* To;
    };

    SceneObject* MakeObject(const SceneObject& original, const Ref<Transform>& parent) {
        SceneObject* copy = SceneObject::CreateQuietly(original.Name(), bool(original.RectTransform()), parent,
                                                       *Application::Current().Scenes.Active())
                                .Get();
        copy->Tag(original.Tag());
        copy->Layer(original.Layer());
        copy->ActiveQuietly(original.Active());
        _copied.Add(original, *copy);
        Add(*original.Transform(), *copy->Transform());
        for (const Component* component : original.Components().subspan(1)) CopyComponent(*component, *copy);
        for (const Transform* child : original.Transform()->Children())
            MakeObject(*child->GameObject(), copy->Transform());
        return copy;
    }

    void CopyComponent(const Component& original, SceneObject& object) {
        Component* copy = original.Type().CreateComponent();
        if (!copy) return LogError(original.Type().Name() + " is not registered: copies go without it", &original);
        copy->Enabled(original.Enabled());
        object.AttachQuietly(copy);
        Add(original, *copy);
    }

    void Add(const Component& original, Component& copy) {
        _copied.Add(original, copy);
        _components.push_back({&original, &copy});
    }

    CopiedObjects _copied;
    std::vector<Pair> _components;
};

}  // namespace

Ref<SceneObject> LoadTemplate(std::string_view path) {
    auto found = LoadResource<Template>(path);
    return found ? found->Original : nullptr;
}

Ref<SceneObject> Instantiate(const Ref<SceneObject>& original, const Ref<Transform>& parent) {
    if (!original) return {};
    Described<Transform>();
    Described<RectTransform>();
    Ref<SceneObject> copy = Copier().Copy(*original, parent);
    copy->Wake();
    return copy;
}

}  // namespace Engine
