#pragma once

#include "framework/core/actors/entity.h"

namespace Vantor {

/// The one who stands for the player; `Game::Player` finds it.
class Player : public Entity {
  protected:
    void OnRegister() override;
};

}  // namespace Vantor
