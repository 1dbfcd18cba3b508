/*
 * Keeps settings for the length of a run in one cache, by resource path. Load looks there first
 * and then asks the engine's resources; only what was found is kept, so a missing resource is
 * looked for again by the next call.
 */
#include "framework/core/settings/scriptable_object_factory.h"

#include "framework/core/log.h"

namespace Vantor {
namespace {

struct Cache {
    ScriptableObjectFactory::Assets Assets;
};

}  // namespace

const ScriptableObjectFactory::Assets& ScriptableObjectFactory::CachedScriptableObjects() {
    return Engine::RunState<Cache>().Assets;
}

std::string ScriptableObjectFactory::PathOf(const Engine::TypeInfo& type, std::string_view resourcePath) {
    return std::string(resourcePath.empty() ? type.ShortName() : resourcePath);
}

// Stored under the short class name, the same key that a Load without a path uses, so the next
// LoadOrCreate finds this object.
void ScriptableObjectFactory::Keep(const Engine::TypeInfo& type, std::shared_ptr<void> settings) {
    Engine::RunState<Cache>().Assets.insert_or_assign(PathOf(type, {}), Asset{&type, std::move(settings)});
}

std::shared_ptr<void> ScriptableObjectFactory::Load(const Engine::StaticType& type, std::string_view resourcePath,
                                                    bool errorIfNull) {
    const Engine::TypeInfo& info = Engine::DescriptionOf(type);
    const std::string path = PathOf(info, resourcePath);
    Assets& assets = Engine::RunState<Cache>().Assets;
    // The type has to match as well, because the templated Load casts the result statically to its
    // own class.
    if (auto known = assets.find(path); known != assets.end() && known->second.Type == &info)
        return known->second.Settings;

    std::shared_ptr<void> settings = Engine::RunState<Engine::Resources>().Load(type, path);
    if (settings) assets.insert_or_assign(path, Asset{&info, settings});
    Log::ErrorIf("ScriptableObject", errorIfNull && !settings,
                 "Scriptable object of type '" + info.Name() + "' does not exist locally at '" + path + "'");
    return settings;
}

}  // namespace Vantor
