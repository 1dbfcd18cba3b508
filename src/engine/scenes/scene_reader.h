#pragma once

#include <cstddef>
#include <functional>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/scenes/template_finder.h"
#include "engine/types/json_document.h"

namespace Engine {

class Component;
class Scene;
class SceneObject;
class Transform;

/// Makes the objects of a scene or template file, all asleep, and then gives them the values that stand there. What is
/// wrong in the file is noted, and the rest still read. docs/scenes.md shows the form.
class SceneReader : private TemplateFinder {
  public:
    SceneReader(JsonDocument document, Scene& scene);

    /// All objects exist afterwards, without their values. False when the file has no such thing.
    bool MakeObjects();
    /// Goes on until it is interrupted; true when everything is read.
    bool ReadValues(const std::function<bool()>& isInterrupted = {});
    /// For a scene, which unlike a template is not placed anywhere: notes pictures and texts that have no canvas.
    void CheckElements();
    /// 0 to 1.
    float Progress() const {
        return _parts.empty() ? 1 : static_cast<float>(_read) / static_cast<float>(_parts.size());
    }
    void LogErrors() const { _reader.LogErrors(); }

  private:
    struct ObjectEntry;
    /// A component whose values are still to be read.
    struct Part {
        Component* Into;
        const TypeInfo* Type;
        JsonValue Values;
    };
    using ByName = std::unordered_map<std::string_view, std::vector<Transform*>>;

    void ReadObjects(JsonValue objects, Transform* parent);
    void ReadObject(JsonValue value, Transform* parent);
    /// A copy of the template that `name` names; none after noting why not.
    SceneObject* PlaceTemplate(JsonValue name, Transform* parent);
    /// Gives a new object, or one of a placed template, all that the entry says.
    void Apply(const ObjectEntry& entry, SceneObject& object);
    void ReadPlace(JsonValue place, bool isRectangle, SceneObject& object);
    /// One member of "Set".
    void ReadChange(std::string_view path, JsonValue values, SceneObject& placed);
    void ReadComponent(JsonValue value, SceneObject& object);
    void AddPart(Component& component, const TypeInfo& type, JsonValue values);
    const TypeInfo* ComponentType(JsonValue value);

    Object* Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) override;
    /// `from` is none for the top of the file. `missing` tells where the path breaks off, and what is there instead.
    Transform* FindTransform(Transform* from, std::string_view path, std::string& missing);
    const ByName& ChildrenOf(Transform* parent);

    JsonDocument _document;
    JsonReader _reader;
    Scene& _scene;
    const TypeInfo &_entryType, &_transformType, &_rectTransformType;
    OrderedMap<std::string_view, const TypeInfo*> _componentTypes;
    std::vector<Part> _parts;
    std::vector<std::pair<SceneObject*, JsonValue>> _placed;
    std::size_t _read = 0;
    /// Whose component is being read: where paths such as "./Text" begin.
    Transform* _here = nullptr;
    std::unordered_map<Transform*, ByName> _children;
};

}  // namespace Engine
