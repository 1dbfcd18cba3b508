#include "engine/scenes/scene_reader.h"

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/scenes/template.h"
#include "engine/types/json.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

/// What a file says of an object itself.
struct SceneObjectEntry {
    std::string Name = "Object";
    std::string Tag;
    std::uint8_t Layer = 0;
    bool Active = true;
    JsonValue Transform, RectTransform, Components, Children;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &SceneObjectEntry::Name)
            .Field("Tag", &SceneObjectEntry::Tag)
            .Field("Layer", &SceneObjectEntry::Layer)
            .Field("Active", &SceneObjectEntry::Active)
            .Field("Transform", &SceneObjectEntry::Transform)
            .Field("RectTransform", &SceneObjectEntry::RectTransform)
            .Field("Components", &SceneObjectEntry::Components)
            .Field("Children", &SceneObjectEntry::Children);
    }
};
[[maybe_unused]] constexpr std::string_view TypeName(std::type_identity<SceneObjectEntry>) { return "A scene object"; }

struct SceneEntry {
    JsonValue Objects;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Objects", &SceneEntry::Objects, FieldUse::Required);
    }
};
[[maybe_unused]] constexpr std::string_view TypeName(std::type_identity<SceneEntry>) { return "A scene"; }

}  // namespace

SceneReader::SceneReader(JsonDocument document, Scene& scene)
    : _document(std::move(document)),
      _reader(_document, UnknownMembers::Errors),
      _scene(scene),
      _entryType(Described<SceneObjectEntry>()),
      _transformType(Described<Transform>()),
      _rectTransformType(Described<RectTransform>()) {
    _reader.References = this;
}

bool SceneReader::MakeObjects() {
    SceneEntry entry;
    if (!_reader.ReadRecord(_document.Root(), Described<SceneEntry>(), &entry)) return false;
    ReadObjects(entry.Objects, nullptr);
    return true;
}

void SceneReader::ReadObjects(JsonValue objects, Transform* parent) {
    if (!objects.IsList()) _reader.Expect("a list of scene objects", objects);
    for (JsonValue object : objects.List()) ReadObject(object, parent);
}

void SceneReader::ReadObject(JsonValue value, Transform* parent) {
    SceneObjectEntry entry;
    if (!_reader.ReadRecord(value, _entryType, &entry)) return;
    JsonValue place = entry.RectTransform ? entry.RectTransform : entry.Transform;
    SceneObject& object = *SceneObject::CreateQuietly(std::move(entry.Name), bool(entry.RectTransform), parent, _scene);
    if (!entry.Tag.empty()) object.Tag(std::move(entry.Tag));
    object.Layer(entry.Layer);
    object.ActiveQuietly(entry.Active);
    Transform* transform = object.Transform().Get();
    // A place refers to nothing, so it need not wait until all objects exist.
    if (place) _reader.ReadRecord(place, entry.RectTransform ? _rectTransformType : _transformType, transform);
    if (entry.Components && !entry.Components.IsList()) _reader.Expect("a list of components", entry.Components);
    for (JsonValue component : entry.Components.List()) ReadComponent(component, object);
    if (entry.Children) ReadObjects(entry.Children, transform);
}

void SceneReader::ReadComponent(JsonValue value, SceneObject& object) {
    const TypeInfo* type = ComponentType(value);
    if (!type) return;
    Component* component = type->Is(_transformType) ? nullptr : type->CreateComponent();
    if (!component) {
        _reader.Fail(value["$type"], "a " + type->Name() + " cannot be added to an object");
        return;
    }
    bool isEnabled = true;
    if (JsonValue enabled = value["$enabled"]) ValueTraits<bool>::Read(_reader, enabled, isEnabled);
    component->Enabled(isEnabled);
    object.AttachQuietly(component);
    _parts.push_back({component, type, value});
}

const TypeInfo* SceneReader::ComponentType(JsonValue value) {
    JsonValue name = value["$type"];
    if (!name.IsText()) {
        _reader.Expect("a component: an object whose \"$type\" names what it is", value);
        return nullptr;
    }
    const TypeInfo*& type = _componentTypes[name.Text()];
    if (!type) type = Types().FindByFullName(name.Text());
    if (!type) type = Types().FindByShortName(name.Text());
    if (type) return type;
    _reader.FailName(name, "there is no component", name.Text(),
                     ClosestName(name.Text(), Types().DerivedFrom(TypeOf<Component>()), &TypeInfo::ShortName));
    return nullptr;
}

bool SceneReader::ReadValues(const std::function<bool()>& isInterrupted) {
    while (_read < _parts.size()) {
        if (isInterrupted && isInterrupted()) return false;
        const Part& part = _parts[_read++];
        Guard(part.Into, "reading its values",
              [&] { _reader.ReadRecord(part.Values, *part.Type, dynamic_cast<void*>(part.Into)); });
    }
    return true;
}

Object* SceneReader::Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) {
    PartPath part(path);
    std::string_view closest;
    if (Transform* found = FindTransform(part.Object, closest))
        return FindPart(reader, place, *found->GameObject(), part.Component, type);
    if (LoadTemplate(part.Object)) return TemplateFinder::Find(reader, place, path, type);
    reader.FailName(place, "there is no object or template", part.Object, closest);
    return nullptr;
}

Transform* SceneReader::FindTransform(std::string_view path, std::string_view& closest) {
    Transform* found = nullptr;
    while (true) {
        std::string_view part = path.substr(0, path.find('/'));
        NumberedName wanted(part);
        const ByName& children = ChildrenOf(found);
        auto named = children.find(wanted.Name);
        if (named == children.end() || wanted.Number >= named->second.size()) {
            closest = ClosestName(wanted.Name, children, &ByName::value_type::first);
            return nullptr;
        }
        found = named->second[wanted.Number];
        if (part.size() == path.size()) return found;
        path.remove_prefix(part.size() + 1);
    }
}

const SceneReader::ByName& SceneReader::ChildrenOf(Transform* parent) {
    auto [known, isNew] = _children.try_emplace(parent);
    if (isNew)
        for (Transform* child : parent ? parent->Children() : _scene.Roots())
            known->second[child->GameObject()->Name()].push_back(child);
    return known->second;
}

}  // namespace Engine
