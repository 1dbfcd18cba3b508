#pragma once

#include <string>

#include "framework/util/types/type_util.h"

// What authors' tools may know of a field besides its type. The running game attaches none of them to anything.

namespace Vantor {

struct BaseAttribute {
    std::string RequiredInContext, UsedInContext, ShowInContext;
    bool HideInPlay = false;

  protected:
    BaseAttribute() = default;
};

/// The field names a type.
struct TypeAttribute : BaseAttribute {
    const Engine::TypeInfo* SubTypeOf = nullptr;
    std::string Matching;
    ExcludeType ExcludeTypes = ExcludeType::None;
};

/// The field names a message.
struct MessageAttribute : BaseAttribute {};

/// A line above the field.
struct DividerAttribute {
    explicit DividerAttribute(std::string colour = "white", float lineThickness = 1, float width = 0.85f,
                              float height = 45)
        : space(height), col(std::move(colour)), thickness(lineThickness), widthPct(width) {}
    explicit DividerAttribute(float width, float lineThickness = 1, float height = 45)
        : DividerAttribute("white", lineThickness, width, height) {}

    float space;
    std::string col;
    float thickness;
    float widthPct;
};

enum class UniquelyNamedType { Scene, Global };

/// The field names a component, whose name nobody else has.
struct UniquelyNamedAttribute {
    const Engine::TypeInfo* NamedComponentType;
    bool SynchWithGameObject;
    UniquelyNamedType UniqueType;
};

enum class EnumOrder { Alphabetical, ByValue };

struct EnumAttribute {
    EnumOrder Ordering;
};

/// The field is a rotation, shown by its angles.
struct QuaternionAttribute {};

/// A button that calls the operation of that name.
struct MenuMethodAttribute {
    std::string Name;
};

enum class PathType { File, Asset, Resource, ProjectPath, Relative, Name };

namespace Utils {

struct LabelAttribute {
    std::string Label;
};

/// The field names a file of one folder.
class PathAttribute {
  public:
    static constexpr const char* PluginsFolder = "Plugins/";
    static constexpr const char* ResourceFolder = "Resources/";
    static constexpr const char* SceneFolder = "Scenes/";

    /// "TXT" and ".txt" are the same ending.
    explicit PathAttribute(std::string folder, std::string_view extension = {},
                           Vantor::PathType type = Vantor::PathType::File);

    const std::string& SubFolder() const { return _subFolder; }
    const std::string& Extension() const { return _extension; }
    Vantor::PathType PathType() const { return _pathType; }
    std::string SubFolderFilepath() const;
    std::string GetFilepathFromName(std::string_view name, bool includeExtension) const;

  private:
    std::string _subFolder, _extension;
    Vantor::PathType _pathType;
};

}  // namespace Utils
}  // namespace Vantor
