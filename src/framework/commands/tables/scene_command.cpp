/*
 * Offers one command, "Load Scenes", which hands the handler's scene list and mode to the scene
 * service as a task.
 */
#include "framework/commands/tables/scene_command.h"

#include "presentation/scenes/scene_service.h"

namespace Vantor::Commands {

void LoadScenes::RunInternal() {
    // With no scenes no task starts, so an empty Replace leaves what is loaded alone.
    if (!_scenes.empty()) Start();
}

void LoadScenes::Start() {
    using Engine::LoadMode;
    // Subtract gives Additive too, but the unloading branch never uses it.
    const LoadMode mode = _loadSceneMode == SceneCommandLoadMode::Replace ? LoadMode::Single : LoadMode::Additive;
    SceneService::Instance()->StartTask(_loadSceneMode == SceneCommandLoadMode::Subtract
                                            ? SceneService::UnloadScenes(_scenes)
                                            : SceneService::LoadScenes(_scenes, {}, {}, mode));
}

CommandTable SceneCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<LoadScenes>("Load Scenes", _scenes, _mode);
    return table;
}

}  // namespace Vantor::Commands
