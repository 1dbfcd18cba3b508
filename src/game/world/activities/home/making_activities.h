#pragma once

#include <memory>
#include <string>

#include "game/commands/particles_command.h"
#include "game/screens/visuals/image_replacement_progress.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/food_ingredient_item.h"

/// Turns the item of a slot into something new, while a picture shows how far that is and particles fly.
class AbstractMakingActivity : public Vantor::ManagedBehaviour {
  public:
    using Colors = std::shared_ptr<const Engine::IParticleColors>;

    /// Of the template that was loaded last. Without colours it keeps its own.
    virtual void SetUpParticleSystem(Colors colors) = 0;

    template <class Type>
    static void Describe(Type& type) {
        using Self = AbstractMakingActivity;
        ManagedBehaviour::Describe(type);
        type.Field("_imageReplacementProgress", &Self::_imageReplacementProgress)
            .Field("_itemDisplay", &Self::_itemDisplay)
            .Field("_particlesCommand", &Self::_particlesCommand)
            .Field("_particlesParentTransform", &Self::_particlesParentTransform)
            .Field("_particlesLocalScaleScale", &Self::_particlesLocalScaleScale)
            .Field("_particlesGlobalPosition", &Self::_particlesGlobalPosition)
            .Field("_particlesLocalPosition", &Self::_particlesLocalPosition);
    }

  protected:
    /// Resets the progress picture. False, and reported, when a component or the ingredient is missing.
    bool Begin(bool hasIngredient);
    std::shared_ptr<const Engine::Sprite> LoadPicture(const std::string& path) const;
    /// Nothing changes when there is no such template.
    void ReplaceParticles(const std::string& templatePath, const std::string& colorsPath);
    bool PlaceParticles(std::string name, Engine::Ref<Engine::Transform> parent, Colors colors);

    Engine::Ref<Tovrik::Wrenfold::Model::ImageReplacementProgress> _imageReplacementProgress;
    Engine::Ref<Engine::Transform> _particlesParentTransform;

  private:
    Engine::Ref<ItemDisplay> _itemDisplay;
    Engine::Ref<Tovrik::Wrenfold::Model::ParticlesCommand> _particlesCommand;
    Engine::Vector3 _particlesLocalScaleScale{1.3f, 1.3f, 1};
    Engine::Vector3 _particlesGlobalPosition{184.6f, 191.3f, 0}, _particlesLocalPosition{-11, -136.7f, 0};
    /// The template, and its copy that is shown.
    Engine::Ref<Engine::SceneObject> _particleSystem, _liveParticles;
};

class ActivityBake : public AbstractMakingActivity {
  public:
    void UpdateGameItem(ItemDisplay::Item item);
    /// Bakes now: the pictures that follow are only for show.
    void UpdateBakingItems();
    void SetUpParticleSystem(Colors colors) override;
    void CleanupResources() { _imageReplacementProgress->ForceReset(); }
    void PlayBakeSound();

    template <class Type>
    static void Describe(Type& type) {
        AbstractMakingActivity::Describe(type);
        type.Operation("UpdateGameItem", &ActivityBake::UpdateGameItem)
            .Operation("UpdateBakingItems", &ActivityBake::UpdateBakingItems)
            .Operation("CleanupResources", &ActivityBake::CleanupResources)
            .Operation("PlayBakeSound", &ActivityBake::PlayBakeSound);
    }

  private:
    std::string _bakeSound;
    std::shared_ptr<Tovrik::Wrenfold::Model::FoodIngredientItem> _foodIngredientItem;
};

class ActivityCraft : public AbstractMakingActivity {
  public:
    void UpdateGameItem(ItemDisplay::Item item);
    /// Prepares one step; nothing is used up yet.
    void UpdateBakingItems();
    /// Finishes it, and spends the time if `_activityName` is "Craft".
    void UpdateCfartingStatus();
    void SetUpParticleSystem(Colors colors) override;
    void PlayCraftSound();
    void StopCraftSound();

    template <class Type>
    static void Describe(Type& type) {
        AbstractMakingActivity::Describe(type);
        type.Field("_activityName", &ActivityCraft::_activityName)
            .Field("_inventoryName", &ActivityCraft::_inventoryName)
            .Field("_madeImage", &ActivityCraft::_madeImage)
            .Operation("UpdateGameItem", &ActivityCraft::UpdateGameItem)
            .Operation("UpdateBakingItems", &ActivityCraft::UpdateBakingItems)
            .Operation("UpdateCfartingStatus", &ActivityCraft::UpdateCfartingStatus)
            .Operation("PlayCraftSound", &ActivityCraft::PlayCraftSound)
            .Operation("StopCraftSound", &ActivityCraft::StopCraftSound);
    }

  private:
    void ShowWhatWasMade(const std::string& craftName);

    std::string _activityName;
    /// Gets what is made.
    std::string _inventoryName;
    /// Optional: gets the picture of the next step from the start.
    Engine::Ref<Engine::Image> _madeImage;
    std::string _craftingSound;
    std::shared_ptr<Tovrik::Wrenfold::Model::CraftingItem> _craftingIngredientItem;
};
