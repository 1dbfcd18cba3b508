/*
 * Bakes or crafts the item of a slot, with progress pictures, particles and sound.
 * `UpdateGameItem` has to come first, since it stores the item that `UpdateBakingItems` works on.
 * That method passes `Begin`, sets the pictures and calls `ReplaceParticles`, which leads back
 * into the subclass through `SetUpParticleSystem`; there the copy is placed and the sound starts.
 * Baking is settled within that one call, while a crafting step stays open until
 * `UpdateCfartingStatus`.
 */
#include "game/world/activities/home/making_activities.h"

#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite.h"
#include "engine/scenes/template.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/particle_colors.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/displays/item_intake.h"
#include "game/world/rooms/multi_scene_panel.h"

namespace ItemIntake = Tovrik::Wrenfold::ItemIntake;
using Tovrik::Wrenfold::Model::CraftingItem;
using Tovrik::Wrenfold::Model::FoodIngredientItem;
using Vantor::Refuse;

bool AbstractMakingActivity::Begin(bool hasIngredient) {
    if (!_imageReplacementProgress || !_itemDisplay)
        return Refuse("ActivityBake", "Not all required components are properly set up");
    // Reset before the ingredient is checked, so the pictures of an earlier item do not stay when
    // this one is refused.
    _imageReplacementProgress->ForceReset();
    if (hasIngredient) return true;
    const ItemDisplay::Item shown = _itemDisplay->GameItem();
    return Refuse("ActivityBake", "Food Ingredient not set up on the game item rules - {}", shown ? shown->Name() : "");
}

std::shared_ptr<const Engine::Sprite> AbstractMakingActivity::LoadPicture(const std::string& path) const {
    return SimpleResourceHandler::LoadAsset<Engine::Sprite>(path, GameObject());
}

void AbstractMakingActivity::ReplaceParticles(const std::string& templatePath, const std::string& colorsPath) {
    _particleSystem = templatePath.empty() ? nullptr : Engine::LoadTemplate(templatePath);
    if (!_particleSystem) return;
    // The old copy goes only once the new template is loaded. With an empty path or a failed load
    // it stays, and `SetUpParticleSystem`, which would start the sound, is not reached.
    if (_liveParticles) Engine::Destroy(_liveParticles);
    SetUpParticleSystem(colorsPath.empty() ? nullptr : Engine::LoadResource<AbstractParticleColors>(colorsPath));
}

// True as soon as a copy exists, even without a particles command, because the callers tie their
// sound to it.
bool AbstractMakingActivity::PlaceParticles(std::string name, Engine::Ref<Engine::Transform> parent, Colors colors) {
    _liveParticles = Engine::Instantiate(_particleSystem);
    if (!_liveParticles) return false;
    _liveParticles->Name(std::move(name));
    Engine::Transform& place = *_liveParticles->Transform();
    place.Position(_particlesGlobalPosition);
    place.Parent(parent);
    place.LocalScale(_particlesLocalScaleScale);
    // Measured from the parent, so it has to follow `Parent`.
    place.LocalPosition(_particlesLocalPosition);
    if (!_particlesCommand) return true;
    _particlesCommand->ForceReplaceCurrentParticleSystem(_liveParticles->GetComponent<Engine::ParticleSystem>());
    if (colors) _particlesCommand->ReplaceParticleColor(std::move(colors));
    return true;
}

void ActivityBake::UpdateGameItem(ItemDisplay::Item item) {
    _foodIngredientItem = ItemIntake::Take<FoodIngredientItem>(item, "ActivityBake", "FoodItem");
}

void ActivityBake::UpdateBakingItems() {
    // Holds the ingredient until the end, even if a call on the way leads back to
    // `UpdateGameItem`.
    const std::shared_ptr<FoodIngredientItem> ingredient = _foodIngredientItem;
    if (!Begin(ingredient != nullptr)) return;
    // Has to be set before `ReplaceParticles`, which plays it by way of `SetUpParticleSystem`.
    _bakeSound = ingredient->PickupSFX;
    std::vector<std::shared_ptr<const Engine::Sprite>> pictures;
    // Pictures that fail to load are left out: of four paths with one failure, three pictures are
    // shown. If none loads, `UpdateImages` is not called at all.
    for (const std::string& path : ingredient->ProgressImageResources)
        if (auto picture = LoadPicture(path)) pictures.push_back(std::move(picture));
    if (!pictures.empty()) _imageReplacementProgress->UpdateImages(std::move(pictures));
    ReplaceParticles(ingredient->BakingParticles, ingredient->OverrideParticleColors);
    // Comes last, when everything needed has been read from the ingredient.
    ingredient->Baked();
}

void ActivityBake::SetUpParticleSystem(Colors colors) {
    if (PlaceParticles("CurrentBakeParticleSystem", _particlesParentTransform, std::move(colors))) PlayBakeSound();
}

void ActivityBake::PlayBakeSound() { ItemIntake::PlaySound(_bakeSound); }

void ActivityCraft::UpdateGameItem(ItemDisplay::Item item) {
    _craftingIngredientItem = ItemIntake::Take<CraftingItem>(item, "ActivityBake", "FoodItem");
}

void ActivityCraft::UpdateBakingItems() {
    if (!Begin(_craftingIngredientItem != nullptr)) return;
    CraftingItem& craft = *_craftingIngredientItem;
    // Asked before the next picture is, as a finished item has no further step to show.
    if (craft.IsFinished())
        return Vantor::Log::Error("Crafting: ", "There is problem with the Progress Image Resources, please check");
    // Set while preparing, because `UpdateCfartingStatus` names no inventory when it finishes the
    // step.
    craft.SetDestinationInventory(_inventoryName);
    const auto made = LoadPicture(craft.GetNextProgressResource());
    // Just two pictures, the state now and the one after this step, where baking shows its whole
    // series.
    _imageReplacementProgress->UpdateImages({LoadPicture(craft.GetCurrentProgressResource()), made});
    if (_madeImage) _madeImage->Sprite(made);
    _craftingSound = craft.PickupSFX;
    ReplaceParticles(craft.CraftingParticles, craft.OverrideParticleColors);
}

void ActivityCraft::UpdateCfartingStatus() {
    // Before the check for an item, so that the sound ends even when there is none.
    StopCraftSound();
    // Both steps below can make the carousel report another item.
    const std::shared_ptr<CraftingItem> craft = _craftingIngredientItem;
    if (!craft) return Vantor::Log::Error("Crafting", "There is no crafting item to finish a step of", this);
    if (_activityName == "Craft") Vantor::ActivityService::Instance()->RunActivity(_activityName);
    // Asked before `IncrementProgress`, so the step being finished still counts: with 1 left this
    // is the last, with 2 it is not.
    const bool isLastStep = craft->GetRemainingSteps() <= 1;
    craft->IncrementProgress();
    if (isLastStep && craft->CreatesMultipleItems()) ShowWhatWasMade(craft->Name());
}

// Called after `IncrementProgress`, for crafts that can make several items, where the name of the
// craft does not tell what came out. An empty property ends it without a report; a name without an
// item is reported.
void ActivityCraft::ShowWhatWasMade(const std::string& craftName) {
    const auto name = Vantor::GlobalProperties::Get<std::string>("LastCraftedItem", "");
    if (name.empty()) return;
    const auto made = Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameItem>(name);
    if (!made) {
        Refuse("GameItem", "Was unable to get valid GameItem by name {}, which was meant to be crafted from {}", name,
               craftName);
        return;
    }
    const auto picture = LoadPicture(made->GetResource());
    if (!picture)
        Refuse("Crafting",
               "Unable to load sprite for crafted item {} with resource {}, coming from crafting ingredient {}", name,
               made->GetResource(), craftName);
    // The image sits on the same object as the progress pictures, so the finished item takes their
    // place.
    _imageReplacementProgress->GameObject()->GetComponent<Engine::Image>()->Sprite(picture);
}

void ActivityCraft::SetUpParticleSystem(Colors colors) {
    Engine::Ref<Engine::Transform> parent = _particlesParentTransform;
    // The room's panel is looked for only if no parent was set. If there is no panel either, the
    // copy is placed without a parent.
    if (const auto room = parent ? nullptr : GameObject()->GetComponentInParent<Tovrik::Wrenfold::MultiScenePanel>())
        parent = room->Transform();
    if (PlaceParticles("CurrentCraftingParticleSystem", parent, std::move(colors))) PlayCraftSound();
}

void ActivityCraft::PlayCraftSound() { ItemIntake::PlaySound(_craftingSound); }
void ActivityCraft::StopCraftSound() { ItemIntake::StopSound(_craftingSound); }
