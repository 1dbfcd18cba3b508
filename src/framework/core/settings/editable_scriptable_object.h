#pragma once

#include "framework/core/log.h"
#include "framework/core/settings/scriptable_object_factory.h"

namespace Vantor {

/// The base of settings that load themselves: `class AppSettings : public EditableScriptableObject<AppSettings>`.
template <class T>
class EditableScriptableObject {
  public:
    using Assets = Engine::OrderedMap<std::string, std::shared_ptr<T>>;

    virtual ~EditableScriptableObject() = default;

    /// The resource of that path, or of the class's name; none when there is no such resource.
    static std::shared_ptr<T> LoadOrGetCached(std::string_view resourcePath = {}) {
        const std::string path = ScriptableObjectFactory::PathOf(Engine::TypeOf<T>(), resourcePath);
        if (auto known = Cache().find(path); known != Cache().end()) return known->second;
        std::shared_ptr<T> settings = Engine::LoadResource<T>(path);
        if (settings) Cache().insert_or_assign(path, settings);
        else Log::Warn("ScriptableObject", "'" + path + "' does not exist locally.");
        return settings;
    }
    /// What was loaded, by path.
    static Assets& Cache() { return Engine::RunState<Loaded>().Settings; }
    /// The next request reads the file again.
    static void ClearCache() {
        for (const auto& [path, settings] : Cache()) Engine::RunState<Engine::Resources>().Unload(settings);
        Cache().clear();
    }
    /// Where an author finds the resource.
    static std::string GetAssetPath(std::string_view resourcePath) {
        return std::string("Assets/Resources/").append(resourcePath).append(".asset");
    }

    virtual void OnInitialise() {}

  private:
    struct Loaded {
        Assets Settings;
    };
};

}  // namespace Vantor
