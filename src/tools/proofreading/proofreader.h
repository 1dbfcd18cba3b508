#pragma once

#include <string>
#include <vector>

namespace Tovrik::Wrenfold {

struct ContentReport {
    /// One line each: file and place, what is wrong, and the closest name that exists.
    std::vector<std::string> Mistakes;
    /// What may well be as it is meant.
    std::vector<std::string> Hints;
};

/// Reads every rule, scene, script, day and language table that the game would, without playing.
ContentReport ProofreadContent();
/// The same for `wrenfold --check`, which prints it. False when there is a mistake.
bool PrintProofs();

}  // namespace Tovrik::Wrenfold
