#include "engine/scenes/scene_loader.h"

#include <algorithm>
#include <chrono>

#include "engine/resources/resources.h"
#include "engine/scenes/scene_reader.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

constexpr std::string_view Folder = "Scenes/";

/// Of a frame's 16 ms this much may go into a load that comes in pieces.
constexpr auto Piece = std::chrono::milliseconds(6);

}  // namespace

SceneLoad::SceneLoad(std::string path, LoadMode mode, bool isWhole)
    : _path(std::move(path)), _mode(mode), _isWhole(isWhole) {}

SceneLoad::~SceneLoad() = default;

float SceneLoad::Progress() const {
    if (Done()) return 1;
    return _reader ? 0.1f + 0.8f * _reader->Progress() : _scene ? 0.9f : 0;
}

bool SceneLoad::Begin() {
    auto& resources = RunState<Resources>();
    std::optional<ResourceFile> file = resources.Find(_path, {".json"});
    if (!file) {
        std::vector<std::string> known = resources.List(Folder, ".json");
        std::string_view closest = ClosestName(_path, known);
        LogError("There is no scene \"" + _path + "\"" +
                 (closest.empty() ? "" : ", the closest is \"" + std::string(closest) + "\""));
        return false;
    }
    Scenes& scenes = Application::Current().Scenes;
    try {
        JsonDocument document(file->Read(), file->File);
        _scene = scenes.AddLoading(file->Name(), file->Path + ".json");
        _reader = std::make_unique<SceneReader>(std::move(document), *_scene);
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
    if (_reader->MakeObjects()) return true;
    _reader->LogErrors();
    scenes.Remove(_scene);
    return false;
}

class SceneLoader::Unloading : public Operation {
  public:
    explicit Unloading(std::shared_ptr<Engine::Scene> scene) : Scene(std::move(scene)) {}

    using Operation::Complete;
    std::shared_ptr<Engine::Scene> Scene;
};

std::shared_ptr<SceneLoad> SceneLoader::Load(std::string_view path, LoadMode mode, bool isWhole) {
    std::string whole = path.starts_with(Folder) ? std::string(path) : std::string(Folder).append(path);
    return _loads.emplace_back(std::make_shared<SceneLoad>(std::move(whole), mode, isWhole));
}

std::shared_ptr<Operation> SceneLoader::Unload(const std::shared_ptr<Scene>& scene) {
    auto known = std::ranges::find(_unloads, scene, &Unloading::Scene);
    if (known != _unloads.end()) return *known;
    auto unload = std::make_shared<Unloading>(scene);
    const Scenes& scenes = Application::Current().Scenes;
    bool isOpen = scenes.IsOpen(scene.get());
    if (isOpen && (scene->IsLoading() || scene == scenes.Persistent())) {
        LogWarning("The scene \"" + scene->Name() + "\" cannot be unloaded " +
                   (scene->IsLoading() ? "while it loads" : "at all"));
        unload->Complete(false);
    } else if (isOpen) {
        Scenes::MarkUnloading(*scene);
        _unloads.push_back(unload);
    } else {
        unload->Complete(true);
    }
    return unload;
}

void SceneLoader::FinishLoads() {
    World& world = Application::Current().World;
    for (const auto& unload : _unloads) Application::Current().Scenes.Remove(unload->Scene);
    if (!_unloads.empty()) world.DestroyMarked();
    std::ranges::move(std::exchange(_unloads, {}), std::back_inserter(_unloaded));

    // What begins in a callback of the new objects has its turn in the next frame.
    for (std::size_t left = _loads.size(); left > 0; --left) {
        std::shared_ptr<SceneLoad> load = _loads.front();
        // A scene that was removed while it loaded has lost its objects.
        const bool isFine = load->_reader ? load->_scene->IsLoading() : load->Begin();
        if (isFine && !Read(*load)) return;
        _loads.erase(_loads.begin());
        _loaded.push_back(load);
        if (isFine) TakeEffect(*load);
        else load->ResumeWaiting(false);
    }
}

bool SceneLoader::Read(SceneLoad& load) {
    if (load._isWhole || Application::Current().Settings().SteppedByHand) return load._reader->ReadValues();
    auto end = std::chrono::steady_clock::now() + Piece;
    return load._reader->ReadValues([&] { return std::chrono::steady_clock::now() >= end; }) &&
           !RunState<Resources>().IsPreparing();
}

void SceneLoader::TakeEffect(SceneLoad& load) {
    RunState<Resources>().FinishPreparations();
    load._reader->CheckElements();
    load._reader->LogErrors();
    load._reader = nullptr;
    Scenes& scenes = Application::Current().Scenes;
    if (load._mode == LoadMode::Single) {
        for (const auto& other : std::vector(scenes.Open()))
            if (other != scenes.Persistent() && other != load._scene) scenes.Remove(other);
        Application::Current().World.DestroyMarked();
        if (!load._scene->IsLoading()) return load.ResumeWaiting(false);
        scenes.Active(load._scene);
    }
    Scenes::FinishLoading(*load._scene);
    load.ResumeWaiting(true);
}

void SceneLoader::BeforeTasks() {
    for (const auto& load : std::exchange(_loaded, {})) load->MarkDone();
    for (const auto& unload : std::exchange(_unloaded, {})) unload->Complete(true);
}

std::shared_ptr<SceneLoad> LoadScene(std::string_view path, LoadMode mode) {
    return Application::Current().Get<SceneLoader>().Load(path, mode, true);
}

std::shared_ptr<SceneLoad> LoadSceneAsync(std::string_view path, LoadMode mode) {
    return Application::Current().Get<SceneLoader>().Load(path, mode, false);
}

std::shared_ptr<Operation> UnloadScene(const std::shared_ptr<Scene>& scene) {
    return Application::Current().Get<SceneLoader>().Unload(scene);
}

}  // namespace Engine
