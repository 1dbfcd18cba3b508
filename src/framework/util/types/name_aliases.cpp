/*
 * Keeps names and their aliases in one table that can be searched from either side. The
 * constructor fills it with what Deserialize reads from the resource, and the static methods work
 * on the instance that Engine::RunState gives. AddOrUpdate changes that table alone, so Serialize
 * is the way to get the present entries out as text.
 */
#include "framework/util/types/name_aliases.h"

#include "engine/core/runtime.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

constexpr std::string_view AliasFileName = "NameAliasList";

}  // namespace

NameAliases::NameAliases() {
    for (const auto& [name, alias] : Deserialize()) _namesToAliases.Add(name, alias);
}

NameAliases::Map NameAliases::Deserialize() {
    std::shared_ptr<Engine::TextAsset> list = Engine::LoadResource<Engine::TextAsset>(AliasFileName);
    // Reads the resource anew on each call, so entries from AddOrUpdate are not in the result. A
    // missing resource is logged and gives an empty map.
    if (list) return Engine::FromJson<Map>(list->Text);
    Log::Error("Names", "No alias file at location: " + std::string(AliasFileName));
    return {};
}

bool NameAliases::TryGetAlias(std::string_view name, std::string& alias) {
    return Engine::RunState<NameAliases>()._namesToAliases.TryGetByFirst(name, alias);
}
bool NameAliases::TryGetName(std::string_view alias, std::string& name) {
    return Engine::RunState<NameAliases>()._namesToAliases.TryGetBySecond(alias, name);
}
void NameAliases::AddOrUpdate(const std::string& name, const std::string& alias) {
    Engine::RunState<NameAliases>()._namesToAliases.AddOrUpdate(name, alias);
}
std::vector<std::string> NameAliases::GetNames() {
    auto names = Engine::RunState<NameAliases>()._namesToAliases.Keys();
    return {names.begin(), names.end()};
}
std::vector<std::string> NameAliases::GetAliases() {
    auto aliases = Engine::RunState<NameAliases>()._namesToAliases.Values();
    return {aliases.begin(), aliases.end()};
}
std::string NameAliases::Serialize() {
    return Engine::ToJson(Engine::RunState<NameAliases>()._namesToAliases.GetCopy(), Engine::RuleStyle);
}

}  // namespace Vantor
