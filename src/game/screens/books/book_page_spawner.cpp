/*
 * Turns a page rule into a scene object: looks up a template path by the rule's type name,
 * instantiates it under the given parent and lets the populater on it fill in the content. Left
 * pages come from the same table, under the name of the book, and are not populated.
 */
#include "game/screens/books/book_page_spawner.h"

#include "engine/scenes/template.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/book_page_populater.h"
#include "game/screens/books/diary_pages.h"
#include "game/world/activities/study/favorite_images.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

std::map<std::string, std::string> BookPageSpawner::ShippedPrefabs() {
    const std::string folder = "Prefabs/Pages/";
    // The left pages are listed by hand because their templates are not named after their keys.
    // The others are, so DiaryChapter gives Prefabs/Pages/DiaryChapter.
    std::map<std::string, std::string> paths = {{"DiaryBook", folder + "DiaryLeftPage"},
                                                {"HistoricalBook", folder + "HistoricalLeftPage"}};
    for (const char* type : {"DiaryChapter", "DiarySummary", "DiaryQuadPhotos", "DiaryDualDrawings", "DiaryMonoDrawing",
                             "DiaryPhotoDrawingMix", "HistoricalChapter", "HistoricalLayout1", "HistoricalLayout2",
                             "HistoricalLayout3", "HistoricalLayout4", "HistoricalLayout5"})
        paths[type] = folder + type;
    return paths;
}

void BookPageSpawner::OnRegister() {
    Vantor::Game::Register<BookPageSpawner>(*this);
    ManagedBehaviour::OnRegister();
}

void BookPageSpawner::SpawnPage(const std::string& pageRuleName) {
    if (const auto rule = WrenfoldRules::Get<PageRule>(pageRuleName)) SpawnPage(*rule, nullptr);
    else Log::Error("Couldn't find pagerule with name " + pageRuleName);
}

void BookPageSpawner::SpawnPage(const PageRule& rule, Engine::Ref<Engine::Transform> parent) {
    // The favourite button follows the picture even when making its page fails further down.
    if (const auto* picture = dynamic_cast<const DiaryMonoDrawing*>(&rule); picture && _favoriteImageHandler)
        _favoriteImageHandler->UpdateFavoriteButton(picture->DrawingItem);

    const auto prefab = PrefabsToSpawn.find(rule.TypeName());
    if (prefab == PrefabsToSpawn.end())
        return Log::Error("Unable to spawn page since bookrule " + rule.Name() + " of type " + rule.TypeName() +
                          " doesn't have an associated prefab");
    const auto page = InstantiatePrefab(prefab->second, parent);
    // InstantiatePrefab has already reported the failure.
    if (!page) return;
    if (const auto populater = page->GetComponent<BookPagePopulater>()) return populater->PopulatePage(rule);
    Log::Error("Unable to find component of type BookPagePopulater on prefab object");
    // Without a populater it would stay in the book as an unfilled template.
    Engine::Destroy(page);
}

void BookPageSpawner::SpawnLeftPage(const std::string& typeName, Engine::Ref<Engine::Transform> parent) {
    // Asked first, since `[]` would otherwise add the unknown name with an empty path.
    if (PrefabsToSpawn.contains(typeName)) InstantiatePrefab(PrefabsToSpawn[typeName], parent);
    else Log::Error("Can't find left page that corresponds with typename " + typeName);
}

Engine::Ref<Engine::SceneObject> BookPageSpawner::InstantiatePrefab(const std::string& path,
                                                                    Engine::Ref<Engine::Transform> parent) {
    const auto page = Engine::Instantiate(Engine::LoadTemplate(path), parent ? parent : Transform());
    if (!page) Log::Error("Was unable to instantiate prefab " + path);
    // Empty after a failure, so a caller has to check it before use.
    return page;
}

}  // namespace Tovrik::Wrenfold
