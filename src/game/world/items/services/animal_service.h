#pragma once

#include <memory>

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

namespace Model {
class GameInventory;
}

enum class Animal { Fox, Deer, Heron, Squirrel, Ducks };

/// Chooses the wild animal of an outing: one of the season of which the family has no drawing yet, and of those the one
/// that was seen longest ago.
class AnimalService : public Vantor::Service<AnimalService> {
  public:
    /// Writes today into the animal's property, "DaySpawnedFox" and so on; the rooms show it on that day.
    void TrySpawnAnimal();
    std::shared_ptr<Model::GameInventory> PlayerInventory() const;
};

}  // namespace Tovrik::Wrenfold
