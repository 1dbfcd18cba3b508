/*
 * Loads and unloads scenes beside one another and keeps the record of which are loaded or on their
 * way. Scenes are recorded under one normalised key, so differently written names meet in the same
 * entry. A load enters its key, waits for the engine, and settles the entry when its scope ends,
 * whether it succeeded, failed or was stopped. Counters held by the running tasks let others wait
 * until everything is quiet. Most waits are polled once a frame, so what was checked before a wait
 * may have changed after it.
 */
#include "presentation/scenes/scene_service.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "presentation/scenes/scene_attribute.h"

namespace Vantor {
namespace {

using Utils::SceneAttribute;

struct SceneRecord {
    // Holds a key from the moment its load is entered, not only once the scene is there. A key
    // that is also in CurrentlyLoadingScenes is still on its way.
    SceneService::Names LoadedScenes;
    SceneService::Names CurrentlyLoadingScenes;
    float CurrentPercentage = 0;
    int PostLoadingCallbacksWaiting = 0;
    int SceneRootsWaiting = 0;
    int LoadingTasks = 0;
    /// The engine goes on with a load whose task was stopped, and works in order.
    std::weak_ptr<Engine::SceneLoad> LastLoad;
    bool IsLoadingSession = false;
    SceneService::Names BeforeSession;
};

SceneRecord& Record() { return Engine::RunState<SceneRecord>(); }

// "Main" and "Scenes/Main" both give "Assets/Scenes/Main.json". A key gives itself again, so
// functions that take a scene name can be handed a key as well.
std::string KeyOf(std::string_view scene) { return SceneAttribute::GetAssetPathWithExtension(scene); }
std::string KeyOf(const Engine::Scene& scene) { return KeyOf(scene.Path().empty() ? scene.Name() : scene.Path()); }

/// Without the one that no load touches.
std::vector<std::shared_ptr<Engine::Scene>> OpenScenes() {
    const auto& open = Engine::Application::Current().Scenes.Open();
    // Leaves out the first open scene, so at least one must be open.
    return {open.begin() + 1, open.end()};
}

void RemoveFirst(SceneService::Names& keys, const std::string& key) {
    // Takes out one entry at most; a key that is not in the list changes nothing.
    if (auto found = std::find(keys.begin(), keys.end(), key); found != keys.end()) keys.erase(found);
}

bool IsServiceWaking() { return SceneService::HasInstance() && SceneService::Instance()->IsWaking(); }

/// The entry of a scene that is being loaded. A task that is stopped in the middle leaves none: all would wait for it.
class LoadEntry {
  public:
    explicit LoadEntry(std::string key) : _key(std::move(key)) { SceneService::MarkSceneForLoad(_key); }
    ~LoadEntry() {
        // Without a load the task ended before Begin, so the key is taken out of both lists. A
        // load that has not failed counts as loaded even if its task was stopped, since the engine
        // finishes it.
        if (_load && !_load->Failed()) SceneService::MarkSceneAsLoaded(_key);
        else SceneService::MarkSceneAsUnloaded(_key);
    }
    // A copy's destructor would settle the same key a second time.
    LoadEntry(const LoadEntry&) = delete;
    LoadEntry& operator=(const LoadEntry&) = delete;

    const std::shared_ptr<Engine::SceneLoad>& Begin(Engine::LoadMode mode) {
        // Remembers the newest load for WaitForLoads. The record's pointer is weak, so it does not
        // keep the load alive.
        Record().LastLoad = _load = Engine::LoadSceneAsync(SceneAttribute::GetRelativePathWithoutExtension(_key), mode);
        return _load;
    }

  private:
    std::string _key;
    std::shared_ptr<Engine::SceneLoad> _load;
};

/// Counts a task for as long as it lives, however it ends.
class CountedTask {
  public:
    // The flag is added as 1 or 0, and the destructor takes off the same amount. With false the
    // object leaves the count as it is.
    explicit CountedTask(int& count, bool counts = true) : _count(count), _one(counts) { _count += _one; }
    ~CountedTask() { _count -= _one; }
    CountedTask(const CountedTask&) = delete;
    CountedTask& operator=(const CountedTask&) = delete;

  private:
    int& _count;
    int _one;
};

bool HasFailed(const Engine::SceneLoad& load, const std::string& scene) {
    Log::ErrorIf("Scene", load.Failed(), "The scene '" + scene + "' could not be loaded");
    return load.Failed();
}

/// Whether the record holds it.
bool CanUnload(const std::string& key) {
    if (SceneService::IsSceneLoaded(key)) return true;
    Log::Warn("Scene", "Scene dependency '" + key + "' is not loaded, skipping...",
              SceneService::HasInstance() ? SceneService::Instance()->GameObject() : nullptr);
    return false;
}

Engine::Task RunAfterLoad(Engine::Ref<Scenes::ISceneLoadBehaviour> behaviour, std::string scene) {
    if (!behaviour) co_return;
    Engine::Task task = behaviour->OnSceneLoad(scene);
    co_await std::move(task);
}

void FreeAssets() { Engine::RunState<Engine::Resources>().UnloadUnused(); }

}  // namespace

bool SceneService::IsLoaded() const {
    // An empty loading list is not enough: the step that follows a whole group of scenes may still
    // be due.
    return IsSetup() && Record().CurrentlyLoadingScenes.empty() && Record().PostLoadingCallbacksWaiting == 0;
}

bool SceneService::IsSceneLoaded(std::string_view scene) {
    // Also true for a scene that is still loading, which is how a second request for it is turned
    // away.
    return std::ranges::find(LoadedScenes(), KeyOf(scene)) != LoadedScenes().end();
}

std::shared_ptr<Engine::Scene> SceneService::GetScene(std::string_view name) {
    const Engine::Scenes& scenes = Engine::Application::Current().Scenes;
    auto scene = scenes.Find(SceneAttribute::GetRelativePathWithoutExtension(name));
    if (scene) return scene;
    // A scene of a folder may be asked for by its own name alone, but "Barn/Main" is not "Main".
    const std::string rawName = SceneAttribute::ConvertToRawName(name);
    // "Scenes/Main.json" gives "Main" both ways, so the search by bare name goes ahead.
    // "Barn/Main" gives "Barn/Main" and "Main", so the result is null.
    return SceneAttribute::ConvertToName(name) == rawName ? scenes.Find(rawName) : nullptr;
}

std::shared_ptr<Engine::Scene> SceneService::GetLoadedScene(std::string_view name, bool logError) {
    std::shared_ptr<Engine::Scene> scene = GetScene(name);
    if (!logError) return scene;
    const std::string others = fmt::format("'. Loaded scenes are: {}", fmt::join(GetActiveSceneNames(), ", "));
    // The first character of the shared text is a closing quote, which this message has already
    // written; the next message needs it.
    Log::ErrorIf("Scene", !scene, "No scene matches '" + std::string(name) + "' exists" + others.substr(1));
    Log::ErrorIf("Scene", !scene || !scene->IsLoaded(), "No scene loaded matching: '" + std::string(name) + others);
    return scene;
}

SceneService::Names SceneService::GetActiveSceneNames() {
    Names names;
    for (const auto& scene : OpenScenes()) names.push_back(scene->Name());
    return names;
}

std::string SceneService::SceneListToString() { return fmt::format("Scene list: {}", fmt::join(LoadedScenes(), ", ")); }

std::string SceneService::ActiveSceneInEditorPath() { return Engine::Application::Current().Scenes.Active()->Path(); }

SceneService::Names& SceneService::LoadedScenes() { return Record().LoadedScenes; }
SceneService::Names& SceneService::CurrentlyLoadingScenes() { return Record().CurrentlyLoadingScenes; }
float SceneService::CurrentPercentage() { return Record().CurrentPercentage; }
int SceneService::PostLoadingCallbacksWaiting() { return Record().PostLoadingCallbacksWaiting; }

void SceneService::MarkSceneForLoad(std::string_view scene) {
    // Does not look for duplicates, so callers check IsSceneLoaded first.
    LoadedScenes().push_back(KeyOf(scene));
    CurrentlyLoadingScenes().push_back(KeyOf(scene));
}

void SceneService::MarkSceneAsLoaded(std::string_view scene) { RemoveFirst(CurrentlyLoadingScenes(), KeyOf(scene)); }

void SceneService::MarkSceneAsUnloaded(std::string_view scene) {
    RemoveFirst(LoadedScenes(), KeyOf(scene));
    RemoveFirst(CurrentlyLoadingScenes(), KeyOf(scene));
}

void SceneService::MarkAllInvalidScenesAsUnloaded() {
    // Goes through a copy, because MarkSceneAsUnloaded erases from the list itself.
    for (const std::string& key : Names(LoadedScenes()))
        if (!GetLoadedScene(key, false)) MarkSceneAsUnloaded(key);
}

int& SceneService::SceneRootsWaiting() { return Record().SceneRootsWaiting; }

Engine::Task SceneService::WaitForLoads() {
    auto isUnderWay = [](std::shared_ptr<Engine::SceneLoad> load) { return load && !load->Done(); };
    // The last test covers a load whose task was stopped and no longer counts. As the engine works
    // in order, the newest load being done means that earlier ones are too. A counted load must
    // not await this, for example from its own load behaviour: it would wait for itself.
    while (Record().LoadingTasks > 0 || Record().SceneRootsWaiting > 0 || isUnderWay(Record().LastLoad.lock()))
        co_await Engine::NextFrame();
}

bool SceneService::IsLoadingSession() { return Record().IsLoadingSession; }
void SceneService::IsLoadingSession(bool isLoading) {
    Record().IsLoadingSession = isLoading;
    // Only the beginning of a session takes the snapshot; the end leaves it in place, so it can
    // still be read afterwards.
    if (isLoading) Record().BeforeSession = LoadedScenes();
}

const SceneService::Names& SceneService::ScenesBeforeSession() { return Record().BeforeSession; }

void SceneService::OnStart() {
    Service::OnStart();
    // Scenes that were open before the service started had no LoadEntry, so they are entered here.
    // Otherwise they could be loaded again, and CanUnload would refuse them.
    for (const auto& scene : OpenScenes()) LoadedScenes().push_back(KeyOf(*scene));
    Record().BeforeSession = LoadedScenes();
}

Engine::Task SceneService::Setup() {
    // Setup takes at least two seconds, and longer while scenes are still loading.
    co_await Engine::Seconds(2);
    while (!CurrentlyLoadingScenes().empty()) co_await Engine::NextFrame();
}

Engine::Task SceneService::LoadScene(std::string scene, Listener onLoaded, Engine::LoadMode mode) {
    if (HasLoadedScene(scene)) co_return;
    CountedTask loading(Record().LoadingTasks);
    if (IsServiceWaking()) co_await Engine::NextFrame();
    const std::string key = KeyOf(scene);
    // Checked after the wait, as another task may have entered the key in the meantime. Nothing
    // suspends between this check and the new entry, so two requests cannot both pass.
    if (IsSceneLoaded(key)) co_return;
    {
        // The entry's scope closes before the listener is called, so the listener finds the scene
        // no longer marked as loading. On failure the entry removes the key and the listener is
        // not called.
        LoadEntry entry(key);
        co_await Engine::NextFrame();
        auto load = entry.Begin(mode);
        while (!load->Done()) co_await Engine::NextFrame();
        if (HasFailed(*load, scene)) co_return;
        // A single load replaces the open scenes, so keys that no longer match one are dropped
        // from the record.
        if (mode == Engine::LoadMode::Single) MarkAllInvalidScenesAsUnloaded();
    }
    onLoaded(scene);
}

Engine::Task SceneService::LoadScenes(Names scenes, Listener onLoad, Engine::Callback<void()> onLoadedAll,
                                      Engine::LoadMode mode) {
    CountedTask loading(Record().LoadingTasks);
    if (IsServiceWaking()) co_await Engine::NextFrame();
    for (const std::string& scene : scenes) {
        Engine::TaskHandle load = Instance()->StartTask(LoadScene(scene, onLoad, mode));
        // Awaiting each task before starting the next keeps the scenes in the order of the list. A
        // scene that fails does not stop the rest, and onLoadedAll is still called.
        co_await load;
    }
    onLoadedAll();
}

Engine::Task SceneService::LoadScenesBehaviour(Names scenes,
                                               Engine::Ref<Scenes::ISceneLoadBehaviour> onSceneLoadBehaviour,
                                               Engine::Ref<Scenes::ISceneLoadAllBehaviour> onSceneLoadAllBehaviour,
                                               Engine::LoadMode mode) {
    CountedTask loading(Record().LoadingTasks);
    if (IsServiceWaking()) co_await Engine::NextFrame();
    // Keeps IsLoaded false until OnSceneLoadAll has ended, and counts only if there is such a
    // behaviour.
    CountedTask waiting(Record().PostLoadingCallbacksWaiting, static_cast<bool>(onSceneLoadAllBehaviour));
    float number = 0;
    for (const std::string& scene : scenes) {
        ++number;
        const std::string key = KeyOf(scene);
        if (IsSceneLoaded(key)) {
            // A scene that is already in the record is not loaded again, but its behaviour still
            // runs.
            co_await RunAfterLoad(onSceneLoadBehaviour, scene);
            continue;
        }
        // Lives to the end of the loop's turn, so the scene counts as loading until its behaviour
        // has ended too.
        LoadEntry entry(key);
        co_await Engine::NextFrame();
        // Set before the load begins, and skipped scenes count as well: the second of four gives 2
        // / 4 * 100 = 50, and the last shows 100 while it is still loading. An empty list never
        // gets here, so there is no division by zero.
        Record().CurrentPercentage = number / static_cast<float>(scenes.size()) * 100;
        auto load = entry.Begin(mode);
        co_await load;
        if (HasFailed(*load, scene)) continue;
        co_await RunAfterLoad(onSceneLoadBehaviour, scene);
    }
    // Runs once after the loop, even if the list was empty or some scenes failed.
    if (onSceneLoadAllBehaviour) co_await onSceneLoadAllBehaviour->OnSceneLoadAll();
}

Engine::Task SceneService::UnloadScene(std::string scene, Listener onUnloaded, bool markAsUnloaded) {
    if (IsServiceWaking()) co_await Engine::NextFrame();
    co_await Engine::NextFrame();
    const std::string key = KeyOf(scene);
    if (!CanUnload(key)) co_return;
    std::shared_ptr<Engine::Scene> open = GetLoadedScene(SceneAttribute::GetRelativePathWithoutExtension(scene), true);
    if (open && open->IsLoaded()) {
        auto unload = Engine::UnloadScene(open);
        co_await unload;
        // If the caller asks to keep the key, IsSceneLoaded stays true and a later load of the
        // scene is skipped.
        if (markAsUnloaded) MarkSceneAsUnloaded(key);
        onUnloaded(scene);
    }
    // Lets go of this task's own hold on the scene before unused resources are released.
    open.reset();
    FreeAssets();
}

Engine::Task SceneService::UnloadScenes(Names scenes, Listener onUnloaded) {
    if (IsServiceWaking()) co_await Engine::NextFrame();
    co_await Engine::NextFrame();
    for (const std::string& scene : scenes) {
        const std::string key = KeyOf(scene);
        if (!CanUnload(key)) continue;
        std::shared_ptr<Engine::Scene> open =
            GetLoadedScene(SceneAttribute::GetRelativePathWithoutExtension(scene), true);
        if (!open || !open->IsLoaded()) continue;
        auto unload = Engine::UnloadScene(open);
        co_await unload;
        MarkSceneAsUnloaded(key);
        onUnloaded(scene);
    }
    // Released once after the whole list, not after each scene.
    FreeAssets();
}

}  // namespace Vantor
