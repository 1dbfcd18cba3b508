#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"
#include "engine/resources/resources.h"
#include "framework/core/i_initialise.h"

namespace Vantor {

/// Gives the settings that are no rules: a resource for each class, by default of its name, "AppSettings". Once loaded
/// they stay for the rest of the run. The class needs a loader, see `Engine::AddRecordLoader`.
class ScriptableObjectFactory {
  public:
    struct Asset {
        const Engine::TypeInfo* Type = nullptr;
        std::shared_ptr<void> Settings;
    };
    using Assets = Engine::OrderedMap<std::string, Asset>;

    /// None when there is no such resource, which is an error only on request.
    template <class T>
    static std::shared_ptr<T> Load(std::string_view resourcePath = {}, bool errorIfNull = false) {
        return std::static_pointer_cast<T>(Load(Engine::StaticTypeOf<T>, resourcePath, errorIfNull));
    }
    template <class T>
    static std::shared_ptr<T> Load(std::same_as<bool> auto errorIfNull) {
        return Load<T>(std::string_view(), errorIfNull);
    }
    /// A fresh one, initialised with the arguments, where there is no such resource; it stays like one that was loaded.
    template <std::derived_from<IInitialiseWithArgs> T>
    static std::shared_ptr<T> LoadOrCreate(std::span<const std::any> args = {}) {
        if (std::shared_ptr<T> settings = Load<T>()) return settings;
        auto settings = std::make_shared<T>();
        settings->Initialise(args);
        Keep(Engine::TypeOf<T>(), settings);
        return settings;
    }
    /// By path.
    static const Assets& CachedScriptableObjects();

    /// The path, or the name of the class for an empty one.
    static std::string PathOf(const Engine::TypeInfo& type, std::string_view resourcePath);

  private:
    static void Keep(const Engine::TypeInfo& type, std::shared_ptr<void> settings);
    static std::shared_ptr<void> Load(const Engine::StaticType& type, std::string_view resourcePath, bool errorIfNull);
};

}  // namespace Vantor
