#pragma once

#include <memory>
#include <vector>

#include "engine/motion/tweens/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "game/world/items/services/animal_service.h"
#include "game/world/rooms/panels/basic_panels.h"

/// An animal that is there on one day, until it has been fed and the family has the item that tells of it.
class AnimalActivityController : public Vantor::AbstractPanel {
  public:
    virtual void RunActivity();
    /// Shows or hides the animal.
    void ConditionsUpdated() { TimePropertyPasses() && ConditionalInventoryPasses() ? Enable() : Disable(); }
    bool TimePropertyPasses() const;
    bool ConditionalInventoryPasses() const;
    void RunPromptForAnimal(bool isAtStartOfActivity);
    std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> Inventory() const;

    template <class Type>
    static void Describe(Type& type) {
        using Self = AnimalActivityController;
        AbstractPanel::Describe(type);
        type.Field("_animalSpawnDayProperty", &Self::_animalSpawnDayProperty)
            .Field("_animal", &Self::_animal)
            .Field("_itemName", &Self::_itemName)
            .Field("motionValue", &Self::motionValue)
            .Field("_activityButton", &Self::_activityButton)
            .Field("_delay", &Self::_delay)
            .Field("_animalIdle", &Self::_animalIdle)
            .Field("_animalEating", &Self::_animalEating)
            .Operation("RunActivity", &Self::RunActivity)
            .Operation("ConditionsUpdated", &Self::ConditionsUpdated)
            .Operation("RunPromptForAnimal", &Self::RunPromptForAnimal);
    }

  protected:
    static constexpr float FadeSeconds = 1.5f;

    void OnGameLoaded() override;
    void PlayMotion() const;
    void EndEncounter();

    Engine::Ref<Engine::Button> _activityButton;

  private:
    Engine::Task Feed();

    std::string _animalSpawnDayProperty;
    Tovrik::Wrenfold::Animal _animal = {};
    std::string _itemName;
    /// The name of a `Motion`, with which the child watches.
    std::string motionValue;
    /// Seconds between the fades of the two pictures.
    float _delay = 0;
    Engine::Ref<Engine::CanvasGroup> _animalIdle, _animalEating;
};

/// Two ducks come, eat and leave. That is no activity of the day.
class DucksActivityController : public AnimalActivityController {
  public:
    void RunActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        AnimalActivityController::Describe(type);
        type.Field("_duck1Images", &DucksActivityController::_duck1Images)
            .Field("_duck2Images", &DucksActivityController::_duck2Images)
            .Field("_allActivitiesPanel", &DucksActivityController::_allActivitiesPanel);
    }

  private:
    Engine::Task FeedDucks();
    /// Of both ducks; gives the second one's fade.
    Engine::Tween FadePose(std::size_t pose, float alpha);

    /// Three poses each.
    std::vector<Engine::Ref<Engine::CanvasGroup>> _duck1Images, _duck2Images;
    Engine::Ref<Tovrik::Wrenfold::BasicPanel> _allActivitiesPanel;
};
