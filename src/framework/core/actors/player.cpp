/*
 * Registers an object once per level: a player as MoveableBehaviour, Entity and singleton Player.
 */
#include "framework/core/actors/player.h"

#include "framework/core/game.h"

namespace Vantor {

void Entity::OnRegister() {
    MoveableBehaviour::OnRegister();
    Game::Register(*this);
}

void Player::OnRegister() {
    Entity::OnRegister();
    Game::Register(*this, true);
}

}  // namespace Vantor
