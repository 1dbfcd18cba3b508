#include "engine/scenes/scene_reader.h"

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_loader.h"
#include "engine/scenes/template.h"
#include "engine/types/json.h"
#include "engine/types/suggestion.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace Engine {

/// What a file says of an object itself. What it leaves out stays as a new object or the template has it.
struct SceneReader::ObjectEntry {
    std::optional<std::string> Name, Tag;
    std::optional<std::uint8_t> Layer;
    std::optional<bool> Active;
    JsonValue Template, Set, Transform, RectTransform, Components, Children;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &ObjectEntry::Name)
            .Field("Template", &ObjectEntry::Template)
            .Field("Tag", &ObjectEntry::Tag)
            .Field("Layer", &ObjectEntry::Layer)
            .Field("Active", &ObjectEntry::Active)
            .Field("Transform", &ObjectEntry::Transform)
            .Field("RectTransform", &ObjectEntry::RectTransform)
            .Field("Set", &ObjectEntry::Set)
            .Field("Components", &ObjectEntry::Components)
            .Field("Children", &ObjectEntry::Children);
    }
    friend constexpr std::string_view TypeName(std::type_identity<ObjectEntry>) { return "A scene object"; }
};

namespace {

struct SceneEntry {
    JsonValue Objects;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Objects", &SceneEntry::Objects, FieldUse::Required);
    }
};
[[maybe_unused]] constexpr std::string_view TypeName(std::type_identity<SceneEntry>) { return "A scene"; }

void FillParent(RectTransform& rect) {
    rect.AnchorMin({0, 0});
    rect.AnchorMax({1, 1});
    rect.AnchoredPosition({0, 0});
    rect.SizeDelta({0, 0});
}

/// Where its anchors lie apart, an element is just as large as the room between them.
void FitBetweenAnchors(RectTransform& rect) {
    const Vector2 room = rect.AnchorMax() - rect.AnchorMin(), size = rect.SizeDelta();
    rect.SizeDelta({room.X == 0 ? size.X : 0, room.Y == 0 ? size.Y : 0});
}

bool MovesSideways(JsonValue position) {
    int axis = 0;
    for (JsonValue number : position.List())
        if (axis++ < 2 && number.Number() != 0) return true;
    return false;
}

bool CanShowElements(const SceneObject& object) {
    for (Ref<Transform> at = object.Transform(); at; at = at->Parent())
        for (const Component* component : at->GameObject()->Components())
            if (component->Type().Is(TypeOf<Canvas>()) || component->Type().Mark<GoesOntoACanvas>()) return true;
    return false;
}

bool IsRelative(std::string_view path) {
    const std::string_view first = path.substr(0, path.find('/'));
    return path.empty() || first == "." || first == "..";
}

}  // namespace

SceneReader::SceneReader(JsonDocument document, Scene& scene)
    : _document(std::move(document)),
      _reader(_document, UnknownMembers::Errors),
      _scene(scene),
      _entryType(Described<ObjectEntry>()),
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
    ObjectEntry entry;
    if (!_reader.ReadRecord(value, _entryType, &entry)) return;
    SceneObject* object = entry.Template ? PlaceTemplate(entry.Template, parent) : nullptr;
    if (!object) {
        if (entry.Set && !entry.Template) _reader.Fail(entry.Set, "\"Set\" changes a template, but none is named");
        entry.Set = {};
        std::string name = std::exchange(entry.Name, {}).value_or("Object");
        object = SceneObject::CreateQuietly(std::move(name), bool(entry.RectTransform), parent, _scene).Get();
    }
    if (entry.Template) _placed.emplace_back(object, value);
    Apply(entry, *object);
}

SceneObject* SceneReader::PlaceTemplate(JsonValue name, Transform* parent) {
    if (!name.IsText()) {
        _reader.Expect("the path of a template", name);
        return nullptr;
    }
    if (IsTemplateBeingRead(name.Text())) {
        _reader.Fail(name, "\"" + std::string(name.Text()) + "\" would lie inside itself: templates form a circle");
        return nullptr;
    }
    if (Ref<SceneObject> original = LoadTemplate(name.Text())) return CopyQuietly(*original, parent, _scene).Get();
    FailTemplate(_reader, name, name.Text());
    return nullptr;
}

void SceneReader::Apply(const ObjectEntry& entry, SceneObject& object) {
    if (entry.Name) object.Name(*entry.Name);
    if (entry.Tag) object.Tag(*entry.Tag);
    if (entry.Layer) object.Layer(*entry.Layer);
    if (entry.Active) object.ActiveQuietly(*entry.Active);
    // A place refers to nothing, so it need not wait until all objects exist.
    if (entry.Transform) ReadPlace(entry.Transform, false, object);
    if (entry.RectTransform) ReadPlace(entry.RectTransform, true, object);
    if (entry.Set && !entry.Set.IsObject()) _reader.Expect("an object: paths, and what changes there", entry.Set);
    for (auto [path, values] : entry.Set.Members()) {
        if (entry.Set[path].Place() != values.Place())
            _reader.Fail(values, "\"" + std::string(path) + "\" stands twice");
        ReadChange(path, values, object);
    }
    if (entry.Components && !entry.Components.IsList()) _reader.Expect("a list of components", entry.Components);
    for (JsonValue component : entry.Components.List()) ReadComponent(component, object);
    if (entry.Children) ReadObjects(entry.Children, object.Transform().Get());
}

void SceneReader::ReadPlace(JsonValue place, bool isRectangle, SceneObject& object) {
    RectTransform* rect = object.RectTransform().Get();
    if (isRectangle != (rect != nullptr)) {
        _reader.Fail(place, rect ? "this object has a RectTransform" : "this object has a plain Transform");
        return;
    }
    if (rect && place.Text() == "Fill") return FillParent(*rect);
    _reader.ReadRecord(place, rect ? _rectTransformType : _transformType, object.Transform().Get());
    if (!rect) return;
    if (!place["SizeDelta"] && (place["AnchorMin"] || place["AnchorMax"])) FitBetweenAnchors(*rect);
    if (JsonValue position = place["Position"]; position.IsList() && MovesSideways(position))
        _reader.Fail(position, "an element is placed by \"AnchoredPosition\"; of \"Position\" only z counts");
}

void SceneReader::ReadChange(std::string_view path, JsonValue values, SceneObject& placed) {
    const PartPath part(path);
    std::string missing;
    Transform* found = FindTransform(placed.Transform().Get(), part.Object, missing);
    // Objects are still being added and named.
    _children.clear();
    if (!found) {
        _reader.Fail(values, "the template has no object " + missing);
    } else if (part.Component.empty()) {
        ObjectEntry entry;
        if (!_reader.ReadRecord(values, _entryType, &entry)) return;
        if (entry.Template) _reader.Fail(entry.Template, "an object of a template cannot become another template");
        Apply(entry, *found->GameObject());
    } else if (Object* component =
                   FindPart(_reader, values, *found->GameObject(), part.Component, TypeOf<Component>())) {
        AddPart(static_cast<Component&>(*component), component->Type(), values);
    }
}

void SceneReader::ReadComponent(JsonValue value, SceneObject& object) {
    const TypeInfo* type = ComponentType(value);
    if (!type) return;
    Component* component = type->Is(_transformType) ? nullptr : type->CreateComponent();
    if (!component) {
        _reader.Fail(value["$type"], "a " + type->Name() + " cannot be added to an object");
        return;
    }
    object.AttachQuietly(component);
    AddPart(*component, *type, value);
}

void SceneReader::AddPart(Component& component, const TypeInfo& type, JsonValue values) {
    bool isEnabled = true;
    if (JsonValue enabled = values["$enabled"]; enabled && ValueTraits<bool>::Read(_reader, enabled, isEnabled))
        component.Enabled(isEnabled);
    _parts.push_back({&component, &type, values});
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
    _reader.Fail(name, "there is no component " +
                           WithSuggestion(name.Text(), Types().DerivedFrom(TypeOf<Component>()), &TypeInfo::ShortName));
    return nullptr;
}

bool SceneReader::ReadValues(const std::function<bool()>& isInterrupted) {
    while (_read < _parts.size()) {
        if (isInterrupted && isInterrupted()) return false;
        const Part& part = _parts[_read++];
        _here = part.Into->Transform().Get();
        Guard(part.Into, "reading its values",
              [&] { _reader.ReadRecord(part.Values, *part.Type, dynamic_cast<void*>(part.Into)); });
    }
    return true;
}

void SceneReader::CheckElements() {
    const SceneObject* told = nullptr;
    auto check = [&](const SceneObject& object, JsonValue place) {
        if (CanShowElements(object) || (told && object.Transform()->IsChildOf(*told->Transform()))) return;
        told = &object;
        _reader.Fail(place, "\"" + PathOf(&object) + "\" cannot be seen: there is no Canvas above it");
    };
    for (const auto& [object, place] : _placed)
        for (const Ref<Graphic>& graphic : object->GetComponentsInChildren<Graphic>(Search::WithInactive))
            if (!CanShowElements(*graphic->GameObject())) check(*object, place);
    for (const Part& part : _parts)
        if (part.Type->Cast<Graphic>(part.Into) && part.Values["$type"]) check(*part.Into->GameObject(), part.Values);
}

Object* SceneReader::Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) {
    PartPath part(path);
    std::string missing;
    const bool isRelative = !path.empty() && IsRelative(part.Object);
    if (Transform* found = FindTransform(isRelative ? _here : nullptr, part.Object, missing))
        return FindPart(reader, place, *found->GameObject(), part.Component, type);
    if (!isRelative && LoadTemplate(part.Object)) return TemplateFinder::Find(reader, place, path, type);
    // Where not even its first name is that of an object, a template may be meant.
    const std::string_view first = part.Object.substr(0, part.Object.find('/'));
    if (!isRelative && first != part.Object && !ChildrenOf(nullptr).contains(NumberedName(first).Name) &&
        !RunState<Resources>().List(first, ".json").empty())
        FailTemplate(reader, place, part.Object);
    else reader.Fail(place, (isRelative ? "there is no object " : "there is no object or template ") + missing);
    return nullptr;
}

Transform* SceneReader::FindTransform(Transform* from, std::string_view path, std::string& missing) {
    while (!path.empty()) {
        const std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(step.size() + 1, path.size()));
        if (step == ".") continue;
        if (step == "..") {
            if (!from) {
                missing = "above the top of the file";
                return nullptr;
            }
            from = from->Parent().Get();
            continue;
        }
        const NumberedName wanted(step);
        const ByName& children = ChildrenOf(from);
        auto named = children.find(wanted.Name);
        if (named == children.end() || wanted.Number >= named->second.size()) {
            missing = WithSuggestion(step, children, &ByName::value_type::first);
            return nullptr;
        }
        from = named->second[wanted.Number];
    }
    return from;
}

const SceneReader::ByName& SceneReader::ChildrenOf(Transform* parent) {
    auto [known, isNew] = _children.try_emplace(parent);
    if (isNew)
        for (Transform* child : parent ? parent->Children() : _scene.Roots())
            known->second[child->GameObject()->Name()].push_back(child);
    return known->second;
}

}  // namespace Engine
