#include "presentation/scenes/scene_service.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

struct SceneRecord {
    std::vector<std::string> LoadedScenes;
    std::vector<std::string> CurrentlyLoadingScenes;
    int PostLoadingCallbacksWaiting = 0;
    int SceneRootsWaiting = 0;
    bool IsLoadingSession = false;
};

SceneRecord& Record() { return Engine::RunState<SceneRecord>(); }

constexpr std::string_view Folder = "Assets/Scenes/", Extension = ".json";

/// "Main" becomes "Assets/Scenes/Main.json".
std::string KeyOf(std::string_view scene) {
    for (std::string_view prefix : {Folder, Folder.substr(Folder.find('/') + 1)})
        if (scene.starts_with(prefix)) scene.remove_prefix(prefix.size());
    if (scene.ends_with(Extension)) scene.remove_suffix(Extension.size());
    return std::string(Folder).append(scene).append(Extension);
}

/// "Main", as the engine finds it.
std::string_view LoadPathOf(std::string_view key) {
    return key.substr(Folder.size(), key.size() - Folder.size() - Extension.size());
}

std::string KeyOf(const Engine::Scene& scene) { return KeyOf(scene.Path().empty() ? scene.Name() : scene.Path()); }

std::shared_ptr<Engine::Scene> FindOpenScene(const std::string& key) {
    for (const auto& scene : Engine::Application::Current().Scenes.Open())
        if (KeyOf(*scene) == key) return scene;
    return nullptr;
}

void RemoveFirst(std::vector<std::string>& keys, const std::string& key) {
    if (auto found = std::find(keys.begin(), keys.end(), key); found != keys.end()) keys.erase(found);
}

}  // namespace

bool SceneService::IsLoaded() const {
    return IsSetup() && Record().CurrentlyLoadingScenes.empty() && Record().PostLoadingCallbacksWaiting == 0;
}

bool SceneService::IsSceneLoaded(std::string_view scene) {
    const std::vector<std::string>& loaded = Record().LoadedScenes;
    return std::find(loaded.begin(), loaded.end(), KeyOf(scene)) != loaded.end();
}

void SceneService::MarkSceneForLoad(std::string_view scene) {
    Record().LoadedScenes.push_back(KeyOf(scene));
    Record().CurrentlyLoadingScenes.push_back(KeyOf(scene));
}

void SceneService::MarkSceneAsLoaded(std::string_view scene) {
    RemoveFirst(Record().CurrentlyLoadingScenes, KeyOf(scene));
}

void SceneService::MarkSceneAsUnloaded(std::string_view scene) {
    RemoveFirst(Record().LoadedScenes, KeyOf(scene));
    RemoveFirst(Record().CurrentlyLoadingScenes, KeyOf(scene));
}

void SceneService::MarkAllInvalidScenesAsUnloaded() {
    for (const std::string& key : std::vector(Record().LoadedScenes))
        if (!FindOpenScene(key)) MarkSceneAsUnloaded(key);
}

int& SceneService::SceneRootsWaiting() { return Record().SceneRootsWaiting; }
bool SceneService::IsLoadingSession() { return Record().IsLoadingSession; }
void SceneService::IsLoadingSession(bool isLoading) { Record().IsLoadingSession = isLoading; }

void SceneService::OnStart() {
    Service::OnStart();
    Engine::Scenes& scenes = Engine::Application::Current().Scenes;
    for (const auto& scene : scenes.Open())
        if (scene != scenes.Persistent()) Record().LoadedScenes.push_back(KeyOf(*scene));
}

Engine::Task SceneService::Setup() {
    co_await Engine::Seconds(2);
    while (!Record().CurrentlyLoadingScenes.empty()) co_await Engine::NextFrame();
}

Engine::Task SceneService::LoadScene(std::string scene, Engine::Callback<void(const std::string&)> onLoaded,
                                     Engine::LoadMode mode) {
    const std::string key = KeyOf(scene);
    if (FindOpenScene(key)) co_return;
    if (Engine::Ref<SceneService> service = Instance(); service && service->IsWaking()) co_await Engine::NextFrame();
    if (IsSceneLoaded(key)) co_return;
    MarkSceneForLoad(key);
    co_await Engine::NextFrame();
    auto load = Engine::LoadSceneAsync(LoadPathOf(key), mode);
    while (!load->Done()) co_await Engine::NextFrame();
    if (load->Failed()) {
        MarkSceneAsUnloaded(key);
        co_return;
    }
    MarkSceneAsLoaded(key);
    onLoaded(scene);
}

Engine::Task SceneService::UnloadScenes(std::vector<std::string> scenes,
                                        Engine::Callback<void(const std::string&)> onUnloaded) {
    Engine::Ref<SceneService> service = Instance();
    if (service && service->IsWaking()) co_await Engine::NextFrame();
    co_await Engine::NextFrame();
    for (const std::string& name : scenes) {
        const std::string key = KeyOf(name);
        if (!IsSceneLoaded(key)) {
            Log::Warn("Scene", "Scene dependency '" + key + "' is not loaded, skipping...",
                      service ? service->GameObject() : nullptr);
            continue;
        }
        std::shared_ptr<Engine::Scene> scene = FindOpenScene(key);
        if (!scene || !scene->IsLoaded()) continue;
        Engine::Application::Current().Scenes.Remove(scene);
        // Its objects go at the end of the frame.
        co_await Engine::NextFrame();
        MarkSceneAsUnloaded(key);
        onUnloaded(name);
    }
    Engine::RunState<Engine::Resources>().UnloadUnused();
}

}  // namespace Vantor
