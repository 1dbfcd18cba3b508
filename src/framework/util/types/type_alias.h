#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/type_of.h"
#include "engine/types/type_builder.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

/// Marks a type that rule data are to have a name for; without an alias it is the type's own.
struct TypeAliasAttribute {
    std::string Alias;
};

/// What rule data call the type of a value, "int" or "Mood", as the resource "TypeAliasList" tells. Letter case does
/// not count. Throws while the resource is wrong.
class TypeAlias {
  public:
    static bool TryGetType(std::string_view alias, const Engine::TypeInfo*& type);
    static bool TryGetAlias(const Engine::TypeInfo& type, std::string& alias);
    static void Add(const std::string& alias, const Engine::TypeInfo& type);
    template <class T>
    static void Add(const std::string& alias) {
        Add(alias, Engine::TypeOf<T>());
    }
    static std::vector<std::string> GetAll();
    /// As the resource is written.
    static std::string GetDictionary();

    TypeAlias();

  private:
    Engine::OrderedMap<std::string, const Engine::TypeInfo*, IgnoringCase, IgnoringCase> _nameToType;
    Engine::OrderedMap<const Engine::TypeInfo*, std::string> _typeToName;
};

template <Engine::Enumeration E>
void DescribeWithAlias(Engine::TypeInfo& info) {
    Engine::DescribeEnumeration<E>(info);
    TypeAliasAttribute mark;
    if constexpr (requires { AliasInRules(std::type_identity<E>()); })
        mark.Alias = AliasInRules(std::type_identity<E>());
    // An enumeration has no builder; a mark does not depend on whose it is.
    Engine::TypeBuilder<TypeAliasAttribute>(info).Mark(std::move(mark));
}

/// Registers enumerations that a property in a rule file can be of, with that mark. Each also needs its line in
/// "TypeAliasList". `AliasInRules(std::type_identity<E>)` beside one gives it another name than its own.
template <Engine::Enumeration... E>
void RegisterWithAlias() {
    (Engine::Types().Register(Engine::StaticTypeOf<E>, &DescribeWithAlias<E>), ...);
}

}  // namespace Vantor
