/*
 * Answers questions about types from the engine's registry and from the spelling of type names.
 * The searches by name share FindFirst, which walks the registered types in order and gives null
 * when none fits. GetCachedDerivedTypes takes its candidates from GetTypesAssignableFrom in the
 * header, which in turn asks IsExcluded about each. Types are compared by address, so the code
 * relies on one TypeInfo for each type.
 */
#include "framework/util/types/type_util.h"

#include "engine/maths/color.h"
#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::TypeUtil {
namespace {

constexpr std::string_view ArrayName = "std.array<";

// Tries each T in turn and stores a value-initialised one for the match, such as 0 for int.
// Without a match the any stays empty.
template <class... T>
std::any ZeroAmong(const TypeInfo& type) {
    std::any zero;
    ((&type == &Engine::TypeOf<T>() ? void(zero = T{}) : void()), ...);
    return zero;
}

template <class TPredicate>
const TypeInfo* FindFirst(TPredicate predicate) {
    for (const TypeInfo* type : Engine::Types().Registered())
        if (predicate(*type)) return type;
    return nullptr;
}

// The full name is compared in either case; `useFullName` only switches off the short one.
bool IsNamed(const TypeInfo& type, std::string_view name, bool useFullName, bool ignoreCase) {
    auto comparison = ignoreCase ? StringComparison::OrdinalIgnoreCase : StringComparison::Ordinal;
    return (!useFullName && StringExtensions::Equals(type.ShortName(), name, comparison)) ||
           StringExtensions::Equals(type.Name(), name, comparison);
}

}  // namespace

// Without a dot rfind gives npos, and npos + 1 wraps to 0, so "Mood" comes back whole.
std::string GetUnqualifiedTypeName(std::string_view name) { return std::string(name.substr(name.rfind('.') + 1)); }
std::string GetUnqualifiedTypeName(const TypeInfo& type) { return GetUnqualifiedTypeName(type.Name()); }

std::string GetQualifiedTypeNameFromAssemblies(std::string_view unqualifiedTypename) {
    const TypeInfo* type = GetTypeFromAssemblies(unqualifiedTypename);
    return type ? type->Name() + ", " + std::string(ModuleName) : std::string();
}
const TypeInfo* GetTypeFromAssemblies(std::string_view unqualifiedTypename) {
    // The end of the short name is enough: "Event" fits "GameEvent". An empty text fits the first
    // registered type.
    return FindFirst([&](const TypeInfo& type) { return type.ShortName().ends_with(unqualifiedTypename); });
}
const TypeInfo* ParseType(std::string_view assembName, std::string_view typeName) {
    // Another module name gives null without a search.
    return assembName == ModuleName ? Engine::Types().FindByFullName(typeName) : nullptr;
}
const TypeInfo* FindType(std::string_view typeName, bool useFullName, bool ignoreCase) {
    return FindFirst([&](const TypeInfo& type) { return IsNamed(type, typeName, useFullName, ignoreCase); });
}
const TypeInfo* FindType(std::string_view typeName, const TypeInfo& baseType, bool useFullName, bool ignoreCase) {
    // Name and base are tested together, so an earlier type of the same name but another base is
    // passed over.
    return FindFirst(
        [&](const TypeInfo& type) { return IsNamed(type, typeName, useFullName, ignoreCase) && type.Is(baseType); });
}

bool IsType(const TypeInfo& tp, std::span<const TypeInfo* const> assignableTypes) {
    return std::ranges::any_of(assignableTypes, [&](const TypeInfo* type) { return tp.Is(*type); });
}
std::any GetDefaultValue(const TypeInfo& tp) {
    // Enumerations are not in the list below. They get the number 0 whether or not a member has
    // it.
    if (tp.IsEnumeration()) return Engine::EnumValue{&tp, 0};
    return ZeroAmong<bool, char, std::uint8_t, std::int16_t, int, unsigned, std::int64_t, std::uint64_t, float, double,
                     Engine::Vector2, Engine::Vector3, Engine::Quaternion, Engine::Rect, Engine::Color>(tp);
}

bool IsListType(const TypeInfo* tp, bool ignoreAsInterface) {
    if (!tp) return false;
    const std::string& name = tp->Name();
    return name.starts_with("std.vector<") || name.starts_with(ArrayName) ||
           (!ignoreAsInterface && name.starts_with("std.deque<"));
}
const TypeInfo* GetElementTypeOfListType(const TypeInfo* tp) {
    if (!IsListType(tp)) return nullptr;
    const std::string_view name = tp->Name();
    // The last '>' ends a vector's element, so "std.vector<std.vector<int>>" gives
    // "std.vector<int>". An array's size follows its element, so there the last comma ends it:
    // "std.array<int,4>" gives the characters from 10 up to 13, "int".
    const std::size_t start = name.find('<') + 1, end = name.rfind(name.starts_with(ArrayName) ? ',' : '>');
    const std::string_view element = name.substr(start, end - start);
    // A string's spelling differs between standard libraries, so both forms lead straight to the
    // type instead of a search by name.
    if (element.starts_with("std.basic_string<char") || element.starts_with("std.__cxx11.basic_string<char"))
        return &Engine::TypeOf<std::string>();
    return Engine::Types().FindByFullName(element);
}

bool IsExcluded(const TypeInfo& type, ExcludeType excludeTypes) {
    // One shared bit is enough. Protocol is 1 | 4 = 5 and so leaves out roles and abstract types
    // alike, while None has no bit and leaves out nothing.
    auto has = [&](ExcludeType part) { return (static_cast<int>(excludeTypes) & static_cast<int>(part)) != 0; };
    return (has(ExcludeType::Interface) && type.IsRole()) || (has(ExcludeType::Generic) && type.IsTemplate()) ||
           (has(ExcludeType::Abstract) && type.IsAbstract());
}

// As all types belong to one module, a single fitting prefix, such as "Wren", empties the whole
// result.
Types GetAllDerivedClasses(const TypeInfo& type, std::span<const std::string_view> excludeAssemblies) {
    for (std::string_view prefix : excludeAssemblies)
        if (ModuleName.starts_with(prefix)) return {};
    return Engine::Types().DerivedFrom(type);
}

void GetCachedDerivedTypes(const TypeInfo& type, std::vector<std::string>& namesCache, Types& typesCache,
                           ExcludeType excludingTypesOf, std::span<const TypeInfo* const> excludingSpecificTypes) {
    // Runs on every call, even when both caches are already filled.
    for (const TypeInfo* excluded : excludingSpecificTypes) {
        if (excluded->Is(type)) continue;
        Log::Error("Utils", "Type '" + excluded->Name() + "' was not a derived type of: '" + type.Name() + "'!");
        namesCache.clear();
        typesCache.clear();
        return;
    }
    // A filled cache is taken as it is, so other exclusions have no effect until the caller
    // empties it.
    if (typesCache.empty()) {
        auto derived = GetTypesAssignableFrom(type, excludingTypesOf);
        std::ranges::copy_if(derived, std::back_inserter(typesCache), [&](const TypeInfo* found) {
            return std::ranges::find(excludingSpecificTypes, found) == excludingSpecificTypes.end();
        });
        if (typesCache.empty()) namesCache.clear();
    }
    // Names that are already there are kept. A caller who empties the types must empty the names
    // too, or the two no longer match by index.
    if (namesCache.empty())
        for (const TypeInfo* found : typesCache) namesCache.emplace_back(found->ShortName());
}

}  // namespace Vantor::TypeUtil
