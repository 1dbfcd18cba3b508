#pragma once

#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

/// Something that is made step by step, and turns into another item when it is done.
class CraftingItem : public ItemOfKind<CraftingItem, ItemType::Crafting> {
  public:
    /// Paths of the effect that is shown meanwhile, and of other colours for it.
    std::string CraftingParticles, OverrideParticleColors;
    /// An item, or several with "," between them, of which one is drawn.
    std::string Creates;
    int Progress = 0;
    /// The alternates are the pictures for the girl.
    std::string AlternateResource;
    /// One for the start and one for each step.
    std::vector<std::string> ProgressImageResources, AlternateProgressImageResources;

    const std::string& GetResource() const override;
    /// Outside the list it is reported, and gives the first.
    const std::string& GetResourceImageAt(int index) const;
    const std::string& GetCurrentProgressResource() const { return GetResourceImageAt(Progress); }
    const std::string& GetNextProgressResource() const { return GetResourceImageAt(Progress + 1); }

    int GetTotalSteps() const { return static_cast<int>(ProgressImageResources.size()) - 1; }
    int GetCurrentStep() const { return Progress; }
    int GetRemainingSteps() const { return GetTotalSteps() - Progress; }
    bool IsFinished() const { return Progress >= GetTotalSteps(); }
    bool CreatesMultipleItems() const { return Creates.find(',') != std::string::npos; }
    void SetProgress(int step);
    /// Who gets what is made; empty for the owner of this.
    void SetDestinationInventory(std::string name) { _destinationInventory = std::move(name); }
    /// One more step. The last uses this up and hands out what it makes.
    void IncrementProgress();

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("CraftingParticles", &CraftingItem::CraftingParticles)
            .Field("OverrideParticleColors", &CraftingItem::OverrideParticleColors)
            .Field("Creates", &CraftingItem::Creates)
            .Field("Progress", &CraftingItem::Progress)
            .Field("AlternateResource", &CraftingItem::AlternateResource)
            .Field("ProgressImageResources", &CraftingItem::ProgressImageResources)
            .Field("AlternateProgressImageResources", &CraftingItem::AlternateProgressImageResources);
    }

  protected:
    void OnInitialise() override;
    void OnProcess() override;
    void ForgetUse() override { _destinationInventory.clear(); }

  private:
    void FinishCrafting(const std::string& inventoryName);
    void CountAsCrafted() const;
    /// Empty, and reported, when the destination has them all.
    std::string DrawCreation(const GameInventory& destination) const;

    std::string _destinationInventory;
};

}  // namespace Tovrik::Wrenfold::Model
