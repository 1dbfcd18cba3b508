#pragma once

#include <cstddef>
#include <string_view>

#include "engine/types/json_reader.h"

namespace Engine {

class SceneObject;

/// Finds the originals of templates that references name: "UI/Row", or "UI/Row:Button" for a component of the topmost
/// object.
class TemplateFinder : public ReferenceFinder {
  public:
    Object* Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) override;

  protected:
    /// "Row[1]" is the second of that name.
    struct NumberedName {
        explicit NumberedName(std::string_view text);
        std::string_view Name;
        std::size_t Number = 0;
    };
    /// "UI/Row:Button" in its two parts; the second may be empty.
    struct PartPath {
        explicit PartPath(std::string_view path);
        std::string_view Object, Component;
    };
    static void FailTemplate(JsonReader& reader, JsonValue place, std::string_view path);
    /// The object itself, or of its components the one that is named, or else the first that is a `type`.
    static Object* FindPart(JsonReader& reader, JsonValue place, SceneObject& object, std::string_view component,
                            const TypeInfo& type);
};

}  // namespace Engine
