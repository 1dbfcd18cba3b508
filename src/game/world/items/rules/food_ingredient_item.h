#pragma once

#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

/// What dishes are baked from.
class FoodIngredientItem : public ItemOfKind<FoodIngredientItem, ItemType::FoodIngredient> {
  public:
    /// Paths of the effect that is shown meanwhile, and of other colours for it.
    std::string BakingParticles, OverrideParticleColors;
    /// The dishes that name it: they enter themselves when the rules are loaded.
    std::vector<std::string> Creates;
    float Progress = 0;
    std::vector<std::string> ProgressImageResources;

    /// One of it turns into its dishes.
    void Baked();

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("BakingParticles", &FoodIngredientItem::BakingParticles)
            .Field("OverrideParticleColors", &FoodIngredientItem::OverrideParticleColors)
            .Field("Progress", &FoodIngredientItem::Progress)
            .Field("ProgressImageResources", &FoodIngredientItem::ProgressImageResources);
    }
};

}  // namespace Tovrik::Wrenfold::Model
