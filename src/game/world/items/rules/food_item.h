#pragma once

#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

/// A dish; its count in an inventory is the portions that are left.
class FoodItem : public ItemOfKind<FoodItem, ItemType::Food> {
  public:
    /// What a portion adds to "StomachFull" and to "Comfort".
    float Nourishment = 0, Comfort = 0;
    /// The portions that one baking gives.
    int Usages = 0;
    /// What it is baked from.
    std::string FoodIngredient;
    std::string PutDownSFX;
    bool CanEatWhenFull = false;
    std::string RemainingResource, EmptyPlateResource, DraggingResource;
    /// The last portion is eaten, and the plate waits to be cleared away.
    bool IsConsumed = false;

    const std::string& GetResource() const override { return IsConsumed ? EmptyPlateResource : Resource; }
    const std::string& GetRemainingResource() const { return IsConsumed ? EmptyPlateResource : RemainingResource; }

    /// The child eats one portion.
    void Consume();

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("Nourishment", &FoodItem::Nourishment)
            .Field("Usages", &FoodItem::Usages)
            .Field("FoodIngredient", &FoodItem::FoodIngredient)
            .Field("PutDownSFX", &FoodItem::PutDownSFX)
            .Field("Comfort", &FoodItem::Comfort)
            .Field("CanEatWhenFull", &FoodItem::CanEatWhenFull)
            .Field("RemainingResource", &FoodItem::RemainingResource)
            .Field("EmptyPlateResource", &FoodItem::EmptyPlateResource)
            .Field("DraggingResource", &FoodItem::DraggingResource);
    }

  protected:
    void OnPostProcess() override;
    void ForgetUse() override { IsConsumed = false; }

  private:
    void Nourish() const;
    void RecordDiet() const;
    void UseUpPortion();
};

}  // namespace Tovrik::Wrenfold::Model
