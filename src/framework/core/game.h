#pragma once

#include "framework/core/service.h"

namespace Vantor {

/// The registry of living components, and what concerns the game as a whole. Components register themselves on their
/// first frame; look-ups take the type that was named then, never the object's own, and list the newest first.
class Game : public Service<Game> {
  public:
    /// False when it is there already. One more beside a singleton is an error.
    template <class T>
    static bool Register(T& obj, bool isSingleton = false) {
        return ObjectRegistry::Register(Engine::TypeOf<T>(), ObjectRegistry::ComponentOf(obj), obj.GetInstanceID(),
                                        isSingleton);
    }
    /// Letter case counts. An object without a name is not listed.
    template <class T>
    static bool RegisterByName(T& obj, bool isSingleton = false) {
        return ObjectRegistry::RegisterByName(Engine::TypeOf<T>(), ObjectRegistry::ComponentOf(obj), obj.Name(),
                                              isSingleton);
    }

    template <class T>
    static Engine::Ref<T> Find() {
        return ObjectRegistry::Find<T>();
    }
    template <class T>
    static Engine::Ref<T> Find(const std::string& name) {
        return ObjectRegistry::FindByName<T>(name);
    }
    template <class T>
    static std::vector<Engine::Ref<T>> FindAll() {
        return ObjectRegistry::FindAll<T>();
    }
    template <class T, class TMatch>
    static Engine::Ref<T> FindMatch(TMatch&& match) {
        std::vector<Engine::Ref<T>> objects = FindAll<T>();
        auto found = std::find_if(objects.begin(), objects.end(), match);
        return found != objects.end() ? *found : nullptr;
    }
    /// Forgets what is gone.
    static void RefreshRegister() { ObjectRegistry::ClearMissing(); }

    /// Nothing is loading. That is so at the main menu too.
    bool IsLoaded() const override;
    static bool IsReady();

    void OnShutdown() override;
};

}  // namespace Vantor
