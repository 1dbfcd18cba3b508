#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/child/traits/trait.h"

namespace Tovrik::Wrenfold {

/// What a save holds of the child's moods: the traits that it has.
struct CharacterMoodState {
    /// Only a damaged save has no list.
    std::optional<std::vector<std::shared_ptr<Model::Trait>>> Traits;

    /// Of a new game: a copy of each trait rule that is marked as applied.
    static CharacterMoodState Default();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Traits", &CharacterMoodState::Traits);
    }
};

}  // namespace Tovrik::Wrenfold
