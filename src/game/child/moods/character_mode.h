#pragma once

#include <cstddef>

namespace Tovrik::Wrenfold {

/// The six moods that traits push, of which the strongest shows.
enum class CharacterMode { Happy, Sad, Shame, Anxious, Angry, Trauma };

/// Hash and equality for maps whose keys are modes.
struct CharactermodeComparer {
    std::size_t operator()(CharacterMode mode) const { return static_cast<std::size_t>(mode); }
    bool operator()(CharacterMode a, CharacterMode b) const { return a == b; }
};

}  // namespace Tovrik::Wrenfold
