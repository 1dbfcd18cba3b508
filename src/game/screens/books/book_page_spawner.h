#pragma once

#include <map>
#include <string>

#include "framework/core/managed_behaviour.h"

class FavoriteImageHandler;

namespace Tovrik::Wrenfold {

class PageRule;

/// Makes the scene object of a page from the template for its type. What cannot be made is reported.
class BookPageSpawner : public Vantor::ManagedBehaviour {
  public:
    /// From the name of a page's type to the path of its template.
    std::map<std::string, std::string> PrefabsToSpawn = ShippedPrefabs();

    void SpawnPage(const PageRule& rule, Engine::Ref<Engine::Transform> parent);
    /// Below its own object, as all here that is given no parent.
    void SpawnPage(const std::string& pageRuleName);
    /// Of "DiaryBook" or "HistoricalBook".
    void SpawnLeftPage(const std::string& typeName, Engine::Ref<Engine::Transform> parent);
    Engine::Ref<Engine::SceneObject> InstantiatePrefab(const std::string& path, Engine::Ref<Engine::Transform> parent);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_favoriteImageHandler", &BookPageSpawner::_favoriteImageHandler);
    }

  protected:
    void OnRegister() override;

  private:
    static std::map<std::string, std::string> ShippedPrefabs();

    /// Only the album has one.
    Engine::Ref<FavoriteImageHandler> _favoriteImageHandler;
};

}  // namespace Tovrik::Wrenfold
