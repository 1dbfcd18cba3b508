#include "framework/core/game.h"

#include "presentation/scenes/scene_service.h"

namespace Vantor {

bool Game::IsLoaded() const {
    Engine::Ref<SceneService> scenes = SceneService::Instance();
    return scenes && scenes->IsLoaded();
}

bool Game::IsReady() {
    Engine::Ref<Game> game = Instance();
    return game && game->IsLoaded();
}

void Game::OnShutdown() {
    Service::OnShutdown();
    ObjectRegistry::Clear();
}

}  // namespace Vantor
