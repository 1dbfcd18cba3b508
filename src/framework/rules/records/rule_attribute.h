#pragma once

#include <string>

#include "framework/core/settings/inspector_attributes.h"

namespace Vantor {

/// For authors' tools: the field names a rule. Each kind of rule has its own.
struct RuleAttribute : BaseAttribute {
    bool AllowNull = false;
    std::string Default, Matching;
    const Engine::TypeInfo* Type = nullptr;
    bool IncludeChildClasses = false;

  protected:
    RuleAttribute() = default;
    RuleAttribute(const Engine::TypeInfo& type, bool includeChildClasses)
        : Type(&type), IncludeChildClasses(includeChildClasses) {}
};

/// The field names a game event.
struct GameEventAttribute : RuleAttribute {
    GameEventAttribute() = default;
    GameEventAttribute(const Engine::TypeInfo& type, bool includeChildClasses)
        : RuleAttribute(type, includeChildClasses) {}
};

namespace Storage {

/// The field names a record.
struct NameAttribute {
    bool AllowNull = false;
    std::string Matching;
};

}  // namespace Storage

}  // namespace Vantor
