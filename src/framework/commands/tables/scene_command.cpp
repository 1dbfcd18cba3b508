#include "framework/commands/tables/scene_command.h"

#include "presentation/scenes/scene_service.h"

namespace Vantor::Commands {

void LoadScenes::RunInternal() {
    if (_scenes.empty()) return;
    switch (_loadSceneMode) {
        case SceneCommandLoadMode::Additive:
            parent->StartTask(SceneService::LoadScenes(_scenes));
            break;
        case SceneCommandLoadMode::Replace:
            parent->StartTask(SceneService::LoadScenes(_scenes, {}, {}, Engine::LoadMode::Single));
            break;
        case SceneCommandLoadMode::Subtract:
            parent->StartTask(SceneService::UnloadScenes(_scenes));
            break;
    }
}

void UnloadScenes::InternalUnloadScenes() { parent->StartTask(SceneService::UnloadScenes(_scenes)); }

CommandTable SceneCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<LoadScenes>("Load Scenes", _scenes, _mode);
    return table;
}

}  // namespace Vantor::Commands
