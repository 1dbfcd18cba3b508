/*
 * Translates between types and their aliases with two maps, one for each direction, which the
 * constructor and Add fill together. The constructor reads the resource into a plain map first and
 * then moves each pair over, so that clashes can be reported with their place in the document. The
 * static methods reach the maps through Instance.
 */
#include "framework/util/types/type_alias.h"

#include <stdexcept>

#include "engine/core/runtime.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"

namespace Vantor {
namespace {

using Engine::TypeInfo;
using TypeNames = Engine::OrderedMap<std::string, const TypeInfo*>;

constexpr std::string_view TypeAliasFileName = "TypeAliasList";

TypeAlias& Instance() { return Engine::RunState<TypeAlias>(); }

}  // namespace

TypeAlias::TypeAlias() {
    std::shared_ptr<Engine::TextAsset> list = Engine::LoadResource<Engine::TextAsset>(TypeAliasFileName);
    // Without the resource both maps stay empty, and nothing is reported.
    if (!list) return;
    Engine::JsonDocument document(list->Text, std::string(TypeAliasFileName) + ".json");
    Engine::JsonReader reader(document);
    TypeNames types;
    Engine::ValueTraits<TypeNames>::Read(reader, document.Root(), types);
    // The plain map can hold both "Mood" and "mood", but _nameToType ignores case, so the second
    // of them fails here. A second alias for one type fails at the other map.
    for (const auto& [alias, type] : types)
        if (!_nameToType.try_emplace(alias, type).second || !_typeToName.try_emplace(type, alias).second)
            reader.Fail(document.Root()[alias], "there is another alias like this, or for this type");
    // Errors from reading and from the loop are gathered first; only the first is thrown.
    if (!reader.Errors().empty()) throw std::runtime_error(reader.Errors().front());
}

bool TypeAlias::TryGetType(std::string_view alias, const TypeInfo*& type) {
    const auto& types = Instance()._nameToType;
    auto found = types.find(alias);
    bool isKnown = found != types.end();
    // An unknown alias sets the caller's pointer to null, so no earlier value stays in it.
    type = isKnown ? found->second : nullptr;
    return isKnown;
}

bool TypeAlias::TryGetAlias(const TypeInfo& type, std::string& alias) {
    const auto& aliases = Instance()._typeToName;
    auto found = aliases.find(&type);
    bool isKnown = found != aliases.end();
    alias = isKnown ? std::string_view(found->second) : "";
    return isKnown;
}

void TypeAlias::Add(const std::string& alias, const TypeInfo& type) {
    Instance()._nameToType.insert_or_assign(alias, &type);
    Instance()._typeToName.insert_or_assign(&type, alias);
}

std::vector<std::string> TypeAlias::GetAll() {
    std::vector<std::string> aliases;
    for (const auto& [alias, type] : Instance()._nameToType) aliases.push_back(alias);
    return aliases;
}

std::string TypeAlias::GetDictionary() {
    return Engine::ToJson(TypeNames(Instance()._nameToType.begin(), Instance()._nameToType.end()), Engine::RuleStyle);
}

}  // namespace Vantor
