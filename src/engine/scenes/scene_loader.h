#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/application.h"

namespace Engine {

class SceneReader;

/// Whether a loaded scene takes the place of all open ones. Objects kept across loads stay.
enum class LoadMode { Single, Additive };

/// Marks a component whose object, with all below it, is put onto a canvas of another scene once it is loaded.
struct GoesOntoACanvas {};

/// A load under way. Tasks that await it go on when all its objects are awake, before their first frame; it is `Done`
/// after that.
class SceneLoad : public Operation {
  public:
    SceneLoad(std::string path, LoadMode mode, bool isWhole);
    ~SceneLoad() override;

    float Progress() const override;
    /// None until it took effect, and after a failure.
    std::shared_ptr<Engine::Scene> Scene() const { return WasResumed() && !Failed() ? _scene : nullptr; }

  private:
    friend class SceneLoader;

    /// False when there is no such scene.
    bool Begin();

    std::string _path;
    LoadMode _mode;
    bool _isWhole;
    std::shared_ptr<Engine::Scene> _scene;
    std::unique_ptr<SceneReader> _reader;
};

/// Loads and unloads scenes at the start of frames, in the order in which that was asked for.
class SceneLoader : public FrameModule {
  public:
    std::shared_ptr<SceneLoad> Load(std::string_view path, LoadMode mode, bool isWhole);
    std::shared_ptr<Operation> Unload(const std::shared_ptr<Scene>& scene);

    void FinishLoads() override;
    void BeforeTasks() override;

  private:
    class Unloading;

    /// False when more of it is to be read.
    static bool Read(SceneLoad& load);
    void TakeEffect(SceneLoad& load);

    std::vector<std::shared_ptr<Unloading>> _unloads, _unloaded;
    std::vector<std::shared_ptr<SceneLoad>> _loads, _loaded;
};

/// Loads "Scenes/<path>.json"; the folder may be named too. The next frame begins with the scene.
std::shared_ptr<SceneLoad> LoadScene(std::string_view path, LoadMode mode = LoadMode::Single);
/// The same over several frames, so that a loading screen keeps moving meanwhile.
std::shared_ptr<SceneLoad> LoadSceneAsync(std::string_view path, LoadMode mode = LoadMode::Single);
/// Its objects go at the start of the next frame. For a scene that is going already it gives the operation under way.
std::shared_ptr<Operation> UnloadScene(const std::shared_ptr<Scene>& scene);

}  // namespace Engine
