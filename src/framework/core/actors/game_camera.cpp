/*
 * Names a camera and lists it in the game's registry under GameCamera, where look-ups by type find
 * it.
 */
#include "framework/core/actors/game_camera.h"

#include "engine/drawing/camera.h"
#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor {

void GameCamera::Name(std::string name) {
    if (!name.empty() && name != _name) {
        _name = std::move(name);
        return;
    }
    Log::Error("Trigger", "GameCamera's name of type '" + TypeName() +
                              "' can not be named to null. Otherwise 'Find By Name' will not work");
}

void GameCamera::OnAwake() {
    ManagedBehaviour::OnAwake();
    // A camera that is already set is kept; otherwise one on the same object is taken, and the
    // field stays null when there is none.
    if (!_camera) _camera = GameObject()->GetComponent<Engine::Camera>();
}

void GameCamera::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register(*this);
}

}  // namespace Vantor
