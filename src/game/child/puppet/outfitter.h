#pragma once

#include <string>

#include "game/child/character_look.h"

namespace Tovrik::Wrenfold {

struct OutfitSettings;
class PuppetCharacter;

/// Puts on and takes off the items that the child wears without being asked to.
class Outfitter {
  public:
    // What the child wore when the game was saved.
    static CharacterClothing ResumeClothing();
    static void ResumeHairstyle();

    /// Puts on the outfits whose conditions pass, and takes off the current one when its conditions fail.
    void Check(const PuppetCharacter& character);

  private:
    void Apply(const PuppetCharacter& character, const std::string& outfit, bool equips);

    /// Empty for none.
    std::string _currentOutfitName;
    Season _currentSeasonOutfit = Season::Summer;
};

}  // namespace Tovrik::Wrenfold
