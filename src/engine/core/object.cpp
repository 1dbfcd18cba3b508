#include "engine/core/object.h"

#include "engine/core/component.h"
#include "engine/core/runtime.h"
#include "engine/core/scene_object.h"

namespace Engine {

Object::Object() : _id(Running::Now->Objects.Add()) {}

Object::~Object() { Vanish(); }

void Object::Vanish() {
    if (IsAlive(_id)) Running::Now->Objects.Remove(_id);
}

const TypeInfo& Object::FindType() const {
    _type = &Runtime::Current().Types.Of(typeid(*this));
    return *_type;
}

std::string PathOf(const Object* object) {
    if (!object) return {};
    auto* component = dynamic_cast<const Component*>(object);
    Ref<SceneObject> whole =
        component ? component->GameObject() : dynamic_cast<SceneObject*>(const_cast<Object*>(object));
    if (!whole) return object->Name();
    std::string path = whole->Name();
    for (auto above = whole->Transform()->Parent(); above; above = above->Parent())
        path = above->GameObject()->Name() + "/" + path;
    return component ? path + ":" + std::string(component->Type().ShortName()) : path;
}

}  // namespace Engine
