#include "game/world/activities/outdoors/animal_activity_controller.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/motion.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/world/activities/outdoors/outdoor_play.h"
#include "game/world/items/game_inventory.h"

void AnimalActivityController::OnGameLoaded() {
    AbstractPanel::OnGameLoaded();
    Vantor::GlobalProperties::Register(_animalSpawnDayProperty, {this, &AnimalActivityController::ConditionsUpdated});
    Vantor::GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &AnimalActivityController::ConditionsUpdated});
    if (const auto belongings = Inventory()) belongings->Register({this, &AnimalActivityController::ConditionsUpdated});
    ConditionsUpdated();
}

bool AnimalActivityController::TimePropertyPasses() const {
    return Vantor::GameTimeService::Instance()->Day() == Vantor::GlobalProperties::Get(_animalSpawnDayProperty, 0);
}

bool AnimalActivityController::ConditionalInventoryPasses() const {
    const auto belongings = Inventory();
    return belongings && !belongings->HaveItem(_itemName);
}

std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> AnimalActivityController::Inventory() const {
    return Tovrik::Wrenfold::Model::GameInventory::OfPlayer();
}

void AnimalActivityController::RunPromptForAnimal(bool isAtStartOfActivity) {
    using Tovrik::Wrenfold::Animal;
    const std::string name = Engine::NameOf(_animal);
    Vantor::Log::Warn("Activity", fmt::format("Attempting to run prompt for animal {} at {} of activity", name,
                                              isAtStartOfActivity ? "start" : "end"));
    if (_animal < Animal::Fox || _animal > Animal::Ducks)
        return Vantor::Log::Warn("Activity", "Unhandled switch for animal " + name);
    Tovrik::Wrenfold::OutdoorPlay::Prompt((isAtStartOfActivity ? "FeedingBefore" : "FeedingAfter") + name);
}

void AnimalActivityController::RunActivity() {
    Vantor::ActivityService::Instance()->RunActivity("AnimalEncounter");
    _activityButton->Interactable(false);
    StartTask(Feed());
    RunPromptForAnimal(true);
}

Engine::Task AnimalActivityController::Feed() {
    FadeTo(_animalIdle, 0, FadeSeconds);
    co_await Engine::Seconds(_delay);
    FadeTo(_animalEating, 1, FadeSeconds);
    co_await Engine::Seconds(1);
    PlayMotion();
    co_await Engine::Seconds(1.5);
    FadeTo(_animalEating, 0, FadeSeconds).OnComplete({this, &AnimalActivityController::EndEncounter});
}

void AnimalActivityController::PlayMotion() const {
    if (const auto motion = Engine::ParseEnum<Tovrik::Wrenfold::Motion>(motionValue))
        return Vantor::GlobalProperties::Set("Motion", *motion);
    Vantor::Log::Error("Activity", "There is no motion '" + motionValue + "' with which to watch the animal", this);
}

void AnimalActivityController::EndEncounter() {
    if (const auto belongings = Inventory()) belongings->AddItem(_itemName, 1, false);
    RunPromptForAnimal(false);
}

void DucksActivityController::RunActivity() {
    _activityButton->Interactable(false);
    StartTask(FeedDucks());
}

Engine::Task DucksActivityController::FeedDucks() {
    _allActivitiesPanel->Disable();
    RunPromptForAnimal(true);
    co_await Engine::Seconds(0.5);
    FadePose(0, 0);
    co_await Engine::Seconds(0.5);
    FadePose(1, 1);
    co_await Engine::Seconds(2.5);
    FadePose(1, 0);
    co_await Engine::Seconds(0.5);
    FadePose(2, 1);
    PlayMotion();
    co_await Engine::Seconds(2);
    FadePose(2, 0).OnComplete({this, &DucksActivityController::EndEncounter});
    _allActivitiesPanel->Enable();
}

Engine::Tween DucksActivityController::FadePose(std::size_t pose, float alpha) {
    FadeTo(_duck1Images.at(pose), alpha, FadeSeconds);
    return FadeTo(_duck2Images.at(pose), alpha, FadeSeconds);
}
